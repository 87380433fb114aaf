#include "bake/Atlas.h"
#include <algorithm>
#include <climits>
#include <png.h>
#include <stdexcept>
#include <tuple>

namespace bake {

static constexpr int WHITE = 4, EDGE = 1, LARGEST = 4096;
static_assert(Picture::MOST_PIXELS + 2 * EDGE + WHITE + EDGE <= LARGEST);

// Places a picture as high up as possible. `filled` holds the lowest used row of each column of the page.
static bool Place(Picture& picture, std::vector<int>& filled, int pageHeight) {
    int width = picture.width + 2 * EDGE, height = picture.height + 2 * EDGE, left = 0, top = INT_MAX;
    for (auto from = filled.begin(); filled.end() - from >= width; from++) {
        if (from != filled.begin() && *from == from[-1]) continue; // no better than the column before
        int y = *std::max_element(from, from + width);
        if (y < top) left = int(from - filled.begin()), top = y;
    }
    if (top > pageHeight - height) return false;
    std::fill_n(filled.begin() + left, width, top + height);
    picture.x = left + EDGE;
    picture.y = top + EDGE;
    return true;
}

// Gives back the pictures that don't fit. The page is cut off behind its last picture.
static std::vector<Picture*> Fill(Page& page, const std::vector<Picture*>& pictures) {
    std::vector<int> filled(std::size_t(page.width), 0);
    std::fill_n(filled.begin(), WHITE + EDGE, WHITE + EDGE);
    std::vector<Picture*> left;
    for (Picture* picture : pictures) (Place(*picture, filled, page.height) ? page.pictures : left).push_back(picture);
    page.width = page.height = WHITE;
    for (const Picture* picture : page.pictures) {
        page.width = std::max(page.width, picture->x + picture->width + EDGE);
        page.height = std::max(page.height, picture->y + picture->height + EDGE);
    }
    return left;
}

// The width at which the page for all pictures is smallest; the largest width if no page can hold them.
static int BestWidth(const std::vector<Picture*>& pictures) {
    constexpr int STEP = 64;
    int best = LARGEST, least = INT_MAX;
    for (int width = STEP; width <= LARGEST; width += std::max(STEP, width / 8 / STEP * STEP)) {
        Page page{width, LARGEST, {}};
        if (Fill(page, pictures).empty() && page.width * page.height < least) best = width, least = page.width * page.height;
    }
    return best;
}

void Pack(std::vector<Picture*> left, std::vector<Page>& pages) {
    std::sort(left.begin(), left.end(),
              [](Picture* a, Picture* b) { return std::tie(b->height, a->name) < std::tie(a->height, b->name); });
    while (!left.empty()) {
        Page page{BestWidth(left), LARGEST, {}};
        left = Fill(page, left);
        for (Picture* picture : page.pictures) picture->page = int(pages.size());
        pages.push_back(std::move(page));
    }
}

// Colours in PNG files aren't multiplied by alpha.
static std::uint32_t WithPlainColours(std::uint32_t pixel) {
    std::uint32_t alpha = pixel >> 24;
    if (alpha == 0 || alpha == 255) return pixel;
    auto plain = [&](int shift) { return ((pixel >> shift & 255) * 255 + alpha / 2) / alpha << shift; };
    return alpha << 24 | plain(16) | plain(8) | plain(0);
}

void Page::Save(const std::string& pngFile) const {
    std::vector<std::uint32_t> pixels(std::size_t(width) * std::size_t(height));
    for (int y = 0; y < WHITE; y++) std::fill_n(pixels.begin() + y * width, WHITE, 0xffffffff);
    for (const Picture* p : pictures)
        for (int y = -EDGE; y < p->height + EDGE; y++) {
            auto from = p->pixels.begin() + std::clamp(y, 0, p->height - 1) * p->width;
            auto to = pixels.begin() + (p->y + y) * width + p->x;
            std::copy_n(from, p->width, to);
            to[-EDGE] = from[0];
            to[p->width] = from[p->width - 1];
        }
    for (std::uint32_t& pixel : pixels) pixel = WithPlainColours(pixel);
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = png_uint_32(width);
    png.height = png_uint_32(height);
    png.format = PNG_FORMAT_BGRA;
    png.flags = PNG_IMAGE_FLAG_FAST; // five times faster, with a third larger files
    if (!png_image_write_to_file(&png, pngFile.c_str(), 0, pixels.data(), 0, nullptr)) throw std::runtime_error(png.message);
}

} // namespace bake
