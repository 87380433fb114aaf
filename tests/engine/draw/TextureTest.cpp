/*
 * Feeds the picture loader whole, damaged and lying files and checks which it takes. Small PNG and
 * JPEG files are made in memory by Saved, and most of the bad ones are the same bytes with a few
 * changed at a known place. Decode and DecodeLater both return something that is false on failure
 * and leave the reason in the error string. The last test also draws a picture on a hidden screen
 * and reads its colour back.
 */
#include "engine/draw/Texture.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL_image.h>
#include <array>
#include <gtest/gtest.h>

// The stream writes straight into the string's 4096 bytes, and its position afterwards is the
// length of the picture file. The string is cut to that length, so the zeros behind it don't
// become part of the file.
static std::string Saved(int (*save)(SDL_Surface*, SDL_RWops*)) {
    std::string file(4096, '\0');
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 24, SDL_PIXELFORMAT_RGB24);
    SDL_RWops* stream = SDL_RWFromMem(file.data(), int(file.size()));
    EXPECT_EQ(save(picture, stream), 0);
    file.resize(std::size_t(SDL_RWtell(stream)));
    SDL_RWclose(stream);
    SDL_FreeSurface(picture);
    return file;
}

TEST(Texture, RefusesPicturesThatClaimToBeHuge) {
    std::string png = Saved([](SDL_Surface* picture, SDL_RWops* to) { return IMG_SavePNG_RW(picture, to, 0); });
    std::string jpeg = Saved([](SDL_Surface* picture, SDL_RWops* to) { return IMG_SaveJPG_RW(picture, to, 0, 90); });
    // In a PNG the width and height, four bytes each, directly follow the name IHDR. In a JPEG two
    // bytes of length and one of precision stand between the marker ff c0 and the size, hence 2 +
    // 3 = 5.
    std::size_t pngSize = png.find("IHDR") + 4, jpegSize = jpeg.find("\xff\xc0") + 5;
    auto claim = [](std::string file, std::size_t at, std::string_view size) { return file.replace(at, size.size(), size); };

    // 7d00 is 32000, too much for a side. 1f00 is 7936, which a side may have, but 7936 x 7936 is
    // about 63 million pixels and breaks the second limit.
    struct {
        std::string file, error;
    } const cases[] = {
        {png, ""},
        {jpeg, ""},
        {claim(png, pngSize, {"\0\0\x7d\0\0\0\x7d\0", 8}), "it has more than 8192 pixels a side, or 16 million in all"},
        {claim(jpeg, jpegSize, {"\x7d\0\x7d\0", 4}), "it has more than 8192 pixels a side, or 16 million in all"},
        {claim(jpeg, jpegSize, {"\x1f\0\x1f\0", 4}), "it has more than 8192 pixels a side, or 16 million in all"},
    };

    for (auto& [file, expected] : cases) {
        std::string error;
        EXPECT_EQ(bool(Texture::Decode(file, error)), expected.empty());
        EXPECT_EQ(error, expected);
    }
}

// What waits for its first use can't be complained about there: nobody knows any more who asked for it.
TEST(Texture, BrokenPicturesAreRefusedBeforeAnythingIsDrawn) {
    std::string png = Saved([](SDL_Surface* picture, SDL_RWops* to) { return IMG_SavePNG_RW(picture, to, 0); });
    std::string jpeg = Saved([](SDL_Surface* picture, SDL_RWops* to) { return IMG_SaveJPG_RW(picture, to, 0, 90); });
    std::size_t pixels = png.find("IDAT") + 4;
    std::string changed = png, empty = png;
    // The flipped bit lies in the compressed data, which then no longer matches the checksum of
    // its chunk, while the header stays intact.
    changed[pixels + 4] ^= 1;
    empty.replace(png.find("IHDR") + 4, 8, 8, '\0');

    struct {
        std::string name, file;
        bool isWhole;
    } const cases[] = {{"whole", png, true},           {"of the other kind", jpeg, true},         {"a wrong bit", changed, false},
                       {"without size", empty, false}, {"cut", png.substr(0, pixels + 4), false}, {"none", "<html>", false}};

    for (auto& [name, file, isWhole] : cases) {
        std::string error;
        auto picture = Texture::DecodeLater(file, error);
        EXPECT_EQ(bool(picture), isWhole) << name;
        EXPECT_EQ(error.empty(), isWhole) << name;
        if (picture) EXPECT_EQ(picture->Width(), 8) << name;
    }
}

// One pixel of 16 bits a colour, as some drawing programs save them.
TEST(Texture, AFinePngIsNoBrighterThanItWasDrawn) {
    constexpr char PNG[] = "\211PNG\015\012\032\012\000\000\000\015IHDR\000\000\000\001\000\000\000\001\020\002\000\000\000\300"
                           "\347\217\235\000\000\000\017IDATx\234c8q\242\241\301\301\001\000\014\337\003\021bi\350\215\000\000"
                           "\000\000IEND\256B`\202";
    std::string error;
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 90, 160, error)) << error;
    // The length is given because the file contains zero bytes; the zero that ends the literal is
    // not part of it.
    auto picture = Texture::DecodeLater(std::string(PNG, sizeof PNG - 1), error);
    ASSERT_TRUE(picture) << error;
    SDL_RenderCopy(Screen::Renderer(), picture->Use(), nullptr, nullptr);
    std::array<std::uint8_t, 3> seen{};
    SDL_Rect corner{0, 0, 1, 1};
    SDL_RenderReadPixels(Screen::Renderer(), &corner, SDL_PIXELFORMAT_RGB24, seen.data(), 3);
    EXPECT_EQ(seen, (std::array<std::uint8_t, 3>{200, 128, 64}));
    Screen::Close();
    EXPECT_FALSE(Texture::IsAnyWaiting()) << "what is loaded next would wait for ever";
}
