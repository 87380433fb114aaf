#pragma once
#include "battle/BattleClock.h"
#include "battle/BattleFlow.h"
#include "battle/BattleRules.h"
#include "battle/DamageRules.h"
#include "battle/Health.h"
#include "battle/Hits.h"
#include "battle/display/hits/TouchEffects.h"
#include "battle/ground/StageAnimations.h"
#include "battle/ground/StageLoader.h"
#include "battle/notes/NoteField.h"
#include "battle/notes/NoteSide.h"
#include "battle/notes/ReceptorRows.h"
#include "battle/touch/BattleTouch.h"
#include "battle/touch/TouchReader.h"
#include "core/GameStatic.h"
#include "engine/PerRun.h"
#include "flow/SceneController.h"
#include "songs/Song.h"
#include "stage/IStageBattle.h"

class Camera;
class ComboTextEffect;
class HealthBar;
class MapData;
class MusicController;
class SkillContainerController;
class StageCamera;
class TextScoreBonusEffect;

// One play of one song: the order in which it starts, runs and ends. The work is done by the parts that it owns; a mode of play
// changes the parts, or the few steps below that are virtual.
class GameController : public SceneController, public IStageBattle {
public:
    using enum BattleFlow::GameState;
    // The running battle, none outside of one. GameStatic keeps it; whoever is handed a battle uses that.
    struct Running {
        GameController* Get() const { return GameStatic::Battle<GameController>().Get(); }
        GameController* operator->() const { return GameStatic::Battle<GameController>().operator->(); }
        GameController& operator*() const { return *operator->(); }
        explicit operator bool() const { return Get() != nullptr; }
        operator Ref<GameController>() const { return Get(); }
    };
    static constexpr Running THIS{};
    inline static Event<> onBattleStart;         // THIS knows its song: for whoever counts plays, or leads through the first one
    GameController() { isReadyAtStart = false; } // the stage comes first

    // ---- given by the scene
    Ref<MusicController> musicController;
    Ref<HealthBar> healthBar;
    Ref<Camera> mainCamera;
    Ref<StageCamera> stageCamera;
    Ref<SceneObject> background;                // the stage stands below it
    Ref<MapData> mapData;                       // the stage; where the scene has none, that of the song
    Ref<TapAreaController> tTapArea, tTapArea2; // the rows of receptors; the second one for notes that rise
    Ref<SceneObject> boxsContainer;             // of the notes
    std::vector<Ref<SceneObject>> defaulBoxPos; // where they appear, by lane
    Ref<SceneObject> boxSquarePrefab, boxSquareLongPrefab, touchEffectPrefab;
    Ref<TextScoreBonusEffect> defaultTextScoreBonusEffect; // all words that judge a hit come where this one stands
    Ref<ComboTextEffect> comboTextEffectEachTurn;
    Ref<SceneObject> lyricPlace;                     // the words of the song come here; none: where the stage has them
    Ref<SkillContainerController> skillContainer;    // of the player's singer; may be missing
    Ref<SceneObject> topTransform, bottom1Transform; // between these two a note is on screen; past the second it leaves play
    BattleRules rules;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;
    void GoBack() override {} // only the pause menu leads out
    void OnPaused(bool isAway) override { flow.OnPaused(isAway); }
    void ResumeGame() { flow.ResumeGame(); }

    // ---- the play
    SongRef song;
    BattleClock clock;
    std::vector<NoteSide> sides{1};
    NoteField notes{*this};
    ReceptorRows rows{*this};
    StageLoader stage{*this};
    StageAnimations animations{*this};
    TouchEffects touchEffects{*this};
    BattleFlow flow{*this};
    const BattleFlow::GameState& gameState = flow.gameState;
    std::unique_ptr<TouchReader> touchReader;
    std::unique_ptr<TouchSource> touchSource;
    std::shared_ptr<MatchRecord> matchRecord;
    std::unique_ptr<Hits> hits;
    Health health;
    DamageRules damage;
    bool isLevelLoaded = false, isStageReady = false; // stands, and has nothing more to show before the song
    float baseMainCameraSize = 5;                     // half the height that the notes' camera sees

    // Where the touches of the next battles come from, in place of the player's fingers.
    inline static std::function<std::unique_ptr<TouchSource>()> makeTouchSource = PerRun(makeTouchSource);

    bool IsTutorial() const; // the story's first song, or a new player's, which nobody loses
    bool IsLesson() const;   // and in which he is taught

    // Of the heights of rows and lines, which are given for a screen of 9:16.
    float CameraScaleRatio() const { return baseMainCameraSize / 5; }

