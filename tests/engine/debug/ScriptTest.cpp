/*
 * Plays small scripts of touches on a menu's canvas and checks how mistakes are worded, when a
 * finger comes down, how exactly touches keep their times and what a row of pictures shows. A
 * Script is made from its text; then either Run takes it to its end, or the test calls Step with
 * the length of a frame until IsOver and moves things in between. Script::songTime is static and
 * so shared by the tests.
 */
#include "engine/debug/Script.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/MenuTest.h"
#include <SDL2/SDL_image.h>

class ScriptTest : public MenuTest {
protected:
    // The function that a test puts here refers to that test's own variables, so it must not
    // outlive the test.
    ~ScriptTest() override { Script::songTime = nullptr; }
};

TEST_F(ScriptTest, AWrongLineIsNamed) {
    struct {
        const char *line, *complaint;
    } const cases[] = {
        {"tpa Songs", "expected tap, drag, down, move, up, back, wait, shot or row, found tpa"},
        {"1.5", "expected tap, drag, down, move, up, back, wait, shot or row, found the end of the line"},
        {"+x tap Songs", "expected seconds after the line before, as in +0.5, found +x"},
        {"song tap Songs", "expected seconds of the song, found tap"},
        {"tap", "expected a place: two numbers, an object or a \"text\", found the end of the line"},
        {"tap 10px 20", "expected the second number of the place, as in 120px 300px, found 20"},
        {"tap Songs Close", "expected no more, found Close"},
        {"drag Songs 0 3", "expected \"to\" and a place, or \"by\" and a distance, found 0"},
        {"down 0 300", "expected the second number of the place, as in 120 300, found the end of the line"},
        {"wait 3 4", "expected an object or a \"text\""},
        {"shot", "expected the picture's file, found the end of the line"},
        {"row list.png 0", "expected how many pictures, up to 50, found 0"},
    };

    for (auto& c : cases) {
        // The faulty line is the third, after one with a remark and an empty one, so both must
        // count. The line after it is wrong too, but the first mistake has to be named.
        std::string error = Script(Join("back # at first\n\n", c.line, "\ntoo"), "walk.txt").Run().error;
        EXPECT_EQ(error.find("walk.txt:3: " + std::string(c.complaint)), 0u) << error;
    }
}

// A finger comes down once a player could: the thing is there, at rest, and nothing lies over it.
TEST_F(ScriptTest, ThingsAreTouchedOnceTheyCanBe) {
    std::vector<std::string> clicked;
    auto add = [&](const char* name, Vec at, const char* label) {
        Button* button = Make<Button>(name, canvas, at, {100, 80});
        Make<Text>("Label", button->object, {}, {80, 40})->text = label;
        button->onClick.Add(button, [&clicked, name] { clicked.push_back(name); });
        return button->object;
    };
    // Off and Moving bear the same label, so tap "Play" must pass over the one that is switched
    // off.
    SceneObject *off = add("Off", {0, 200}, "Play"), *moving = add("Moving", {0, 0}, "Play"),
                *covered = add("Covered", {0, -200}, "");
    SceneObject* cover = Make<Image>("Cover", canvas, {0, -200}, {300, 100})->object;
    off->SetActive(false);
    Script script("tap \"Play\"\n tap Covered/Label");
    for (int frame = 0; !script.IsOver(); frame++) {
        // Moving goes 3 units a frame for a second, and nothing may be clicked before it rests. At
        // frame 300, four seconds later, the second tap must still be waiting for the cover to go.
        if (frame < 60) moving->at.x += 3;
        if (frame == 60) EXPECT_TRUE(clicked.empty());
        if (frame == 300) EXPECT_EQ(clicked, std::vector<std::string>{"Moving"});
        if (frame == 300) cover->Destroy();
        script.Step(1. / 60);
    }
    EXPECT_TRUE(script.result) << script.result.error;
    EXPECT_EQ(clicked, (std::vector<std::string>{"Moving", "Covered"}));

    covered->at.x = 1000;
    EXPECT_EQ(Script("tap Covered").Run().error,
              "script:1: /Canvas/Covered is there, but no finger gets at its middle, after 180 seconds");
    EXPECT_EQ(Script("\nwait Nobody").Run().error, "script:2: nothing on the screen is called \"Nobody\", after 180 seconds");
    EXPECT_EQ(Script("song 3 back").Run().error, "script:1: no song is being played, after 180 seconds");
}

