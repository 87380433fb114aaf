/*
 * Bakes small asset folders, which the tests write themselves, and checks the outcome by the list
 * of what was baked, by the text of the files and by loading them into the engine. Whole drawings
 * are compared with what librsvg makes of the same SVG. Baking has to come before Resources::Open,
 * and BakeForEngine keeps that order. Tests about repeated baking call Bake several times on the
 * same folders, since what counts there is what the later runs do or leave out.
 */
#include "bake/Baker.h"
#include "engine/EngineTest.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/platform/Screen.h"
#include "engine/video/GifClip.h"
#include "engine/video/VideoPictures.h"
#include <SDL2/SDL.h>
#include <librsvg/rsvg.h>

class BakerTest : public EngineTest {
protected:
    // One line for each thing baked, then one for each error, so a test can compare the whole
    // outcome as text. Fonts are left out, so the expected lists needn't name them, and an empty
    // text means that nothing else was baked and nothing was wrong.
    std::string Bake() { // what was baked, and what was wrong
        std::string text;
        bake::Report report = bake::Bake(folder / "assets", content);
        for (auto& name : report.baked)
            if (!name.starts_with("fonts/")) text += name + "\n";
        for (auto& error : report.errors) text += "error: " + error + "\n";
        return text;
    }

    void BakeForEngine() {
        // Drawn starts from white, too. On another background the scene would differ wherever a
        // drawing is empty.
        Write("assets/core/palette.json", R"({ "back": "#ffffff" })");
        EXPECT_EQ(Bake().find("error"), std::string::npos);
        Resources::Open(content);
    }

    // A file that can't be opened reads as an empty text, so a check that something isn't in it
    // passes then as well.
    std::string Read(const std::string& file) {
        std::ifstream in(content / file);
        return {std::istreambuf_iterator<char>(in), {}};
    }

    // The engine keeps the list of sprites of a folder, so each test has one of its own.
    const std::filesystem::path content = folder / testing::UnitTest::GetInstance()->current_test_info()->name();
};

static const char* const SQUARE = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><path d="M2,2H8V8H2Z"/></svg>)";

// A tail behind its body, a part that is off, transforms on and around parts, and shapes outside of all parts.
static const std::string PUPPET = R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="10 20 200 100" data-pivot="110 120">
    <defs><g id="Unseen"><path d="M0,0H90V90Z"/></g></defs>
    <path d="M20,100H200V110H20Z" fill="#888"/>
    <g transform="translate(60,60) scale(2)">
        <g id="Body">
            <g id="Tail"><path d="M20,0H40V20H20Z" fill="#f00"/></g>
            <path d="M0,10H30V24H0Z" fill="#00f"/>
            <g id="Arm" transform="rotate(90)" data-pivot="1 2">
                <path d="M0,0H10V4H0Z" fill="#0f0"/>
                <g id="Fist" display="none"><path d="M8,0H16V4H8Z" fill="#ff0"/></g>
            </g>
        </g>
    </g>
</svg>)svg";

// What the drawing looks like on white, as red, green and blue.
static std::vector<std::uint8_t> Drawn(const std::string& svg, int width, int height) {
    // Filled with 255, which is the white beneath the drawing.
    std::vector<std::uint8_t> pixels(std::size_t(width * height) * 4, 255), plain;
    // The surface draws straight into pixels and doesn't own them, so the vector must neither go
    // nor grow while the surface exists.
    cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels.data(), CAIRO_FORMAT_RGB24, width, height, width * 4);
    cairo_t* context = cairo_create(surface);
    RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), nullptr);
    // The whole viewBox is fitted into this rectangle: the puppet's 200 by 100 units become 400 by
    // 200 pixels, 2 pixels to a unit.
    RsvgRectangle all{0, 0, double(width), double(height)};
    EXPECT_TRUE(rsvg_handle_render_document(handle, context, &all, nullptr));
    g_object_unref(handle);
    // Context and surface are let go before the pixels are read, so that no drawing is still held
    // back.
    cairo_destroy(context);
    cairo_surface_destroy(surface);
    // Cairo keeps RGB24 in 32-bit words, which on a little-endian machine lie in memory as blue,
    // green, red and an unused byte. Hence the indices run backwards.
    for (std::size_t i = 0; i < pixels.size(); i += 4) plain.insert(plain.end(), {pixels[i + 2], pixels[i + 1], pixels[i]});
    return plain;
}