    // One after another in the same scene, each with a result of its own. What a stage has put in place of bars and words stays
    // until the next one brings its own.
    void PlaySong(SongRef next);
    bool IsAllThere() const;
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
    float GetSpeedRate() const; // to the usual one, with one decimal

    // ---- for the stage
    bool IsPlaying() const override { return gameState == PLAYING; }
    bool IsOver() const { return gameState == GAME_OVER || gameState == PRE_GAME_OVER; } // lost, won or left
    const BPMTick& SongClock() const override;
    float GetAccuracy() const override { return Score().GetAccuracy(); }
    float GetHealth() const override { return health.Part(); }
    void HandleEvent(NoteEventItem& event) override;
    Ref<SceneObject> Background() const override { return background; }
    Ref<SceneObject> Receptor(int lane) const override;
    float ShownHealth() const override;
    void RefillHealth(int percent) override { health.RefillHealth(percent); }
    void AutoPlay() override { isAutoPlaying = true; }
    void StopAutoPlay() override { isAutoPlaying = false; }
    bool IsAutoPlaying() const { return isAutoPlaying || GameConfig::AUTO_PLAY; } // by a skill, or for testers

    // ---- for the scene's buttons and clips
    void SetSlowMotionInTime(int seconds) { flow.SetSlowMotionInTime(seconds); }
    void OnBtnNextClick() { flow.NextLevel(); }
    void OnBtnClearWeekClick() { flow.NextLevel(); }

    // ---- for testers; see also the commands in GameControllerDebug.cpp
    void SkipTime(float seconds);
    static void DebugSwapCharacter();                                    // to the other side, also between songs
    virtual void DebugNextGame(int place) { flow.DebugNextGame(place); } // the song there in the list

    // ---- what a mode changes, beside the rules in its scene: its ground, its hands ...
    virtual void initGame(); // plays the selected song
    virtual Routine LoadSongMap();
    virtual void OnMapDataReady(MapData&) {}   // the stage stands, and nothing of it is in use yet
    virtual void AdjustChartEventsForMode() {} // the song is loaded: its notes and what they set off can still be changed
    virtual void FitCamerasToScreen();
    virtual void OnCameraSizeChanged(float from, float to);
    virtual void SetUpSides();
    virtual int SideOf(const BoxBaseData&) const { return 0; } // on which a note travels
    virtual bool IsOpponentNote(const BoxBaseData& note) const { return !note.mustHitSection; }
    virtual float GetBaseSpeed() const { return GameConfig::DEFAULT_BOX_SPEED; } // of its notes, units a second
    virtual float GetHighestSpeed() const { return 1000; }
    virtual void LoadNoteTimeDelayConfig(); // for how long notes wait for the ear
    virtual std::unique_ptr<TouchReader> MakeTouchReader() { return std::make_unique<TouchReader>(*this); }
    // ... what happens in the song up to this moment; a frame has several, since each touch comes at one of its own ...
    virtual void PlayTo(double time);
    // ... what hits and misses mean ...
    virtual std::unique_ptr<Hits> MakeHits() { return std::make_unique<Hits>(*this); }
    virtual DamageRules UsualDamage() const;                       // of this song; its stage may change it for a while
    virtual void ResetHealth() { health.Reset(damage.maxHealth); } // the song begins
    // ... how it is interrupted, and how it ends.
    virtual void PauseGame() { flow.PauseGame(); }
    virtual void PreGameOver() { flow.PreGameOver(); }                                             // health has run out
    virtual std::string BestScoreKey() const { return song->id; }                                  // it is kept for each
    virtual void PrepareGameResult(GameResult result) { flow.handOver.PrepareGameResult(result); } // all that the play earns
    virtual void OnSongWon() { flow.GoToResultScreen(GameResult::WIN); }
    virtual int CalculateCoinBonus() const;                               // of a won song
    virtual int GetCoinBonusByDifficulty(DifficultMode difficulty) const; // where the song has none of its own
    virtual int GetCoinMultiplier() const;                                // by a skill of the player's singer

    PlayScore& Score(int side = 0) { return sides[std::size_t(side)].score; }
    const PlayScore& Score(int side = 0) const { return sides[std::size_t(side)].score; }

private:
    static void AddDebugCommands();
    void PrepareSong(SongRef next);
    Routine BeginSong(SongRef next);
    void OnStartFailed(const std::exception& error);
    void TakeTouches();
    void MeasureSides();
    void ReplayStage(double until);
    void MoveSpeed(float speed, float seconds);

    RoutineHandle loading;
    std::vector<BattleTouch> touches;
    bool isAutoPlaying = false, hasStartFailed = false;
};
