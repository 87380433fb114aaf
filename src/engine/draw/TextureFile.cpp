#include "engine/draw/Texture.h"
#include <SDL2/SDL_image.h>

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

// The library fills up a cut JPEG with grey. The mark that ends its data occurs nowhere within it.
static bool IsWholeJpeg(std::string_view file) { return file.find("\xff\xd9", file.rfind("\xff\xda")) != file.npos; }

// A few bytes of PNG can hold a picture that fills the memory. Its width and height stand from byte 16 on, highest part first.
static bool IsTooLarge(std::string_view png) {
    constexpr unsigned LARGEST = 8192; // pixels a side
    auto number = [png](std::size_t at) {
        unsigned read = 0;
        for (unsigned char byte : png.substr(at, 4)) read = read << 8 | byte;
        return read;
    };
    return png.size() < 24 || number(16) > LARGEST || number(20) > LARGEST;
}

// The kinds are told by their first bytes. Others are refused, or a web page with a drawing in it would pass for a picture.
static Surface Open(std::string_view file, std::string& error) {
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), int(file.size()));
    SDL_Surface* picture = nullptr;
    if (stream && IMG_isPNG(stream) && IsTooLarge(file))
        SDL_SetError("it has more than 8192 pixels a side");
    else if (stream && IMG_isPNG(stream))
        picture = IMG_LoadPNG_RW(stream);
    else if (stream && IMG_isJPG(stream) && IsWholeJpeg(file))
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

std::shared_ptr<Texture> Texture::Decode(std::string_view file, std::string& error) {
    Surface picture = Open(file, error);
    if (!picture) return nullptr;
    std::size_t width = std::size_t(picture->w) * 4;
    Pixels pixels(width * std::size_t(picture->h));
    for (int y = 0; y < picture->h; y++) {
        auto* from = static_cast<const std::uint8_t*>(picture->pixels) + y * picture->pitch;
        auto* to = &pixels[std::size_t(y) * width];
        for (std::size_t x = 0; x < width; x++) to[x] = x % 4 == 3 ? from[x] : std::uint8_t((from[x] * from[x | 3] + 127) / 255);
    }
    return std::make_shared<Texture>(picture->w, picture->h, std::move(pixels));
}

std::string Texture::ToPng(std::string_view file, std::string& error) {
    Surface picture = Open(file, error);
    SDL_RWops* stream = picture ? SDL_AllocRW() : nullptr;
    std::string png;
    if (!stream) return png;
    stream->hidden.unknown.data1 = &png;
    stream->write = [](SDL_RWops* to, const void* bytes, std::size_t size, std::size_t count) {
        static_cast<std::string*>(to->hidden.unknown.data1)->append(static_cast<const char*>(bytes), size * count);
        return count;
    };
    if (IMG_SavePNG_RW(picture.get(), stream, 0) != 0) {
        error = SDL_GetError();
        png.clear();
    }
    SDL_FreeRW(stream);
    return png;
}
