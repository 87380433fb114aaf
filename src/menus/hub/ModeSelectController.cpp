/*
 * Runs the hub: it opens sub-screens, starts modes and weeks, and leads on to other scenes.
 * Sub-screens open through OpenSubScreen, which takes the name given, the pending link or the last
 * visit, and sets the game mode to match. GoTo leaves that link, even from another scene. Once
 * isLeavingHub is set, nothing here clears it, and the handlers that check it ignore further taps,
 * except for modes that are offered at all times.
 */
#include "menus/hub/ModeSelectController.h"
#include "audio/AudioManager2.h"
#include "core/LevelContext.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/ToastManager.h"
#include "core/util/SoundEffects.h"
#include "engine/Scenes.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"
#include "flow/SongLaunch.h"
#include "online/PlayerInfoController.h"
#include "online/PlayerPPSystem.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "online/board/BoardPosts.h"
#include "online/support/SupporterClient.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(ModeSelectController, SceneController);

void ModeSelectController::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(screenContainer))(FIELD(leaderboardScreenTemplate))(FIELD(playerPPRankingScreenTemplate));
    fields(FIELD(playerPPRankingButton));
    fields.Command("OnClickMode", &ModeSelectController::OnClickMode);
    fields.Command("OnClickStartStoryMode", &ModeSelectController::OnClickStartStoryMode);
    fields.Command("OnClickTryWeekWithAds", &ModeSelectController::OnClickTryWeekWithAds);
    fields.Command("OnClickEvent", &ModeSelectController::OnClickEvent);
    fields.Command("OnClickRegularEvent", &ModeSelectController::OnClickRegularEvent);
    fields.Command("OnClickHome", &ModeSelectController::OnClickHome);
    fields.Command("OnClickLeaderBoard", &ModeSelectController::OnClickLeaderBoard);
    fields.Command("OnClickPlayerPPRankingButton", &ModeSelectController::OnClickPlayerPPRankingButton);
}

void ModeSelectController::Wake() {
    SceneController::Wake();
    // Set here and not in Start, as each ModeButton reads it in its own Start.
    ins = this;
    LevelContext::eventId.clear(); // the menus are outside of any event
}

void ModeSelectController::Start() {
    SceneController::Start();
    SupporterClient::SendWaiting();
    SetShown(playerPPRankingButton, PlayerPPSystem::IsPPRankingEnabled());
    BoardPosts::Post();
    PlayerInfoController::CheckAndUpdatePlayerInfoCloud();
}

// ---- sub-screens
SceneObject* ModeSelectController::FindScreen(std::string_view name) const {
    auto found = std::ranges::find_if(subScenes, [name](auto& screen) { return screen && screen->name == name; });
    return found == subScenes.end() ? nullptr : found->Get();
}

// Decides which sub-screen opens. Several modes share one screen, so the name also sets the mode. Without a name, opens what
// another scene has asked for, or else what was open last.
void ModeSelectController::OpenSubScreen(const std::string& name) {
    std::string asked = name.empty() ? link.screenName : name;
    if (asked.empty()) asked = LastSubScreen()();
    // A name that belongs to no mode leaves the game mode as it is, but the sub-screen still
    // opens.
    const PlayMode* wanted = HubModes::OfSubScreen(asked);
    if (wanted && !wanted->IsSwitchedOn()) { // switched off since the last visit
        OnCloseSubScreen();
        wanted = nullptr;
        asked.clear();
    }
    if (asked.empty()) LevelController::ins->SetGameMode(GameMode::StoryMode);
    // The mode is set before the screen opens, so that whatever reads it on opening finds the new
    // one.
    if (wanted) LevelController::ins->SetGameMode(*wanted->mode);
    // A screen has to call TakeLink during this call or the activation below, as the link is
    // emptied at the end.
    if (!asked.empty()) SceneController::OpenSubScreen(asked);
    if (wanted) {
        if (SceneObject* screen = FindScreen(wanted->hubObject)) screen->SetActive(true);
        // Stores the mode's own sub-screen and not the name asked for: a search is remembered as
        // plain FreePlay.
        LastSubScreen().Set(wanted->subScreen);
    }
    link = {}; // an unused link must not lead to a later screen
}

void ModeSelectController::GoTo(const std::string& subScreen, const std::string& id) {
    link = {subScreen, id};
    // Without an open hub, the link waits until the hub's scene has loaded and opens its first
    // sub-screen.
    if (!ins) return Scenes::Find<SceneController>()->LoadScene(SCENE_MODE_SELECT());
    for (auto* sheet : Scenes::Root()->GetAllBelow<Sheet>()) sheet->Close();
    ins->OpenSubScreen(subScreen);
}

