/*
 * Plays clips on a small puppet and checks the pose, the pictures, the fades, the events and the
 * complaints about faulty content. A test hands its states as JSON to Animate, which writes the
 * controller, spawns the puppet and lets a frame of no length pass. Then SetTrigger asks for a
 * state, which the next Step enters, and further steps let time run. The Drum on the puppet notes
 * the commands that events call, and errors gathers what was complained about.
 */
#include "engine/draw/Animator.h"
#include "Allocations.h"
#include "engine/EngineTest.h"
#include "engine/draw/SpriteRenderer.h"
#include <SDL2/SDL_image.h>

namespace {
// A component whose commands are called by clips.
class Drum : public Component {
public:
    std::string heard;

    void Describe(Fields& fields) override {
        // Two commands share the name Hit, and the event's argument decides between them: [0.2,
        // "Hit"] adds "hit ", and [0.5, "Hit", 2] adds "2 ".
        fields.Command("Hit", &Drum::Hit)
            .Command("Hit", &Drum::HitNumber)
            .Command("Point", &Drum::Point)
            .Command("End", &Drum::End);
    }

    void Hit() { heard += "hit "; }

    void HitNumber(int n) { heard += Join(n, " "); }

    void Point(Ref<SceneObject> at) { heard += Join(at->name, " "); }

    // This destroys the Drum as well, in the midst of the animator's events, so nothing here may
    // use a member afterwards.
    void End() { object->DestroyNow(); }
};

COMPONENT(Drum, Component);
} // namespace

class AnimatorTest : public EngineTest {
protected:
    // A puppet of two parts. It has a state Idle that does nothing, and those that are given.
    Animator* Animate(const std::string& states) {
        // The states are pasted in behind Idle, so they must be members of a JSON object without
        // braces around them. The file has to exist before the puppet that names it is spawned.
        Write("puppet.anim", R"({ "start": "Idle", "states": { "Idle": {}, )" + states + "} }");
        // The Head doesn't rest at zero, so a clip that replaced its pose instead of building on
        // it would be noticed.
        puppet = Spawn(R"({ "name": "puppet", "Animator": { "controller": "puppet" }, "Drum": {}, "children": [
            { "name": "Body", "children": [{ "name": "Head", "at": [1, 2], "angle": 10, "scale": 2, "SpriteRenderer": {} }] }] })");
        drum = puppet->Get<Drum>();
        body = puppet->Find("Body");
        head = puppet->Find("Body/Head");
        Step(1, 0);
        return puppet->Get<Animator>();
    }

    // Set by Animate, and plain pointers: they dangle once the puppet is destroyed.
    SceneObject *puppet, *body, *head;
    Drum* drum;
};

TEST_F(AnimatorTest, ClipsMoveFromThePoseInWhichThePartsWereMade) {
    // Places and angles are added to the rest pose and scales multiply it: the angle becomes 10 +
    // 5, the height at the end 2 + 4, and the scale's x 2 * 3, while its y stays 2.
    Animator* animator = Animate(R"("Nod": { "fade": 0, "parts": { "Head": {
        "y": [[0, 0], [1, 4]], "angle": 5, "scaleX": [[0, 1], [0.5, 3], [1, 3]], "active": [[0, true], [0.5, false]] } } })");
    animator->SetTrigger("Nod");
    Step();
    EXPECT_EQ(head->at, (Vec{1, 2})) << "the first frame shows where it begins";
    EXPECT_EQ(head->angle, 15);
    // At an even pace the Head would be at 2 + 1 = 3 after a quarter of the second, so less than 3
    // shows the slow start.
    Step(1, 0.25);
    EXPECT_GT(head->at.y, 2.1f);
    EXPECT_LT(head->at.y, 3) << "the movement sets out gently";
    EXPECT_TRUE(head->IsActive());
    Step(1, 0.5);
    EXPECT_EQ(head->scale, (Vec{6, 2})) << "the scale stays level between two equal keys";
    EXPECT_FALSE(head->IsActive());
    Step(1, 5);
    EXPECT_EQ(head->at, (Vec{1, 6})) << "the clip stays at its end";

    // Idle names no parts, so whatever Nod has changed must go back to rest by itself.
    animator->SetTrigger("Idle");
    Step(2);
    EXPECT_EQ(head->at, (Vec{1, 2}));
    EXPECT_EQ(head->angle, 10);
    EXPECT_EQ(head->scale, (Vec{2, 2}));
    EXPECT_TRUE(head->IsActive());
}

