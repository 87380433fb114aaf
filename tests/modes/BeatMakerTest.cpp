/*
 * Plays the scene of singing loops with uneven frames and compares what is heard with what the
 * singers on the stage should add up to. A test calls Open first, because Tap and Game look into
 * the scene that it loads. Taps then change the slots of the game's controller, Engine::Step moves
 * time on, and Sound::LastFrame gives the samples of that step.
 */
#include "bake/score/SoundFile.h"
#include "battle/SongTest.h"
#include "engine/debug/Script.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Recording.h"
#include "engine/ui/Button.h"
#include "modes/beatmaker/LoopCharacter.h"
#include "modes/beatmaker/LoopCharacterIcon.h"
#include "modes/beatmaker/LoopCharacterSlot.h"
#include "modes/beatmaker/LoopMusicController.h"
#include "modes/beatmaker/MusicLoopGameController.h"
#include <random>

class BeatMakerTest : public SongTest {
protected:
    void Open() {
        Scenes::Load("MusicLoopGame");
        Wait(0.1);
    }

    static void Tap(const std::string& name) { Scenes::Root()->Find("Hud/" + name)->Get<Button>()->Click(); }

    static MusicLoopGameController& Game() { return *MusicLoopGameController::instance; }

    // If random() % 40 is 0, the frame lasts 0.7 seconds, otherwise 0.005 to 0.064. So the border
    // between two loops falls at changing places within a frame.
    double Frame() { return random() % 40 ? 0.005 + double(random() % 60) / 1000 : 0.7; } // now and then a long one

    std::mt19937 random{3};
};

// All that is heard is the sum of the loops, sample by sample, also after ten minutes.
TEST_F(BeatMakerTest, LoopsFollowOneAnotherToTheSample) {
    Open();
    std::vector<Asset<Recording>> playing;
    std::size_t at = 0; // place of the next sample
    auto join = [&](const char* face, const char* sound) {
        Tap(face);
        playing.push_back(Resources::Load<Recording>(sound));
    };
    // Left and right samples lie in turn in LastFrame, and `at` counts both. The modulo begins a
    // loop anew at its own end, and 32768 scales 16-bit samples to the range of the heard ones.
    auto listen = [&](double seconds) { // the largest mistake
        double worst = 0;
        for (double dt; seconds > 0; seconds -= dt) {
            Engine::Step(dt = Frame());
            for (float heard : Sound::LastFrame()) {
                double expected = 0;
                for (auto& loops : playing) expected += loops->samples[at % loops->samples.size()] / 32768.;
                worst = std::max(worst, std::abs(heard - expected));
                at++;
            }
        }
        return worst;
    };
    join("Faces/Badger", "beatmaker/night/badger");
    Wait(1);
    join("Faces/Fox", "beatmaker/night/fox"); // now both begin
    Wait(0.3);
    EXPECT_EQ(Game().loopMusicController->loopIndex, 1);
    // At 44100 frames a second, 0.3 seconds would be frame 13230 and place 26460, as a frame has
    // two samples. Without rounding, a time just below a frame would shift the whole comparison by
    // one.
    at = 2 * std::size_t(std::lround(Game().loopCharacterSlots[0]->audioSource->GetTime() * Sound::RATE));
    EXPECT_LT(listen(2), 0.001);
    join("Faces/Frog", "beatmaker/night/frog"); // the frog waits for the next loop
    // join has already added the frog to what is expected, so he is taken out until loopIndex
    // moves on.
    playing.pop_back();
    EXPECT_LT(listen(1), 0.001);
    while (Game().loopMusicController->loopIndex == 1) listen(0.01);
    playing.push_back(Resources::Load<Recording>("beatmaker/night/frog"));
    // The result of this tenth of a second is dropped, but `at` counts on. It isn't set anew for
    // the frog, so his loop must begin at a multiple of its own length.
    listen(0.1);
    EXPECT_LT(listen(600), 0.001);
}

TEST_F(BeatMakerTest, ATouchedSingerComesAlsoWhenTheFingerDragsHimToTheStage) {
    Open();
    Result dragged = Script("drag Faces/Badger by 0 500 for 0.2\ndrag Faces/Fox by 60 0 for 0.1\ntap Faces/Owl").Run();
    EXPECT_TRUE(dragged) << dragged.error;
    std::string there;
    for (auto& slot : Game().loopCharacterSlots)
        if (slot->icon) there += slot->icon->object->name + " ";
    EXPECT_EQ(there, "Badger Fox Owl ");
}

