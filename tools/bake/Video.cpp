#include "bake/Video.h"
#include <memory>
#include <stdexcept>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace bake {
namespace {

void Check(int result) {
    if (result < 0) throw std::runtime_error("the video can't be made");
}

class VideoFile {
public:
    VideoFile(int width, int height, int rate) {
        Check(avformat_alloc_output_context2(&file, nullptr, "webm", nullptr));
        codec = avcodec_alloc_context3(avcodec_find_encoder_by_name("libvpx"));
        codec->width = frame->width = width;
        codec->height = frame->height = height;
        codec->pix_fmt = AV_PIX_FMT_YUV420P;
        codec->time_base = {1, rate};
        codec->bit_rate = width * height * 8; // flat colours need little
        frame->format = AV_PIX_FMT_YUV420P;
        Check(av_frame_get_buffer(frame, 0));
        Check(avcodec_open2(codec, nullptr, nullptr));
        stream = avformat_new_stream(file, nullptr);
        stream->avg_frame_rate = {rate, 1};
        Check(avcodec_parameters_from_context(stream->codecpar, codec));
        Check(avio_open_dyn_buf(&file->pb));
        Check(avformat_write_header(file, nullptr));
    }
    ~VideoFile() {
        sws_freeContext(converter);
        av_frame_free(&frame);
        av_packet_free(&packet);
        avcodec_free_context(&codec);
        avformat_free_context(file);
    }

    void Add(const std::uint32_t* pixels) {
        Check(av_frame_make_writable(frame));
        converter = sws_getCachedContext(converter, codec->width, codec->height, AV_PIX_FMT_BGRA, codec->width, codec->height,
                                         AV_PIX_FMT_YUV420P, SWS_BICUBIC, nullptr, nullptr, nullptr);
        const std::uint8_t* from[] = {reinterpret_cast<const std::uint8_t*>(pixels)};
        int row[] = {codec->width * 4};
        Check(sws_scale(converter, from, row, 0, codec->height, frame->data, frame->linesize));
        frame->pts = count++;
        Send(frame);
    }
    std::string Finish() {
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
            av_packet_rescale_ts(packet, codec->time_base, stream->time_base);
            Check(av_write_frame(file, packet));
        }
    }

    AVFormatContext* file = nullptr;
    AVCodecContext* codec = nullptr;
    AVStream* stream = nullptr;
    AVFrame* frame = av_frame_alloc();
    AVPacket* packet = av_packet_alloc();
    SwsContext* converter = nullptr;
    int count = 0;
};

} // namespace

std::string MakeVideo(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate) {
    av_log_set_level(AV_LOG_ERROR);
    VideoFile video(width, height, rate);
    for (auto* picture : pictures) video.Add(picture);
    return video.Finish();
}

} // namespace bake
