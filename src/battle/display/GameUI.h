#pragma once
#include "engine/Component.h"

class BattleFlow;
class IntroData;
class Text;

// The head-up display over the stage: the count-in, a line on how the song goes, the bars, and the pause menu.
class GameUI : public Component {
public:
    Ref<IntroData> gStartGameCountDown;          // the count-in, for stages without their own
    Ref<Text> textInfo;                          // song, score, misses, accuracy
    Ref<SceneObject> buttonPause;                // hidden in a new player's first song
    std::vector<Ref<SceneObject>> listStartGame; // textInfo and the bars
    Ref<SceneObject> gButtonSkip;                // skips the stage's opening and closing scenes
    Ref<SceneObject> gButtonSkipTutorial;

    // Screens, each of which may be missing. The two replay screens offer to go on after a defeat; gReplayAutoScreen starts an ad
    // by itself.
    Ref<SceneObject> gReplayScreen, gReplayAutoScreen;
    Ref<SceneObject> gGameOver, gGameResult;

    void Describe(Fields& fields) override;
    void Wake() override { RefreshHudVisibility(); }
    void Start() override;
    void Update() override;

    void StartGameCount();
    void StartAnimation();          // the stage shows an opening or closing scene: clears the screen for it
    void EndAnimation();            // the stage's scenes are over: bars and receptors return
    virtual void UpdateScoreInfo(); // runs many times a second, so the translated line is kept
    void RefreshHudVisibility();    // by the player's settings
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
    static bool IsRevivalFree();    // false: going on costs an ad
    static bool HasJustBegun();     // only a few seconds of the song have been played
    void ShowResultScreen();        // hides everything else of the battle

private:
    struct ShownScore { // values in textInfo that change during a song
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
    const char* shownFormat = nullptr; // the English text of infoFormat
    int shownLanguage = -1;
    std::string infoFormat; // the translated line for textInfo, with places for the values
};
