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

// One play of one song, from loading to the result. The parts that this class owns do the work. Modes of play replace these parts
// or override the virtual functions below.
class GameController : public SceneController, public IStageBattle {
public:
    using enum BattleFlow::GameState;
    // The running battle; none outside of battles. Code that is given a battle as a parameter uses that one instead.
    struct Running {
        GameController* Get() const { return GameStatic::Battle<GameController>().Get(); }
        GameController* operator->() const { return GameStatic::Battle<GameController>().operator->(); }
        GameController& operator*() const { return *operator->(); }
        explicit operator bool() const { return Get() != nullptr; }
        operator Ref<GameController>() const { return Get(); }
    };
    static constexpr Running THIS{};
    inline static Event<> onBattleStart;         // raised once THIS knows its song
    GameController() { isReadyAtStart = false; } // the loading screen stays until the stage is there

    // ---- given by the scene
    Ref<MusicController> musicController;
    Ref<HealthBar> healthBar;
    Ref<Camera> mainCamera;
    Ref<StageCamera> stageCamera;
    Ref<SceneObject> background;                // parent of the stage
    Ref<MapData> mapData;                       // the stage; if the scene has none, the song's stage is loaded
    Ref<TapAreaController> tTapArea, tTapArea2; // rows of receptors; tTapArea2 is for notes that rise
    Ref<SceneObject> boxsContainer;             // parent of the notes
    std::vector<Ref<SceneObject>> defaulBoxPos; // where notes appear, by lane
    Ref<SceneObject> boxSquarePrefab, boxSquareLongPrefab, touchEffectPrefab;
    Ref<TextScoreBonusEffect> defaultTextScoreBonusEffect; // every word that judges a hit appears at its place
    Ref<ComboTextEffect> comboTextEffectEachTurn;
    Ref<SceneObject> lyricPlace;                     // where the song's words appear; none: at the stage's own place
    Ref<SkillContainerController> skillContainer;    // may be missing
    Ref<SceneObject> topTransform, bottom1Transform; // notes are on screen between these two heights
    BattleRules rules;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;
    void GoBack() override {} // only the pause menu leads out of a battle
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
    bool isLevelLoaded = false, isStageReady = false; // chart, music and stage are loaded; the stage's opening scenes are over
    float baseMainCameraSize = 5;                     // half the height in units that the notes' camera sees

    // Makes the source of touches for the next battles. Empty: the player's fingers.
    inline static std::function<std::unique_ptr<TouchSource>()> makeTouchSource = PerRun(makeTouchSource);

    bool IsTutorial() const; // the story's first song, or a new player's first song; neither can be lost
    bool IsLesson() const;   // a tutorial in which the player is taught to play

    // Factor on the heights of rows and lines, which are given for a screen of 9:16.
    float CameraScaleRatio() const { return baseMainCameraSize / 5; }

    // A scene may play several songs in turn, each with its own result. Bars and words that a stage has replaced stay until the
    // next stage replaces them.
    void PlaySong(SongRef next);
    bool IsAllThere() const;
    void startGame();    // starts the count-in if everything is ready
    void OnStageReady(); // the stage's opening scenes are over
    void SkipAnimation() { animations.SkipAnimation(); }
    void SkipAnimationOld() { animations.SkipAnimationOld(); }
    void SeekToTime(double time, bool isReplay = true); // isReplay: notes that were already played come again
    void ApplySetting();                                // the player has changed settings during the song

    // ---- how fast the notes come
    float GetStartSpeed() const;
    void resetSpeed();                                       // back to the start speed
    void ChangeSpeed(float speed);                           // units a second
    void ChangeScrollSpeed(float multiplier, float seconds); // moves to `multiplier` times the start speed
    void AddScrollSpeed(float speed, float seconds);
    float GetSpeedRate() const; // relative to the usual speed, with one decimal

    // ---- for the stage
    bool IsPlaying() const override { return gameState == PLAYING; }
    bool IsOver() const { return gameState == GAME_OVER || gameState == PRE_GAME_OVER; }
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
    bool IsAutoPlaying() const { return isAutoPlaying || GameConfig::AUTO_PLAY; } // because of a skill, or for testers

    // ---- for the scene's buttons and clips
    void SetSlowMotionInTime(int seconds) { flow.SetSlowMotionInTime(seconds); }
    void OnBtnNextClick() { flow.NextLevel(); }
    void OnBtnClearWeekClick() { flow.NextLevel(); }

    // ---- for testers; see also the commands in GameControllerDebug.cpp
    void SkipTime(float seconds);
    static void DebugSwapCharacter(); // the player sings for the other side; works between songs, too
    virtual void DebugNextGame(int place) { flow.DebugNextGame(place); } // plays the song at this place of the list

    // ---- steps that modes of play override, beside the rules in their scenes: stage, cameras and notes
    virtual void initGame(); // plays the selected song
    virtual Routine LoadSongMap();
    virtual void OnMapDataReady(MapData&) {}   // the stage is loaded, but nothing of it is in use yet
    virtual void AdjustChartEventsForMode() {} // the song is loaded; its notes and events can still be changed
    virtual void FitCamerasToScreen();
    virtual void OnCameraSizeChanged(float from, float to);
    virtual void SetUpSides();
    virtual int SideOf(const BoxBaseData&) const { return 0; } // index in `sides`: where the note travels
    virtual bool IsOpponentNote(const BoxBaseData& note) const { return !note.mustHitSection; }
    virtual float GetBaseSpeed() const { return GameConfig::DEFAULT_BOX_SPEED; } // of notes, in units a second
    virtual float GetHighestSpeed() const { return 1000; }
    virtual void LoadNoteTimeDelayConfig(); // sets how much notes are delayed, to match the sound output
    virtual std::unique_ptr<TouchReader> MakeTouchReader() { return std::make_unique<TouchReader>(*this); }
    // Advances the song to this time. A frame calls it several times, since each touch has its own time.
    virtual void PlayTo(double time);

    // ---- steps that modes of play override: hits, misses and health
    virtual std::unique_ptr<Hits> MakeHits() { return std::make_unique<Hits>(*this); }
    virtual DamageRules UsualDamage() const;                       // the song's rules before the stage changes them
    virtual void ResetHealth() { health.Reset(damage.maxHealth); } // called when a song begins

    // ---- steps that modes of play override: interruptions, the end and the rewards
    virtual void PauseGame() { flow.PauseGame(); }
    virtual void PreGameOver() { flow.PreGameOver(); }            // the player has no health left
    virtual std::string BestScoreKey() const { return song->id; } // each key has its own best score
    // Grants everything that the play earns.
    virtual void PrepareGameResult(GameResult result) { flow.handOver.PrepareGameResult(result); }
    virtual void OnSongWon() { flow.GoToResultScreen(GameResult::WIN); }
    virtual int CalculateCoinBonus() const;                               // coins for a won song
    virtual int GetCoinBonusByDifficulty(DifficultMode difficulty) const; // for songs that set no number of coins themselves
    virtual int GetCoinMultiplier() const;                                // factor on coins, by a skill of the player's singer

    PlayScore& Score(int side = 0) { return sides[side].score; }
    const PlayScore& Score(int side = 0) const { return sides[side].score; }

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
