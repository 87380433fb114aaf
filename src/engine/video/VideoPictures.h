#pragma once
#include "engine/draw/Texture.h"
#include "engine/video/VideoClip.h"
#include <deque>

// The pictures of a video, decoded in the background shortly before they are due, and no larger than the screen.
class VideoPictures {
public:
    struct Picture {
        double begin = 0, end = 0; // seconds
        Texture::Pixels pixels;
    };

    explicit VideoPictures(Asset<VideoClip> clip);

    // The picture for this time. While that is being decoded, the latest one that is ready; null before the first.
    const Picture* At(double seconds);
    bool Has(double seconds) { return Find(seconds), !isLate; }
    bool IsBroken() const { return isBroken; } // no more pictures will come
    int Width() const { return width; }
    int Height() const { return height; }
    const Asset<VideoClip> clip;

private:
    class Reader;
    struct Batch;
    void Find(double seconds);
    void Collect();
    void ReadOn(double from);

    int width, height;
    std::shared_ptr<Reader> reader;
    std::shared_ptr<Batch> batch; // being decoded
    std::deque<Picture> pictures; // beginning with the present one
    bool isLate = true, isBroken = false;
};
