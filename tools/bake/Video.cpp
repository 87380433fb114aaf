/*
 * Encodes pictures into the bytes of a WebM or GIF file with FFmpeg. VideoFile holds the encoder,
 * the container and one reused frame; MakeVideo and MakeGif call Next, fill the frame and call Add
 * for each picture, then Finish once. MakeVideo converts the pixels to YUV, while MakeGif first
 * builds one Palette from all its pictures and writes indices into it.
 */
#include "bake/Video.h"
#include <algorithm>
#include <array>
#include <cstring>
#include <map>
#include <memory>
#include <stdexcept>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace bake {
namespace {

void Check(int result) {
    if (result < 0) throw std::runtime_error("the video can't be made");
}

class VideoFile {
public:
    // The order matters: the frame needs its size and format before its buffer, the stream copies
    // its parameters from the opened encoder, and the header needs both the stream and a place to
    // write to.
    VideoFile(const char* kind, const char* encoder, AVPixelFormat colours, int width, int height, int rate) {
        Check(avformat_alloc_output_context2(&file, nullptr, kind, nullptr));
        codec = avcodec_alloc_context3(avcodec_find_encoder_by_name(encoder));
        codec->width = frame->width = width;
        codec->height = frame->height = height;
        codec->pix_fmt = colours;
        codec->time_base = {1, rate};
        codec->bit_rate = width * height * 8; // drawings have flat colours, which need few bits
        frame->format = colours;
        Check(av_frame_get_buffer(frame, 0));
        // Stores whole pictures, not only what differs from the one before.
        av_opt_set(codec->priv_data, "gifflags", "0", 0);
        Check(avcodec_open2(codec, nullptr, nullptr));
        stream = avformat_new_stream(file, nullptr);
        stream->avg_frame_rate = {rate, 1};
        Check(avcodec_parameters_from_context(stream->codecpar, codec));
        Check(avio_open_dyn_buf(&file->pb));
        Check(avformat_write_header(file, nullptr));
    }

    ~VideoFile() {
        av_frame_free(&frame);
        av_packet_free(&packet);
        avcodec_free_context(&codec);
        avformat_free_context(file);
    }

    AVFrame& Next() { // to be filled with the next picture
        // The encoder may still hold the buffer of the last picture, which is copied in that case.
        // So data pointers have to be taken anew from the frame after each Next.
        Check(av_frame_make_writable(frame));
        frame->pts = count++;
        return *frame;
    }

    void Add() { Send(frame); }

    std::string Finish() {
        // No picture means the end: the encoder hands out the packets it held back, which must be
        // in the file before the trailer.
        Send(nullptr);
        Check(av_write_trailer(file));
        std::uint8_t* bytes = nullptr;
        int size = avio_close_dyn_buf(file->pb, &bytes);
        std::string whole(reinterpret_cast<char*>(bytes), std::size_t(size));
        av_free(bytes);
        return whole;
    }

private:
    void Send(const AVFrame* picture) {
        Check(avcodec_send_frame(codec, picture));
        while (avcodec_receive_packet(codec, packet) >= 0) {
            packet->duration = 1;
            // Converts from pictures to the container's unit, which the muxer may choose while
            // writing the header. At 25 pictures a second and a unit of milliseconds, picture 3
            // gets the time 120.
            av_packet_rescale_ts(packet, codec->time_base, stream->time_base);
            Check(av_write_frame(file, packet));
        }
    }

    AVFormatContext* file = nullptr;
    AVCodecContext* codec = nullptr;
    AVStream* stream = nullptr;
    AVFrame* frame = av_frame_alloc();
    AVPacket* packet = av_packet_alloc();
    int count = 0;
};

// The 255 most frequent colours of some pictures, and one entry for transparent pixels.
class Palette {
public:
    static constexpr std::uint8_t NOTHING = 255;
    std::array<std::uint32_t, 256> colours{};

