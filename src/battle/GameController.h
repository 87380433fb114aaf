#pragma once
#include "battle/BattleClock.h"
#include "battle/BattleFlow.h"
#include "battle/DamageRules.h"
#include "battle/display/TouchEffects.h"
#include "battle/ground/StageAnimations.h"
#include "battle/ground/StageLoader.h"
#include "battle/notes/NoteField.h"
#include "battle/notes/NoteSide.h"
#include "battle/notes/ReceptorRows.h"
#include "battle/touch/BattleTouch.h"
#include "battle/touch/TouchReader.h"
#include "flow/SceneController.h"
#include "songs/Song.h"
#include "stage/IStageBattle.h"

class Camera;
class ComboTextEffect;
class HealthBar;
class MapData;
class MusicController;
class StageCamera;
class TextScoreBonusEffect;

// One play of one song: the order in which it starts, runs and ends. The work is done by the parts that it owns; a mode of play
// changes the parts, or the few steps below that are virtual.
class GameController : public SceneController, public PlayCounts, public IStageBattle {
public:
    enum GameState : int {
        PREPARING, // and each count-in
        PLAYING,
        PAUSE,
        GAME_OVER,
        PRE_GAME_OVER, // the song has ended, or the battle is being left
        PAUSE_TUTORIAL // the music waits, touches count
    };
    inline static Ref<GameController> THIS;
    inline static Event<> onBattleStart;         // THIS knows its song: for whoever counts plays, or leads through the first one
    GameController() { isReadyAtStart = false; } // the stage comes first

    // ---- given by the scene
    Ref<MusicController> musicController;
    Ref<HealthBar> healthBar;
    Ref<Camera> mainCamera;
    Ref<StageCamera> stageCamera;
    Ref<SceneObject> background;                // the stage stands below it
    Ref<TapAreaController> tTapArea, tTapArea2; // the rows of receptors; the second one for notes that rise
    Ref<SceneObject> boxsContainer;             // of the notes
    std::vector<Ref<SceneObject>> defaulBoxPos; // where they appear, by lane
    Ref<SceneObject> boxSquarePrefab, boxSquareLongPrefab, touchEffectPrefab;
    Ref<TextScoreBonusEffect> defaultTextScoreBonusEffect; // all words that judge a hit come where this one stands
    Ref<ComboTextEffect> comboTextEffectEachTurn;
    Ref<SceneObject> topTransform, bottom1Transform; // between these two a note is on screen; past the second it leaves play

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;
    void GoBack() override {} // only the pause menu leads out
    void OnPaused(bool isAway) override { flow.OnPaused(isAway); }

    // ---- the play
    GameState gameState = PREPARING;
    SongRef song;
    Ref<MapData> mapData;
    BattleClock clock;
    std::vector<NoteSide> sides;
    NoteField notes{*this};
    ReceptorRows rows{*this};
    StageLoader stage{*this};
    StageAnimations animations{*this};
    TouchEffects touchEffects{*this};
    BattleFlow flow{*this};
    std::unique_ptr<TouchReader> touchReader;
    std::unique_ptr<TouchSource> touchSource;
    std::shared_ptr<MatchRecord> matchRecord;
    DamageRules damage;
    int score = 0, combo = 0, longestCombo = 0;
    int passedPlayerNoteCount = 0;
    double undyingEndTime = -1000;                    // of the song; until then no health is lost
    inline static bool notDie = false;                // for trying things out: none is lost at all
    bool canTouchedNote = true;                       // no menu lies over them
    bool isLevelLoaded = false, isStageReady = false; // stands, and has nothing more to show before the song
    float baseMainCameraSize = 5;                     // half the height that the notes' camera sees
    float gameSpeed = 1;

    // Where the touches of the next battles come from, in place of the player's fingers.
    inline static std::function<std::unique_ptr<TouchSource>()> makeTouchSource;
    Event<BoxBase*> onTouchBox; // of either side
    Event<> onMissOrWrongTapBox;
    Event<> onSongEnded; // won or lost, and its result is there

    // Of the heights of rows and lines, which are given for a screen of 9:16.
    float CameraScaleRatio() const { return baseMainCameraSize / 5; }

