#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Component.h"
#include "engine/draw/Text.h"

namespace {
// Shows the version of the game, for players who report a fault.
class GameVersionInfo : public Component {
public:
    Ref<Text> gameVersionText;

    void Describe(Fields& fields) override { fields(FIELD(gameVersionText)); }

    void Start() override {
        gameVersionText->text = TextUtility::FillIn(Translated("version {0}"), {GameConfig::GAME_VERSION_STR});
    }
};

COMPONENT(GameVersionInfo, Component);
} // namespace
