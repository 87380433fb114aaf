/*
 * Downloads one song or a list of songs in return for a rewarded ad. Both questions go through
 * AskForAd, and both paths reach Download, which registers the work with DownloadManager under the
 * song's id. onChanged is raised at the start and at the end, so that listeners can ask for the
 * state again.
 */
#include "menus/songs/SongDownload.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Scenes.h"
#include "flow/Interstitial.h"
#include "flow/RewardedAd.h"
#include "flow/loading/SceneLoading.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "songs/delivery/DownloadManager.h"

bool SongDownload::IsOffered(const Song& song) {
    return GameConfig::ENABLE_DOWNLOAD_SONG_BUTTON >= 1 && song.NeedToDownloadAsset() && !song.HasCachedAsset();
}

bool SongDownload::IsDownloadingSong(const Song& song) { return DownloadManager::Instance()->IsDownloading(song.id); }

static void Download(const SongRef& song) {
    DownloadManager::Instance()->Download(
        song->id, [song] { return AssetDeliveryDownload::Instance()->DownloadMap(song); },
        [](bool) { SongDownload::onChanged.Raise(); });
    SongDownload::onChanged.Raise();
}

static void AskForAd(std::function<void()> download) {
    auto watch = [download = std::move(download)] {
        CommonPopup::ins()->Hide();
        RewardedAd::Earn([download] { RewardedAd::OnceClosed(download); });
    };
    CommonPopup* popup = CommonPopup::ins();
    popup->Show(Translated("DOWNLOAD SONG"),
                Translated("Watch an ads to download song and play it offline? Thank for support us!"),
                {{Translated("Yes"), watch}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}

void SongDownload::Ask(const SongRef& song) {
    if (IsDownloadingSong(*song)) return;
    AskForAd([song] { Download(song); });
}

// The list is taken by value because the coroutine runs on after the call that started it; a
// reference could dangle after the first suspension.
static Routine DownloadWeek(SongList songs) { // continues silently if the player has left the scene
    Ref<SceneObject> scene = Scenes::Root();
    SceneLoading::Instance()->StartLoading();
    for (const SongRef& song : songs) {
        // The first song has no interstitial, as a rewarded ad has just led here. With three
        // songs, one comes before the second and one before the third.
        if (scene && song != songs[0]) co_await Interstitial::Show(true);
        if (!song->IsOnDevice()) Download(song);
        // Waiting here makes the songs load one after another. A song that was on the device
        // already isn't downloading, so the wait ends at once.
        co_yield Until([song] { return !SongDownload::IsDownloadingSong(*song); });
        if (song->IsOnDevice()) continue;
        LogError("Download song ", song->id, " failure");
        // The first failure ends the loop: later songs aren't tried, and the loading screen is
        // still closed below.
        break;
    }
    if (scene) SceneLoading::Instance()->EndLoading();
}

void SongDownload::AskForWeek(SongList songs) {
    AskForAd([songs = std::move(songs)] { AssetDeliveryDownload::Instance()->StartRoutine(DownloadWeek(songs)); });
}
