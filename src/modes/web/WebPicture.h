#pragma once
#include "engine/draw/Graphic.h"
#include "engine/platform/WebView.h"

// Shows a page of the web in its object's rectangle, and hands it the fingers that come down there.
class WebPicture : public Graphic {
public:
    std::unique_ptr<WebView> view; // none until a page is opened

    void Open(const std::string& file);
    void SetPaused(bool isPaused); // silent and at rest; fingers don't reach it
    bool IsPaused() const { return isPaused; }
    bool IsSeen() const { return bool(texture); } // it has drawn something

    void Update() override;
    void Paint(Painter& painter) override;

private:
    Rect Place() const; // of the picture in the rectangle, whose shape may have changed since
    void HandOver(const Touch& touch);

    static constexpr int FINGERS = 10; // that a page knows
    Vec size;                          // of the picture, in pixels
    Texture::Pixels pixels;
    std::shared_ptr<Texture> texture;
    bool isPaused = false;
    std::array<bool, FINGERS> isDown{};
};