// ---- game modes
bool ModeSelectController::HasMode(const PlayMode& mode) const {
    // No sub-screen at all means that the hub doesn't offer the mode; an empty one means that the
    // mode opens a scene directly.
    if (!mode.subScreen || !mode.IsSwitchedOn()) return false;
    if (*mode.subScreen && !FindScreen(mode.hubObject)) return false;
    return Scenes::Exists(mode.mode ? CurrentPlay::ins->GetSceneGameName(*mode.mode) : mode.scene);
}

bool ModeSelectController::IsLocked(const PlayMode& mode) const {
    if (!mode.unlockWeek || !FindScreen("StoryMode")) return false; // nobody could unlock the mode
    // Reaching the unlock week isn't enough, the story has to be past it: for week 3, a highest
    // unlocked week of 3 still locks the mode, and 4 opens it.
    return HubModes::GetUnlockWeek(mode) >= Weeks::GetMaxWeekUnlocked(GameMode::StoryMode);
}

void ModeSelectController::OnClickMode(const std::string& name) {
    const PlayMode* mode = PlayMode::Find(name);
    if (!mode || !mode->subScreen) return LogError("there is no game mode called \"", name, '"');
    if (isLeavingHub && !mode->isOfferedAlways) return;
    AnalyticsEventHub::NavigationMenu::OnClick(mode->menuEvent);
    if (mode->mode) LevelController::ins->SetGameMode(*mode->mode);
    if (mode->isStory) LevelController::ins->currentWeek = 0; // the story's page reopens at its last week
    // The hub stays open here, so isLeavingHub must not be set, or later taps would do nothing.
    if (*mode->subScreen) return OpenSubScreen(mode->subScreen);
    isLeavingHub = true;
    if (mode->menuScene) return LoadScene(mode->menuScene);
    // The music stops only on the way straight into the mode's own scene; the way to a menu scene
    // above leaves it alone.
    AudioManager2::Instance()->StopBGM();
    LoadScene(mode->scene);
}

// ---- the current week of the story
void ModeSelectController::OnClickStartStoryMode() {
    const LevelController& level = *LevelController::ins;
    if (!isLeavingHub && Weeks::IsWeekUnlocked(CurrentPlay::ins->gameMode(), level.currentWeek)) StartStoryWeek();
}

void ModeSelectController::StartStoryWeek() {
    LevelController& level = *LevelController::ins;
    SongList songs = level.GetWeekSong(level.currentWeek);
    // Returns before isLeavingHub is set, so that the hub still reacts.
    if (songs.empty()) return LogError("there is no song in week ", level.currentWeek);
    isLeavingHub = true;
    AudioManager2::Instance()->StopBGM();
    Analytics::LogDesignEvent("StoryMode:PlaySong:" + songs[0]->id);
    StartRoutine(LoadSongGameScene({.song = songs[0]}));
}

void ModeSelectController::OnClickTryWeekWithAds() {
    if (isLeavingHub) return;
    AnalyticsEventHub::NavigationMenu::OnClick("Unlock week");
    // Week and mode are copied at the tap, as the player may have moved to another week before the
    // reward comes.
    RewardedAd::Earn([week = LevelController::ins->currentWeek, mode = CurrentPlay::ins->gameMode()] {
        Weeks::UnlockWeek(week, mode);
        Analytics::LogDesignEvent(
            Join("WeekSelect:", mode == GameMode::StoryModeNoteUp ? "NoteUpUnlockWeek:" : "UnlockWeek:", week));
        // The week starts after the ad has closed. The hub may be gone by then, and
        // OnClickStartStoryMode checks the lock again, so the unlocking above has to come first.
        RewardedAd::OnceClosed([] {
            if (ins) ins->OnClickStartStoryMode();
        });
    });
}

// ---- other screens
void ModeSelectController::OnClickEvent(const std::string& scene) {
    AnalyticsEventHub::NavigationMenu::OnClick("OnClickEvent_" + scene);
    LoadScene(scene);
}

void ModeSelectController::OnClickRegularEvent() {
    if (!Catalogue::ins->eventService.currentEvent) // the event has ended meanwhile
        return ToastManager::Instance()->showToast(Translated("This event has ended"));
    if (isLeavingHub) return;
    isLeavingHub = true;
    LoadScene(SCENE_EVENT_REGULAR);
}

void ModeSelectController::OnClickHome() { // no loading screen, as both scenes share a stage
    if (isLeavingHub) return;
    SoundEffects::Play("se_bt_cancel");
    ChangeScene(SCENE_HOME);
}

void ModeSelectController::ShowScreen(Ref<SceneObject>& screen, const Ref<SceneObject>& original) {
    // The clone is stored in the member that was passed, so the next tap shows the same screen
    // again.
    if (!screen) screen = original->Clone(screenContainer.Get());
    screen->SetActive(true);
}

void ModeSelectController::OnClickLeaderBoard() { ShowScreen(leaderboardScreen, leaderboardScreenTemplate); }
void ModeSelectController::OnClickPlayerPPRankingButton() { ShowScreen(playerPPRankingScreen, playerPPRankingScreenTemplate); }
