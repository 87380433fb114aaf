#pragma once
#include "engine/draw/Graphic.h"
#include "engine/platform/WebView.h"

// Shows a web page in this object's rectangle, and passes on touches that begin there.
class WebPicture : public Graphic {
public:
    std::unique_ptr<WebView> view; // none until a page is opened

    void Open(const std::string& file);
    void SetPaused(bool isPaused); // a paused page is silent, stands still and gets no touches
    bool IsPaused() const { return isPaused; }
    bool IsSeen() const { return bool(texture); } // the page has been drawn

    void Update() override;
    void Paint(Painter& painter) override;

private:
    Rect Place() const; // the largest part of this object that has the shape of the picture
    void HandOver(const Touch& touch);

    static constexpr int FINGERS = 10; // fingers that a page can tell apart
    Vec pictureSize;                   // size of the page in pixels
    Texture::Pixels pixels;
    std::shared_ptr<Texture> texture;
    bool isPaused = false;
    std::array<bool, FINGERS> isOnPage{}; // by finger: the touch began on the page and isn't over
};