TEST_F(AnimatorTest, ClipsChangeAndFadePictures) {
    // The page may stay blank, as the test compares which sprite is shown and not its pixels. It
    // must be saved before sprites.json is used.
    SDL_Surface* page = SDL_CreateRGBSurfaceWithFormat(0, 4, 4, 32, SDL_PIXELFORMAT_RGBA32);
    IMG_SavePNG(page, (folder / "page.png").c_str());
    SDL_FreeSurface(page);
    Write("sprites.json", R"({ "pages": ["page.png"], "sprites": {
        "Open": { "page": 0, "cut": [0, 0, 2, 2], "size": [1, 1], "pivot": [0, 0] },
        "Shut": { "page": 0, "cut": [2, 2, 4, 4], "size": [1, 1], "pivot": [0, 0] } } })");
    Animator* animator = Animate(R"(
        "Wake": { "parts": { "Head": { "sprite": "Open" } } },
        "Sleep": { "fade": 0, "parts": { "Head": { "sprite": [[0, "Open"], [0.5, "Shut"]], "alpha": 0.5 } } })");
    auto* eyes = head->Get<SpriteRenderer>();
    animator->SetTrigger("Sleep");
    Step();
    EXPECT_EQ(eyes->sprite, Resources::Load<Sprite>("Open"));
    EXPECT_EQ(eyes->colour.a, 0.5f);
    Step(6);
    EXPECT_EQ(eyes->sprite, Resources::Load<Sprite>("Shut"));
    animator->SetTrigger("Idle");
    Step(2);
    EXPECT_EQ(eyes->sprite, nullptr) << "the eyes look as they were made";
    EXPECT_EQ(eyes->colour.a, 1);
    EXPECT_EQ(errors, "");
}

TEST_F(AnimatorTest, AStateFadesInFromThePresentPose) {
    Animator* animator = Animate(R"(
        "Left": { "fade": 0.2, "parts": { "Body": { "x": -8 } } },
        "Right": { "fade": 0.2, "parts": { "Body": { "x": 8 } } })");
    float last = 0;
    // Lets frames of 0.02 seconds pass, in which the body may move in one direction only. Were the
    // second fade to begin at rest or at the end of Left, the body would jump 4 units, more than
    // the 2.5 allowed.
    auto watch = [&](int frames, float direction) {
        while (frames--) {
            Step(1, 0.02);
            EXPECT_GE((body->at.x - last) * direction, 0);
            EXPECT_LT(std::abs(body->at.x - last), 2.5f) << "the body doesn't jump";
            last = body->at.x;
        }
    };
    animator->SetTrigger("Left");
    // The first frame shows the fade's beginning, so six frames are 0.1 seconds, half of the fade:
    // -4 of -8. Likewise the eleven frames below complete the 0.2 seconds.
    watch(6, -1);
    EXPECT_NEAR(body->at.x, -4, 0.1f);
    animator->SetTrigger("Right"); // half-way
    watch(11, 1);
    EXPECT_EQ(body->at.x, 8);
}

TEST_F(AnimatorTest, AStateMayBeAsAnotherAndBeginWithinIt) {
    // Hold takes the length, the fade and the Body's keys from Sing but has its own height for the
    // Head. It begins at second 1, where the Body is at 4 and the Head at 2 + 5 = 7.
    Animator* animator = Animate(R"(
        "Sing": { "length": 2, "then": "Idle", "fade": 0,
            "parts": { "Body": { "x": [[0, 0], [1, 4], [2, 3]] }, "Head": { "y": 1 } } },
        "Hold": { "as": "Sing", "from": 1, "then": "Hold", "parts": { "Head": { "y": 5 } } })");
    animator->SetTrigger("Hold");
    Step();
    EXPECT_EQ(body->at.x, 4);
    EXPECT_EQ(head->at.y, 7);
    // 1 + 1.25 is 0.25 past the length of 2, and Hold follows itself from second 1, so it stands
    // at 1.25. StateTime is a share of the length: 1.25 / 2 = 0.625.
    Step(1, 1.25);
    EXPECT_EQ(animator->State(), "Hold");
    EXPECT_FLOAT_EQ(animator->StateTime(), 0.625f) << "a state that is entered again begins there again";
    animator->SetTrigger("Sing");
    Step();
    EXPECT_EQ(body->at.x, 0);
    EXPECT_EQ(head->at.y, 3);
    EXPECT_EQ(errors, "");
}

