/*
 * Feeds a file in memory to the video libraries and hands out its decoded frames. The constructor
 * lets State open the container and a decoder, and drops the State if that fails, so callers must
 * test the stream before they use it. The library fetches its bytes through Read and SeekTo, which
 * share the position at. Next, Seek and FindEnd all move that one position: after FindEnd, Next
 * has nothing more to read until Seek goes back.
 */
#include "engine/video/MediaStream.h"
#include "engine/video/Codecs.h"
#include <algorithm>
#include <cstring>

// The file formats that are accepted for each Kind.
static constexpr const char* FORMATS[] = {"mp4,webm", "mp4,webm", "gif", "jpeg_pipe,png_pipe,webp_pipe,bmp_pipe,gif"};
// The container alone doesn't decide what is inside, so Open also compares the decoder it found
// with this list.
static constexpr AVCodecID CODECS[] = {AV_CODEC_ID_H264,  AV_CODEC_ID_VP8,  AV_CODEC_ID_VP9,    AV_CODEC_ID_AAC,
                                       AV_CODEC_ID_MP3,   AV_CODEC_ID_OPUS, AV_CODEC_ID_VORBIS, AV_CODEC_ID_GIF,
                                       AV_CODEC_ID_MJPEG, AV_CODEC_ID_PNG,  AV_CODEC_ID_WEBP,   AV_CODEC_ID_BMP};
static constexpr std::int64_t MOST_PIXELS = 4096 * 4096, MOST_OF_STILL = 64 << 20,
                              MOST_HALVED = 256 << 20; // pictures that are halved never lie in memory in their full size
static constexpr int MOST_PACKETS = 1 << 20;

void FrameDeleter::operator()(AVFrame* frame) const { Av().av_frame_free(&frame); }
MediaFrame MakeFrame() { return MediaFrame(Av().av_frame_alloc()); }

// The library keeps a pointer to this object for Read and SeekTo, so it must not move in memory;
// the unique_ptr sees to that.
struct MediaStream::State {
    std::string_view video;
    std::int64_t at = 0; // bytes of the video that have been read
    AVIOContext* io = nullptr;
    AVFormatContext* format = nullptr;
    AVCodecContext* codec = nullptr;
    AVPacket* packet = Av().av_packet_alloc();
    AVStream* stream = nullptr;

    // Also runs after an Open that stopped halfway, when some pointers are still null. The format
    // goes before the io that it reads from. Closing it leaves an io of our own alone, and the
    // library may have replaced the buffer, so the current one is freed through io.
    ~State() {
        Av().avcodec_free_context(&codec);
        Av().av_packet_free(&packet);
        Av().avformat_close_input(&format);
        if (io) Av().av_freep(&io->buffer);
        Av().avio_context_free(&io);
    }

    static int Read(void* state, std::uint8_t* to, int size) {
        auto& self = *static_cast<State*>(state);
        std::int64_t count = std::min<std::int64_t>(size, std::int64_t(self.video.size()) - self.at);
        if (count <= 0) return AVERROR_EOF;
        std::memcpy(to, self.video.data() + self.at, std::size_t(count));
        self.at += count;
        return int(count);
    }

    // The end itself is a valid position, where Read then reports the end. With 1000 bytes, -100
    // from SEEK_END gives 900, while 1 from SEEK_END is refused and leaves the position as it was.
    static std::int64_t SeekTo(void* state, std::int64_t offset, int from) {
        auto& self = *static_cast<State*>(state);
        std::int64_t size = std::int64_t(self.video.size());
        // The library only asks for the size here; the position must stay.
        if (from & AVSEEK_SIZE) return size;
        from &= ~AVSEEK_FORCE;
        std::int64_t to = offset + (from == SEEK_CUR ? self.at : from == SEEK_END ? size : 0);
        return to < 0 || to > size ? AVERROR(EINVAL) : self.at = to;
    }

    static int RefuseToOpen(AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**) { return AVERROR(EPERM); }

