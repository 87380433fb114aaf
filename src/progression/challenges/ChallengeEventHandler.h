#pragma once
#include "engine/Component.h"
#include "match/GameActivity.h"

// Watches a challenge while its song is played, and tells as soon as it can't be won any more.
class ChallengeEventHandler : public Component {
public:
    void Start() override;

private:
    void Handle(const MatchProgressActivity& activity);
};
