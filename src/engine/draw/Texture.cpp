/*
 * Carries pictures from memory to the graphics card and gives card memory back. Use is the one
 * place that creates a card texture: it decodes if needed, uploads the pixels, then drops them
 * from memory. Destructors and Prepare may run on other threads, so they only add to lists under a
 * mutex, which FreeUnused and SendPrepared later empty.
 */
#include "engine/draw/Texture.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL_render.h>
#include <mutex>

Texture::Texture(int width, int height, Pixels pixels) : width(width), height(height), pixels(std::move(pixels)) {}

// The last holder of a texture may be a background load, but only the main thread may free card memory.
static std::mutex guard;                                  // of `unused` and `waiting`
static std::vector<SDL_Texture*> unused;                  // card memory of destroyed textures
static std::vector<std::weak_ptr<const Texture>> waiting; // prepared textures that aren't on the card yet
static int presentCard = 0;                               // number of the card; each opened screen has a new one

// A texture of an earlier card isn't listed, since its memory went with that screen.
Texture::~Texture() {
    std::lock_guard lock(guard);
    if (IsOnCard()) unused.push_back(onCard);
}

// The number alone isn't enough: a new texture has card 0, which is also the first value of
// `presentCard`.
bool Texture::IsOnCard() const { return onCard && card == presentCard; }

// FreeUnused comes first because it takes the same lock, which can't be taken twice. The new
// number then makes each older `onCard` invalid at once.
void Texture::ForgetCard() {
    FreeUnused();
    std::lock_guard lock(guard);
    presentCard++;
    waiting.clear();
}

void Texture::FreeUnused() {
    std::lock_guard lock(guard);
    for (SDL_Texture* texture : unused) SDL_DestroyTexture(texture);
    unused.clear();
}

// Without a graphics card the library can't use colours that are multiplied by alpha.
static Texture::Pixels Divided(Texture::Pixels pixels) {
    // With alpha 128, a stored 64 becomes 64 * 255 / 128 = 127. Alpha 0 is skipped, as it would
    // divide by zero.
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (std::size_t part = i; part < i + 3 && pixels[i + 3] > 0; part++)
            pixels[part] = std::uint8_t(std::min(255, pixels[part] * 255 / pixels[i + 3]));
    return pixels;
}

static void Send(SDL_Texture* texture, const SDL_Rect* rect, const Texture::Pixels& pixels, int width) {
    SDL_UpdateTexture(texture, rect, Screen::HasCard() ? pixels.data() : Divided(pixels).data(), width * 4);
}

void Texture::SetBlending(SDL_Texture* picture) {
    static const SDL_BlendMode MULTIPLIED =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    SDL_BlendMode mode = Screen::HasCard() ? MULTIPLIED : SDL_BLENDMODE_BLEND;
    if (picture)
        SDL_SetTextureBlendMode(picture, mode);
    else
        SDL_SetRenderDrawBlendMode(Screen::Renderer(), mode);
}

SDL_Texture* Texture::Use() const {
    if (IsOnCard()) return onCard;
    Prepare();
    card = presentCard;
    onCard = SDL_CreateTexture(Screen::Renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!pixels.empty()) Send(onCard, nullptr, pixels, width);
    SDL_SetTextureScaleMode(onCard, SDL_ScaleModeLinear);
    SetBlending(onCard);
    pixels = Pixels(); // frees the memory, unlike = {}
    return onCard;
}

void Texture::Prepare() const {
    bool isNew = false;
    // A second thread waits here until the first has decoded. Just the thread that decoded a file
    // lists the texture, so it is listed once.
    std::call_once(decoded, [&] { isNew = DecodeFile(); });
    if (!isNew) return;
    std::lock_guard lock(guard);
    waiting.push_back(weak_from_this());
}

bool Texture::IsAnyWaiting() {
    std::lock_guard lock(guard);
    return !waiting.empty();
}

void Texture::SendPrepared(int most) {
    if (most == 0) {
        std::lock_guard lock(guard);
        waiting.clear();
    }
    while (most > 0) {
        std::shared_ptr<const Texture> next;
        {
            // The lock ends before Use, which may take it in Prepare, and before `next` goes,
            // whose destructor takes it too.
            std::lock_guard lock(guard);
            if (waiting.empty()) return;
            next = waiting.back().lock();
            waiting.pop_back();
        }
        if (!next || next->IsOnCard()) continue;
        next->Use();
        // The last picture may exceed the limit: with 1000000 left, one of 1024 x 1024 is still
        // sent, and then the loop ends.
        most -= next->width * next->height;
    }
}

void Texture::Change(int x, int y, int partWidth, int partHeight, const Pixels& part) {
    SDL_Rect rect{x, y, partWidth, partHeight};
    Send(Use(), &rect, part, partWidth);
}
