#pragma once
#include "progression/achievements/filters/FigureFilters.h"
#include "songs/Song.h"

// A certain song was played.
class SongFilter : public MatchFilter {
public:
    bool targetSpecificSong = false; // by its id; else by its place in the catalogue
    int songIndex = 0;
    std::string songId;

    SongRef GetSong() const; // none where there is no such song
    bool Fits(const MatchRecord& record) const override;
    std::string Description() const override;
    std::string ReplaceKeywords(std::string text) const override;
    Asset<Sprite> Icon() const override;
    void Describe(Fields& fields) { fields(FIELD(targetSpecificSong))(FIELD(songIndex))(FIELD(songId)); }
};

// A song of a certain week was played.
class WeekFilter : public MatchFilter {
public:
    int week = 0;
    std::string weekId;
    bool useWeekId = false; // else its number counts

    SongRef GetFirstSong() const; // of the week; none where it has no song
    int Week() const;             // its number, also when the id counts
    bool Fits(const MatchRecord& record) const override;
    std::string Description() const override;
    std::string ReplaceKeywords(std::string text) const override;
    static std::string ReplaceKeywords(const Song& song, std::string text); // ~singer~ and ~week~
    Asset<Sprite> Icon() const override;
    void Describe(Fields& fields) { fields(FIELD(week))(FIELD(weekId))(FIELD(useWeekId)); }
};

// A week of the story was cleared, and the last play of each of its songs there kept within the limit of misses. Which songs did
// is stored by the week, not by the achievement: one limit for each week.
class StoryModeWeekFilter : public MatchFilter {
public:
    WeekFilter weekFilter;
    MissFilter missFilter{MissFilter::UNLIMITED};

    bool Fits(const MatchRecord& record) const override; // keeps what it sees
    std::string Description() const override;
    std::string ReplaceKeywords(std::string text) const override { return weekFilter.ReplaceKeywords(std::move(text)); }
    Asset<Sprite> Icon() const override { return weekFilter.Icon(); }
    void Describe(Fields& fields) { fields(FIELD(weekFilter))(FIELD(missFilter)); }
};
