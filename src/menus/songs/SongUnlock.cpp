/*
 * Works out which ways of unlocking a song are open and carries them out. Coins take two calls:
 * AskToBuy checks the balance and gets the song's files ready, then its `onYes` has to call Buy,
 * which takes the coins. WatchAd does the whole job for an ad, from loading to counting. Both
 * paths go through Prepare, and both end in Open once the song is paid for.
 */
#include "menus/songs/SongUnlock.h"
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "core/util/DelayedCallHost.h"
#include "core/util/TextUtility.h"
#include "engine/Scenes.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"
#include "flow/SceneController.h"
#include "flow/Unlock.h"
#include "flow/loading/SceneLoading.h"
#include "songs/delivery/AssetDeliveryDownload.h"

// ALL opens both ways, each still subject to its own condition: an ad must be available, and the
// coin system must be switched on.
SongUnlock::Ways SongUnlock::WaysFor(const Song& song) {
    using enum UnlockType;
    bool isAny = song.unlockType == ALL;
    return {.byAds = (isAny || song.unlockType == BY_ADS) && RewardedAd::IsAvailable(),
            .byCoins = GameConfig::IS_COIN_SYSTEM_ENABLED >= 1 && (isAny || song.unlockType == BY_COIN)};
}

static void Open(const Song& song, GameMode mode) {
    song.UnlockFor(mode);
    ToastManager::Instance()->showToast(Translated("Unlocked successfully"));
}

// Nobody pays, or watches an ad, for a song that can't be loaded.
static Routine Prepare(SongRef song, std::function<void()> goOn) {
    if (!song->isIncludeInBuild) {
        Ref<SceneObject> scene = Scenes::Root();
        SceneLoading::Instance()->StartLoading();
        co_await AssetDeliveryDownload::Instance()->CheckAndDownloadMap(song);
        // The reference to the scene's root turns null when that scene is gone. `goOn` is then
        // dropped, so nothing is paid.
        if (!scene) co_return; // the player has left
        SceneLoading::Instance()->EndLoading();
        if (!AssetDeliveryDownload::Instance()->IsLoaded(*song)) co_return SceneController::DownloadSongFailPopup(*song);
    }
    goOn();
}

void SongUnlock::AskToBuy(const SongRef& song, std::function<void()> onYes) {
    int price = song->GetNumCoinUnlock();
    // Only the balance is checked here; no coins are taken yet.
    if (!Unlock::CheckCoins(price)) return;
    CommonPopup* popup = CommonPopup::ins();
    auto buy = [popup, song, onYes] {
        popup->Hide();
        DelayedCallHost::Instance()->StartRoutine(Prepare(song, onYes));
    };
    popup->ShowWithIcon(
        "", TextUtility::FillIn(Translated("Unlock “{0}” for {1} coins?"), {song->songName, TextUtility::FormatThousands(price)}),
        song->Picture(), {{Translated("Yes"), buy}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}

void SongUnlock::Buy(const Song& song, GameMode mode) {
    if (!song.IsUnlocked(mode)) Unlock::Buy(song.GetNumCoinUnlock(), song.id, [&] { Open(song, mode); });
}

void SongUnlock::WatchAd(const SongRef& song, GameMode mode, int adsInAll, std::function<void(int)> onWatched) {
    auto give = [=] {
        // Ads are counted for each mode and song. With adsInAll = 3 and 1 stored, this ad makes 2
        // and onWatched gets 1; the next makes 3, opens the song and passes 0.
        int watched = PlayerDataKeys::GetSongAdsWatched(mode, song->id) + 1;
        PlayerDataKeys::SetSongAdsWatched(mode, song->id, watched);
        if (watched >= adsInAll) Open(*song, mode);
        RewardedAd::OnceClosed([=] { onWatched(adsInAll - watched); });
        std::string singer = mode == GameMode::CharacterTest ? LevelContext::triedSinger + ":" : "";
        Analytics::LogDesignEvent(Join(PlayMode::Of(mode).AdEvent(), ":WatchAds:", singer, song->id));
    };
    // Run by the shared host, not by the caller, so the routine doesn't depend on the row that
    // started it.
    DelayedCallHost::Instance()->StartRoutine(Prepare(song, [give] { RewardedAd::Earn(give); }));
}
