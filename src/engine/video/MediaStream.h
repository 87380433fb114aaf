#pragma once
#include <memory>
#include <string_view>

struct AVFrame;

// Decodes the pictures or the sound of a video in memory, one piece after another. Videos can come from anywhere: only common
// formats are read, and nothing that one of them names is ever opened.
class MediaStream {
public:
    enum Kind : int {
        PICTURES,
        SOUND,
        GIF,
        STILL
    }; // GIF: the pictures of such a file, which is no video. STILL: any picture file

    // The video must outlive it. Pictures can come smaller, where their format allows it: halved so many times.
    MediaStream(std::string_view video, Kind kind, int halvings = 0);
    ~MediaStream();
    explicit operator bool() const; // there is such a stream, and it can be decoded

    bool Next(AVFrame& into); // false at the end, and where nothing more can be read
    double TimeOf(const AVFrame& frame) const;
    void Seek(double seconds); // there, or a little before

    // Reads on to the end of the video, and tells where that is; below 0 where the video is cut off or broken.
    double FindEnd();

private:
    struct State;
    std::unique_ptr<State> state;
};

struct FrameDeleter {
    void operator()(AVFrame* frame) const;
};
using MediaFrame = std::unique_ptr<AVFrame, FrameDeleter>;
MediaFrame MakeFrame();