TEST_F(AnimatorTest, ALoopHasNoSeamAndAsksForNoMemory) {
    // The Body's x has no key at 0 or at 2, so the way from the last key to the first must lead
    // across the seam. The angle makes a full turn in 2 seconds, 1.8 degrees in a frame of 0.01.
    Animator* animator = Animate(R"("Swing": { "length": 2, "loops": true, "fade": 0, "parts": {
        "Body": { "x": [[0.5, 1], [1.5, -1]], "angle": [[0, 0], [2, 360]] } } })");
    animator->SetTrigger("Swing");
    Step(2, 0);
    // What is allocated in the first round is thereby left out of the count below.
    Step(200, 0.01); // plays the whole loop once
    float before = body->at.x, step = 0;
    long allocations = Allocations();
    for (int frame = 1; frame <= 300; frame++) {
        Step(1, 0.01);
        if (frame > 1) EXPECT_NEAR(body->at.x - before, step, 0.002f) << frame; // neither a jump nor a kink
        step = body->at.x - before;
        before = body->at.x;
        EXPECT_NEAR(std::remainder(body->angle - float(frame) * 1.8f, 360), 0, 0.01f) << frame;
    }
    EXPECT_EQ(Allocations(), allocations);
    // 500 frames of 0.01 are 5 seconds, or 2.5 rounds: StateTime goes on counting whole rounds.
    EXPECT_NEAR(animator->StateTime(), 2.5f, 1e-4f);
}

TEST_F(AnimatorTest, EventsFireOnceHoweverLongAFrameIs) {
    // The loop's events are listed out of order but must come by their time. At 1 the event of the
    // end comes first and then that of the new beginning, "3 1".
    Animator* animator = Animate(R"(
        "Loop": { "loops": true, "speed": "Pace", "events": [[0.5, "Hit", 2], [0, "Hit", 1], [1, "Hit", 3]] },
        "Once": { "then": "Loop", "events": [[0.2, "Hit"], [0.9, "Point", { "object": "Head" }]] })");

    struct {
        const char* state;
        std::vector<double> frames;
        float pace;
        const char* heard;
    } cases[] = {
        {"Loop", {0.5, 0.25, 0.25}, 1, "1 2 3 1 "}, {"Loop", {2.4}, 1, "1 2 3 1 2 3 1 "},
        {"Loop", {0.4, 0.4}, 2, "1 2 3 1 2 "},      {"Loop", {9}, 0, "1 "},
        {"Once", {0.1, 0.1, 0.1}, 1, "hit "},       {"Once", {1.6}, 1, "hit Head 1 2 "},
        {"Once", {1.6}, 0, "hit Head 1 "},
    };

    // A frame of 2.4 seconds passes two ends and stops short of the third 2, so it gives "1 2 3 1
    // 2 3 1 ". Once has no speed of its own, so at pace 0 it still runs through and hands over to
    // Loop, which then stands at its beginning.
    for (auto& c : cases) {
        animator->SetFloat("Pace", c.pace);
        animator->SetTrigger(c.state);
        drum->heard.clear();
        Step();
        for (double dt : c.frames) Step(1, dt);
        EXPECT_EQ(drum->heard, c.heard) << c.state << " at " << c.pace;
    }
}

