/*
 * Draws pictures with SDL, writes them as PNG or JPEG into memory and reads them back with
 * SquarePicture. A picture is red on the left and blue on the right, so the strongest colour near
 * each edge tells how it was cut and turned. Green is the ground and is never drawn, so it shows
 * only through transparent places. Broken files and the size limit of ToJpeg are tested too.
 */
#include "engine/video/SquarePicture.h"
#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

namespace {
enum Format { PNG, JPEG };

// Red on the left, blue on the right, and a third of it transparent at the bottom.
std::string Draw(int width, int height, Format format, int clear = 0) {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    // The lowest `clear` rows are left out; a new surface is all zero, which is transparent here.
    SDL_Rect left{0, 0, width / 2, height - clear}, right{width / 2, 0, width - width / 2, height - clear};
    SDL_FillRect(picture, &left, SDL_MapRGB(picture->format, 255, 0, 0));
    SDL_FillRect(picture, &right, SDL_MapRGB(picture->format, 0, 0, 255));
    // Room for the raw pixels and some more for headers, which matter for tiny pictures. It is cut
    // to the true length afterwards.
    std::string file(std::size_t(width) * std::size_t(height) * 4 + 4096, '\0');
    SDL_RWops* stream = SDL_RWFromMem(file.data(), int(file.size()));
    // The 0 keeps the stream open, because its position is needed to learn how long the file is.
    format == PNG ? IMG_SavePNG_RW(picture, stream, 0) : IMG_SaveJPG_RW(picture, stream, 0, 90);
    file.resize(std::size_t(SDL_RWtell(stream)));
    SDL_RWclose(stream);
    SDL_FreeSurface(picture);
    return file;
}

// As a camera notes how it was held.
std::string Turned(std::string jpeg, char turn) {
    using namespace std::string_literals;
    // A JPEG opens with a marker of two bytes, and the block goes right behind it. The literals
    // need the suffix s because they contain zeros, which would otherwise end the string. They are
    // split after \x22 because the E that follows would be read as another hex digit.
    return jpeg.insert(2, "\xff\xe1\0\x22"s
                          "Exif\0\0II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0"s +
                              turn + "\0\0\0\0\0\0\0"s);
}

// The colours near the four edges: left, up, right, down.
std::string Edges(const std::string& file) {
    constexpr int SIDE = 32;
    SquarePicture picture = SquarePicture::Read(file, SIDE, {0, 1, 0, 1});
    if (!picture) return "none";
    std::string seen;
    // One pixel in from the edge, at the middle of each side.
    for (auto [x, y] : {std::pair{1, SIDE / 2}, {SIDE / 2, 1}, {SIDE - 2, SIDE / 2}, {SIDE / 2, SIDE - 2}}) {
        const std::uint8_t* pixel = &picture.pixels[std::size_t(y * SIDE + x) * 4];
        // The index of the largest of the first three bytes picks the letter; the fourth, alpha,
        // is left out.
        seen += "RGB"[std::max_element(pixel, pixel + 3) - pixel];
    }
    return seen;
}
} // namespace

TEST(SquarePictureTest, ShowsTheMiddleUpright) {
    std::string upright = Draw(300, 600, JPEG);
    EXPECT_EQ(Edges(upright)[0], 'R');
    EXPECT_EQ(Edges(upright)[2], 'B');
    // 3 is a half turn, so the sides are swapped. With 6 the stored left edge ends up at the top,
    // and with 8 the right one.
    EXPECT_EQ(Edges(Turned(upright, 3))[0], 'B');
    EXPECT_EQ(Edges(Turned(upright, 6))[1], 'R') << "the picture's left edge was up";
    EXPECT_EQ(Edges(Turned(upright, 8))[1], 'B');
    EXPECT_EQ(Edges(Draw(400, 400, PNG, 100))[3], 'G') << "the ground shows where the picture is transparent";
    // A square of 20 pixels, and below one of 2, has to be enlarged to 32.
    EXPECT_EQ(Edges(Draw(2000, 20, PNG))[0], 'R');
    EXPECT_EQ(Edges(Draw(2, 2, PNG))[0], 'R');
}

TEST(SquarePictureTest, RefusesWhatIsBroken) {
    std::string whole = Draw(300, 300, JPEG);
    // Half a JPEG must be refused as a whole, not shown as far as it goes.
    EXPECT_EQ(Edges(whole.substr(0, whole.size() / 2)), "none");
    EXPECT_EQ(Edges("<svg xmlns=\"http://www.w3.org/2000/svg\"/>"), "none");
    EXPECT_EQ(Edges(""), "none");
}

TEST(SquarePictureTest, AJpegKeepsItsLimit) {
    SquarePicture noise{256, Texture::Pixels(256 * 256 * 4)};
    // Noise hardly compresses, so the limit really forces ToJpeg to give up quality. The numbers
    // come from a fixed start, so each run gets the same picture.
    for (std::uint32_t i = 0, random = 1; i < noise.pixels.size(); i++)
        noise.pixels[i] = std::uint8_t((random = random * 1664525 + 1013904223) >> 24);
    std::string jpeg = noise.ToJpeg(64000);
    EXPECT_LE(jpeg.size(), 64000u);
    EXPECT_TRUE(SquarePicture::Read(jpeg, 256, {}));
    // No JPEG of this picture fits into 100 bytes; the answer is then empty, not a file that is
    // too long.
    EXPECT_EQ(noise.ToJpeg(100), "");
}
