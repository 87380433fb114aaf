#include "engine/video/VideoPictures.h"
#include "engine/Log.h"
#include "engine/Worker.h"
#include "engine/platform/Screen.h"
#include "engine/video/Codecs.h"
#include "engine/video/MediaStream.h"
#include <algorithm>
#include <cmath>
#include <utility>

static constexpr std::size_t AHEAD = 4; // pictures, the present one included; with fewer, more are decoded
static constexpr double LEAP = 5;       // seconds; for shorter leaps, decoding all pictures up to there is faster

// Reads one picture of the video after another. Only one thread at a time may use a reader.
class VideoPictures::Reader {
public:
    Reader(Asset<VideoClip> clip, int width, int height)
        : clip(std::move(clip)), width(width), height(height), stream(this->clip->file, MediaStream::PICTURES) {}

    ~Reader() { Av().sws_freeContext(scaler); }

    void Seek(double seconds) {
        stream.Seek(seconds);
        hasNext = stream.Next(*next);
        start = seconds;
    }

    // Reads on to the next picture that is still visible at `from`. The video's last picture is followed by the first.
    bool Read(double from, Picture& into) {
        do {
            if (!hasNext) return false;
            std::swap(current, next);
            hasNext = stream.Next(*next);
            into.begin = std::min(stream.TimeOf(*current), std::exchange(start, clip->Length()));
            into.end = hasNext ? stream.TimeOf(*next) : clip->Length();
        } while (hasNext && into.end <= from);
        if (!hasNext) Seek(0);
        return Convert(into.pixels);
    }

private:
    bool Convert(Texture::Pixels& pixels) {
        constexpr std::size_t SPARE = 64; // the library may write beyond the last row
        const AVFrame& f = *current;
        scaler = Av().sws_getCachedContext(scaler, f.width, f.height, AVPixelFormat(f.format), width, height, AV_PIX_FMT_RGBA,
                                           SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (!scaler) return false;
        const int* usual = Av().sws_getCoefficients(SWS_CS_DEFAULT);
        Av().sws_setColorspaceDetails(scaler, Av().sws_getCoefficients(f.colorspace), f.color_range == AVCOL_RANGE_JPEG, usual, 1,
                                      0, 1 << 16, 1 << 16);
        pixels.resize(std::size_t(width) * std::size_t(height) * 4 + SPARE);
        std::uint8_t* to[] = {pixels.data()};
        int row[] = {width * 4};
        return Av().sws_scale(scaler, f.data, f.linesize, 0, f.height, to, row) > 0;
    }

    Asset<VideoClip> clip;
    int width, height;
    MediaStream stream;
    SwsContext* scaler = nullptr;
    MediaFrame current = MakeFrame(), next = MakeFrame(); // `next` tells how long `current` is visible
    bool hasNext = false;
    double start = 0; // after a leap, the first picture counts from this time on, even if the video has none that early
};

struct VideoPictures::Batch : Worker::Work {
    std::vector<Picture> pictures;
    bool isLeap = false; // the pictures from before this batch are useless now
};

VideoPictures::VideoPictures(Asset<VideoClip> video) : clip(std::move(video)) {
    float shrink = std::min({1.f, float(Screen::Width()) / clip->width, float(Screen::Height()) / clip->height});
    width = std::max(1, int(std::lround(clip->width * shrink)));
    height = std::max(1, int(std::lround(clip->height * shrink)));
}

void VideoPictures::ReadOn(double from) {
    batch = std::make_shared<Batch>();
    batch->isLeap =
        !reader || pictures.empty() || (isLate && (from < pictures.back().begin || from > pictures.back().end + LEAP));
    if (!reader) reader = std::make_shared<Reader>(clip, width, height);
    Worker::Add(batch, [batch = batch, reader = reader, from] {
        if (batch->isLeap) reader->Seek(from);
        Picture picture;
        while (batch->pictures.size() < AHEAD - 1 && reader->Read(batch->pictures.empty() ? from : 0, picture))
            batch->pictures.push_back(std::move(picture));
    });
}

void VideoPictures::Collect() {
    if (!batch || !batch->IsDone()) return;
    isBroken = batch->pictures.empty();
    if (isBroken) LogError("VideoClip \"", clip->name, "\": it breaks off");
    if (batch->isLeap && !isBroken) pictures.clear();
    std::ranges::move(batch->pictures, std::back_inserter(pictures));
    batch = nullptr;
}

void VideoPictures::MoveTo(double seconds) {
    double time = std::clamp(seconds, 0., std::max(0., clip->Length() - 0.001));
    Collect();
    auto seen = std::ranges::find_if(pictures, [time](auto& p) { return p.begin <= time && time < p.end; });
    isLate = seen == pictures.end();
    if (!isLate) pictures.erase(pictures.begin(), seen);
    while (isLate && pictures.size() > 1 && pictures[1].begin <= time) pictures.pop_front(); // where the device is too slow
    if (!batch && !isBroken && (isLate || pictures.size() < AHEAD)) ReadOn(isLate ? time : 0);
}

const VideoPictures::Picture* VideoPictures::At(double seconds) {
    MoveTo(seconds);
    return pictures.empty() ? nullptr : &pictures.front();
}

bool VideoPictures::Has(double seconds) {
    MoveTo(seconds);
    return !isLate;
}
