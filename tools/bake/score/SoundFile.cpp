/*
 * Writes stereo sound to a file whose ending picks the format, with 16-bit WAV for endings other
 * than .mp3 and .ogg. Failure to open, write or close throws an error text.
 */
#include "bake/score/SoundFile.h"
#include <sndfile.h>
#include <stdexcept>

namespace score {

void WriteSound(const Stereo& sound, const std::string& file) {
    bool isMp3 = file.ends_with(".mp3");
    SF_INFO info{};
    info.samplerate = RATE;
    info.channels = 2;
    info.format = isMp3                    ? SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III
                  : file.ends_with(".ogg") ? SF_FORMAT_OGG | SF_FORMAT_VORBIS
                                           : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
    // There is no handle to ask after a failed opening, so null asks for the library's last
    // general error.
    if (!out) throw std::runtime_error(file + ": " + sf_strerror(nullptr));
    if (isMp3) {
        int mode = SF_BITRATE_MODE_VARIABLE;
        double compression = 0.3; // about 170 kbit/s
        // Both settings have to reach the encoder before the first samples.
        sf_command(out, SFC_SET_BITRATE_MODE, &mode, sizeof mode);
        sf_command(out, SFC_SET_COMPRESSION_LEVEL, &compression, sizeof compression);
    }
    std::vector<float> both(sound.Frames() * 2);
    for (std::size_t i = 0; i < sound.Frames(); i++) {
        both[2 * i] = sound.left[i];
        both[2 * i + 1] = sound.right[i];
    }
    auto frames = sf_count_t(sound.Frames());
    bool isWhole = sf_writef_float(out, both.data(), frames) == frames;
    // Closing writes what is still buffered and can fail as well. It has to happen even after a
    // short write, so it isn't skipped.
    isWhole &= sf_close(out) == 0;
    if (!isWhole) throw std::runtime_error(file + ": couldn't be written whole; expected room on the disk");
}

} // namespace score
