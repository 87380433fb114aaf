#pragma once
#include "engine/Component.h"

class BattleFlow;
class IntroData;
class Text;

// What lies over the stage while a song is played: the count-in, a line on how it goes, the bars, and the pause menu.
class GameUI : public Component {
public:
    Ref<IntroData> gStartGameCountDown;          // for stages without their own
    Ref<Text> textInfo;                          // song, score, misses, accuracy
    Ref<SceneObject> buttonPause;                // none in the first play of all, which leads through the tutorial
    std::vector<Ref<SceneObject>> listStartGame; // that line and the bars
    Ref<SceneObject> gButtonSkip;                // of what a stage shows before and after its song
    Ref<SceneObject> gButtonSkipTutorial;        // of a lesson

    // Screens, each of which may be missing. The first two offer to go on after a defeat, one with an ad that comes by itself.
    Ref<SceneObject> gReplayScreen, gReplayAutoScreen;
    Ref<SceneObject> gGameOver, gGameResult;

    void Describe(Fields& fields) override;
    void Wake() override { RefreshHudVisibility(); }
    void Start() override;
    void Update() override;

    void StartGameCount();
    void StartAnimation();          // the stage shows something of its own: all makes room for it
    void EndAnimation();            // the receptors rise back into their place
    virtual void UpdateScoreInfo(); // many a second, so it makes no texts of its own
    void RefreshHudVisibility();    // by the player's settings
    void ApplySetting();            // they have changed in the middle of a song

    void OnPauseButtonClick(Ref<SceneObject> pauseScreen);
    void OnPauseScreenPlayButtonClick(Ref<SceneObject> pauseScreen);
    void OnPauseScreenExitButtonClick();
    void OnSkipTutorialClick(); // its week counts as played

    // ---- the end
    void ShowGameOverScreen();
    void OnBtnHomeClick(); // of that screen
    void OnBtnReplayClick();
    void ShowReplayScreen();
    static bool IsRevivalOffered(); // else a defeat leads to the result
    static bool IsRevivalFree();    // else it costs an ad
    static bool HasJustBegun();     // the song, or the part of it that is played
    void ShowResultScreen();        // nothing else is left to see of the battle

private:
    struct ShownScore { // what the line tells, as far as it changes
        int score = 0, notes = -1;
        float speed = 0;
        bool isAutoPlay = false, isLost = false;
        bool operator==(const ShownScore&) const = default;
    };
    bool IsLost() const; // and one of the screens says so
    void ClearScreen();  // of bars and receptors
    void MakeRoomForSkip();
    Routine Count();
    Routine GoOn();
    Routine LeaveGameOver(void (BattleFlow::*leave)());

    RoutineHandle countdownRoutine;
    ShownScore shownScore;
    const char* shownFormat = nullptr; // in English
    int shownLanguage = -1;
    std::string infoFormat; // the same in the player's language
};