// How much of the scene, 2 units wide and 1 high above its middle, isn't as in the drawing.
static long CountDifferent(const std::string& svg) {
    std::string error;
    if (!Screen::Open(Screen::HIDDEN, 400, 200, error)) ADD_FAILURE() << error;
    auto* camera = (new SceneObject("Camera", Scenes::Root()))->Add<Camera>();
    // Size is half the height in view, so 0.5 shows 1 unit. Raising the camera by 0.5 puts the
    // scene's origin in the middle of the lower edge, which is where both compared drawings have
    // their pivot.
    camera->size = 0.5f;
    camera->object->at = {0, 0.5f};
    Engine::Step(0.1);
    std::vector<std::uint8_t> seen(400 * 200 * 3), drawn = Drawn(svg, 400, 200);
    // Has to stand between the step that draws the frame and Close, as it needs the renderer.
    SDL_RenderReadPixels(Screen::Renderer(), nullptr, SDL_PIXELFORMAT_RGB24, seen.data(), 400 * 3);
    Screen::Close();
    long different = 0;
    // Counts colour values, not pixels, so a wholly wrong picture can give up to 400 * 200 * 3 =
    // 240000. A difference of up to 2 in 255 is let through as rounding.
    for (std::size_t i = 0; i < seen.size(); i++) different += std::abs(seen[i] - drawn[i]) > 2;
    return different;
}

TEST_F(BakerTest, APuppetLooksAsItWasDrawn) {
    Write("assets/stage/chars/cat.svg", PUPPET);
    BakeForEngine();
    SceneObject* cat = Resources::Spawn("chars/cat.svg");
    EXPECT_EQ(CountDifferent(PUPPET), 0);

    SceneObject* arm = cat->Find("Body/Arm");
    // The pivot (1, 2) turned by 90 degrees is (-2, 1), doubled (-4, 2) and moved (56, 62). Seen
    // from the puppet's pivot (110, 120) that is (-54, -58). With 100 drawing units to a scene
    // unit and y pointing up it becomes (-0.54, 0.58).
    EXPECT_NEAR(arm->WorldAt().x, -0.54, 1e-4) << "the arm's joint goes through the transforms";
    EXPECT_NEAR(arm->WorldAt().y, 0.58, 1e-4);
    EXPECT_FALSE(arm->Find("Fist")->IsActive());
    EXPECT_TRUE(arm->Find("Fist")->Get<SpriteRenderer>()->sprite) << "the hidden fist can be switched on";
    EXPECT_EQ(errors, "");
}

// Of a large picture, what is empty or plain is drawn without a look into it.
TEST_F(BakerTest, ALargePictureLooksAsItWasDrawn) {
    // The sky's gradient ends at 0.6 of its 240 units, so from 144 down it is one opaque colour.
    // Above that it is see-through, and right of 520 there is nothing at all. So the picture has
    // empty, plain and blended areas side by side.
    static const std::string HILLS =
        R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 400" data-pivot="400 400" data-density=".5">
        <linearGradient id="dusk" x2="0" y2="1">
            <stop offset="0" stop-color="#213" stop-opacity=".4"/><stop offset=".6" stop-color="#c48"/></linearGradient>
        <path d="M0,0H520V240H0Z" fill="url(#dusk)"/><path d="M0,240H360V200H440V400H0Z" fill="#314"/>
        <path d="M80,280h16v16h-16z M120,320h16v16h-16z" fill="#fd8"/></svg>)svg";
    Write("assets/stage/maps/Hills.svg", HILLS);
    BakeForEngine();
    auto* hills = (new SceneObject("Hills", Scenes::Root()))->Add<SpriteRenderer>();
    hills->sprite = Resources::Load<Sprite>("maps/Hills");
    // The 800 units are 8 in the scene, and a quarter of that fills the 2 in view. At density 0.5
    // the baked picture has 400 by 200 pixels, one for each pixel of the screen.
    hills->object->scale = {0.25f, 0.25f};
    // Makes sure that the picture really was split, without which the comparison below would tell
    // nothing about the pieces.
    EXPECT_GT(hills->sprite->pieces.size(), 3u);
    EXPECT_EQ(CountDifferent(HILLS), 0);
    EXPECT_EQ(errors, "");
}

