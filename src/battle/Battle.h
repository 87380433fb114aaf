#pragma once
#include "battle/BattleClock.h"
#include "battle/BattleRules.h"
#include "battle/DamageRules.h"
#include "battle/GameState.h"
#include "battle/Health.h"
#include "battle/Hits.h"
#include "battle/display/hits/TouchEffects.h"
#include "battle/notes/NoteField.h"
#include "battle/notes/NoteSide.h"
#include "battle/notes/NoteSpeed.h"
#include "battle/notes/ReceptorRows.h"
#include "battle/touch/TouchReader.h"
#include "core/GameStatic.h"
#include "songs/Song.h"

class Camera;
class ComboTextEffect;
class HealthBar;
class MapData;
class MusicController;
class StageCamera;
class TextScoreBonusEffect;
struct MatchRecord;

// The running battle, as a Battle or as the GameController that runs it; none outside of battles. Code that is given a battle as
// a parameter uses that one instead.
template <class T> struct RunningBattle {
    T* Get() const { return GameStatic::Battle<T>().Get(); }
    T* operator->() const { return GameStatic::Battle<T>().operator->(); }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    operator Ref<T>() const { return GameStatic::Battle<T>(); }
};

// One play of one song, as all its parts share it: what is played, how it stands, and the parts themselves. The GameController
// that derives from it begins, runs and ends the play.
class Battle {
public:
    static constexpr RunningBattle<Battle> THIS{};
    using enum GameState::Value;

    // ---- given by the scene, or by the stage in its place
    Ref<MusicController> musicController;
    Ref<HealthBar> healthBar;
    Ref<Camera> mainCamera; // shows notes and receptors
    Ref<StageCamera> stageCamera;
    Ref<MapData> mapData;                                  // the stage; if the scene has none, the song's stage is loaded
    Ref<TapAreaController> tTapArea;                       // the row of receptors for falling notes
    Ref<TapAreaController> tTapArea2;                      // the row of receptors for rising notes; may be missing
    Ref<SceneObject> boxsContainer;                        // parent of the notes
    Ref<SceneObject> effectsContainer;                     // parent of splashes and words
    Ref<SceneObject> boxSquarePrefab, boxSquareLongPrefab; // templates of short and long notes
    Ref<SceneObject> touchEffectPrefab;                    // template of the splash that a hit shows
    Ref<TextScoreBonusEffect> defaultTextScoreBonusEffect; // template of the word that judges a hit, at the place of these words
    Ref<ComboTextEffect> comboTextEffectEachTurn;
    BattleRules rules;

    // ---- the play
    SongRef song;
    GameState gameState;
    BattleClock clock;
    std::vector<NoteSide> sides{1};
    Health health;
    DamageRules damage;
    std::shared_ptr<MatchRecord> matchRecord;
    bool isLevelLoaded = false;   // chart and stage are loaded; the music may still be on its way
    bool isStageReady = false;    // the stage's opening scenes are over
    bool isAutoPlaying = false;   // a skill plays the player's notes
    float baseMainCameraSize = 5; // half the height in units that mainCamera sees

    // ---- its parts
    NoteField notes{*this};
    NoteSpeed speed{*this};
    ReceptorRows rows{*this};
    TouchEffects touchEffects{*this};
    std::unique_ptr<TouchReader> touchReader;
    std::unique_ptr<Hits> hits;

    PlayScore& Score(int side = 0) { return sides[side].score; }
    const PlayScore& Score(int side = 0) const { return sides[side].score; }
    bool IsAutoPlaying() const { return isAutoPlaying || GameConfig::AUTO_PLAY; } // a skill or a tester plays the player's notes
    // Heights of rows and lines are given for a screen of 9:16. This factor adapts them to the present screen.
    float CameraScaleRatio() const { return baseMainCameraSize / 5; }

protected:
    ~Battle() = default;
};
