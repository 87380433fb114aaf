#include "engine/Log.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture.h"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <png.h>
#include <utility>
#include <zlib.h>

using PictureFile::NumberAt;
using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

// The library fills up an incomplete JPEG with grey, so its end mark is checked. These bytes occur nowhere else in the data.
static bool IsWholeJpeg(std::string_view file) { return file.find("\xff\xd9", file.rfind("\xff\xda")) != file.npos; }

// A few bytes can claim to be a picture that fills the memory.
static bool IsTooLarge(std::string_view file, bool isPng) {
    constexpr unsigned LONGEST = 8192, MOST = 4096 * 4096; // pixels on a side, and in total
    auto [width, height] =
        isPng ? PictureFile::Size{NumberAt(file, 16, 4), NumberAt(file, 20, 4)} : PictureFile::SizeOfJpeg(file);
    return width > LONGEST || height > LONGEST || std::uint64_t(width) * height > MOST;
}

// All but PNG and JPEG are refused by their first bytes: the library might take a web page with a drawing for a picture.
static Surface Open(std::string_view file, std::string& error) {
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), int(file.size()));
    SDL_Surface* picture = nullptr;
    bool isPng = stream && IMG_isPNG(stream), isJpeg = stream && !isPng && IMG_isJPG(stream);
    if ((isPng || isJpeg) && IsTooLarge(file, isPng))
        SDL_SetError("it has more than 8192 pixels a side, or 16 million in all");
    else if (isPng)
        picture = IMG_LoadPNG_RW(stream);
    else if (isJpeg && IsWholeJpeg(file))
        picture = IMG_LoadJPG_RW(stream);
    else
        SDL_SetError("not a whole PNG or JPEG file");
    if (stream) SDL_RWclose(stream);
    Surface plain(picture, SDL_FreeSurface);
    if (picture && picture->format->format != SDL_PIXELFORMAT_RGBA32)
        plain.reset(SDL_ConvertSurfaceFormat(picture, SDL_PIXELFORMAT_RGBA32, 0));
    if (!plain) error = SDL_GetError();
    return plain;
}

static void MultiplyByAlpha(Texture::Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (unsigned part = 0, alpha = pixels[i + 3]; part < 3 && alpha < 255; part++) // most pixels are opaque
            pixels[i + part] = std::uint8_t((pixels[i + part] * alpha + 127) / 255);
}

// Decodes a PNG directly, which is faster than with the library for all kinds.
static std::shared_ptr<Texture> DecodePng(std::string_view file) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) return nullptr;
    png.format = PNG_FORMAT_RGBA;
    png.flags |= PNG_IMAGE_FLAG_16BIT_sRGB; // or 16-bit colours would be taken for linear light, and look pale
    Texture::Pixels pixels(PNG_IMAGE_SIZE(png));
    if (!png_image_finish_read(&png, nullptr, pixels.data(), 0, nullptr)) return nullptr;
    MultiplyByAlpha(pixels);
    return std::make_shared<Texture>(int(png.width), int(png.height), std::move(pixels));
}

std::shared_ptr<Texture> Texture::Decode(std::string_view file, std::string& error) {
    Surface picture = Open(file, error);
    if (!picture) return nullptr;
    std::size_t row = std::size_t(picture->w) * 4;
    Pixels pixels(row * std::size_t(picture->h));
    for (int y = 0; y < picture->h; y++)
        std::copy_n(static_cast<const std::uint8_t*>(picture->pixels) + y * picture->pitch, row, &pixels[std::size_t(y) * row]);
    MultiplyByAlpha(pixels);
    return std::make_shared<Texture>(picture->w, picture->h, std::move(pixels));
}

// Each part of a PNG has a length, a kind and a checksum. A whole file can be decoded later.
static bool IsWholePng(std::string_view file) {
    if (!file.starts_with("\x89PNG\r\n\x1a\n") || NumberAt(file, 16, 4) == 0 || NumberAt(file, 20, 4) == 0) return false;
    constexpr std::size_t FRAME = 12; // bytes of a part beside its content
    for (std::size_t at = 8, length; at + FRAME <= file.size(); at += length + FRAME) {
        length = NumberAt(file, at, 4);
        if (length > file.size() - at - FRAME) return false;
        std::string_view sum = file.substr(at + 4, length + 4);
        if (crc32(0, reinterpret_cast<const Bytef*>(sum.data()), uInt(sum.size())) != NumberAt(file, at + 8 + length, 4))
            return false;
        if (sum.starts_with("IEND")) return true;
    }
    return false;
}

std::shared_ptr<Texture> Texture::DecodeLater(std::string file, std::string& error) {
    if (!IsWholePng(file) || IsTooLarge(file, true)) return Decode(file, error);
    auto made = std::make_shared<Texture>(int(NumberAt(file, 16, 4)), int(NumberAt(file, 20, 4)), Pixels());
    made->file = std::move(file);
    return made;
}

bool Texture::DecodeFile() const {
    if (file.empty()) return false;
    auto made = DecodePng(std::exchange(file, {}));
    if (!made) LogError("a picture can't be decoded");
    pixels = made ? std::move(made->pixels) : Pixels(std::size_t(width) * std::size_t(height) * 4);
    return true;
}
