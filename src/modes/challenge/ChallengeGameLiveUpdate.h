#pragma once
#include "engine/Component.h"
#include "match/GameActivity.h"

class ConditionLine;

// Shows the conditions of a challenge and their progress beside the notes.
class ChallengeGameLiveUpdate : public Component {
public:
    Ref<ConditionLine> line; // template of a condition's line, at the place of the first one

    void Describe(Fields& fields) override { fields(FIELD(line)); }
    void Start() override;

private:
    void Handle(const MatchProgressActivity& activity);
    void Show(const MatchRecord& record);

    std::vector<Ref<ConditionLine>> lines;
};
