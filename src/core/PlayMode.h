#pragma once
#include "core/GameMode.h"
#include "core/SceneNames.h"
#include "core/config/GameConfig.h"
#include <array>
#include <optional>
#include <span>
#include <string>

enum class RemoteFeatureSwitch : int;

// A game mode, with all that the game has to know about it while its scene isn't open. What only the scene needs is in the
// scene's BattleRules.
struct PlayMode {
    std::string_view name;             // buttons refer to the game mode by this name
    std::optional<GameMode> mode = {}; // none: the game mode plays no songs of the catalogue
    const char* label = nullptr;       // the name that players read

    // ---- scenes and songs
    const char* scene = SceneNames::SCENE_GAME;
    const char* challengeScene = nullptr; // scene for challenges in this game mode
    std::optional<GameMode> rising = {};  // the mode that plays the same songs with rising notes
    const char* charts = "Level/";        // folder of the songs' charts

    // ---- the way there from the hub
    // The hub's screen that opens first; "": the mode's scene opens at once; null: the hub doesn't offer the mode.
    const char* subScreen = nullptr;
    const char* hubObject = "FreePlay"; // object of the hub's scene that shows the sub-screen
    const char* menuScene = nullptr;    // scene for choosing what to play; null: the hub does that
    const char* menuEvent = nullptr;    // the hub button's name in analytics
    RemoteFeatureSwitch feature{};      // switches the game mode off
    const int* unlockWeek = nullptr;    // the story week that unlocks the mode; null: always open
    const char* description = nullptr;  // what players read about the mode while it is locked
    bool isOfferedAlways = false;       // the game mode also opens while the hub is being left
    const char* playEvent = nullptr;    // name in analytics for songs that are played; null: `name`
    const char* adEvent = nullptr;      // name in analytics for songs that are unlocked by ads; null: `name`

    // ---- the kind of mode, and what it allows
    bool isStory = false;
    bool isOfSingleSongs = false; // players choose one song at a time, and unlock each separately
    bool isLandscape = false;
    bool hasRecommendations = false; // the result screen recommends further songs
    bool hasLatencyHint = true;      // players with late sound are led to its setting
    bool hasPractice = false;        // practice is offered after a lost song
    bool hasPP = false;              // plays earn performance points
    bool hasTopPercent = true;       // the result tells how many players were better
    bool hasAchievements = true;     // won songs count for achievements
    bool hasBoosts = true, hasGhostTapping = true, hasLuckyStars = true;
    bool hasFreeRevival = true;  // new players go on after a defeat without an ad
    bool hasBannerReward = true; // visiting a banner's page is rewarded
    bool hasChosenStage = true;  // a stage that the player has chosen replaces the song's
    bool hasChosenMusic = true;  // music that the player has chosen replaces the song's
    bool hasNoteShadows = true;  // notes struck together are sung by a singer and their shadow
    bool isHealthOfStage = true; // the stage's events may change the player's health

    // ---- coins for won songs that set no number themselves
    CoinTable coins = {&GameConfig::NUM_COIN_BONUS_EACH_SONG_EASY, &GameConfig::NUM_COIN_BONUS_EACH_SONG,
                       &GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD, &GameConfig::NUM_COIN_BONUS_EACH_SONG_HELL};
    CoinTable challengeCoins = {
        &GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_EASY, &GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE,
        &GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_HARD, &GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_HELL};
    bool hasCoinSkills = true; // a skill of the player's singer can multiply the coins

    // ---- parts of the keys under which older versions of the game stored unlocked songs and best scores
    const char *legacySongPrefix = "", *legacySongSuffix = "", *legacyScorePrefix = "";

    bool IsSwitchedOn() const;
    bool HasChallenges() const { return challengeScene && isOfSingleSongs; }
    // Whether a song of this mode can also be played in the other: with rising notes, or as practice.
    bool PlaysAlso(GameMode other) const;
    std::string_view PlayEvent() const { return playEvent ? playEvent : name; }
    std::string_view AdEvent() const { return adEvent ? adEvent : name; }

    static std::span<const PlayMode> All();
    static const PlayMode& Of(GameMode mode);
    static const PlayMode* Find(std::string_view name);
    // The mode with this scene, or with this challenge scene; null: none.
    static const PlayMode* OfScene(const std::string& scene);
    static bool IsScene(const std::string& scene) { return OfScene(scene) != nullptr; }
};
