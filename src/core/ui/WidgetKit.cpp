#include "core/ui/NumberRunning.h"
#include "core/ui/NumberSprite.h"
#include "core/ui/TimeCountDown.h"

// Buttons of the scene "UiKit" with which those who build screens can try the game's counters.
class WidgetKit : public Component {
public:
    void Describe(Fields& fields) override {
        fields.Command("Count", &WidgetKit::Count).Command("CountDown", &WidgetKit::CountDown);
    }

    void Start() override { Ref<NumberSprite>(object->GetBelow<NumberSprite>())->SetNumber(407); }

    void Count() { Ref<NumberRunning>(object->GetBelow<NumberRunning>())->startRun(0, 12480, 1.5f); }

    void CountDown() { Ref<TimeCountDown>(object->GetBelow<TimeCountDown>())->StartRun(75); }
};

COMPONENT(WidgetKit, Component);
