#pragma once
#include "engine/Component.h"

class IntroData;
class Text;

// What lies over the stage while a song is played: the count-in, a line on how it goes, the bars, and the pause menu.
class GameUI : public Component {
public:
    Ref<IntroData> gStartGameCountDown;          // for stages without their own
    Ref<Text> textInfo;                          // song, score, misses, accuracy
    Ref<SceneObject> buttonPause;                // none in the first play of all, which leads through the tutorial
    std::vector<Ref<SceneObject>> listStartGame; // the bars
    Ref<SceneObject> gButtonSkip;                // of what a stage shows before and after its song

    void Describe(Fields& fields) override;
    void Wake() override { RefreshHudVisibility(); }
    void Start() override;
    void Update() override;

    void StartGameCount();
    void StartAnimation(); // the stage shows something of its own: all makes room for it
    void EndAnimation();   // the receptors rise back into their place
    void UpdateScoreInfo();
    void RefreshHudVisibility(); // by the player's settings
    void ApplySetting();         // they have changed in the middle of a song

    void OnPauseButtonClick(Ref<SceneObject> pauseScreen);
    void OnPauseScreenPlayButtonClick(Ref<SceneObject> pauseScreen);
    void OnPauseScreenExitButtonClick();

private:
    struct ShownScore { // what the line tells, as far as it changes
        int score = 0, notes = -1;
        float speed = 0;
        bool isAutoPlay = false;
        bool operator==(const ShownScore&) const = default;
    };
    Routine Count();
    Routine GoOn();

    void ShowScoreInfo(); // the numbers; many a second, so it makes no texts of its own

    RoutineHandle countdownRoutine;
    std::string infoFormat; // in the player's language
    ShownScore shownScore;
};
