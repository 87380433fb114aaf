#pragma once
#include <memory>
#include <string>
#include <variant>

class GameActivity;
struct MatchRecord;
using RecordRef = std::shared_ptr<const MatchRecord>;

// The conditions of a challenge, by which a play is judged.
class IChallenge {
public:
    virtual ~IChallenge() = default;
    virtual bool IsBrokenBy(const MatchRecord& record) = 0; // the challenge can't be won any more
    virtual bool IsSatisfiedBy(const GameActivity& activity) = 0;
};

// ---- what there is to know of an activity. Conditions of achievements and challenges read it
struct SongEndActivityData { // a song was won or lost
    RecordRef Record;
};
struct MatchProgressActivityData { // the record of a play has changed during the song
    RecordRef Record;
};
struct BrokeChallengeActivityData { // the player can't win the challenge any more
    RecordRef Record;
    std::shared_ptr<IChallenge> Challenge;
};
struct ActionEvent { // something that a character does in an animation
    std::string eventId;
};
struct AnimationActionActivityData {
    ActionEvent Event;
};
using ActivityContext =
    std::variant<SongEndActivityData, MatchProgressActivityData, BrokeChallengeActivityData, AnimationActionActivityData>;

// ---- activities
// Something that has happened in a play, for achievements and challenges.
class GameActivity {
public:
    virtual ~GameActivity() = default;
    const ActivityContext& GetActivityContext() const { return context; }
    virtual bool DropIfUnhandled() const { return false; } // true: the activity is forgotten if nobody handles its kind

protected:
    explicit GameActivity(ActivityContext context) : context(std::move(context)) {}

private:
    ActivityContext context;
};

struct FinishedSongActivity : GameActivity { // a song was won
    explicit FinishedSongActivity(RecordRef record) : GameActivity(SongEndActivityData{std::move(record)}) {}
};
struct FirstSongActivity : GameActivity { // a new player's first song is over; its week counts as cleared, even after a defeat
    explicit FirstSongActivity(RecordRef record) : GameActivity(SongEndActivityData{std::move(record)}) {}
};
struct LostSongActivity : GameActivity { // a song was lost
    explicit LostSongActivity(RecordRef record) : GameActivity(SongEndActivityData{std::move(record)}) {}
    bool DropIfUnhandled() const override { return true; }
};
struct MatchProgressActivity : GameActivity { // the record of a play has changed during the song
    explicit MatchProgressActivity(RecordRef record) : GameActivity(MatchProgressActivityData{std::move(record)}) {}
    bool DropIfUnhandled() const override { return true; }
};
struct BrokeChallengeActivity : GameActivity { // the player can't win the challenge any more
    BrokeChallengeActivity(std::shared_ptr<IChallenge> challenge, RecordRef record)
        : GameActivity(BrokeChallengeActivityData{std::move(record), std::move(challenge)}) {}
    bool DropIfUnhandled() const override { return true; }
};
struct AnimationActionActivity : GameActivity { // a character has done something in an animation
    explicit AnimationActionActivity(ActionEvent event) : GameActivity(AnimationActionActivityData{std::move(event)}) {}
};
