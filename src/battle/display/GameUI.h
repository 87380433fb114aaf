#pragma once
#include "engine/Component.h"

class BattleFlow;
class IntroData;
class Text;

// The head-up display over the stage: the count-in, a line on how the song goes, the bars, and the pause menu.
class GameUI : public Component {
public:
    Ref<IntroData> gStartGameCountDown;          // the count-in of stages that have none of their own
    Ref<Text> textInfo;                          // a line with song, score, misses and accuracy, as BattleRules::infoLine says
    Ref<SceneObject> buttonPause;                // hidden in a new player's first song
    std::vector<Ref<SceneObject>> listStartGame; // textInfo and the bars
    Ref<SceneObject> gButtonSkip;                // skips the stage's opening and closing scenes
    Ref<SceneObject> gButtonSkipTutorial;

    // ---- screens at the end of a song, each of which may be missing
    Ref<SceneObject> gReplayScreen;     // offers to go on after a defeat
    Ref<SceneObject> gReplayAutoScreen; // offers to go on after a defeat, and starts an ad for that by itself
    Ref<SceneObject> gGameOver, gGameResult;

    void Describe(Fields& fields) override;
    void Wake() override { RefreshHudVisibility(); }
    void Start() override;
    void Update() override;

    void StartGameCount();
    void StartAnimation();          // clears the screen for an opening or closing scene of the stage
    void EndAnimation();            // the stage's scenes are over: bars and receptors return
    virtual void UpdateScoreInfo(); // fills textInfo
    void RefreshHudVisibility();    // shows or hides the bars and textInfo as the player's settings say
    void ApplySetting();            // the player has changed settings during a song

    void OnPauseButtonClick(Ref<SceneObject> pauseScreen);
    void OnPauseScreenPlayButtonClick(Ref<SceneObject> pauseScreen);
    void OnPauseScreenExitButtonClick();
    void OnSkipTutorialClick(); // leaves the lesson; its week counts as passed

    // ---- the end
    void ShowGameOverScreen();
    void OnBtnHomeClick(); // leaves the game over screen for the menu
    void OnBtnReplayClick();
    void ShowReplayScreen();
    static bool IsRevivalOffered(); // false: a defeat leads straight to the result
    static bool IsRevivalFree();    // false: going on after a defeat costs an ad
    static bool HasJustBegun();     // only a few seconds of the song have been played
    void ShowResultScreen();        // shows gGameResult, and hides bars, receptors and notes

private:
    struct ShownScore { // values that change textInfo during a song
        int score = 0, notes = -1;
        float speed = 0;
        bool isAutoPlay = false, isLost = false;
        bool operator==(const ShownScore&) const = default;
    };
    bool IsLost() const; // a screen that follows a defeat is open
    void ClearScreen();  // hides bars and receptors
    void MakeRoomForSkip();
    Routine Count();
    Routine GoOn();
    Routine LeaveGameOver(void (BattleFlow::*leave)());

    RoutineHandle countdownRoutine;
    ShownScore shownScore;
    std::string infoFormat; // the translated line for textInfo, with places for the values; kept, since the values change often
    const char* shownFormat = nullptr; // the English text of infoFormat
    int shownLanguage = -1;            // the language of infoFormat
};
