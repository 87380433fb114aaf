#pragma once
#include "core/GameMode.h"
#include <optional>
#include <span>
#include <string>

enum class RemoteFeatureSwitch : int;

// A way to play, and what the game must know of it while its scene isn't open. What the scene can say itself stands in its
// BattleRules.
struct PlayMode {
    std::string_view name;             // by which buttons ask for it; a mode's own
    std::optional<GameMode> mode = {}; // none: it plays no song of the catalogue
    const char* label = nullptr;       // for players

    // ---- where
    const char* scene = "Game";
    const char* challengeScene = nullptr; // of challenges that are played like this
    std::optional<GameMode> rising = {};  // the same with notes that rise
    const char* charts = "Level/";        // of its songs

    // ---- how one comes to it from the hub
    const char* subScreen = nullptr;    // in which it begins; empty: it opens at once, none: the hub doesn't offer it
    const char* hubObject = "FreePlay"; // of the hub's scene, which shows that
    const char* menuScene = nullptr;    // in which one chooses what to play, where that is no part of the hub
    const char* menuEvent = nullptr;    // by which analytics know its button
    RemoteFeatureSwitch feature{};      // by which the configuration can take it out of the game
    const int* unlockWeek = nullptr;    // the week of the story that must be cleared for it; none: it is always open
    const char* description = nullptr;  // what the player hears of it until then
    bool isOfferedAlways = false;       // also while the hub is being left
    // By which analytics know its songs, when they are played and when they are unlocked; none: its name.
    const char *playEvent = nullptr, *adEvent = nullptr;

    // ---- what it is, and what it allows
    bool isStory = false;
    bool isOfSingleSongs = false; // each of which is unlocked for itself
    bool isLandscape = false;
    bool hasRecommendations = false; // of further songs, after one
    bool hasLatencyHint = true;
    bool hasPractice = false; // after a lost song
    bool hasPP = false;
    bool hasTopPercent = true;
    bool hasAchievements = true; // a won song counts for them
    bool hasBoosts = true, hasGhostTapping = true, hasLuckyStars = true;
    bool hasFreeRevival = true;
    bool hasBannerReward = true; // for whoever looks at a banner's page
    bool hasChosenStage = true;  // one that the player has chosen for a play takes the place of the song's
    bool hasChosenMusic = true;  // likewise
    bool hasNoteShadows = true;  // singers' shadows sing what is struck together
    bool isHealthOfStage = true; // the stage changes the player's health, too

    // ---- how older versions of the game wrote its songs and best scores into their keys
    const char *formerSongPrefix = "", *formerSongSuffix = "", *formerScorePrefix = "";

    bool IsSwitchedOn() const;
    bool HasChallenges() const { return challengeScene && isOfSingleSongs; }
    bool PlaysAlso(GameMode other) const; // a song of its list: with rising notes, or as practice
    std::string_view PlayEvent() const { return playEvent ? playEvent : name; }
    std::string_view AdEvent() const { return adEvent ? adEvent : name; }

    static std::span<const PlayMode> All();
    static const PlayMode& Of(GameMode mode);
    static const PlayMode* Find(std::string_view name);       // none: there is no such way
    static const PlayMode* OfScene(const std::string& scene); // of one of them, or of its challenges; none: it is another one
    static bool IsScene(const std::string& scene) { return OfScene(scene) != nullptr; }
};
