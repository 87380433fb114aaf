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

    // Gives the picture for this time, or while that is being decoded, the latest one that is ready; null: there is none yet.
    const Picture* At(double seconds);
    bool Has(double seconds);                  // false: the picture for this time is still being decoded
    bool IsBroken() const { return isBroken; } // no more pictures will come
    int Width() const { return width; }
    int Height() const { return height; }
    const Asset<VideoClip> clip;

private:
    class Reader;
    struct Batch;
    void MoveTo(double seconds); // drops pictures from before this time, and has the next ones decoded
    void Collect();              // takes the pictures of a finished batch
    void ReadOn(double from);

    int width, height;
    std::shared_ptr<Reader> reader;
    std::shared_ptr<Batch> batch; // the pictures that are being decoded; null: none are
    std::deque<Picture> pictures; // decoded pictures, beginning with the present one
    bool isLate = true;           // the picture for the time of the last MoveTo isn't decoded yet
    bool isBroken = false;
};
