#pragma once
#include "engine/Component.h"
#include "match/GameActivity.h"

// Watches a challenge while its song is played, and reports as soon as it can no longer be won.
class ChallengeEventHandler : public Component {
public:
    void Start() override;

private:
    void Handle(const MatchProgressActivity& activity);
};
