#pragma once
#include "engine/Asset.h"
#include "engine/Vec.h"
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

struct SDL_Texture;

// A picture that quads are cut from. It can be made on any thread; the graphics card gets it when it is first drawn.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    using Pixels = std::vector<std::uint8_t>; // red, green, blue, alpha, row by row from the top; colours multiplied by alpha

    Texture(int width, int height, Pixels pixels); // no pixels: all of it is changed before it is shown
    ~Texture();
    int Width() const { return width; }
    int Height() const { return height; }
    void Change(int x, int y, int width, int height, const Pixels& part);
    SDL_Texture* Use() const;                      // main thread
    static void SetBlending(SDL_Texture* picture); // for colours multiplied by alpha; none: of what is drawn without a picture
    bool IsOnCard() const;                         // false again once the screen has been closed

    // From the bytes of a PNG or JPEG file.
    static std::shared_ptr<Texture> Decode(std::string_view file, std::string& error);
    // As Decode, but a PNG is only checked, and decoded when it is first drawn or prepared.
    static std::shared_ptr<Texture> Later(std::string file, std::string& error);
    void Prepare() const; // any thread

    // Gives the card some of what has been prepared, until these pixels are reached: all at once they would hold up the first
    // picture of a scene. 0: the card gets each when it is first drawn. Main thread.
    static void SendSome(int pixels);
    static bool IsAnyWaiting();
    static void FreeUnused(); // on the card; main thread
    static void ForgetCard(); // the screen is closing, and all that is on its card goes with it

    bool hasWhiteCorner = false; // 4 x 4 pixels at the upper left, for plain areas

private:
    bool DecodeFile() const; // false: it is no file

    int width, height;
    mutable std::string file; // still to be decoded
    mutable std::once_flag decoded;
    mutable Pixels pixels; // empty once the card has them
    mutable SDL_Texture* onCard = nullptr;
    mutable int card = 0; // the one that has it
};
