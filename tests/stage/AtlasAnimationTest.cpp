/*
 * Checks that atlas animations are read from JSON, that the right sprite is picked for a given
 * frame, and that atlas pictures are cut properly. Example builds a small document around the key
 * frames and the colour effect of a case. ReadAtlasAnimation turns it into an AtlasAnimation, and
 * Frames writes what At shows as a string of sprite names. The last two tests need the engine: one
 * plays a MainAnimation over a real texture, the other cuts sprites by an XML atlas.
 */
#include "stage/atlas/AtlasAnimation.h"
#include "engine/EngineTest.h"
#include "engine/draw/Texture.h"
#include "stage/atlas/MainAnimation.h"
#include "stage/atlas/ZuvoSpriteConverter.h"

// A symbol of four frames, each with a sprite of its own, shown by the main timeline.
static std::string Example(const std::string& keyFrames, const std::string& colour = "{}") {
    // The instance text stops right after its colour, with two braces still open. A case can
    // therefore add more fields after a comma, and has to close the instance itself with "} }".
    std::string symbol,
        instance = R"({ "SYMBOL_Instance": { "SYMBOL_name": "Wheel", "Matrix3D": { "m30": 10, "m31": 20 }, "color": )" + colour;
    // The sprites are named 0 to 3 after their frames, so the name that is seen tells which frame
    // of the symbol was shown.
    for (int i = 0; i < 4; i++)
        symbol +=
            Join(i ? "," : "", R"({ "index": )", i, R"(, "duration": 1, "elements": [{ "ATLAS_SPRITE_instance": { "name": ")", i,
                 R"(", "Position": { "x": 1, "y": 2 } } }] })");
    std::string frames = keyFrames;
    // This ends only because the inserted text doesn't hold the word itself: the symbol's name
    // "Wheel" differs from "WHEEL" in case.
    for (std::size_t at; (at = frames.find("WHEEL")) != frames.npos;) frames.replace(at, 5, instance);
    // The clipping layer lies over all frames that the tests look at. Its sprite "mask" must not
    // turn up among what is shown, and its 99 frames make the main timeline longer than the key
    // frames do.
    return R"({ "ANIMATION": { "TIMELINE": { "LAYERS": [{ "Frames": [)" + frames +
           R"(] }, { "Layer_type": "Clipper", "Frames": [{ "index": 0, "duration": 99,
                "elements": [{ "ATLAS_SPRITE_instance": { "name": "mask" } }] }] }] } },
               "SYMBOL_DICTIONARY": { "Symbols": [{ "SYMBOL_name": "Wheel", "TIMELINE": { "LAYERS": [{ "Frames": [)" +
           symbol + R"(] }] } }] }, "metadata": { "framerate": 24 } })";
}

static std::string Frames(const AtlasAnimation& animation, int count) { // what is seen in each; "-": nothing
    std::string seen;
    for (int i = 0; i < count; i++) {
        auto shown = animation.At(i);
        seen += shown.empty() ? "-" : *shown[0].sprite;
    }
    return seen;
}

TEST(AtlasAnimationTest, SymbolsPlayAsTheirKindWants) {
    // The key frame starts at 2, hence the two dashes in front. First frames count from 1, so 3
    // starts with sprite "2". Played once, the symbol vanishes after its fourth frame, while a
    // single frame stays for as long as the key frame does.
    struct {
        const char *kind, *seen;
    } const cases[] = {{R"("symbolType": "graphic", "loop": "loop", "firstFrame": 1)", "--0123012301"},
                       {R"("symbolType": "graphic", "loop": "loop", "firstFrame": 3)", "--2301230123"},
                       {R"("symbolType": "graphic", "loop": "playonce", "firstFrame": 1)", "--0123------"},
                       {R"("symbolType": "graphic", "loop": "singleframe", "firstFrame": 3)", "--2222222222"},
                       {R"("symbolType": "movieclip")", "--0123012301"}};

    for (auto& [kind, seen] : cases) {
        AtlasAnimation animation;
        ASSERT_TRUE(ReadAtlasAnimation(Example(Join(R"({ "index": 2, "duration": 10, "elements": [WHEEL, )", kind, " } }] }")),
                                       animation));
        EXPECT_EQ(Frames(animation, 12), seen) << kind;
        // The sprite's own place is added to that of the instance: 10 + 1 and 20 + 2.
        EXPECT_EQ(animation.At(5)[0].place.at, (Vec{11, 22}));
    }
    // A clip runs on over key frames, and over the end of what shows it.
    AtlasAnimation clip;
    // Frame 3 opens a new key frame with the same clip, yet shows sprite "3" and not "0" again.
    // With a main timeline of 5 frames, frame 5 is back at the first key frame, but the clip goes
    // on with 5 mod 4 = 1.
    ASSERT_TRUE(ReadAtlasAnimation(Example(R"({ "index": 0, "duration": 3, "elements": [WHEEL, "symbolType": "movieclip" } }] },
        { "index": 3, "duration": 2, "elements": [WHEEL, "symbolType": "movieclip" } }] })"),
                                   clip));
    clip.MainTimeline.TimelineDuration = 5; // without the mask
    EXPECT_EQ(Frames(clip, 10), "0123012301");
}

TEST(AtlasAnimationTest, ColoursFollowTheirEffect) {
    // Each effect is applied to white. The tint mixes half of white with half of red, which leaves
    // 0.5 of green and blue. An offset counts in 255ths, so -51 takes 0.2 away and green ends at
    // 0.8. Without a mode the default colour is expected.
    struct {
        const char* effect;
        Colour ofWhite;
    } const cases[] = {
        {R"({ "mode": "Alpha", "alphaMultiplier": 0.5 })", {1, 1, 1, 0.5f}},
        {R"({ "mode": "Tint", "tintColor": "#FF0000", "tintMultiplier": 0.5 })", {1, 0.5f, 0.5f, 1}},
        {R"({ "mode": "Brightness", "brightness": -0.25 })", {0.75f, 0.75f, 0.75f, 1}},
        {R"({ "mode": "Advanced", "RedMultiplier": 0.5, "greenMultiplier": 1, "blueMultiplier": 1, "alphaMultiplier": 1,
            "greenOffset": -51 })",
         {0.5f, 0.8f, 1, 1}},
        {"{}", {}}};

    for (auto& [effect, ofWhite] : cases) {
        AtlasAnimation animation;
        ASSERT_TRUE(ReadAtlasAnimation(Example(R"({ "index": 0, "duration": 1, "elements": [WHEEL } }] })", effect), animation));
        EXPECT_EQ(animation.At(0)[0].colour.OfWhite(), ofWhite) << effect;
    }
    // The inner transform comes first, then the outer one: the multipliers give 0.5 * 0.5 = 0.25,
    // and the inner offset is scaled before the outer is added, 0.1 * 0.5 + 0.2 = 0.25. The
    // opposite order would give an offset of 0.2.
    AnimateColorTransform own{{0.5f, 0.5f, 0.5f, 1}, {0.1f, 0.1f, 0.1f, 0}}, outer{{0.5f, 0.5f, 0.5f, 1}, {0.2f, 0.2f, 0.2f, 0}};
    EXPECT_FLOAT_EQ(own.Within(outer).multiply.r, 0.25f);
    EXPECT_FLOAT_EQ(own.Within(outer).offset.r, 0.25f);
}

TEST(AtlasAnimationTest, ShortNamesMeanTheSame) {
    AtlasAnimation animation;
    ASSERT_TRUE(ReadAtlasAnimation(R"({ "AN": { "TL": { "L": [{ "FR": [{ "N": "Idle", "I": 0, "DU": 2, "E": [
        { "SI": { "SN": "Hand", "ST": "G", "LP": "LP", "FF": 1, "M3D": [0,1,0,0, -1,0,0,0, 0,0,1,0, 5,6,0,1],
            "color": { "M": "CA", "AM": 0.5 } } }] }] }] } },
        "SD": { "S": [{ "SN": "Hand", "TL": { "L": [{ "FR": [{ "I": 0, "DU": 1,
            "E": [{ "ASI": { "N": "palm", "POS": { "x": 1, "y": 0 } } }] }] }] } }] },
        "MD": { "FRT": 30 } })",
                                   animation));
    // The matrix holds its axes in rows, with the shift in the last one. The x axis becomes (0,
    // 1), so the palm at (1, 0) lands at (0, 1) + (5, 6) = (5, 7).
    auto shown = animation.At(1);
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(*shown[0].sprite, "palm");
    EXPECT_EQ(shown[0].place.at, (Vec{5, 7})); // turned by a quarter
    EXPECT_EQ(shown[0].colour.OfWhite().a, 0.5f);
    EXPECT_EQ(animation.framerate, 30);
    // Text that ends early, has the wrong shape or has no layers must be refused, not read as an
    // empty animation.
    for (const char* broken : {"", "{", "[]", "{}", R"({ "ANIMATION": { "TIMELINE": { "LAYERS": [] } } })"})
        EXPECT_FALSE(ReadAtlasAnimation(broken, animation)) << broken;
}

