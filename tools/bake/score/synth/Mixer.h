#pragma once
#include "bake/score/Music.h"
#include "bake/score/synth/Stereo.h"

namespace score {

// What the band plays and what the singers sing: two sounds of one length, made to be heard together.
struct Mix {
    Stereo band, voices;
    Stereo Sum() const;
};
Mix Play(const Music& music);

} // namespace score
