/*
 * Leads from a chosen song to its scene. LaunchSong settles the mode and lets a SongQuestion for
 * that mode ask first; Launch then starts the loading as a routine of the SceneController. The
 * music of the menus stops and `onReady` runs only in the callback of the loaded scene, so a song
 * that fails to get that far leaves both alone.
 */
#include "menus/songs/LaunchSong.h"
#include "audio/AudioManager2.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "engine/Scenes.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Browser.h"
#include "flow/SceneController.h"
#include "flow/SongLaunch.h"
#include "menus/songs/SongQuestion.h"
#include "songs/Catalogue.h"

bool HasRisingNotes(const Song& song, GameMode mode) {
    std::optional<GameMode> rising = PlayMode::Of(mode).rising;
    // The mode needs a counterpart with rising notes and the song has to have such notes; the
    // counterpart must also be switched on and its scene exist.
    if (!rising || !song.hasNoteUpMode || song.songType == SongType::ADS) return false;
    return PlayMode::Of(*rising).IsSwitchedOn() && Scenes::Exists(PlayMode::Of(*rising).scene);
}

static void OpenPromoted(const Song& song) {
    std::string address = Catalogue::ins->GetSongAdsUrl(song);
    if (address.empty())
        GameLog::LogError("url của bài hát quảng cáo rỗng!");
    else
        OpenAddress(address);
}

static void Launch(const SongRef& song, GameMode mode, const PlayChoices& choices, std::function<void()> onReady) {
    auto* scene = Scenes::Find<SceneController>();
    if (!scene) return LogError("no SceneController in the scene, so \"", song->id, "\" can't be opened");
    // Captures copies, because it is called long after Launch has returned.
    auto begin = [=, event = Join(PlayMode::Of(mode).PlayEvent(), ":PlaySong:", song->id)] {
        AudioManager2::Instance()->StopBGM();
        Analytics::LogDesignEvent(event);
        // An empty std::function throws when called, and `onReady` is empty by default.
        if (onReady) onReady();
    };
    scene->StartRoutine(
        scene->LoadSongGameScene({.song = song,
                                  .choices = choices,
                                  .onLoadedSceneCb = begin,
                                  .isShowShortAds = GameConfig::IS_SHOW_ADS_WHEN_DOWNLOAD_SONG >= 1 && !song->IsOnDevice(),
                                  .isShowChangeScreenAds = true,
                                  .isShowPercentage = true}));
}

void LaunchSong(const SongRef& song, GameMode mode, PlayChoices choices, std::function<void()> onReady) {
    if (song->songType == SongType::ADS) return OpenPromoted(*song);
    // A mode already set in the choices takes precedence, also when looking for a question.
    if (!choices.mode) choices.mode = mode;
    auto launch = [=] { Launch(song, mode, choices, onReady); };
    // The first matching question takes over `launch` and decides when to call it; the others
    // aren't asked.
    for (SongQuestion* question : Scenes::FindAll<SongQuestion>(true))
        if (question->IsFor(*choices.mode)) return question->Ask(song, launch);
    launch();
}
