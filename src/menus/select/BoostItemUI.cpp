#include "core/PlayMode.h"
#include "core/ui/Sheet.h"
#include "engine/Scenes.h"
#include "menus/select/SelectCharacterViewUI.h"
#include "songs/LevelController.h"

namespace {
// The shortcuts of a song list to the lists of the customisation view, which leads back here.
class BoostItemUI : public Component {
public:
    void Describe(Fields& fields) override { fields.Command("Open", &BoostItemUI::Open); }
    void Start() override {
        if (!PlayMode::Of(LevelController::ins->gameMode).hasBoosts) object->SetActive(false);
    }
    void Open(const std::string& screenName) {
        SceneObject* songs = object->GetAbove<Sheet>()->object;
        if (auto* view = Scenes::Root()->GetBelow<SelectCharacterViewUI>(true)) {
            LevelController::ins->screenName = screenName;
            view->openedFrom = songs;
            view->object->GetAbove<Sheet>()->Open();
        }
        songs->SetActive(false);
    }
};
COMPONENT(BoostItemUI, Component);
} // namespace
