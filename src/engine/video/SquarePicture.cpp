/*
 * Makes a square, upright, opaque picture of an image file, and a sprite or a JPEG of that. Read
 * decodes the file, cuts out the middle, scales it to the wanted side and then copies it pixel by
 * pixel, turning it and blending it with the ground colour. Cutting before turning works since the
 * middle square stays the same under every turn. If decoding or scaling fails, the result has side
 * 0 and counts as false.
 */
#include "engine/video/SquarePicture.h"
#include "engine/video/Codecs.h"
#include "engine/video/MediaStream.h"
#include <SDL2/SDL_image.h>
#include <algorithm>

// Large photographs are decoded at a half, a quarter or an eighth of their size, which saves time and memory.
static MediaFrame Decode(std::string_view file, int side) {
    // Starts with the smallest size and stops at the first that still covers the square. For a
    // side of 256, a photograph of 4000 x 3000 is taken at an eighth, 500 x 375; for 600 it takes
    // a quarter, 1000 x 750. At 0 halvings any size is accepted, and Scaled enlarges it if need
    // be.
    for (int halvings = 3;; halvings--) {
        MediaStream stream(file, MediaStream::STILL, halvings);
        MediaFrame frame = MakeFrame();
        if (!stream || !stream.Next(*frame)) return nullptr;
        if (halvings == 0 || std::min(frame->width, frame->height) >= side) return frame;
    }
}

static void CutMiddle(AVFrame& frame) {
    int side = std::min(frame.width, frame.height);
    frame.crop_left = std::size_t(frame.width - side) / 2;
    // Takes the odd pixel: of 401 x 300, 50 columns go on the left and 51 on the right.
    frame.crop_right = std::size_t(frame.width - side) - frame.crop_left;
    frame.crop_top = std::size_t(frame.height - side) / 2;
    frame.crop_bottom = std::size_t(frame.height - side) - frame.crop_top;
    // Without this flag the library may cut less on the left to keep its rows aligned.
    Av().av_frame_apply_cropping(&frame, AV_FRAME_CROP_UNALIGNED);
}

static Texture::Pixels Scaled(const AVFrame& frame, int side) {
    constexpr std::size_t SPARE = 64; // the library may write beyond the last row
    Texture::Pixels pixels(std::size_t(side) * std::size_t(side) * 4 + SPARE);
    SwsContext* scaler = Av().sws_getContext(frame.width, frame.height, AVPixelFormat(frame.format), side, side, AV_PIX_FMT_RGBA,
                                             SWS_AREA | SWS_ACCURATE_RND, nullptr, nullptr, nullptr);
    std::uint8_t* to[] = {pixels.data()};
    int row[] = {side * 4};
    // Empty pixels tell Read that scaling failed.
    if (!scaler || Av().sws_scale(scaler, frame.data, frame.linesize, 0, frame.height, to, row) <= 0) pixels.clear();
    Av().sws_freeContext(scaler);
    return pixels;
}

// How the camera was held, from 1 (upright) to 8, as the photograph says.
static int TurnOf(const AVFrame& frame) {
    AVDictionaryEntry* told = Av().av_dict_get(frame.metadata, "Orientation", nullptr, 0);
    // Text that is no number becomes 0 and thus 1, upright.
    return told ? std::clamp(std::atoi(told->value), 1, 8) : 1;
}

SquarePicture SquarePicture::Read(std::string_view file, int side, Colour ground) {
    MediaFrame frame = Decode(file, side);
    if (!frame) return {};
    int turn = TurnOf(*frame), last = side - 1;
    CutMiddle(*frame);
    Texture::Pixels scaled = Scaled(*frame, side);
    if (scaled.empty()) return {};
    const float under[] = {ground.r * 255, ground.g * 255, ground.b * 255};
    bool isMirrored = turn == 2 || turn == 3 || turn == 7 || turn == 8,
         isUpsideDown = turn == 3 || turn == 4 || turn == 6 || turn == 7;
    SquarePicture made{side, {}};
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++) {
            // Finds the source for each target pixel; from 5 on, rows and columns are swapped. For
            // turn 6 and a side of 4, the target (1, 0) comes from (0, 2), which is a quarter turn
            // clockwise.
            int fromX = turn >= 5 ? y : x, fromY = turn >= 5 ? x : y;
            if (isMirrored) fromX = last - fromX;
            if (isUpsideDown) fromY = last - fromY;
            const std::uint8_t* from = &scaled[std::size_t(fromY * side + fromX) * 4];
            float share = float(from[3]) / 255;
            // With alpha 51 the share is 0.2, so 200 over a ground of 100 gives 40 + 80 = 120. The
            // 0.5 rounds to the nearest number.
            for (int i = 0; i < 3; i++) made.pixels.push_back(std::uint8_t(from[i] * share + under[i] * (1 - share) + 0.5f));
            made.pixels.push_back(255);
        }
    return made;
}

Asset<Sprite> SquarePicture::ToSprite() const { return Sprite::Whole(std::make_shared<Texture>(side, side, pixels)); }

std::string SquarePicture::ToJpeg(std::size_t most) const {
    // The surface only borrows the pixels, so they must stay in place until it is freed.
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), side, side, 32, side * 4,
                                                              SDL_PIXELFORMAT_RGBA32);
    std::string jpeg;
    // Tries the qualities 75, 60, 45, 30 and 15 until the result fits. A failed attempt leaves
    // jpeg empty, which leads to the next one, too.
    for (int quality = 75; quality > 0 && (jpeg.empty() || jpeg.size() > most); quality -= 15) {
        jpeg.assign(std::size_t(side) * std::size_t(side) * 4 + 4096, '\0');
        SDL_RWops* stream = SDL_RWFromMem(jpeg.data(), int(jpeg.size()));
        bool isMade = IMG_SaveJPG_RW(picture, stream, 0, quality) == 0;
        // The position in the stream is the size of the JPEG, so it is read before the stream is
        // closed.
        jpeg.resize(isMade ? std::size_t(SDL_RWtell(stream)) : 0);
        SDL_RWclose(stream);
    }
    SDL_FreeSurface(picture);
    return jpeg.size() > most ? "" : jpeg;
}
