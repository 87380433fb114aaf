#pragma once
#include "engine/draw/Texture.h"
#include "engine/platform/Input.h"
#include <functional>
#include <memory>

// A page of the web, drawn as a picture that the game shows where it likes, and touched by the game's fingers. Whatever it does,
// the game goes on. It ends with this object, at once and with all it had.
class WebView {
public:
    enum State : int { LOADING, OPEN, MISSING, BROKEN }; // MISSING: there is no web engine here; BROKEN: the page has ended it
    using Answer = std::function<void(const std::string& result, const std::string& error)>;

    // The page wanted to go to "zuvo://..."; it stays where it is.
    std::function<void(const std::string& address)> onMessage;

    virtual ~WebView() = default;
    virtual void Step() = 0; // once a frame; nothing is told and no picture changes in between
    virtual State GetState() const = 0;
    virtual std::string Error() const = 0; // why it is missing or broken

    virtual bool TakePicture(Texture::Pixels& into) = 0; // false: it is the same still
    virtual void Put(const Touch& touch) = 0;            // its place in pixels of the picture
    virtual void Run(const std::string& script, Answer then) = 0;
    virtual void SetPaused(bool isPaused) = 0; // silent and at rest
    virtual void Mute() = 0;                   // for good

    // The file is a page with all that it needs; the size is the picture's.
    using Opener = std::unique_ptr<WebView>(const std::string& file, int width, int height);
    static Opener OpenInCage;
    inline static std::function<Opener> Open = OpenInCage;
};
