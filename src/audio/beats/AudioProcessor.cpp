/*
 * Finds a song's beats on a worker, then raises events in step with the playing AudioSource.
 * Listen starts the search; Update does nothing until it is done and the source plays.
 */
#include "audio/beats/AudioProcessor.h"
#include "audio/beats/BeatTracker.h"
#include "audio/beats/Spectrum.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Recording.h"
#include <algorithm>
#include <cmath>

COMPONENT(AudioProcessor, Component);

constexpr int WINDOW = 2048;

AudioProcessor::AudioProcessor() : spectrum(std::make_unique<Spectrum>(WINDOW)) {}

AudioProcessor::~AudioProcessor() = default;

void AudioProcessor::Describe(Fields& fields) { fields(FIELD(audioSource))(FIELD(onBeat)); }

void AudioProcessor::Listen(const std::string& sound) {
    audioSource->clip = Resources::Load<AudioClip>(sound);
    // Each sound gets a new object, so that work still running for an earlier one can't write into
    // these results.
    ears = std::make_shared<Ears>();
    Worker::Add(ears, [ears = ears.get(), sound] {
        ears->song = Resources::Load<Recording>(sound);
        if (ears->song) ears->beats = FindBeats(*ears->song);
    });
}

void AudioProcessor::Update() {
    if (!IsReady() || !ears->song || !audioSource->IsPlaying()) return;
    // Looks half a frame ahead: with frames of 0.02 seconds, a beat at 1.008 is raised at 1.00,
    // not at 1.02.
    double now = audioSource->GetTime() + Time::dt / 2;
    if (now < beatsRaisedUntil) beatsRaisedUntil = 0; // the song has begun again
    for (float beat : ears->beats)
        if (beat > beatsRaisedUntil && beat <= now) onBeat.Raise();
    beatsRaisedUntil = now;
    TellSpectrum(now);
}

void AudioProcessor::TellSpectrum(double time) {
    const Recording& song = *ears->song;
    std::vector<float> samples(WINDOW), bands(BANDS);
    // The window is centred on `time`. Places outside the song stay 0, and only the first channel
    // is used.
    for (int i = 0, frame = int(time * song.rate) - WINDOW / 2; i < WINDOW; i++, frame++)
        if (frame >= 0 && frame < song.Frames()) samples[i] = song.samples[frame * song.channels] / 32768.f;
    const std::vector<float>& tones = spectrum->Of(samples.data());
    auto toneOf = [](int band) { return std::size_t(2 * std::pow(350, float(band) / BANDS)); }; // from 45 Hz to 16 kHz
    for (int band = 0; band < BANDS; band++) {
        // Low bands can begin at the same tone: bands 0 and 1 both start at 2. Each gets at least
        // one tone, or max_element would have an empty range.
        std::size_t from = toneOf(band), to = std::max(toneOf(band + 1), from + 1);
        bands[band] = *std::max_element(tones.begin() + long(from), tones.begin() + long(to)) * 8 / WINDOW;
    }
    onSpectrum.Raise(bands);
}