    Palette(const std::vector<const std::uint32_t*>& pictures, std::size_t size) {
        std::map<std::uint32_t, int> counts;
        for (auto* picture : pictures)
            for (std::size_t i = 0; i < size; i++)
                if (IsSeen(picture[i])) counts[Plain(picture[i])]++;
        std::vector<std::pair<int, std::uint32_t>> byCount;
        // Negative counts put the most frequent colours first in an ascending sort; equal counts
        // are ordered by colour value.
        for (auto& [colour, count] : counts) byCount.emplace_back(-count, colour);
        std::sort(byCount.begin(), byCount.end());
        used = std::min<std::size_t>(NOTHING, byCount.size());
        // Stops before entry 255, which keeps its initial 0 and so stays transparent. Unused
        // entries become opaque black.
        for (std::size_t i = 0; i < NOTHING; i++) colours[i] = i < used ? byCount[i].second : 0xff000000;
    }

    std::uint8_t Find(std::uint32_t pixel) {
        if (!IsSeen(pixel)) return NOTHING;
        // The search runs once for each colour, and nearest keeps its index for later pixels. It
        // starts at entry 0 and switches for a smaller distance only, so of equally near colours
        // the more frequent one wins.
        auto [found, isNew] = nearest.emplace(Plain(pixel), 0);
        auto distance = [&](std::uint32_t other) {
            int sum = 0;
            for (int shift : {0, 8, 16}) {
                int step = int(found->first >> shift & 255) - int(other >> shift & 255);
                sum += step * step;
            }
            return sum;
        };
        for (std::size_t i = 1; isNew && i < used; i++)
            if (distance(colours[i]) < distance(colours[found->second])) found->second = std::uint8_t(i);
        return found->second;
    }

private:
    // Tests the top bit, so alpha counts as seen from 128 on; a GIF pixel is either there or not.
    static bool IsSeen(std::uint32_t pixel) { return pixel >> 31; }

    // Divides by alpha, so callers have to check IsSeen first. 0x80400000 has alpha 128 and red
    // 64: 64 * 255 / 128 gives 127, and the result is 0xff7f0000.
    static std::uint32_t Plain(std::uint32_t pixel) { // not multiplied by alpha
        std::uint32_t alpha = pixel >> 24, plain = 0xff;
        for (int shift : {16, 8, 0}) plain = plain << 8 | std::min(255u, (pixel >> shift & 255) * 255 / alpha);
        return plain;
    }

    std::map<std::uint32_t, std::uint8_t> nearest;
    std::size_t used;
};

} // namespace

std::string MakeVideo(int count, const std::function<const std::uint32_t*(int)>& picture, int width, int height, int rate) {
    av_log_set_level(AV_LOG_ERROR);
    VideoFile video("webm", "libvpx", AV_PIX_FMT_YUV420P, width, height, rate);
    std::unique_ptr<SwsContext, void (*)(SwsContext*)> converter(
        sws_getContext(width, height, AV_PIX_FMT_BGRA, width, height, AV_PIX_FMT_YUV420P, SWS_BICUBIC, nullptr, nullptr, nullptr),
        sws_freeContext);
    for (int i = 0; i < count; i++) {
        AVFrame& frame = video.Next();
        // The pixels are converted before the next call of picture, so it may reuse one buffer.
        const std::uint8_t* from[] = {reinterpret_cast<const std::uint8_t*>(picture(i))};
        int row[] = {width * 4};
        Check(sws_scale(converter.get(), from, row, 0, height, frame.data, frame.linesize));
        video.Add();
    }
    return video.Finish();
}

std::string MakeGif(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate) {
    av_log_set_level(AV_LOG_ERROR);
    VideoFile gif("gif", "gif", AV_PIX_FMT_PAL8, width, height, rate);
    Palette palette(pictures, std::size_t(width) * std::size_t(height));
    for (auto* picture : pictures) {
        AVFrame& frame = gif.Next();
        // With AV_PIX_FMT_PAL8, data[1] is the table of 256 colours and data[0] holds the indices.
        // Rows can be padded to linesize, so they are filled one at a time.
        std::memcpy(frame.data[1], palette.colours.data(), sizeof palette.colours);
        for (int y = 0; y < height; y++)
            std::transform(picture + y * width, picture + (y + 1) * width, frame.data[0] + y * frame.linesize[0],
                           [&](std::uint32_t pixel) { return palette.Find(pixel); });
        gif.Add();
    }
    return gif.Finish();
}

} // namespace bake
