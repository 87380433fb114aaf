/*
 * Leads from a finished song to the next scene. The ways out pass through Leave(), which accepts
 * one call and turns later ones down, so two quick touches can't open two scenes; SongExits then
 * opens what was chosen. If a win has cleared a week, the next and home buttons first bring up the
 * week's screen, and another touch goes on from there. A replay also hands over a routine that may
 * offer a boost before the song.
 */
#include "menus/result/GameResultSceneController.h"
#include "audio/AudioManager2.h"
#include "core/config/GameConfig.h"
#include "core/ui/Sheet.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "flow/AppOpenAds.h"
#include "flow/RewardedAd.h"
#include "flow/SongExits.h"
#include "match/DataTransaction.h"
#include "menus/songs/SongUI.h"
#include "menus/songs/SongUnlock.h"
#include "progression/boosts/BoostItem.h"
#include "progression/rewards/Prize.h"
#include "progression/rewards/RewardData.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "stage/MapData.h"

COMPONENT(GameResultSceneController, SceneController);

void GameResultSceneController::Describe(Fields& fields) {
    fields(FIELD(gGameResult))(FIELD(gWeekClear))(FIELD(gWeekClearXmas))(FIELD(stage));
    fields(FIELD(itemBoostUseAutoPopup))(FIELD(itemGhostTappingBoostUseAutoPopup))(FIELD(itemLuckyStarBoostUseAutoPopup));
    fields.Command("OnBtnNextClick", &GameResultSceneController::OnBtnNextClick)
        .Command("OnBtnClearWeekClick", &GameResultSceneController::OnBtnClearWeekClick);
}

void GameResultSceneController::Wake() {
    SceneController::Wake();
    ins = this;
}

void GameResultSceneController::Start() {
    SceneController::Start();
    AppOpenAds::HoldBack();
    if (!Scenes::Find<MapData>()) SetShown(stage, true);
    gGameResult->SetActive(true);
}

bool GameResultSceneController::Leave() {
    // The exchange sets the flag and returns its old value: false on the first call, which goes on
    // to stop the music, and true on later calls, which end here.
    if (std::exchange(isLeft, true)) return false;
    AudioManager2::Instance()->StopBGM();
    return true;
}

void GameResultSceneController::OnBtnNextClick() {
    if (!ShowWeekClearScreen()) NextLevel();
}

// During the Christmas event, as long as there is a singer to be won.
static bool IsFestive() {
    RewardData singer;
    singer.rewardType = RewardType::UNLOCK_CHARACTER_BF;
    return GameConfig::EVENT_XMAS > 0 && LevelController::ins->currentWeek >= 1 && Prize::IsAnyLeft(singer);
}

bool GameResultSceneController::ShowWeekClearScreen() {
    bool isWeekCleared = DataTransaction::Instance()->IsWin() && SongSeries::ins->IsClearWeek();
    // If gWeekClear is active, the player is already on that screen, so false lets the caller move
    // on. That is how a second touch on the home button reaches the menu.
    if (isLeft || !gWeekClear || gWeekClear->IsActive() || !isWeekCleared) return false;
    // The spawned screen takes over the reference before it is activated below, so the IsActive()
    // test above then looks at the screen that is really on show.
    if (DataTransaction::Instance()->isStoryOver) gWeekClear = Resources::Spawn("result/StoryClear", gWeekClear->Parent());
    SetShown(gWeekClearXmas, IsFestive());
    gWeekClear->SetActive(true);
    gGameResult->SetActive(false);
    return true;
}

void GameResultSceneController::OnBtnClearWeekClick() { NextLevel(); }

void GameResultSceneController::NextLevel() {
    if (Leave()) SongExits::OpenNext(*this);
}

void GameResultSceneController::PlayLevel(const SongRef& song) {
    if (Leave()) SongExits::OpenSong(*this, song);
}

void GameResultSceneController::ReplayLevel() {
    if (!Leave()) return;
    // Must come after Leave(): with 1200 points stored, the first touch passes 1200 to ReplaySong
    // and leaves 0 behind, so a second touch getting this far would pass 0.
    int lostScore = std::exchange(DataTransaction::Instance()->songScore, 0);
    SongExits::OpenAgain(*this, SongSeries::ins->ReplaySong(lostScore), [this] { return ShowBoostItemAutoUse(); });
}

// The song may take more ads to unlock for good. An ad also counts if the player has left meanwhile.
void GameResultSceneController::WatchAdFor(const SongRef& song, void (GameResultSceneController::*play)()) {
    GameMode mode = LevelController::ins->listMode();
    if (isLeft || !song) return;
    // The callback holds a Ref instead of `this`, because the scene may be gone when the ad ends.
    // `play` goes through Leave() itself, so it does nothing once another way out was chosen.
    SongUnlock::WatchAd(song, mode, SongCellInfo::Of(song, mode).adsInAll, [scene = ins, play](int) {
        if (scene) (scene.Get()->*play)();
    });
}

void GameResultSceneController::OnBtnHomeClick() {
    // The order matters: Leave() must not be called when the week's screen has just appeared, or
    // its own button would find the scene already left.
    if (!ShowWeekClearScreen() && Leave()) SongExits::OpenMenu(*this);
}

// ---- a boost for another try
const Ref<Sheet>& GameResultSceneController::OfferOf(ActiveBoostState::Boost boost) const {
    // The function returns a reference, so the empty result has to outlive the call.
    static const Ref<Sheet> NONE;
    switch (boost) {
    case ActiveBoostState::Health: return itemBoostUseAutoPopup;
    case ActiveBoostState::GhostTap: return itemGhostTappingBoostUseAutoPopup;
    case ActiveBoostState::LuckyStar: return itemLuckyStarBoostUseAutoPopup;
    default: return NONE;
    }
}

// The song begins whatever the player answers.
Routine GameResultSceneController::ShowBoostItemAutoUse() {
    if (DataTransaction::Instance()->IsWin() || CurrentPlay::ins->IsPracticeMode() || !RewardedAd::IsAvailable()) co_return;
    // A reference, not a copy, so that the wait at the end notices when the boost is put to use.
    const auto& isInUse = ActiveBoostState::isInUse;
    std::vector<ActiveBoostState::Boost> offered;
    for (int i = 0; i < int(isInUse.size()); i++) {
        auto boost = ActiveBoostState::Boost(i);
        if (OfferOf(boost) && !isInUse[boost] && BoostItem::IsAvailable(boost)) offered.push_back(boost);
    }
    if (offered.empty()) co_return;
    // Needs the check for an empty list above. With two boosts on offer, the index is 0 or 1.
    auto boost = offered[Random::Below(int(offered.size()))];
    Ref<Sheet> offer = OfferOf(boost);
    offer->Open();
    // Ends when the sheet is destroyed, closed or has led to the boost being used, so the song
    // can't be held up by a sheet that is gone.
    co_yield Until([&] { return !offer || !offer->IsOpen() || isInUse[boost]; });
}
