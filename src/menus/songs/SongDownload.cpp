#include "menus/songs/SongDownload.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "core/util/DelayedCallHost.h"
#include "flow/Interstitial.h"
#include "flow/RewardedAd.h"
#include "flow/loading/SceneLoading.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include <set>

static std::set<std::string> coming; // ids

bool SongDownload::IsOffered(const Song& song) {
    return GameConfig::ENABLE_DOWNLOAD_SONG_BUTTON >= 1 && song.NeedToDownloadAsset() && !song.HasCachedAsset();
}
bool SongDownload::IsDownloadingSong(const Song& song) { return coming.contains(song.id); }

static Routine Download(SongRef song) {
    coming.insert(song->id);
    SongDownload::onChanged.Raise();
    bool isHere = co_await AssetDeliveryDownload::Instance()->DownloadMap(song);
    coming.erase(song->id);
    ToastManager::Instance()->showToast(Translated(isHere ? "Downloaded successfully" : "Download failed"));
    SongDownload::onChanged.Raise();
}
static void AskForAd(std::function<void()> download) {
    auto watch = [download = std::move(download)] {
        CommonPopup::ins()->Hide();
        RewardedAd::Earn(download);
    };
    CommonPopup* popup = CommonPopup::ins();
    popup->SetIcon(nullptr);
    popup->Show(Translated("DOWNLOAD SONG"),
                Translated("Watch an ads to download song and play it offline? Thank for support us!"),
                {{Translated("Yes"), watch}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}
void SongDownload::Ask(const SongRef& song) {
    if (IsDownloadingSong(*song)) return;
    AskForAd([song] {
        if (!IsDownloadingSong(*song)) AssetDeliveryDownload::Instance()->Run(Download(song));
    });
}

static Routine DownloadWeek(SongList songs) {
    SceneLoading::Instance()->StartLoading();
    for (const SongRef& song : songs) {
        if (song != songs[0]) co_await Interstitial::ShowAdsAndLoading(true);
        if (!song->IsOnDevice()) co_await Download(song);
        if (song->IsOnDevice()) continue;
        LogError("Download song ", song->id, " failure");
        break;
    }
    SceneLoading::Instance()->EndLoading();
}
void SongDownload::AskForWeek(SongList songs) {
    AskForAd([songs = std::move(songs)] { AssetDeliveryDownload::Instance()->Run(DownloadWeek(songs)); });
}
