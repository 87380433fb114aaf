#pragma once
#include "engine/Asset.h"
#include "engine/Vec.h"
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

struct SDL_Texture;

// A picture from which quads are drawn. It can be made on any thread; the graphics card gets it when it is first drawn.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    using Pixels = std::vector<std::uint8_t>; // red, green, blue, alpha, row by row from the top; colours are multiplied by alpha

    Texture(int width, int height, Pixels pixels); // without pixels, Change has to set all of them before the texture is shown
    ~Texture();
    int Width() const { return width; }
    int Height() const { return height; }
    void Change(int x, int y, int width, int height, const Pixels& part);
    SDL_Texture* Use() const; // sends the picture to the graphics card if it isn't there yet; main thread only
    // Sets the blending for colours multiplied by alpha. Null: for what is drawn without a texture.
    static void SetBlending(SDL_Texture* picture);
    bool IsOnCard() const; // false again once the screen has been closed

    // From a PNG or JPEG file in memory.
    static std::shared_ptr<Texture> Decode(std::string_view file, std::string& error);
    // Like Decode, but a PNG is only checked now, and decoded when it is first drawn or prepared.
    static std::shared_ptr<Texture> DecodeLater(std::string file, std::string& error);
    void Prepare() const; // decodes a picture made by DecodeLater, on any thread

    // Sends prepared textures to the graphics card, up to this number of pixels: all at once would delay a scene's first picture.
    // 0: each is sent when it is first drawn. Main thread only.
    static void SendPrepared(int pixels);
    static bool IsAnyWaiting(); // a prepared texture still has to be sent to the graphics card
    static void FreeUnused();   // frees card memory of destroyed textures; main thread only
    static void ForgetCard();   // call it when the screen closes, which frees all card memory

    bool hasWhiteCorner = false; // the 4 x 4 pixels at the upper left are white, so that plain areas can be drawn with them

private:
    bool DecodeFile() const; // false: there was no file to decode

    int width, height;
    mutable std::string file; // the content of a PNG file that isn't decoded yet
    mutable std::once_flag decoded;
    mutable Pixels pixels; // empty once the card has them
    mutable SDL_Texture* onCard = nullptr;
    mutable int card = 0; // number of the card that has this texture; each opened screen has a new one
};