// Whatever the rate of frames, each touch has its own moment.
TEST_F(ScriptTest, FingersKeepToTheirTimesAndPlaces) {
    for (double frame : {1. / 60, 0.03, 0.004}) {
        double start = Time::real, songStart = start + 0.7;
        Script::songTime = [&] { return std::optional(Time::real - songStart); };
        // From the start, the first touch lasts from 0.5 to 0.6. The song begins at 0.7, so its
        // 0.25 is 0.95, and the drag of 0.2 ends at 1.15, where the tap begins that ends at 1.2.
        Script script(R"(
            0.5 down 1 0 0        # the middle
            +0.1 move 1 90px 80px
            +0 up 1
            song 0.25 drag 0 0 by 0 100 for 0.2
            +0 tap 0 0 for 0.05)");
        std::vector<std::pair<double, Touch>> seen;
        while (!script.IsOver()) {
            script.Step(frame);
            // Taking away a touch's age gives its own moment, which may lie between two frames.
            for (const Touch& t : Input::Touches())
                if (t.phase == Touch::BEGAN || t.phase == Touch::ENDED) seen.push_back({Time::real - t.age - start, t});
        }
        Engine::Step(frame);
        for (const Touch& t : Input::Touches()) seen.push_back({Time::real - t.age - start, t});
        ASSERT_GE(seen.size(), 6u);
        double times[] = {0.5, 0.6, 0.95, 1.15, 1.15, 1.2};
        Vec places[] = {{360, 640}, {90, 80}, {360, 640}, {360, 640 - 112.5f}, {360, 640}, {360, 640}};
        for (std::size_t i = 0; i < 6; i++) {
            EXPECT_NEAR(seen[i].first, times[i], 0.001) << i << " at " << frame;
            EXPECT_LT((seen[i].second.at - places[i]).Length(), 0.1f) << i << " at " << frame;
        }
    }
}

TEST_F(ScriptTest, ARowOfPicturesShowsAMovement) {
    std::string error;
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 90, 160, error)) << error;
    Canvas::FitAll();
    SceneObject* square = Make<Image>("Square", canvas, {-240, 0}, {100, 100})->object;
    square->graphic->colour = {0, 0, 0, 1};
    Script script(Join("0.1 row ", folder.string(), "/row.png 3"));
    EXPECT_TRUE(script.TakesPictures());
    for (int frame = 1; !script.IsOver(); frame++) {
        // The square moves a place to the right at frame 9 and again at frame 12, as (9 - 6) / 3
        // is 1 and (12 - 6) / 3 is 2. So the three pictures must be taken before frame 9, from 9
        // to 11, and from 12 on.
        if (frame > 6) square->at.x = float((frame - 6) / 3) * 240 - 240;
        script.Step(1. / 60);
    }
    Screen::Close();
    EXPECT_TRUE(script.result) << script.result.error;
    SDL_Surface* row = IMG_Load((folder / "row.png").c_str());
    ASSERT_TRUE(row);
    ASSERT_EQ(row->w, 270);
    ASSERT_EQ(row->h, 160);
    // Reads the first byte of a pixel in the middle row; it is 0 where the black square lies. Rows
    // are pitch bytes apart, which may be more than their pixels need.
    auto brightness = [&](int x) {
        return static_cast<std::uint8_t*>(row->pixels)[80 * row->pitch + x * row->format->BytesPerPixel];
    };
    for (int picture = 0; picture < 3; picture++)
        for (int place = 0; place < 3; place++)
            EXPECT_EQ(brightness(picture * 90 + 11 + place * 34) == 0, picture == place) << picture << " " << place;
    SDL_FreeSurface(row);
}
