#pragma once
#include "engine/draw/Graphic.h"
#include "engine/video/VideoPictures.h"

class AudioSource;
namespace Resources {
struct Preload;
}

// Shows a video in its object's rectangle. It goes by the AudioSource beside it, which plays the video's sound: whoever starts,
// holds, seeks, loops, speeds up or ends that source does so to the pictures. Content has to give it one only for values of its
// own.
class VideoPlayer : public Graphic {
public:
    Asset<VideoClip> clip;
    std::string url;          // where there's no clip: an address for which the content's "videos.json" names one
    bool fillsScreen = false; // in place of the rectangle, with its own proportions
    Ref<AudioSource> sound;   // there once the object has been active

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void Paint(Painter& painter) override;

    void Prepare();    // reads the clip, and the pictures at the source's time; also while the object is inactive
    bool IsPrepared(); // they are there
    bool HasFailed() const { return hasFailed || (pictures && pictures->IsBroken()); } // there will be none
    bool HasEnded() const;
    const VideoPictures::Picture* Picture() { return Pictures() ? pictures->At(Time()) : nullptr; } // that is seen; none: not yet
    double GetLength() const { return clip ? clip->Length() : 0; } // seconds; 0 while an address is being read

private:
    VideoPictures* Pictures(); // none while the clip is on its way
    double Time() const;

    std::shared_ptr<Resources::Preload> loading; // from an address
    std::unique_ptr<VideoPictures> pictures;
    std::shared_ptr<Texture> texture;
    double shown = -1; // begin of the picture that the texture holds
    bool hasFailed = false;
};