TEST_F(BeatMakerTest, ASingerWithoutACounterpartLeavesWithTheTheme) {
    Open();
    Tap("Faces/Fox");
    auto& slot = *Game().loopCharacterSlots[0];
    EXPECT_FALSE(slot.IsDefaultCharacter());
    // Without a counterpart the change of theme has nobody to put into the slot, which then falls
    // back to its default character.
    slot.icon->swapCharacter = nullptr;
    Tap("Theme");
    EXPECT_TRUE(slot.IsDefaultCharacter());
}

// Each singer holds a level of his own, so that a click is a step, and the sum tells who is heard. The player touches whatever
// there is.
TEST_F(BeatMakerTest, NoSingerClicksAndADimmedOneIsMuted) {
    const std::vector<std::string> NAMES{"Badger", "Raccoon", "Hedgehog", "Bin",   "Train", "Frog", "Mole", "Lamp",
                                         "Kettle", "Cat",     "Otter",    "Heron", "Fox",   "Owl",  "Moth", "Hare"};
    // Frog has index 5 and so 0.035. The lowest level, 0.02, is above the step of 0.005 that
    // listen allows, and neighbours differ by 0.003, more than the 0.002 by which the sum may be
    // wrong.
    auto levelOf = [&](const LoopCharacterSlot& slot) {
        return 0.02f + 0.003f * float(std::ranges::find(NAMES, slot.icon->object->name) - NAMES.begin());
    };
    for (auto [theme, seconds] : {std::pair("night", 9.6), {"spook", 13.6}})
        for (std::size_t i = 0; i < NAMES.size(); i++) {
            std::string file = Join("beatmaker/", theme, "/", char(std::tolower(NAMES[i][0])), NAMES[i].substr(1), ".wav");
            AddContent(file, "");
            score::Stereo level(std::size_t(std::lround(seconds * Sound::RATE)));
            level.left.assign(level.Frames(), 0.02f + 0.003f * float(i));
            score::WriteSound(level, content / file);
        }
    auto brightness = [](const LoopCharacter& singer) {
        const Colour& colour = singer.object->GetBelow<SpriteRenderer>()->colour;
        return colour.r + colour.g + colour.b;
    };
    Open();
    float before = 0;
    auto listen = [&](double seconds) {
        for (double dt; seconds > 0; seconds -= dt) {
            Engine::Step(dt = Frame());
            for (std::size_t i = 0; i < Sound::LastFrame().size(); i += 2) {
                // A failed ASSERT leaves just the lambda. The test itself stops at
                // HasFatalFailure, after the touches of the round.
                ASSERT_LT(std::abs(Sound::LastFrame()[i] - before), 0.005f);
                before = Sound::LastFrame()[i];
            }
        }
    };
    int heard = 0;
    for (int round = 0; round < 25; round++) {
        for (int touch = 0; touch < 6; touch++) {
            std::vector<std::string> there{"Theme"};
            for (auto& name : NAMES) there.push_back("Faces/" + name);
            for (const char* place : {"Front1", "Front2", "Front3", "Front4", "Back1", "Back2", "Back3"})
                there.insert(there.end(), 2, Join("Stage/", place));
            if (Game().gOptionSlot->IsActive())
                there = {"Options/Mute", "Options/Mute", "Options/Solo", "Options/Remove", "Faces/Fox"};
            std::vector<std::string> faces;
            for (auto& slot : Game().loopCharacterSlots) faces.push_back(slot->icon ? slot->icon->object->name : "");
            std::string touched = there[random() % there.size()];
            Tap(touched);
            // This runs just after a touch on Theme: a slot must then hold a singer of the same
            // name, or stay empty.
            for (std::size_t i = 0; i < faces.size() && touched == "Theme"; i++)
                EXPECT_EQ(Game().loopCharacterSlots[i]->icon ? Game().loopCharacterSlots[i]->icon->object->name : "", faces[i]);
            listen(double(random() % 100) / 100);
        }
        listen(7);
        if (HasFatalFailure()) return;
        float expected = 0;
        for (auto& slot : Game().loopCharacterSlots) {
            if (!slot->character) continue;
            // The singer on the icon is the measure of full brightness. Below four fifths of it,
            // the one on the stage counts as muted and adds nothing.
            bool isDimmed = brightness(*slot->character) < 0.8f * brightness(*slot->icon->character);
            if (!isDimmed) expected += levelOf(*slot);
        }
        ASSERT_NEAR(before, expected, 0.002) << "round " << round;
        heard += expected > 0;
    }
    // A silent round passes with a sum of 0, so at least 13 of the 25 must have somebody to hear.
    EXPECT_GT(heard, 12);
}
