#include "core/config/GameConfig.h"
#include "engine/Component.h"
#include "engine/draw/Text.h"

namespace {
// Says which version this is, for whoever reports a fault.
class GameVersionInfo : public Component {
public:
    Ref<Text> gameVersionText;

    void Describe(Fields& fields) override { fields(FIELD(gameVersionText)); }
    void Start() override { gameVersionText->text = "version " + GameConfig::GAME_VERSION_STR; }
};
COMPONENT(GameVersionInfo, Component);
} // namespace
