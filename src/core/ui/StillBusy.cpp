#include "core/GameStatic.h"
#include "engine/Time.h"
#include "engine/ui/Control.h"

// Lies over a panel that comes up in the middle of a song. At first it takes the touches: they were meant for the notes.
class StillBusy : public Control {
public:
    void OnEnabled() override { since = Time::real; }
    bool TakesTouches() const override {
        constexpr double SECONDS = 0.7;
        return GameStatic::gameController && Time::real < since + SECONDS;
    }

private:
    double since = 0;
};
COMPONENT(StillBusy, Control);
