#pragma once
#include "engine/Component.h"
#include "engine/Worker.h"

class AudioSource;
class Spectrum;
struct Recording;

// Listens to what a source plays: tells its beats, and how loud its low and high tones are.
class AudioProcessor : public Component {
public:
    static constexpr int BANDS = 16;

    Ref<AudioSource> audioSource;
    Event<> onBeat;                              // in the frame that is nearest to it
    Event<const std::vector<float>&> onSpectrum; // in each frame, from low to high; 1 is loud

    AudioProcessor();
    ~AudioProcessor() override;
    void Listen(const std::string& sound);                  // of the content; the source has it from here on
    bool IsReady() const { return ears && ears->IsDone(); } // it knows the beats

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
    double told = 0; // up to this time of the song
};
