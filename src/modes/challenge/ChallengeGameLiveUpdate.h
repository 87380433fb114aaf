#pragma once
#include "engine/Component.h"
#include "match/GameActivity.h"

class ConditionLine;

// The conditions of a challenge, beside its notes, and how each of them stands.
class ChallengeGameLiveUpdate : public Component {
public:
    Ref<ConditionLine> line; // a template, which stands where they come

    void Describe(Fields& fields) override { fields(FIELD(line)); }
    void Start() override;

private:
    void Handle(const MatchProgressActivity& activity);
    void Show(const MatchRecord& record);

    std::vector<Ref<ConditionLine>> lines;
};