    void startGame();    // counts in, once all is there
    void OnStageReady(); // nothing stands before the song any more
    void SkipAnimation() { animations.SkipAnimation(); }
    void SkipAnimationOld() { animations.SkipAnimationOld(); }
    void SeekToTime(double time, bool isReplay = true); // or else what has been played doesn't come again
    void ApplySetting();                                // the player has changed some in the middle of the song

    // ---- how fast the notes come
    float GetStartSpeed() const;
    void resetSpeed();                                       // to that one
    void ChangeSpeed(float speed);                           // units a second
    void ChangeScrollSpeed(float multiplier, float seconds); // of the speed at the start, within this time
    void AddScrollSpeed(float speed, float seconds);
    float GetSpeedRate() const;       // to the usual one, with one decimal
    bool changeGameSpeed(float rate); // of everything, the music too; false: it stays

    // ---- the tutorial holds the song, and waits for a touch
    void PauseTutorial();
    void ResumeTutorial();

    // ---- for the stage
    bool IsPlaying() const override { return gameState == PLAYING; }
    const BPMTick& SongClock() const override;
    float GetAccuracy() const override { return PlayCounts::GetAccuracy(); }
    float GetHealth() const override;
    void HandleEvent(NoteEventItem& event) override;
    Ref<SceneObject> Background() const override { return background; }
    Ref<SceneObject> Receptor(int lane) const override;
    float ShownHealth() const override;

    // ---- for the scene's buttons and clips
    void SetSlowMotionInTime(int seconds) { flow.SetSlowMotionInTime(seconds); }
    void OnBtnNextClick() { flow.OnBtnNextClick(); }
    void OnBtnClearWeekClick() { flow.OnBtnClearWeekClick(); }

    // ---- for testers; see also the commands in BattleDebug.cpp
    void SkipTime(float seconds);
    void AutoPlay(); // until the scene ends
    void StopAutoPlay();

    // ---- what a mode changes: its ground, its hands ...
    virtual void OnMapDataReady(MapData&) {}   // the stage stands, and nothing of it is in use yet
    virtual void AdjustChartEventsForMode() {} // all is there
    virtual void OnCameraSizeChanged(float from, float to);
    virtual void SetUpSides();
    virtual int SideOf(const BoxBaseData&) const { return 0; } // on which a note travels
    virtual bool IsOpponentNote(const BoxBaseData& note) const { return !note.mustHitSection; }
    virtual bool IsOpNoteSameWithPlayer() const { return false; } // they look alike
    virtual std::unique_ptr<TouchReader> MakeTouchReader() { return std::make_unique<TouchReader>(*this); }
    // ... what a touch means ...
    virtual void TruePressButton(bool isOpponent);
    virtual void HandleTouchSuccessNote(BoxBase& note);
    virtual void MissNote(BoxBase& note, int byLength); // the points that a note of its length would cost
    virtual void MissPressButton(int lane, int side = 0);
    virtual bool IsUnDying() const { return clock.songTime < undyingEndTime; }
    // ... how it is interrupted, and how it ends.
    virtual void PauseGame() { flow.PauseGame(); }
    virtual void ResumeGame() { flow.ResumeGame(); }
    virtual void OnSongWon() { flow.GoToResultScreen(GameResult::WIN); }
    virtual void PreGameOver() { flow.PreGameOver(); } // health has run out

    Judgement PlayBoxTouchedEffectText(BoxBase& note); // judges a touch
    void PlayBoxTouchedEffectTextByState(Judgement judgement, const BoxBase* note = nullptr, const std::string& timing = "");
    int GetScoreTouchedBonus(Judgement judgement) const;
    void AddScore(int points);
    virtual void updateScore(int points);
    void PlayTouchAnimMiss(int lane, int side);
    void DecreaseHP(float amount, int floor = 0); // unless something protects the player
    void OnUpdateHealthBar();                     // tells the stage
    void OnUpdateAccuracy();

private:
    static void AddDebugCommands();
    void TakeTouches();
    void MeasureSides();
    void FitCamerasToScreen();
    void PlayTo(double time);
    void ReplayStage(double until);
    void MoveSpeed(float speed, float seconds);
    void ApplyMiss(int lane, int points, const BoxBaseData* note);

    const BoxBaseData* lastHitNote = nullptr; // by the player
    std::vector<BattleTouch> touches;
};
