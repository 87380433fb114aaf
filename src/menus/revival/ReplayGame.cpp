/*
 * Asks after a defeat whether to go on and turns the answer into Revive or Skip. A free revival
 * happens at once, while AskForAd waits for an ad; that ad and the automatic one both end in
 * OnAdEnded, which decides. isAdComing keeps a second ad or a free revival from starting during
 * the wait. Revive and Skip hide the object first, which marks the question as answered.
 */
#include "menus/revival/ReplayGame.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/display/GameUI.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "flow/Interstitial.h"
#include "flow/RewardFullAutoShow.h"
#include "flow/loading/AlphaLoading.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(ReplayGame, Component);

void ReplayGame::Describe(Fields& fields) {
    fields(FIELD(automatic))(FIELD(btnRevival))(FIELD(btnFreeRevival))(FIELD(question));
    fields.Command("FreeRevival", &ReplayGame::FreeRevival)
        .Command("ShowAdsRewardToRevival", &ReplayGame::ShowAdsRewardToRevival)
        .Command("TakeAutomatic", &ReplayGame::TakeAutomatic)
        .Command("Skip", &ReplayGame::Skip);
}

void ReplayGame::OnEnabled() {
    isAdComing = false;
    SetShown(automatic, true);
    if (btnRevival && btnFreeRevival) {
        btnFreeRevival->SetActive(GameUI::IsRevivalFree());
        btnRevival->SetActive(!GameUI::IsRevivalFree());
    }
    const MusicController& song = *GameController::THIS->musicController;
    // 45 of 60 seconds give 75. The fraction is cut off, and the limits keep the number from going
    // below 0 or reaching 100.
    int played = std::clamp(int(song.SecondsPlayed() / song.Length() * 100), 0, 99);
    if (question) question->text = TextUtility::FillIn(Translated("Go on at {0}%?"), {Join(played)});
}

void ReplayGame::FreeRevival() {
    if (CurrentPlay::ins->IsPracticeMode()) return ShowAdsRewardToRevival(); // in practice, an ad only comes if one is due
    // Half health applies just to a free revival soon after the start; a revival through OnAdEnded
    // passes false.
    if (!isAdComing) Revive(GameUI::HasJustBegun());
}

void ReplayGame::Revive(bool hasHalfHealth) {
    object->SetActive(false);
    AudioManager2::Instance()->StopBGM();
    GameController& battle = *GameController::THIS;
    battle.flow.Revival(hasHalfHealth);
    if (const Ref<Character> singer = battle.mapData->CurrentMyPlayer()) { // the singer recovers and cheers
        singer->Idle(battle.musicController->bpm);
        singer->PlayAnimationByName("Hey");
    }
}

void ReplayGame::Skip() {
    object->SetActive(false);
    GameController::THIS->flow.gameOver();
}

// ---- a revival for an ad
void ReplayGame::ShowAdsRewardToRevival() {
    if (!std::exchange(isAdComing, true)) StartRoutine(AskForAd());
}

Routine ReplayGame::AskForAd() {
    // In practice mode this value stays, so the player goes on whatever became of the ad.
    RewardedAd::Outcome outcome = RewardedAd::EARNED;
    if (CurrentPlay::ins->IsPracticeMode())
        co_await Interstitial::Show(true); // goes on even if no ad was shown
    else
        outcome = co_await RewardedAd::ShowInterstitial();
    if (auto* loading = Scenes::Find<AlphaLoading>()) loading->EndLoading(0.5f);
    // Cleared before the outcome is judged: after an error the question stays open, and the player
    // can ask for an ad again.
    isAdComing = false;
    OnAdEnded(outcome);
}

void ReplayGame::TakeAutomatic() { OnAdEnded(automatic->outcome); }

void ReplayGame::OnAdEnded(RewardedAd::Outcome outcome) {
    if (!object->IsActive()) return; // the player has declined meanwhile
    if (outcome == RewardedAd::EARNED) return Revive(false);
    CommonPopup* popup = CommonPopup::ins();
    // Breaking off the ad counts as giving up. A missing ad just brings a message and leaves the
    // question open, but without a popup to tell of it the song ends, too.
    if (outcome == RewardedAd::SKIPPED || !popup) return Skip();
    popup->Show(Translated("Error"), Translated("No ads or network is not available, please try again later"),
                {{Translated("OK"), popup, &CommonPopup::Hide}}, true);
}