    bool Open(Kind kind, int halvings) {
        AVMediaType type = kind == SOUND ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO;
        constexpr int BUFFER = 1 << 15;
        Av().av_log_set_level(AV_LOG_QUIET); // whoever opened the video reports errors
        io = Av().avio_alloc_context(static_cast<unsigned char*>(Av().av_malloc(BUFFER)), BUFFER, 0, this, Read, nullptr, SeekTo);
        format = Av().avformat_alloc_context();
        format->pb = io;
        format->io_open = RefuseToOpen;
        AVDictionary* options = nullptr;
        Av().av_dict_set(&options, "format_whitelist", FORMATS[kind], 0);
        // A failure also sets the pointer to null, so the destructor doesn't free it again.
        int opened = Av().avformat_open_input(&format, "", nullptr, &options); // frees `format` if it fails
        Av().av_dict_free(&options);
        const AVCodec* decoder = nullptr;
        int index = opened < 0 ? opened : Av().av_find_best_stream(format, type, -1, -1, &decoder, 0);
        // The decoder is only set if a stream was found, so the index is tested first.
        if (index < 0 || std::ranges::find(CODECS, decoder->id) == std::end(CODECS)) return false;
        stream = format->streams[index];
        codec = Av().avcodec_alloc_context3(decoder);
        // A decoder that can't halve has a max_lowres of 0 and gives the full size. Both lowres
        // and max_pixels must be set before avcodec_open2.
        codec->lowres = std::min<int>(halvings, decoder->max_lowres);
        if (kind == STILL) codec->err_recognition |= AV_EF_EXPLODE; // else an incomplete picture would be accepted
        codec->max_pixels = codec->lowres > 0 ? MOST_HALVED : kind == STILL ? MOST_OF_STILL : MOST_PIXELS;
        codec->pkt_timebase = stream->time_base;
        return Av().avcodec_parameters_to_context(codec, stream->codecpar) >= 0 &&
               Av().avcodec_open2(codec, decoder, nullptr) >= 0;
    }
};

MediaStream::MediaStream(std::string_view video, Kind kind, int halvings) : state(std::make_unique<State>()) {
    // Must come before Open, which already reads from the video.
    state->video = video;
    if (!state->Open(kind, halvings)) state = nullptr;
}

MediaStream::~MediaStream() = default;

MediaStream::operator bool() const { return state != nullptr; }

bool MediaStream::Next(AVFrame& into) {
    while (true) {
        // EAGAIN means that the decoder wants another packet before it can give a frame. Any other
        // result ends the loop: a frame, the end or an error. After the null packet the decoder no
        // longer asks for more, so the loop can't run forever.
        int got = Av().avcodec_receive_frame(state->codec, &into);
        if (got != AVERROR(EAGAIN)) return got == 0;
        if (Av().av_read_frame(state->format, state->packet) < 0)
            Av().avcodec_send_packet(state->codec, nullptr); // makes the decoder give its last frames
        else if (state->packet->stream_index == state->stream->index)
            Av().avcodec_send_packet(state->codec, state->packet); // a broken packet only loses its own frames
        Av().av_packet_unref(state->packet);
    }
}

double MediaStream::TimeOf(const AVFrame& frame) const { return frame.best_effort_timestamp * av_q2d(state->stream->time_base); }

void MediaStream::Seek(double seconds) {
    auto to = std::int64_t(seconds / av_q2d(state->stream->time_base));
    Av().av_seek_frame(state->format, state->stream->index, to, AVSEEK_FLAG_BACKWARD);
    // Drops frames from before the leap. It also lets the decoder accept packets again after it
    // was told of the end.
    Av().avcodec_flush_buffers(state->codec);
}

double MediaStream::FindEnd() {
    AVFormatContext* format = state->format;
    double end = 0;
    // An unknown duration is a negative number and becomes 0, so the comparison below can't fail
    // because of it.
    double told = double(std::max<std::int64_t>(0, format->duration)) / AV_TIME_BASE; // the length that the file claims
    int error = 0;
    for (int count = 0; (error = Av().av_read_frame(format, state->packet)) >= 0 && count < MOST_PACKETS; count++) {
        const AVPacket& p = *state->packet;
        double time = (double(p.pts) + p.duration) * av_q2d(format->streams[p.stream_index]->time_base);
        // Packets come in decoding order, which can differ from the order of display, so the last
        // one needn't end last.
        if (p.pts != AV_NOPTS_VALUE) end = std::max(end, time);
        Av().av_packet_unref(state->packet);
    }
    constexpr double LAST = 0.5; // seconds; the last picture may not say how long it stays
    // If the count ran out, error isn't AVERROR_EOF and the result is -1, too. A file that claims
    // 60 s passes if its packets end at 59.6, but not at 40.
    return error != AVERROR_EOF || end + LAST < told ? -1 : end;
}
