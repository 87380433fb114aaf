#pragma once
#include "engine/draw/Texture.h"
#include "engine/platform/Input.h"
#include <functional>
#include <memory>

// A web page, drawn as a picture that the game shows where it likes, and touched by the game's fingers. A page that crashes
// doesn't harm the game. Destroying this object ends the page at once, with all its data.
class WebView {
public:
    enum State : int { LOADING, OPEN, MISSING, BROKEN }; // MISSING: there is no web engine; BROKEN: the page has crashed it
    using Answer = std::function<void(const std::string& result, const std::string& error)>;

    // Called when the page opens "zuvo://...", which is how it sends messages.
    std::function<void(const std::string& address)> onMessage;

    virtual ~WebView() = default;
    virtual void Step() = 0; // call it once a frame; callbacks and new pictures only come from here
    virtual State GetState() const = 0;
    virtual std::string Error() const = 0; // why the state is MISSING or BROKEN

    virtual bool TakePicture(Texture::Pixels& into) = 0;          // false: the picture hasn't changed since the last call
    virtual void Put(const Touch& touch) = 0;                     // touch.at: in pixels of the picture
    virtual void Run(const std::string& script, Answer then) = 0; // runs a script in the page
    virtual void SetPaused(bool isPaused) = 0;                    // stops sound and movement, or lets them go on
    virtual void Mute() = 0;                                      // silences the page until it ends

    // file: a page that contains all it needs; width and height are those of the picture.
    using Opener = std::unique_ptr<WebView>(const std::string& file, int width, int height);
    static Opener OpenInCage;
    inline static std::function<Opener> Open = OpenInCage;
};
