#pragma once
#include "bake/score/Music.h"
#include "bake/score/synth/Stereo.h"

namespace score {

// The sounds of the band and of the singers, which have the same length and are heard together.
struct Mix {
    Stereo band, voices;
    Stereo Sum() const;
};
Mix Play(const Music& music);

} // namespace score
