#include "modes/charactertest/CharacterTestSongUI.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/HighScore.h"
#include "core/ui/ToastManager.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"

COMPONENT(CharacterTestSongUI, SongUI);

void CharacterTestSongUI::Describe(Fields& fields) {
    SongUI::Describe(fields);
    fields.Command("UnlockByRewardedAd", &CharacterTestSongUI::UnlockByRewardedAd);
}
void CharacterTestSongUI::SetInfo(const SongCellInfo& shown) {
    SongCellInfo own = shown;
    const Song& song = *own.song;
    if (!character.empty() && (!song.IsOnline || song.costAds != 0)) {
        own.isUnlocked = PlayerDataKeys::IsCharacterTestSongUnlocked(song.id, character);
        own.adsLeft = song.unlock ? 0 : own.adsInAll - PlayerDataKeys::GetCharacterTestSongAdsWatched(song.id, character);
    }
    SongUI::SetInfo(own);
    if (highScore && !character.empty()) highScore->RefreshInfo(gameMode, BestScoreKey(character, song.id));
}
// Each ad is worth a play, and the last one opens the song for good.
void CharacterTestSongUI::UnlockByRewardedAd() {
    if (character.empty()) return viewAdsToUnlock();
    RewardedAd::Earn([row = Ref<CharacterTestSongUI>(this), song = info.song, singer = character, all = info.adsInAll] {
        int watched = PlayerDataKeys::GetCharacterTestSongAdsWatched(song->id, singer) + 1;
        PlayerDataKeys::SetCharacterTestSongAdsWatched(song->id, singer, watched);
        if (watched >= all) {
            PlayerDataKeys::SetCharacterTestSongUnlocked(song->id, singer, true);
            ToastManager::Instance()->showToast(Translated("Unlocked successfully"));
        }
        Analytics::LogDesignEvent(Join("CharacterTest:WatchAds:", singer, ":", song->id));
        RewardedAd::Afterwards([=] {
            if (!row || !row->IsActive() || row->info.song != song || row->character != singer) return;
            row->SetInfo(row->info);
            row->PlaySelectedSong();
        });
    });
}
