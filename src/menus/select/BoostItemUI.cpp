#include "core/PlayMode.h"
#include "core/ui/Sheet.h"
#include "engine/Scenes.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/select/SelectCharacterViewUI.h"
#include "songs/CurrentPlay.h"

namespace {
// Buttons from a song list to the lists of the customisation view, which leads back to the songs.
class BoostItemUI : public Component {
public:
    void Describe(Fields& fields) override { fields.Command("Open", &BoostItemUI::Open); }

    void Start() override {
        if (!PlayMode::Of(CurrentPlay::ins->gameMode()).hasBoosts) object->SetActive(false);
    }

    void Open(const std::string& screenName) {
        auto* view = Scenes::Root()->GetBelow<SelectCharacterViewUI>(true);
        if (!view) return;
        ModeSelectController::link = {screenName, ""};
        view->openedFrom = object->GetAbove<Sheet>()->object;
        auto* sheet = view->object->GetAbove<Sheet>();
        sheet->Open();
        sheet->StartRoutine(HideBehind(sheet, view->openedFrom));
    }

private:
    // Hides the songs once the sheet covers the screen. Before, the hub would be seen behind both.
    static Routine HideBehind(Ref<Sheet> sheet, Ref<SceneObject> songs) {
        co_yield Until([sheet] { return sheet->IsAtRest() || !sheet->IsOpen(); });
        if (sheet->IsOpen()) SetShown(songs, false);
    }
};

COMPONENT(BoostItemUI, Component);
} // namespace
