/*
 * Reads a challenge from JSON, sets it up as the current play and steps the engine until the play
 * is over.
 */
#pragma once
#include "battle/SongTest.h"
#include "match/DataTransaction.h"
#include "progression/challenges/ChallengeRoadMap.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/SongSeries.h"

// Plays challenges to their end, by fingers that follow a rule.
class ChallengePlayTest : public SongTest {
protected:
    using Fingers = std::function<std::unique_ptr<TouchSource>()>;

    // Each mistake of the parser fails the test, so a misspelt filter can't pass unnoticed.
    static ChallengeRef Read(const std::string& challenges) {
        std::vector<std::string> mistakes;
        auto map = ChallengeRoadMap::Parse(Join(R"({ "challenges": [)", challenges, "] }"), mistakes);
        for (auto& mistake : mistakes) ADD_FAILURE() << mistake;
        return map->StartChallenge();
    }
    static void Open(const ChallengeRef& challenge, const Fingers& fingers, GameMode mode = GameMode::FreePlay, int place = 0) {
        const ChallengeAchievement& achievement = challenge->challengeAchievements.at(std::size_t(place));
        CurrentPlay& play = *CurrentPlay::ins;
        // Set before the scene is loaded, so that the new game gets these fingers.
        GameController::makeTouchSource = fingers;
        Change(&PlayChoices::gameModeChallenge, mode);
        play.ChooseDifficulty(achievement.difficultMode);
        SongSeries::ins->StartGame(GameMode::Challenge, achievement.GetSong()->id);
        BaseChallenge::SetAsPlaying(challenge, achievement);
        Scenes::Load(play.GetSceneGameName());
        // The first step brings the scene up; the loop reads GameController::THIS and needs it to
        // exist. It then waits at most 100 steps, one second of game time.
        Engine::Step(0.01, false);
        for (int frame = 0; frame < 100 && !GameController::THIS->isLevelLoaded; frame++) Engine::Step(0.01, false);
        LoseAtOnce();
    }
    static void PlayToEnd() {
        while (!DirectPlay::IsOver()) Engine::Step(1. / 30, false);
        for (int frame = 0; frame < 5; frame++) Engine::Step(1. / 30, false); // a defeat takes some frames
    }
};