TEST_F(BakerTest, PartsCanBeThePicturesOfAVideo) {
    Write("assets/stage/maps/Flag.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-video="4" data-density="1">
        <path d="M0,0H40V20H0Z" fill="#00f"/>
        <g id="One"><path d="M0,0H20V20H0Z" fill="#f00"/></g>
        <g id="Two"><path d="M20,0H40V20H20Z" fill="#f00"/></g></svg>)");
    BakeForEngine();
    auto clip = Resources::Load<VideoClip>("maps/Flag");
    ASSERT_TRUE(clip) << errors;
    // Two parts at 4 pictures a second last 2 / 4 = 0.5 seconds.
    EXPECT_NEAR(clip->Length(), 0.5, 0.01);
    VideoPictures video(clip);
    for (int picture : {0, 1}) {
        // 0.1 and 0.35 seconds lie well inside the first and the second quarter, so rounding can't
        // pick the neighbouring picture.
        double time = picture * 0.25 + 0.1;
        // A picture may not be ready at once. The number of tries is limited, so that a broken
        // video fails the test and doesn't hang it.
        for (int tries = 0; tries < 5 && !video.Has(time); tries++) Step();
        const Texture::Pixels& pixels = video.At(time)->pixels;
        for (int side : {0, 1}) {
            // Row 10 and column 10 or 30, the middles of the two halves, in a picture 40 wide with
            // 4 bytes to a pixel.
            const std::uint8_t* pixel = &pixels[std::size_t(10 * 40 + 10 + side * 20) * 4];
            // The tolerance of 12 leaves room for what video compression does to colours.
            EXPECT_NEAR(pixel[0], side == picture ? 255 : 0, 12) << picture << " " << side;
            EXPECT_NEAR(pixel[2], side == picture ? 0 : 255, 12) << picture << " " << side;
        }
    }
}

// A red square comes after a quarter of a second, and goes from the left end to the right one in the next half.
TEST_F(BakerTest, PartsCanMoveInAVideo) {
    Write("assets/stage/maps/Flight.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 20" data-video="20" data-seconds="1" data-density="1">
        <path d="M0,0H60V20H0Z" fill="#00f"/>
        <g id="Bird" data-moves=".25 0 0 1, .75 40 0 1"><path d="M0,0H20V20H0Z" fill="#f00"/></g></svg>)");
    BakeForEngine();
    auto clip = Resources::Load<VideoClip>("maps/Flight");
    ASSERT_TRUE(clip) << errors;
    EXPECT_NEAR(clip->Length(), 1, 0.01);
    VideoPictures video(clip);
    // The place -1 matches no third, so none may be red yet. At 0.51 the square has gone 40 * 0.26
    // / 0.5 = 20.8 units and covers the middle third. At 0.9, after its last move, it stays at 40.
    for (auto& [time, place] : {std::pair(0.1, -1), {0.27, 0}, {0.51, 1}, {0.9, 2}}) {
        for (int tries = 0; tries < 50 && !video.Has(time); tries++) Step();
        ASSERT_TRUE(video.Has(time)) << time;
        for (int third = 0; third < 3; third++)
            EXPECT_NEAR(video.At(time)->pixels[std::size_t(10 * 60 + 10 + third * 20) * 4], third == place ? 255 : 0, 24)
                << time << " " << third;
    }
}

TEST_F(BakerTest, PartsCanBeGifsAndThePartsWithinThemTheirPictures) {
    Write("assets/stage/gifs/Flag.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-gif="5" data-density="1">
        <path d="M0,0H4V20H0Z" fill="#00f"/>
        <g id="Wave"><g id="Wave1"><path d="M4,0H20V20H4Z"/></g><g id="Wave2"><path d="M4,0H40V20H4Z"/></g></g>
        <g id="Rest"><g id="Rest1"><path d="M4,0H10V20H4Z"/></g></g></svg>)");
    BakeForEngine();
    // The blue strip outside both groups is 4 wide and belongs to each picture: 4 + 16 = 20 and 4
    // + 36 = 40 for Wave, 4 + 6 = 10 for Rest.
    for (auto& [name, widths] : {std::pair("Wave", std::vector{20.f, 40.f}), {"Rest", {10.f}}}) {
        GifClip::Problem problem;
        auto gif = GifClip::Decode(
            Read(Join("gifs/Flag/", name, ".gif")), [](Vec) { return 1.f; }, 1 << 20, problem);
        ASSERT_TRUE(gif) << name;
        std::vector<float> seen;
        for (auto& picture : gif->pictures) seen.push_back(picture.sprite->size.x);
        EXPECT_EQ(seen, widths);
    }
}

