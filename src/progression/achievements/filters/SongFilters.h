#pragma once
#include "progression/achievements/filters/FigureFilters.h"
#include "songs/Song.h"

// A certain song was played.
class SongFilter : public MatchFilter {
public:
    bool targetSpecificSong = false; // true: songId names the song; false: songIndex is its place in the catalogue
    int songIndex = 0;
    std::string songId;

    SongRef GetSong() const; // null if the catalogue lacks the song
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
    bool useWeekId = false; // true: weekId names the week; false: its number is `week`

    SongRef GetFirstSong() const; // null if the week has no song
    int Week() const;             // the week's number, also if it is given by weekId
    bool Fits(const MatchRecord& record) const override;
    std::string Description() const override;
    std::string ReplaceKeywords(std::string text) const override;
    static std::string ReplaceKeywords(const Song& song, std::string text); // replaces ~singer~ and ~week~
    Asset<Sprite> Icon() const override;
    void Describe(Fields& fields) { fields(FIELD(week))(FIELD(weekId))(FIELD(useWeekId)); }
};

// A week of the story was cleared, and the latest play of each of its songs stayed within the limit of misses. These songs are
// stored by week, so each week can have only one limit.
class StoryModeWeekFilter : public MatchFilter {
public:
    WeekFilter weekFilter;
    MissFilter missFilter{MissFilter::UNLIMITED};

    bool Fits(const MatchRecord& record) const override; // also stores whether this song stayed within the limit of misses
    std::string Description() const override;
    std::string ReplaceKeywords(std::string text) const override { return weekFilter.ReplaceKeywords(std::move(text)); }
    Asset<Sprite> Icon() const override { return weekFilter.Icon(); }
    void Describe(Fields& fields) { fields(FIELD(weekFilter))(FIELD(missFilter)); }
};
