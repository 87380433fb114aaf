/*
 * Writes a short video for tests, with plain grey pictures and, if asked for, a steady tone. For
 * each stream an Encoder takes raw frames, and its packets go into the shared file in order of
 * time. The order of calls is fixed: set up the codec, open it, write the header, send the frames,
 * send null to empty the encoders, then write the trailer. The file name decides the container and
 * the picture codec.
 */
#include "engine/video/TestVideo.h"
#include "engine/video/MediaStream.h"
#include <cmath>
#include <cstring>
#include <filesystem>
#include <gtest/gtest.h>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace {
constexpr int SOUND_RATE = 48000;

// One stream on its way into a file.
struct Encoder {
    AVFormatContext* out;
    AVCodecContext* codec;
    // Members are initialised in the order they are declared, so `out` is already set here. The
    // stream belongs to `out` and isn't freed by the Encoder.
    AVStream* stream = avformat_new_stream(out, nullptr);
    MediaFrame frame = MakeFrame();

    Encoder(AVFormatContext* out, const char* name)
        : out(out), codec(avcodec_alloc_context3(avcodec_find_encoder_by_name(name))) {}

    ~Encoder() { avcodec_free_context(&codec); }

    void Open() {
        // Some containers keep the codec's header once for the whole file. The encoder has to know
        // this before it is opened.
        if (out->oformat->flags & AVFMT_GLOBALHEADER) codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        ASSERT_EQ(avcodec_open2(codec, nullptr, nullptr), 0);
        // Only an open codec has all its parameters, so they are copied to the stream now.
        avcodec_parameters_from_context(stream->codecpar, codec);
        stream->time_base = codec->time_base;
        stream->avg_frame_rate = codec->framerate;
    }

    void Send(const AVFrame* what) {
        ASSERT_EQ(avcodec_send_frame(codec, what), 0);
        for (AVPacket* packet = av_packet_alloc();;) {
            // Fails when the encoder wants more input or, after a null frame, when it is empty.
            // One frame may yield no packet or several, hence the loop.
            if (avcodec_receive_packet(codec, packet) < 0) return av_packet_free(&packet);
            packet->stream_index = stream->index;
            // Set before the times are converted, as 1 counts in the codec's time base. The
            // stream's own may have been changed by the header.
            if (packet->duration == 0) packet->duration = 1;
            av_packet_rescale_ts(packet, codec->time_base, stream->time_base);
            av_interleaved_write_frame(out, packet); // takes it
        }
    }
};
} // namespace

void TestVideo::Write(const std::string& file) const {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    bool isWebm = file.ends_with(".webm");
    AVFormatContext* out = nullptr;
    av_log_set_level(AV_LOG_QUIET);
    ASSERT_GE(avformat_alloc_output_context2(&out, nullptr, nullptr, file.c_str()), 0);
    {
        // The Encoders live in a block of their own, so they are gone before `out` is freed.
        Encoder pictures(out, isWebm ? "libvpx" : "libx264");
        pictures.codec->width = pictures.frame->width = width;
        pictures.codec->height = pictures.frame->height = height;
        pictures.codec->time_base = {1, rate};
        pictures.codec->framerate = {rate, 1};
        pictures.codec->pix_fmt = AV_PIX_FMT_YUV420P;
        // A key picture at least every 10 pictures, so a reader can start at several places.
        pictures.codec->gop_size = 10;
        pictures.frame->format = AV_PIX_FMT_YUV420P;
        // The size and format have to be set first, because they determine the buffer.
        av_frame_get_buffer(pictures.frame.get(), 0);
        pictures.Open();

        std::unique_ptr<Encoder> sound;
        if (hasSound) {
            sound = std::make_unique<Encoder>(out, "libopus");
            sound->codec->sample_rate = sound->frame->sample_rate = SOUND_RATE;
            sound->codec->sample_fmt = AV_SAMPLE_FMT_FLT;
            sound->codec->time_base = {1, SOUND_RATE};
            av_channel_layout_default(&sound->codec->ch_layout, 1);
            sound->Open();
            // The codec knows its frame size only once it is open.
            sound->frame->nb_samples = sound->codec->frame_size;
            sound->frame->format = AV_SAMPLE_FMT_FLT;
            av_channel_layout_default(&sound->frame->ch_layout, 1);
            av_frame_get_buffer(sound->frame.get(), 0);
        }

        std::int64_t heard = 0; // samples
        ASSERT_GE(avio_open(&out->pb, file.c_str(), AVIO_FLAG_WRITE), 0);
        ASSERT_GE(avformat_write_header(out, nullptr), 0);
        for (int i = 0; i < seconds * rate; i++) {
            AVFrame& f = *pictures.frame;
            // The encoder may still hold the buffer of the last frame, so it must not simply be
            // written over.
            av_frame_make_writable(&f);
            // Plane 0 is the brightness. The other two hold colour, where 128 means none, and have
            // half the rows, rounded up: a height of 5 gives 3.
            for (int plane = 0; plane < 3; plane++)
                std::memset(f.data[plane], plane ? 128 : grey(i),
                            std::size_t(f.linesize[plane] * (plane ? (height + 1) / 2 : height)));
            f.pts = i;
            pictures.Send(&f);
            // Sends sound until it reaches the end of this picture, multiplied out to stay in
            // whole numbers. At 10 pictures a second and 960 samples a frame, that is 5 frames for
            // a picture.
            while (sound && heard * rate < std::int64_t(i + 1) * SOUND_RATE) {
                AVFrame& s = *sound->frame;
                av_frame_make_writable(&s);
                auto* samples = reinterpret_cast<float*>(s.data[0]);
                // Counting from `heard` lets the wave run on across frames without a click. 0.06 a
                // sample makes about 458 Hz.
                for (int k = 0; k < s.nb_samples; k++) samples[k] = 0.5f * float(std::sin(double(heard + k) * 0.06));
                s.pts = heard;
                heard += s.nb_samples;
                sound->Send(&s);
            }
        }
        // Encoders hold frames back; without this the last pictures would be missing, and it has
        // to come before the trailer.
        pictures.Send(nullptr);
        if (sound) sound->Send(nullptr);
        av_write_trailer(out);
    }
    avio_closep(&out->pb);
    avformat_free_context(out);
}