TEST_F(BakerTest, SpritesAreCutToWhatIsVisibleUnlessTheyHaveBorders) {
    Write("assets/core/ui/Icon.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="5 5 40 20" data-pivot="5 25">
        <path d="M15,10H25V20H15Z"/></svg>)");
    Write("assets/core/ui/Panel.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-border="4 5 6 7" data-density="1">
        <path d="M10,5H20V15H10Z"/></svg>)");
    BakeForEngine();
    auto icon = Resources::Load<Sprite>("ui/Icon"), panel = Resources::Load<Sprite>("ui/Panel");
    ASSERT_TRUE(icon && panel) << errors;
    // Seen from the pivot in the lower left corner, the shape reaches from 10 to 20 across and
    // from 5 to 15 upwards. The soft edge adds half a unit on each side, which is one pixel at two
    // pixels to a unit.
    EXPECT_EQ(icon->Place(), Rect({9.5f, 4.5f}, {20.5f, 15.5f})) << "the icon has a soft edge of one pixel";
    EXPECT_EQ(icon->DrawingSize(), Vec(40, 20));
    EXPECT_EQ(panel->size, Vec(40, 20));
    EXPECT_EQ(panel->border, Rect({4, 5}, {6, 7}));
    // The cut is a fraction of the texture, so times the texture's width it gives pixels: all 40,
    // though the shape fills just 10 of them. Borders are measured from the drawing's edges, and
    // cutting would move those.
    EXPECT_FLOAT_EQ(panel->cut.Size().x * float(panel->texture->Width()), 40);
    EXPECT_FLOAT_EQ(panel->cut.Size().y * float(panel->texture->Height()), 20);
}

TEST_F(BakerTest, OnlyWhatChangedIsBaked) {
    Write("assets/core/Popup.json", "{}");
    Write("assets/core/ui/Square.svg", SQUARE);
    Write("assets/stage/chars/cat.svg", PUPPET);
    // JSON files are baked one by one, but drawings by folder. So core/ui is one line, and a new
    // drawing in it bakes the whole folder again.
    EXPECT_EQ(Bake(), "core/Popup.json\ncore/ui\nstage/chars\n");
    EXPECT_EQ(Bake(), "");

    Write("assets/core/Popup.json", R"({ "name": "Popup" })");
    Write("assets/core/ui/Other.svg", SQUARE);
    EXPECT_EQ(Bake(), "core/Popup.json\ncore/ui\n");
    EXPECT_EQ(Read("Popup.json"), R"({ "name": "Popup" })");
    std::string sprites = Read("sprites.json");
    EXPECT_NE(sprites.find("ui/Other"), std::string::npos);
    EXPECT_NE(sprites.find("chars/cat/Arm"), std::string::npos) << "what wasn't baked again is still listed";

    // The sources are as before, so the baker also has to look whether its results are still
    // there.
    std::filesystem::remove(content / "chars/cat.svg.json");
    EXPECT_EQ(Bake(), "stage/chars\n") << "a lost file is made again";
    std::filesystem::remove_all(folder / "assets/stage");
    std::filesystem::remove(folder / "assets/core/Popup.json");
    // What has lost its source is reported as gone, and its results and its entries in
    // sprites.json go with it.
    EXPECT_EQ(Bake(), "core/Popup.json (gone)\nstage/chars (gone)\n");
    EXPECT_FALSE(std::filesystem::exists(content / "Popup.json"));
    EXPECT_FALSE(std::filesystem::exists(content / "chars/cat.svg.json"));
    EXPECT_EQ(Read("sprites.json").find("chars/cat"), std::string::npos);
}

