#include "core/GameStatic.h"
#include "engine/Time.h"
#include "engine/ui/Control.h"

// Covers a panel that comes up in the middle of a song. For a moment it catches touches, which were meant for notes.
class StillBusy : public Control {
public:
    void OnEnabled() override { shownAt = Time::real; }

    bool TakesTouches() const override {
        constexpr double SECONDS = 0.7;
        return GameStatic::gameController && Time::real < shownAt + SECONDS;
    }

private:
    double shownAt = 0;
};

COMPONENT(StillBusy, Control);
