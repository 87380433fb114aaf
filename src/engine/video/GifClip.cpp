/*
 * Turns a GIF into sprites that are cropped to their visible pixels and shrunk to the size they
 * have on the screen. Decode takes frames from a MediaStream, VisibleArea finds the part worth
 * keeping, and Cut makes a sprite of it from the averages that Shrunk computes. The shrink factor
 * is chosen at the first frame with a visible pixel and then kept. Limits are checked before a
 * frame's sprite is made. A second stream then measures the length of the round.
 */
#include "engine/video/GifClip.h"
#include "engine/video/Codecs.h"
#include "engine/video/MediaStream.h"
#include <algorithm>
#include <cmath>

static constexpr std::size_t MOST_PICTURES = 1000;
// Limit for all pictures together, as stored in the file; decoding so many takes about a second.
static constexpr std::int64_t MOST_PIXELS = 500'000'000;
static constexpr float USUAL_DELAY = 0.1f; // seconds

namespace {
struct Area { // in pixels from the upper left corner, without the right and lower edge
    int left, top, right, bottom;

    int Width() const { return right - left; }

    int Height() const { return bottom - top; }
};
} // namespace

// The row length linesize counts bytes, so it is added before the cast to whole pixels.
static const std::uint32_t* RowOf(const AVFrame& picture, int y) { // a pixel is alpha, red, green, blue from the top bits down
    return reinterpret_cast<const std::uint32_t*>(picture.data[0] + std::ptrdiff_t(y) * picture.linesize[0]);
}

static bool IsVisible(std::uint32_t pixel) { return pixel >> 24 != 0; }

static Area VisibleArea(const AVFrame& picture) {
    // Starts inside out, so that the first visible pixel sets all four edges. If there is none,
    // right stays 0, which Decode takes as nothing visible.
    Area area{picture.width, picture.height, 0, 0};
    for (int y = 0; y < picture.height; y++) {
        const std::uint32_t *row = RowOf(picture, y), *end = row + picture.width, *first = std::find_if(row, end, IsVisible);
        // Past this line the row has a visible pixel, so the search from the right stops at first
        // at the latest.
        if (first == end) continue;
        while (!IsVisible(end[-1])) end--;
        area = {std::min(area.left, int(first - row)), std::min(area.top, y), std::max(area.right, int(end - row)), y + 1};
    }
    return area;
}

// Rounds down, so neighbouring cells meet without gap or overlap: a length of 10 in 3 cells has
// its borders at 0, 3, 6 and 10. The product of two lengths may not fit into an int, hence 64
// bits.
static int Share(int length, int parts, int ofAll) { return int(std::int64_t(length) * parts / ofAll); }

// Each pixel becomes the mean of those that it replaces. Since pixels of a GIF are either visible or not, this softens its edges,
// too.
static Texture::Pixels Shrunk(const AVFrame& picture, const Area& area, int width, int height) {
    Texture::Pixels pixels;
    pixels.reserve(std::size_t(width) * std::size_t(height) * 4);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            int top = area.top + Share(area.Height(), y, height), bottom = area.top + Share(area.Height(), y + 1, height);
            int left = area.left + Share(area.Width(), x, width), right = area.left + Share(area.Width(), x + 1, width);
            // Cut never asks for more pixels than the area has, so a cell covers at least one
            // pixel and all isn't 0.
            std::uint64_t red = 0, green = 0, blue = 0, visible = 0,
                          all = std::uint64_t(bottom - top) * std::uint64_t(right - left);
            for (int from = top; from < bottom; from++)
                for (const std::uint32_t *row = RowOf(picture, from), *p = row + left; p < row + right; p++)
                    if (IsVisible(*p)) {
                        red += *p >> 16 & 255;
                        green += *p >> 8 & 255;
                        blue += *p & 255;
                        visible += 255;
                    }
            // Invisible pixels add nothing to the colours but count in the divisor, so the colours
            // come out multiplied by alpha: one pure red pixel among four gives red 63 and alpha
            // 63.
            for (std::uint64_t sum : {red, green, blue, visible}) pixels.push_back(std::uint8_t(sum / all));
        }
    return pixels;
}

static Asset<Sprite> Cut(const AVFrame& picture, const Area& area, float zoom, std::size_t& bytes) {
    int width = std::max(1, int(std::ceil(area.Width() * zoom)));
    int height = std::max(1, int(std::ceil(area.Height() * zoom)));
    auto made = std::make_shared<Sprite>();
    made->texture = std::make_shared<Texture>(width, height, Shrunk(picture, area, width, height));
    made->cut = {{0, 0}, {1, 1}};
    made->size = {float(area.Width()), float(area.Height())};
    // Measured from the area's left and lower edge. In a GIF of 100 x 80, an area from (10, 20) to
    // (50, 70) gets the pivot (40, 30), so pictures with different areas still line up.
    made->pivot = {float(picture.width) / 2 - area.left, area.bottom - float(picture.height) / 2};
    bytes += std::size_t(width) * std::size_t(height) * 4;
    return made;
}

Asset<GifClip> GifClip::Decode(std::string_view file, const Zoom& zoom, std::size_t most, Problem& problem) {
    MediaStream stream(file, MediaStream::GIF);
    MediaFrame frame = MakeFrame();
    auto made = std::make_shared<GifClip>();
    float shrink = 0;
    problem = NO_GIF;
    for (std::int64_t pixels = 0; stream && stream.Next(*frame);) {
        if (frame->format != AV_PIX_FMT_RGB32) return nullptr;
        pixels += std::int64_t(frame->width) * frame->height;
        Area area = VisibleArea(*frame);
        bool isSeen = area.right > 0;
        // 0 means not chosen yet. One factor for the whole GIF keeps the pictures equally sharp.
        if (isSeen && shrink == 0) shrink = std::clamp(zoom({float(area.Width()), float(area.Height())}), 0.01f, 1.f);
        auto needed = std::size_t(double(area.Width()) * area.Height() * shrink * shrink * 4);
        // Without a visible pixel, width and height are both negative and their product is
        // positive, so needed only counts if isSeen.
        if (pixels > MOST_PIXELS || made->pictures.size() == MOST_PICTURES || (isSeen && made->bytes + needed > most))
            return problem = TOO_LARGE, nullptr;
        made->pictures.push_back({float(stream.TimeOf(*frame)), isSeen ? Cut(*frame, area, shrink, made->bytes) : nullptr});
    }
    if (made->pictures.empty()) return nullptr;
    problem = NONE;
    float last = made->pictures.back().begin;
    // The first stream is used up, so a new one reads the file. FindEnd may give -1, which max
    // replaces: with the last picture at 1.5 s the length becomes 1.51 and, by the next line, 1.6.
    made->length = std::max(float(MediaStream(file, MediaStream::GIF).FindEnd()), last + 0.01f);
    if (made->length < last + 0.02f) made->length = last + USUAL_DELAY; // the file doesn't say how long the last picture stays
    return made;
}
