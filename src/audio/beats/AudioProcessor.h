#pragma once
#include "engine/Component.h"
#include "engine/Worker.h"

class AudioSource;
class Spectrum;
struct Recording;

// Analyses what an AudioSource plays: tells when a beat comes, and how loud each range of tones is.
class AudioProcessor : public Component {
public:
    static constexpr int BANDS = 16;

    Ref<AudioSource> audioSource;
    Event<> onBeat; // raised in the frame nearest to the beat
    // In each frame: loudness of each band, from low to high. 1 is loud.
    Event<const std::vector<float>&> onSpectrum;

    AudioProcessor();
    ~AudioProcessor() override;
    void Listen(const std::string& sound);                  // sound: path in the content; `audioSource` gets it as its clip
    bool IsReady() const { return ears && ears->IsDone(); } // the beats have been found

    void Describe(Fields& fields) override;
    void Update() override;

private:
    struct Ears : Worker::Work {
        Asset<Recording> song;
        std::vector<float> beats;
    };
    void TellSpectrum(double time);

    std::shared_ptr<Ears> ears;
    std::unique_ptr<Spectrum> spectrum;
    double beatsRaisedUntil = 0; // seconds of the song
};
