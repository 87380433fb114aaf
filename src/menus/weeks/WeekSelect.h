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

// The page of a week of the story, on which the player leafs through all of them and begins one. It stands on the level state's
// current week, which a song leads back to. Whoever stays on a week for a second hears it, and its stage is read ahead.
class WeekSelect : public Component {
public:
    inline static Ref<WeekSelect> ins;

    Ref<Text> currentWeek;      // the title: who sings in it
    Ref<HighScore> highScore;   // of the whole week
    Ref<SceneObject> gLockWeek; // while it is locked; else gStartGame
    Ref<Text> unlockHint;       // which week opens it
    Ref<SceneObject> unlockForAd;
    Ref<SceneObject> gStartGame;
    Ref<Button> playButton;           // on that
    Ref<SceneObject> btnDownloadWeek; // while songs of it are missing on the device
    Ref<SceneObject> risingNotes;     // the mark of the story in which notes rise
    Ref<LeaderboardButtonController> leaderboardButton;
    Ref<SceneObject> tWeekItemHolder;
    Ref<BeatDancers> bPMTick; // moves the opponent to the music
    Ref<WeekSelectItem> currentItem;

    void SelectWeek(int week);
    void NextWeek() { Leaf(1); }
    void PrevWeek() { Leaf(-1); }
    bool ShowCurrentWeek(); // false: there is nothing to show
    void DownloadWeekData();
    void OnBackButtonClick();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override { StopMusic(); }

private:
    void Leaf(int by);
    void ShowLock(bool isLocked);
    bool ShowWeek();
    bool ShowPoster(int page); // for a week that is elsewhere
    Routine LoadWeekItemRoutine(std::string weekId);
    void LetItDance(); // the currentItem, if there is somebody on it
    Routine PlayWeek(SongRef first);
    void StopMusic(); // that of the menus comes back
    void UpdateDownloadWeekButton();
    void OnSongDataDownloaded();

    std::string shownWeek; // the id of the currentItem's
    RoutineHandle itemRoutine, musicRoutine;
};