class MainAnimationTest : public EngineTest {};

TEST_F(MainAnimationTest, PlaysFromLabelToLabelAndCutsItsPicture) {
    auto* player = (new SceneObject("Player", Scenes::Root()))->Add<MainAnimation>();
    auto picture = std::make_shared<Texture>(100, 50, Texture::Pixels(100 * 50 * 4, 255));
    // Sprite "far" would reach from 90 to 120 in a picture 100 wide. That is reported, but Init
    // still succeeds with the other sprite.
    const char* map =
        R"({ "ATLAS": { "SPRITES": [{ "SPRITE": { "name": "a", "x": 0, "y": 0, "w": 30, "h": 10, "rotated": true } },
                                                  { "SPRITE": { "name": "far", "x": 90, "y": 0, "w": 30, "h": 10 } }] } })";
    std::string seen =
        R"("elements": [{ "ATLAS_SPRITE_instance": { "name": "a" } }, { "ATLAS_SPRITE_instance": { "name": "far" } }])";
    ASSERT_TRUE(player->Init(
        R"({ "ANIMATION": { "TIMELINE": { "LAYERS": [{ "Frames": [{ "name": "Idle", "index": 0, "duration": 3, )" + seen +
            R"( }, { "name": "Yay", "index": 3, "duration": 2, )" + seen + R"( }] }] } }, "metadata": { "framerate": 10 } })",
        map, picture));
    EXPECT_NE(errors.find("\"far\" doesn't lie in the picture"), std::string::npos);
    // The sprite is stored as 30 by 10 but turned, so it is 10 wide and 30 high when shown. At 100
    // pixels to a unit this gives 0.1 and, downwards from the origin, -0.3.
    Rect bounds = player->LocalBounds();
    EXPECT_NEAR(bounds.low.y, -0.3, 1e-6); // the picture lies on its side in the atlas
    EXPECT_NEAR(bounds.high.x, 0.1, 1e-6);
    player->PlayAnimation("Yay");
    std::string frames;
    // A step is slightly longer than a frame at 10 per second, so that rounding can't leave a
    // frame unfinished. "Yay" has the frames 3 and 4, and playing goes round within them.
    for (int i = 0; i < 5; i++) {
        frames += std::to_string(player->currentFrame);
        Engine::Step(0.1001);
    }
    EXPECT_EQ(frames, "34343");
}

