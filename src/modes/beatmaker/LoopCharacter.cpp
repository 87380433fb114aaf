/*
 * Dances a singer's steps by the time of the singer's own loops, and dims a muted singer.
 */
#include "modes/beatmaker/LoopCharacter.h"
#include "modes/beatmaker/MusicLoopData.h"

COMPONENT(LoopCharacter, Character);

void LoopCharacter::Describe(Fields& fields) {
    Character::Describe(fields);
    fields(FIELD(musicLoop));
}

// A step exactly at `to` is left out: of the calls 0 to 0.5 and 0.5 to 1, the second one dances a
// step at 0.5.
void LoopCharacter::PlayAnimationLoop(double from, double to) {
    for (const AnimationData& step : musicLoop->animationDatas)
        if (step.time >= from && step.time < to) PlayAnimationByName(step.animationName);
}

void LoopCharacter::SetMute(bool isMute) { SetColor(isMute ? ZuvoColor{0.36f, 0.3f, 0.56f, 1, 0} : ZuvoColor{}); }