TEST_F(BakerTest, SongsWithAMelodyHaveAListOfTheirOwn) {
    // Three cases: hum gets into the list, bass has a score but stays out, and elsewhere has no
    // score here.
    Write("assets/songs/SongData.json", R"({ "listSong": [{ "id": "hum" }, { "id": "bass" }, { "id": "elsewhere" }] })");
    Write("assets/songs/MusicData/hum.score", "song\nplayer fox fox\nsection a\nfox | A4 |\n");
    Write("assets/songs/MusicData/bass.score", "song\nplayer bass bass\nsection a\nbass | A2 |\n");
    std::string baked = Bake();
    EXPECT_EQ(baked.find("error"), std::string::npos) << baked;
    EXPECT_EQ(Read("SongDataCharacterTest.json"), R"({"listSong":[{"id":"hum"}]})");
    EXPECT_TRUE(std::filesystem::exists(content / "LevelCharacterTest/hum.json"));
    EXPECT_FALSE(std::filesystem::exists(content / "LevelCharacterTest/bass.json"));

    // SongData.json stays the same and just a score changes, yet the list has to be made anew and
    // lose its entry.
    Write("assets/songs/MusicData/hum.score", "song\nplayer bass bass\nsection a\nbass | A2 |\n");
    Bake();
    EXPECT_EQ(Read("SongDataCharacterTest.json"), R"({"listSong":[]})") << "the list follows the scores";
}

TEST_F(BakerTest, APageHasTheScriptsInItThatItShares) {
    Write("assets/modes/web/ball.html", "<p><script src=\"page.js\"></script><script>b()</script>");
    Write("assets/modes/web/lost.html", "<script src=\"gone.js\"></script>");
    Write("assets/modes/web/page.js", "a()\n");
    // The page that fails is baked in the same run as the good one, which must come out all the
    // same. Only the script with a src is filled in, and page.js itself doesn't get into the
    // content.
    EXPECT_NE(Bake().find("lost.html: a script that it names isn't there"), std::string::npos);
    EXPECT_EQ(Read("web/ball.html"), "<p><script>\na()\n</script><script>b()</script>");
    EXPECT_FALSE(std::filesystem::exists(content / "web/page.js"));
    Write("assets/modes/web/page.js", "other()\n");
    Bake();
    EXPECT_NE(Read("web/ball.html").find("other()"), std::string::npos) << "the page follows its scripts";
}

TEST_F(BakerTest, MistakesAreToldEachTimeAndHoldUpNothingElse) {
    Write("assets/core/ui/Broken.svg", "<svg viewBox='0 0 9 9'>\n<g>\n</svg>");
    Write("assets/core/ui/Joint.svg", "<svg viewBox='0 0 9 9'>\n<g id='Arm' data-pivot='left'>\n</g></svg>");
    Write("assets/core/ui/Square.svg", SQUARE);
    Write("assets/menus/ui/Square.svg", SQUARE);
    Write("assets/stage/chars/cat.svg", PUPPET);
    Write("assets/stage/chars/cat/Arm.svg", SQUARE);
    Bake();
    // Nothing changes between the two runs and the second one's report is checked, so a mistake
    // mustn't be forgotten just because its source is as before.
    std::string again = Bake();
    for (const char* mistake :
         {"core/ui/Broken.svg: line 3", "core/ui/Joint.svg: line 2: data-pivot: expected \"x y\", found \"left\"",
          "menus/ui/Square.svg: this path exists already, as ", "assets/core/ui/Square.svg\n",
          "sprite chars/cat/Arm is made twice, from stage/chars and from stage/chars/cat\n"})
        EXPECT_NE(again.find(mistake), std::string::npos) << mistake << "\n" << again;
    std::string sprites = Read("sprites.json");
    // One of the two drawings that claim ui/Square still gets the path, and the cat keeps its
    // other parts.
    EXPECT_NE(sprites.find("ui/Square"), std::string::npos);
    EXPECT_NE(sprites.find("chars/cat/Body"), std::string::npos);
}

TEST_F(BakerTest, AFolderThatHoldsAnythingElseIsLeftAlone) {
    Write("assets/core/Popup.json", "{}");
    // The target is the folder that holds the sources themselves, so baking has to stop with an
    // exception before it clears anything away.
    EXPECT_THROW(bake::Bake(folder / "assets", folder), std::runtime_error);
    EXPECT_TRUE(std::filesystem::exists(folder / "assets/core/Popup.json"));
}
