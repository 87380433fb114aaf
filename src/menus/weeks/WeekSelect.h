#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"
#include "songs/Song.h"

class BeatDancers;
class Button;
class HighScore;
class LeaderboardButtonController;
class Text;
class WeekSelectItem;
namespace Resources {
struct Preload;
}

// The page of a week of the story, from which the player turns to others and starts one. It shows LevelController's current week,
// to which a song leads back. If the player stays, the week's stage is loaded in advance, and its music plays.
class WeekSelect : public Component {
public:
    inline static Ref<WeekSelect> ins;

    Ref<Text> currentWeek;      // the title: the week's singer
    Ref<HighScore> highScore;   // the player's best score for the whole week
    Ref<SceneObject> gLockWeek; // shown while the week is locked
    Ref<Text> unlockHint;       // tells which week unlocks this one
    Ref<SceneObject> unlockForAd;
    Ref<SceneObject> gStartGame; // shown while the week is unlocked
    Ref<Button> playButton;
    Ref<SceneObject> btnDownloadWeek; // shown if songs of the week are missing on the device
    Ref<SceneObject> risingNotes;     // marks the story with rising notes
    Ref<LeaderboardButtonController> leaderboardButton;
    Ref<SceneObject> tWeekItemHolder; // parent of currentItem
    Ref<BeatDancers> bPMTick;         // moves the opponent to the music
    Ref<WeekSelectItem> currentItem;
    std::shared_ptr<const Resources::Preload> mapPreload; // stage of the week's first song; null: the player hasn't stayed yet

    void SelectWeek(int week);
    void NextWeek() { TurnPage(1); }
    void PrevWeek() { TurnPage(-1); }
    bool ShowCurrentWeek(); // false: there are no songs to show
    void DownloadWeekData();
    void OnBackButtonClick();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override { StopMusic(); }

private:
    void TurnPage(int by); // 1: to the next page, -1: to the previous one
    void ShowLock(bool isLocked);
    bool ShowWeek();             // false: the current week has no songs
    bool ShowPoster(int number); // shows a week that the catalogue lacks; false: there is no such poster
    Routine LoadWeekItemRoutine(std::string weekId);
    void LetSingerDance();           // moves the singer on currentItem, if there is one
    Routine PlayWeek(SongRef first); // loads the stage of the week's first song in advance, and plays its music
    void StopMusic();                // brings back the music of the menus
    void UpdateDownloadWeekButton();
    void OnSongDataDownloaded();

    std::string shownWeek;    // id of the week on currentItem
    std::string mapPreloadId; // id of the song to which mapPreload belongs
    RoutineHandle itemRoutine, musicRoutine;
};
