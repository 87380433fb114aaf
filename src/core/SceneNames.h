#pragma once
#include <string>

// Names of the scenes that code opens.
struct SceneNames {
    static constexpr char SCENE_HOME[] = "Home", SCENE_LEADERBOARD[] = "Leaderboard", SCENE_EVENT_REGULAR[] = "EventRegular";

    // ---- playing a song, by mode
    static constexpr char SCENE_GAME[] = "Game", SCENE_GAME_LANDSCAPE[] = "GameLandscape", SCENE_GAME_NOTE_UP[] = "GameDownToUp",
                          SCENE_GAME_NOTE_UP_LANDSCAPE[] = "GameDownToUpLandscape", SCENE_GAME_PEBBLEHOP[] = "PebblehopGame",
                          SCENE_GAME_SHOTTING_GAME[] = "ShottingGame", SCENE_GAME_TWO_BOPSTER[] = "GameTwoBopster",
                          SCENE_GAME_CHARACTER_TEST[] = "GameCharTestSimulator",
                          SCENE_GAME_CHARACTER_TEST_V2[] = "GameCharTestSimulatorV2", SCENE_GAME_HTML5[] = "GameMusicLoopHtml";
    static constexpr char SCENE_GAME_CHALLENGE[] = "GameChallenge", SCENE_GAME_CHALLENGE_NOTE_UP[] = "GameChallengeDownToUp",
                          SCENE_GAME_CHALLENGE_PEBBLEHOP[] = "GameChallengePebblehop",
                          SCENE_GAME_CHALLENGE_SHOOTING_GAME[] = "GameChallengeShooting";

    static bool IsMenu(const std::string& scene); // false: the scene plays a song or shows a result

    // ---- results
    static constexpr char SCENE_CHALLENGE_GAME_RESULT[] = "ChallengeGameResult",
                          SCENE_TWO_BOPSTER_GAME_RESULT[] = "TwoBopsterGameResult", SCENE_FOOD_GAME_RESULT[] = "GameResultFood";

    // ---- scenes with several variants, of which the configuration chooses one. The first call in a run decides.
    static const std::string& SCENE_MODE_SELECT();
    static const std::string& SCENE_GAME_RESULT();
    // The scene's name with this number behind it, or `otherwise` if there is no such scene.
    static std::string Variant(const std::string& scene, int number, const std::string& otherwise);
};
