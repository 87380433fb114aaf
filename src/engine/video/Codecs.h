#pragma once
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

// The functions that we use of the video libraries. These load about a hundred other libraries, so they are opened only for the
// first video: the game starts a tenth of a second sooner, and songs without a video have 15 MB more memory.
// clang-format off
#define CODEC_FUNCTIONS(F) \
    F(av_dict_free) F(av_dict_get) F(av_dict_set) F(av_channel_layout_default) F(av_find_best_stream) \
    F(av_frame_alloc) F(av_frame_apply_cropping) F(av_frame_free) F(av_frame_unref) F(av_freep) F(av_log_set_level) \
    F(av_malloc) F(av_packet_alloc) F(av_packet_free) F(av_packet_unref) F(av_read_frame) F(av_seek_frame) \
    F(avcodec_alloc_context3) F(avcodec_flush_buffers) F(avcodec_free_context) F(avcodec_open2) \
    F(avcodec_parameters_to_context) F(avcodec_receive_frame) F(avcodec_send_packet) F(avformat_alloc_context) \
    F(avformat_close_input) F(avformat_open_input) F(avio_alloc_context) F(avio_context_free) F(swr_alloc) \
    F(swr_convert_frame) F(swr_free) F(sws_freeContext) F(sws_getCachedContext) F(sws_getCoefficients) \
    F(sws_getContext) F(sws_scale) F(sws_setColorspaceDetails)
// clang-format on

struct Codecs {
#define MEMBER(name) decltype(&::name) name;
    CODEC_FUNCTIONS(MEMBER)
#undef MEMBER
};
const Codecs& Av(); // the first call opens the libraries