class ZuvoSpriteConverterTest : public EngineTest {};

TEST_F(ZuvoSpriteConverterTest, ShowsThePicturesOfAnAtlasOnce) {
    auto picture = std::make_shared<Texture>(100, 50, Texture::Pixels(100 * 50 * 4, 255));
    // Two sprites remain. The commented one doesn't count, "twin" starts in the same whole pixel
    // (10, 20) as "a", "far" ends at 110 of 100, and "empty" has no size. The "->" within a quoted
    // name must end neither a tag nor a comment, and a missing x or y means 0.
    auto sprites = ZuvoSpriteConverter::Convert(picture, R"(<?xml version="1.0"?><TextureAtlas imagePath="a.png">
        <!-- <SubTexture name="old" x="1" y="1" width="9" height="9"/> -->
        <SubTexture name="a" x="10.7" y="20.2" width="40" height="20"/>
        <SubTexture name="twin" x="10.2" y="20.9" width="5" height="5"/>
        <SubTexture name="b->c" width='10' height='10'></SubTexture>
        <SubTexture name="far" x="90" y="0" width="20" height="10"/> <SubTexture name="empty" x="3"/></TextureAtlas>)");
    ASSERT_EQ(sprites.size(), 2u);
    EXPECT_EQ(sprites[0]->size, (Vec{40, 20}));
    EXPECT_EQ(sprites[0]->pivot, (Vec{20, 0}));
    // The fraction of a place is kept in the cut, although places are compared by whole pixels.
    EXPECT_NEAR(sprites[0]->cut.low.y, 20.2 / 50, 1e-6);
    EXPECT_EQ(sprites[1]->cut, (Rect{{0, 0}, {0.1f, 0.2f}}));
    EXPECT_NE(errors.find("name=\"far\""), std::string::npos) << errors;
    // Tags and comments without an end must not keep the reader searching, and sizes that aren't
    // finite numbers make no sprite.
    for (const char* broken : {"", "<SubTexture", "<!--", "<SubTexture x=\"nan\" width=\"inf\" height=\"1\">"})
        EXPECT_TRUE(ZuvoSpriteConverter::Convert(picture, broken).empty()) << broken;
}
