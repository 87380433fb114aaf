/*
 * Simulated fingers press a sprite, and what it reports is gathered as text. HangBell makes the
 * sprite and writes down its callbacks, Finger sends one touch and lets the engine take a step,
 * and Heard hands over the text and empties it, so a check covers what came since the one before.
 * Finger needs an active camera, so a camera or a song must be there first. One test looks at the
 * sprite alone, the other at how it shares touches with the lanes of a running song.
 */
#include "battle/touch/OnTapSprite.h"
#include "battle/SongTest.h"
#include "battle/notes/TapAreaController.h"
#include "core/ui/ButtonController.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"

namespace {
// Hears of taps through commands that are found by name, not through callbacks, and notes which
// object was tapped.
struct Ringer : Component {
    std::string heard;

    void Describe(Fields& fields) override {
        fields.Command("OnTapSpriteDown", &Ringer::OnTapSpriteDown).Command("OnTapSpriteUp", &Ringer::OnTapSpriteUp);
    }

    void OnTapSpriteDown(Ref<SceneObject> tapped) { heard += tapped->name + " down "; }

    void OnTapSpriteUp(Ref<SceneObject> tapped) { heard += tapped->name + " up "; }
};

COMPONENT(Ringer, Component);
} // namespace

// A bell on the first lane.
class OnTapSpriteTest : public SongTest {
protected:
    // BESIDE is 1.4 above the bell, which is 1 high, so a finger there is off it.
    static constexpr Vec BELL{-2.1f, -2.9f}, BESIDE{-2.1f, -1.5f};

    void HangBell() {
        auto* bell = new SceneObject("Bell", Scenes::Root());
        bell->at = BELL;
        bell->size = {1, 1};
        sprite = bell->Add<OnTapSprite>();
        sprite->onTap.Add(sprite, [this] { heard += "down "; });
        sprite->onTapUp.Add(sprite, [this] { heard += "up "; });
    }

    void Finger(int finger, Touch::Phase phase, Vec at) {
        // Input takes pixels of the screen, while the tests think in places of the world.
        Input::Put({finger, phase, Camera::active[0]->ToPixels() * at, 0});
        Engine::Step(0.01);
    }

    std::string Heard() { return std::exchange(heard, ""); }

    OnTapSprite* sprite = nullptr;
    std::string heard;
};

TEST_F(OnTapSpriteTest, BelongsToOneFingerUntilThatIsLiftedOrSlidesOff) {
    (new SceneObject("Camera", Scenes::Root()))->Add<Camera>();
    HangBell();
    auto* button = sprite->object->Add<ButtonController>();
    button->soundName.clear();
    int clicks = 0;
    button->onClickEvent.Add(button, [&clicks] { clicks++; });
    // Finger 0 is down elsewhere and doesn't matter. Finger 1 takes the bell, so the press and the
    // lift of finger 2 on it aren't heard.
    Finger(0, Touch::BEGAN, {1, 1});
    Finger(1, Touch::BEGAN, BELL);
    Finger(2, Touch::BEGAN, BELL);
    Finger(2, Touch::ENDED, BELL);
    Finger(0, Touch::ENDED, {1, 1});
    EXPECT_EQ(Heard(), "down ");
    Finger(1, Touch::MOVED, BESIDE);
    EXPECT_EQ(Heard(), "up ");
    // The finger gave up the bell by sliding off; coming back doesn't press it again, and so its
    // lift is silent too.
    Finger(1, Touch::MOVED, BELL);
    Finger(1, Touch::ENDED, BELL);
    EXPECT_EQ(Heard(), "");

    auto& ringer = *(new SceneObject("Ringer", Scenes::Root()))->Add<Ringer>();
    sprite->messageObject = ringer.object;
    // A touch that the system cancels must end the tap as a lift does, or the bell would stay
    // pressed.
    for (Touch::Phase end : {Touch::ENDED, Touch::CANCELLED}) {
        Finger(0, Touch::BEGAN, BELL);
        Finger(0, end, BELL);
        EXPECT_EQ(Heard(), "down up ");
    }
    EXPECT_EQ(ringer.heard, "Bell down Bell up Bell down Bell up ");
    Finger(0, Touch::BEGAN, BELL);
    // The finger is still down: a sprite that is switched off must report the end of its tap
    // itself.
    sprite->object->SetActive(false);
    EXPECT_EQ(Heard(), "down up ");
    EXPECT_EQ(clicks, 4);
}

// A press beside all notes costs health, unless it was meant for the bell.
TEST_F(OnTapSpriteTest, KeepsItsFingersFromTheNotes) {
    Open(nullptr);
    Play(20.01);
    auto& game = *GameController::THIS;
    HangBell();
    Finger(0, Touch::BEGAN, BELL);
    Finger(0, Touch::ENDED, BELL);
    EXPECT_EQ(Heard(), "down up ");
    // The bell hangs over the first lane, where this press would otherwise be a miss.
    EXPECT_EQ(game.Score().missCount, 0);

    // While it is tapped, no other finger slides onto the lane behind it.
    auto& receptor = *game.tTapArea->lanes[0];
    for (bool isTapped : {true, false}) {
        if (isTapped) Finger(1, Touch::BEGAN, BELL);
        // Finger 0 starts away from the bell and slides onto it. With finger 1 on the bell the
        // lane stays idle, without it the lane is pressed. The slide itself doesn't ring, so one
        // "down up " is heard from both rounds.
        Finger(0, Touch::BEGAN, {0, 3});
        Finger(0, Touch::MOVED, BELL);
        EXPECT_EQ(receptor.State(), isTapped ? "Idle" : "Press");
        Finger(0, Touch::ENDED, BELL);
        if (isTapped) Finger(1, Touch::ENDED, BELL);
    }
    EXPECT_EQ(Heard(), "down up ");
    // In a pause the bell is silent.
    game.PauseGame();
    Finger(0, Touch::BEGAN, BELL);
    Finger(0, Touch::ENDED, BELL);
    EXPECT_EQ(Heard(), "");

    game.ResumeGame();
    while (game.gameState != GameController::PLAYING) Engine::Step(0.01);
    sprite->object->SetActive(false);
    // The same press with the bell switched off reaches the lane and costs a miss, which shows
    // that it was the bell that kept the count at 0.
    Finger(0, Touch::BEGAN, BELL);
    EXPECT_EQ(game.Score().missCount, 1);
}
