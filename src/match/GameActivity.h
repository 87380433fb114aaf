#pragma once
#include <memory>

struct MatchRecord;

// Something that has happened in play.
struct GameActivity {
    virtual ~GameActivity() = default;
    virtual bool DropIfUnhandled() const { return false; } // when others listen, but nobody for this
};

struct SongActivity : GameActivity {
    explicit SongActivity(std::shared_ptr<const MatchRecord> record) : record(std::move(record)) {}
    std::shared_ptr<const MatchRecord> record;
};
struct FinishedSongActivity : SongActivity { // won
    using SongActivity::SongActivity;
};
struct LostSongActivity : SongActivity {
    using SongActivity::SongActivity;
    bool DropIfUnhandled() const override { return true; }
};
struct MatchProgressActivity : SongActivity { // the record of a running play has changed
    using SongActivity::SongActivity;
};
