#pragma once
#include "battle/Battle.h"
#include "battle/BattleFlow.h"
#include "battle/ground/StageAnimations.h"
#include "battle/ground/StageLoader.h"
#include "engine/PerRun.h"
#include "flow/SceneController.h"
#include "stage/IStageBattle.h"

class SkillContainerController;

// Runs a battle, from loading to the result. Modes of play replace parts of the battle or override the virtual functions below.
class GameController : public SceneController, public Battle, public IStageBattle {
public:
    static constexpr RunningBattle<GameController> THIS{};
    inline static Event<> onBattleStart;         // a battle begins, and THIS knows its song
    GameController() { isReadyAtStart = false; } // the loading screen stays until the stage is there

    // ---- given by the scene, like the fields of Battle
    Ref<SceneObject> background;                     // parent of the stage
    std::vector<Ref<SceneObject>> defaulBoxPos;      // where notes appear, by lane
    Ref<SceneObject> lyricPlace;                     // where the song's words appear; none: at the stage's own place
    Ref<SkillContainerController> skillContainer;    // none: this mode has no skills
    Ref<SceneObject> topTransform, bottom1Transform; // notes are on screen between the heights of these two objects

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;
    void GoBack() override {} // only the pause menu leads out of a battle
    void OnPaused(bool isAway) override { flow.OnPaused(isAway); }
    void ResumeGame() { flow.ResumeGame(); }

    StageLoader stage{*this};
    StageAnimations animations{*this};
    BattleFlow flow{*this};
    std::unique_ptr<TouchSource> touchSource;

    // Makes the source of touches for the next battles. Empty: the player's fingers.
    inline static std::function<std::unique_ptr<TouchSource>()> makeTouchSource = PerRun(makeTouchSource);

    bool IsTutorial() const; // the story's first song, or a new player's first song; neither can be lost
    bool IsLesson() const;   // a tutorial in which the player is taught to play

    // A scene may play several songs in turn, each with its own result. Bars and words that a stage has replaced stay until the
    // next stage replaces them.
    void StartSong(SongRef next);
    bool IsReadyToStart() const; // chart, music and stage are loaded, and the stage's opening scenes are over
    void startGame();            // starts the count-in if IsReadyToStart
    void OnStageReady();         // the stage's opening scenes are over
    void SkipAnimation() { animations.SkipAnimation(); }
    void SkipAnimationOld() { animations.SkipAnimationOld(); }
    void SeekToTime(double time, bool isReplay = true); // isReplay: notes that were already played come again
    void ApplySetting();                                // the player has changed settings during the song

    // ---- for the stage
    bool IsPlaying() const override { return gameState == PLAYING; }
    const BPMTick& SongClock() const override;
    float GetAccuracy() const override { return Score().GetAccuracy(); }
    float GetHealth() const override { return health.Fraction(); }
    void HandleEvent(NoteEventItem& event) override;
    Ref<SceneObject> Background() const override { return background; }
    Ref<SceneObject> Receptor(int lane) const override;
    float ShownHealth() const override;
    void RefillHealth(int percent) override { health.RefillHealth(percent); }
    void AutoPlay() override { isAutoPlaying = true; }
    void StopAutoPlay() override { isAutoPlaying = false; }

    // ---- for the scene's buttons and clips
    void SetSlowMotionInTime(int seconds) { flow.SetSlowMotionInTime(seconds); }
    void OnBtnNextClick() { flow.NextLevel(); }
    void OnBtnClearWeekClick() { flow.NextLevel(); }

    // ---- for testers; see also the commands in GameControllerDebug.cpp
    void SkipTime(float seconds);
    static void DebugSwapCharacter(); // the player sings for the other side; may also be called between songs
    virtual void DebugNextGame(int place) { flow.DebugNextGame(place); } // plays the song at this place of the list

    // ---- steps that modes of play override: stage, cameras and notes. See also BattleRules
    virtual void initGame();                                // plays the selected song
    virtual Routine LoadSongMap();                          // loads the stage, and with it chart and music
    virtual void OnMapDataReady(MapData&) {}                // the stage is loaded, but nothing of it is in use yet
    virtual void AdjustChartEventsForMode() {}              // the song is loaded; its notes and events can still be changed
    virtual void FitCamerasToScreen();                      // called in each frame, since the screen may change its shape
    virtual void OnCameraSizeChanged(float from, float to); // `from`, `to`: baseMainCameraSize before and now
    virtual void SetUpSides();                              // fills Battle::sides
    virtual void LoadNoteTimeDelayConfig();                 // sets how much notes are delayed, to match the sound output
    virtual std::unique_ptr<TouchReader> MakeTouchReader() { return std::make_unique<TouchReader>(*this); }
    // Advances the notes to this song time. Called several times in a frame, since each touch has its own time.
    virtual void PlayTo(double time);

    // ---- steps that modes of play override: hits, misses and health
    virtual std::unique_ptr<Hits> MakeHits() { return std::make_unique<Hits>(*this); }
    virtual DamageRules UsualDamage() const;                       // the song's rules before events of the stage change them
    virtual void ResetHealth() { health.Reset(damage.maxHealth); } // called when a song begins

    // ---- steps that modes of play override: interruptions, the end and the rewards
    virtual void PauseGame() { flow.PauseGame(); }
    virtual void PreGameOver() { flow.PreGameOver(); }            // the player has no health left
    virtual std::string BestScoreKey() const { return song->id; } // the name under which the best score is stored
    // Returns the result that counts. Called before anything is paid.
    virtual GameResult JudgeResult(GameResult reached) { return reached; }
    virtual void GrantResult() { flow.handOver.GrantResult(); }          // grants everything that the play earns
    virtual bool HasEarnedCoins() const { return true; }                 // false: a won song pays no coins
    virtual void OnSongWon() { flow.GoToResultScreen(GameResult::WIN); } // called after the stage's closing scenes

private:
    static void AddDebugCommands();
    void PrepareSong(SongRef next);
    Routine BeginSong(SongRef next);
    void OnStartFailed(const std::exception& error);
    void ChooseTouchSource();
    void LeaveWithoutNotes();
    void MeasureSides();
    void ReplayStage(double until);

    RoutineHandle loading;
    std::vector<BattleTouch> touches; // the touches of the present frame
    bool hasStartFailed = false;
};
