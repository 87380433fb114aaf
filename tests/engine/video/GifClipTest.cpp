/*
 * Makes small GIFs in memory, decodes them and checks the pictures, times and sizes that come out.
 * Decode is given a zoom, which limits the resolution of the textures, and the most bytes the
 * pictures may take. Where it gives no clip it has to name the problem, so broken files and files
 * that are too large can be told apart.
 */
#include "engine/video/GifClip.h"
#include "bake/Video.h"
#include <gtest/gtest.h>

// Bytes for the decoded pictures, far more than the small clips here need.
static constexpr std::size_t ROOM = 1 << 20;

// Pictures of 60 x 40 pixels, of which a square of 20 is visible: it moves to the right by 10 in each.
static std::string MovingSquare(int count) {
    // All pixels start at zero and are thus transparent. The vector doesn't change its size
    // afterwards, so the pointers collected below stay valid. At most 5 pictures fit: the fifth
    // square ends at 10 * 4 + 20 = 60, the right edge.
    std::vector<std::vector<std::uint32_t>> pictures(std::size_t(count), std::vector<std::uint32_t>(60 * 40));
    std::vector<const std::uint32_t*> pixels;
    for (std::size_t i = 0; i < pictures.size(); i++) {
        for (std::size_t y = 10; y < 30; y++)
            for (std::size_t x = 10 * i; x < 10 * i + 20; x++) pictures[i][y * 60 + x] = 0xffff0000;
        pixels.push_back(pictures[i].data());
    }
    return bake::MakeGif(pixels, 60, 40, 5);
}

static Asset<GifClip> Decode(std::string_view file, float zoom, std::size_t most, GifClip::Problem& problem) {
    // The same zoom is given whatever place Decode asks about.
    return GifClip::Decode(
        file, [zoom](Vec) { return zoom; }, most, problem);
}

TEST(GifClipTest, HasItsPicturesCutToWhatIsSeen) {
    GifClip::Problem problem;
    for (float zoom : {3.f, 0.5f}) {
        auto clip = Decode(MovingSquare(3), zoom, ROOM, problem);
        ASSERT_TRUE(clip);
        ASSERT_EQ(clip->pictures.size(), 3u);
        // 3 pictures at 5 a second last 0.6 s, and each begins 0.2 s after the one before.
        EXPECT_NEAR(clip->length, 0.6, 0.01);
        for (int i = 0; i < 3; i++) {
            auto& [begin, sprite] = clip->pictures[i];
            EXPECT_NEAR(begin, 0.2 * i, 0.01);
            // Places count from the middle of the whole picture: square i begins at 10 * i, less
            // half of 60. Cutting and zooming must not change this, or the square would jump.
            EXPECT_EQ(sprite->Place(), Rect({10.f * float(i) - 30, -10}, {10.f * float(i) - 10, 10}));
            EXPECT_EQ(sprite->texture->Width(), zoom > 1 ? 20 : 10)
                << "a picture is no larger than it is drawn, and than it is shown";
        }
        // Four bytes a pixel: 3 * 20 * 20 * 4 = 4800. At a zoom of 0.5 both sides are halved,
        // which leaves 1200.
        EXPECT_EQ(clip->bytes, zoom > 1 ? 3u * 20 * 20 * 4 : 3u * 10 * 10 * 4);
    }
}

TEST(GifClipTest, RefusesWhatIsNoneAndWhatIsTooLarge) {
    std::string gif = MovingSquare(3), wide = gif;
    wide[6] = wide[7] = wide[8] = wide[9] = '\xff'; // this GIF claims to be 65535 pixels wide and high

    // The limit is inclusive: 4800 bytes are enough and 4799 are not. A file that is cut off, a
    // size that can't be true, text, and even a playlist that names another GIF all count as no
    // GIF.
    struct {
        std::string file;
        std::size_t most;
        GifClip::Problem problem;
    } const cases[] = {{gif, 3 * 20 * 20 * 4, GifClip::NONE},
                       {gif, 3 * 20 * 20 * 4 - 1, GifClip::TOO_LARGE},
                       {gif.substr(0, 100), ROOM, GifClip::NO_GIF},
                       {wide, ROOM, GifClip::NO_GIF},
                       {"", ROOM, GifClip::NO_GIF},
                       {"<html>404</html>", ROOM, GifClip::NO_GIF},
                       {"#EXTM3U\n#EXTINF:3,\nother.gif\n#EXT-X-ENDLIST\n", ROOM, GifClip::NO_GIF}};

    for (auto& [file, most, expected] : cases) {
        // Has no value yet, so Decode has to set it on success as well.
        GifClip::Problem problem;
        EXPECT_EQ(bool(Decode(file, 1, most, problem)), expected == GifClip::NONE) << file.substr(0, 20);
        EXPECT_EQ(problem, expected) << file.substr(0, 20);
    }
}
