#pragma once
#include "engine/draw/Graphic.h"
#include "engine/video/VideoPictures.h"

class AudioSource;
namespace Resources {
struct Preload;
}

// Shows a video in its object's rectangle. An AudioSource of the same object, which is added if content has none, plays the
// video's sound. The pictures follow the sound: to pause, seek or loop the video, do so to the AudioSource.
class VideoPlayer : public Graphic {
public:
    Asset<VideoClip> clip;
    std::string url;          // for a player without `clip`: an address for which "videos.json" in the content names a clip
    bool fillsScreen = false; // the video covers the screen instead of the rectangle, and keeps its proportions
    Ref<AudioSource> sound;   // exists once the object has been active

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void Paint(Painter& painter) override;

    // Loads the clip, and the pictures for the present time of `sound`. Works while the object is inactive, too.
    void Prepare();
    bool CheckPrepared(); // true: all that Prepare loads is there; otherwise goes on loading
    bool HasFailed() const { return hasFailed || (pictures && pictures->IsBroken()); } // the video can't be shown
    bool HasEnded() const;
    // The present picture; null: no picture is decoded yet.
    const VideoPictures::Picture* Picture() { return Pictures() ? pictures->At(Time()) : nullptr; }
    double GetLength() const { return clip ? clip->Length() : 0; } // seconds; 0 until the clip of an address is loaded

private:
    VideoPictures* Pictures(); // null while the clip is being loaded
    double Time() const;

    std::shared_ptr<Resources::Preload> loading; // loads the clip of `url`
    std::unique_ptr<VideoPictures> pictures;
    std::shared_ptr<Texture> texture;
    double shown = -1; // VideoPictures::Picture::begin of the picture in the texture; -1: none
    bool hasFailed = false;
};
