#pragma once
#include <memory>
#include <string_view>

struct AVFrame;

// Decodes the pictures or the sound of a video in memory, one frame after another. Only common formats are accepted, and nothing
// that a video refers to is ever opened.
class MediaStream {
public:
    enum Kind : int { PICTURES, SOUND, GIF, STILL }; // GIF: the pictures of a GIF file; STILL: any picture file

    // The video must outlive this object. halvings: how often the pictures' size is halved, if their format supports it.
    MediaStream(std::string_view video, Kind kind, int halvings = 0);
    ~MediaStream();
    explicit operator bool() const; // false: there is no such stream, or it can't be decoded

    bool Next(AVFrame& into);                  // false: this was the end, or the rest can't be read
    double TimeOf(const AVFrame& frame) const; // seconds from the video's start
    void Seek(double seconds);                 // goes to this time, or a little before it

    // Reads on to the end of the video and gives the length in seconds; below 0: the video is incomplete or broken.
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