TEST_F(AnimatorTest, AnEventMayEndItsObject) {
    Animator* animator =
        Animate(R"("Last": { "events": [[0.1, "Hit"], [0.2, "End"], [0.2, "Hit"]], "parts": { "Head": { "x": 1 } } })");
    animator->SetTrigger("Last");
    // A Ref turns false when its object is destroyed, whereas puppet would be left pointing at
    // nothing. The second of the frames passes all three events at once, so the last Hit and the
    // Head's movement come up after the object is gone.
    Ref<SceneObject> still = puppet;
    Step(3, 0.4);
    EXPECT_FALSE(still);
    EXPECT_EQ(errors, "");
}

TEST_F(AnimatorTest, ATriggerChangesTheStateAndEnablingStartsOver) {
    // The names of states and of speeds are both parameters, but a mere part of one, such as Sing,
    // is not.
    Animator* animator = Animate(R"("Sing0": { "length": 2, "speed": "Pace" }, "Sing1": {})");
    EXPECT_TRUE(animator->HasParameter("Sing0") && animator->HasParameter("Pace"));
    EXPECT_FALSE(animator->HasParameter("Sing") || animator->HasParameter(""));
    // Both triggers are set before a frame passes, and the later one wins.
    animator->SetTrigger("Sing0");
    animator->SetTrigger("Sing1");
    Step();
    EXPECT_EQ(animator->State(), "Sing1");

    animator->speed = 0;
    animator->Play("Sing0", 0.75f);
    Step(2);
    EXPECT_EQ(animator->StateTime(), 0.75f) << "the clip stops where it was put";
    puppet->SetActive(false);
    puppet->SetActive(true);
    EXPECT_EQ(animator->State(), "Idle") << "enabled anew, the animator starts over";
}

TEST_F(AnimatorTest, ClonesAndNewControllersStartFromTheRestPose) {
    Animator* animator = Animate(R"("Lean": { "parts": { "Head": { "x": 5, "active": false } } })");
    animator->SetTrigger("Lean");
    Step(2);
    EXPECT_EQ(head->at, (Vec{6, 2}));
    // The copy is made while the Head leans and is switched off, yet it must begin at rest.
    SceneObject* copy = puppet->Clone(nullptr)->Find("Body/Head");
    EXPECT_EQ(copy->at, (Vec{1, 2}));
    EXPECT_TRUE(copy->IsActive());
    EXPECT_EQ(head->at, (Vec{6, 2})) << "the original stays as it was";

    Write("other.anim", R"({ "states": { "Up": { "parts": { "Head": { "y": 1 } } } } })");
    // This works without a frame in between: the old clip's x goes back from 6 to 1, and the new
    // one's y is 2 + 1 = 3. The new controller names no start, so its one state is played.
    animator->SetController(Resources::Load<AnimatorController>("other"));
    EXPECT_EQ(head->at, (Vec{1, 3}));
    EXPECT_TRUE(head->IsActive());
}

TEST_F(AnimatorTest, MistakesInContentAreNamedAndTheRestPlays) {
    Animator* animator = Animate(R"("Wave": { "lenght": 2, "then": "Idel", "fade": 0, "length": 0, "parts": {
        "Hnad": { "x": 1 }, "Body": { "alpha": 0.5 }, "Head": { "sprite": "none", "y": [[1, 2], [0, 1]], "x": 3 } },
            "events": [["Hit", 1]] },
        "Early": { "as": "Late" }, "Late": { "parts": [1], "events": 2 }, "Last": 3)");
    for (const char* mistake :
         {"puppet.anim, Wave, lenght: a state", "Wave, then: expected the name of a state, found \"Idel\"",
          "Wave, length: expected", "Wave, Head, sprite: expected a drawing, found \"none\"", "Wave, Head, y: expected",
          "Wave, events: expected", "Early, as: expected the name of a state above it, found \"Late\"",
          "Late, parts: expected { ... }, found [1]", "Late, events: expected a list, found 2", "Last: expected { ... }, found 3",
          "puppet.anim, Hnad: /puppet has no such part", "puppet.anim, Body: /puppet/Body shows no picture"})
        EXPECT_NE(errors.find(mistake), std::string::npos) << mistake << " in\n" << errors;
    // What is left of Wave still plays: x is 1 + 3, and y keeps its first key, 2 + 2, without the
    // one that goes back in time.
    animator->SetTrigger("Wave");
    Step();
    EXPECT_EQ(head->at, (Vec{4, 4}));
}
