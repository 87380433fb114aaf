/*
 * Decodes whole sound files to 16-bit samples with libsndfile and rejects those that are cut off.
 * ReadRecording gets the bytes of a content file from ReadFile and passes them to Decode, which
 * reads them through the callbacks of Stream. Decode doesn't rely on the header's frame count
 * alone: it reads until a part comes back short, then compares the two.
 */
#include "engine/sound/Recording.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include <algorithm>
#include <cstring>
#include <sndfile.h>

// An incomplete WAV file opens as if it had been recorded that short; only its header tells.
static bool IsCutWav(std::string_view file) {
    std::uint32_t size = 0;
    if (file.size() < 8 || !file.starts_with("RIFF")) return false;
    std::memcpy(&size, &file[4], 4);
    bool isKnown = size != 0xffffffff;                     // programs that stream a file write this size
    // The size leaves out the first 8 bytes: 36 means a file of 44. Here 43 bytes still pass,
    // since 36 + 7 isn't more than 43, but 42 count as cut.
    return isKnown && std::size_t(size) + 7 > file.size(); // the last padding byte may be missing
}

// Lets the library read a file from memory.
namespace {
struct Stream {
    std::string_view file;
    sf_count_t at = 0;

    static sf_count_t Length(void* stream) { return sf_count_t(static_cast<Stream*>(stream)->file.size()); }

    static sf_count_t Tell(void* stream) { return static_cast<Stream*>(stream)->at; }

    static sf_count_t Seek(sf_count_t offset, int from, void* stream) {
        sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(stream) : Length(stream);
        return static_cast<Stream*>(stream)->at = std::clamp<sf_count_t>(start + offset, 0, Length(stream));
    }

    static sf_count_t Read(void* to, sf_count_t count, void* stream) {
        auto& self = *static_cast<Stream*>(stream);
        // At the end this gives fewer bytes than asked for, finally 0, by which the library knows
        // that the file is over.
        count = std::min(count, Length(stream) - self.at);
        std::memcpy(to, self.file.data() + self.at, std::size_t(count));
        self.at += count;
        return count;
    }
};
} // namespace

Asset<Recording> Recording::Decode(std::string_view file, std::string& error) {
    SF_VIRTUAL_IO access{Stream::Length, Stream::Seek, Stream::Read, nullptr, Stream::Tell};
    // Must be declared before the handle, which uses it until sf_close runs; locals are destroyed
    // in reverse order.
    Stream stream{file};
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> in(sf_open_virtual(&access, SFM_READ, &info, &stream), sf_close);
    if (!in) return error = "expected a sound as WAV, OGG or MP3", nullptr;
    if (info.channels > 2) return error = Join("expected one or two channels, found ", info.channels), nullptr;
    sf_command(in.get(), SFC_SET_CLIPPING, nullptr, SF_TRUE); // else samples that are too loud would wrap around

    constexpr sf_count_t PART = 1 << 16, MOST = 1 << 27;
    std::vector<std::int16_t> samples;
    // The header's count is clamped, so that a broken one can't demand endless memory. The extra
    // part is room for the last resize in the loop, which goes past the real end.
    samples.reserve(std::size_t((std::clamp<sf_count_t>(info.frames, 0, MOST) + PART) * info.channels));
    sf_count_t frames = 0, more = PART;
    while (more == PART && frames < MOST) {
        samples.resize(std::size_t((frames + PART) * info.channels));
        more = sf_readf_short(in.get(), samples.data() + frames * info.channels, PART);
        frames += more;
    }
    samples.resize(std::size_t(frames * info.channels));
    // The loop ends with a full part only at the limit of 2^27 frames, about 50 minutes at 44100
    // per second.
    if (more == PART) return error = "it is too long", nullptr;
    constexpr sf_count_t SPARE = 1152; // frames; some MP3 encoders count their own header as sound
    if (frames + SPARE < info.frames)
        return error = Join("it is cut off or broken: ", frames, " of ", info.frames, " frames can be read"), nullptr;
    if (frames == 0 || IsCutWav(file)) return error = Join("it is cut off after ", frames, " frames"), nullptr;
    return std::make_shared<Recording>(Recording{info.samplerate, info.channels, std::move(samples)});
}

// ---- as content
std::string Recording::ReadFile(const std::string& path, std::string& error) {
    for (const char* ending : {".wav", ".ogg", ".mp3"})
        if (Resources::Exists(path + ending)) return Resources::ReadText(path + ending, &error);
    return error = "there is no such sound", "";
}

static std::shared_ptr<const void> ReadRecording(const std::string& path, std::string& error) {
    std::string file = Recording::ReadFile(path, error);
    return error.empty() ? Recording::Decode(file, error) : nullptr;
}

ASSET(Recording, ReadRecording);
