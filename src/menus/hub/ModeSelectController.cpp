#include "menus/hub/ModeSelectController.h"
#include "audio/AudioManager2.h"
#include "core/util/SoundEffects.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"
#include "flow/SongLaunch.h"
#include "online/PlayerInfoController.h"
#include "online/PlayerPPSystem.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "online/board/BoardPosts.h"
#include "online/support/SupporterClient.h"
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
    ins = this;
    LevelController::eventId.clear(); // the menus are outside of any event
}
void ModeSelectController::Start() {
    SceneController::Start();
    SupporterClient::SendWaiting();
    SetShown(playerPPRankingButton, PlayerPPSystem::IsPPRankingEnabled());
    BoardPosts::Post();
    if (currentSubScreen.empty()) LevelController::ins->SetGameMode(GameMode::StoryMode);
    if (std::string asked = std::exchange(preSubscene, ""); !asked.empty()) OpenSubScreen(asked);
    PlayerInfoController::CheckAndUpdatePlayerInfoCloud();
}

// ---- sub-screens
SceneObject* ModeSelectController::FindScreen(std::string_view name) const {
    auto found = std::ranges::find_if(subScenes, [name](auto& screen) { return screen && screen->name == name; });
    return found == subScenes.end() ? nullptr : found->Get();
}
// Several modes share a screen. It opens in the one that its button has set, else in its own, and comes back in the same one
// after a song, which may have been played in another.
void ModeSelectController::OpenSubScreen(const std::string& name) {
    LevelController& level = *LevelController::ins;
    const HubModes::SubScreen* wanted = HubModes::FindSubScreen(name.empty() ? LastSubScreen() : name);
    if (wanted && name.empty()) level.SetGameMode(openedIn);
    if (wanted && wanted->mode && !HubModes::BeginsIn(level.gameMode, *wanted)) level.SetGameMode(*wanted->mode);
    if (name.empty() && !PlayMode::Of(level.gameMode).IsSwitchedOn()) return OnCloseSubScreen(); // since the last visit
    openedIn = level.gameMode;
    SceneController::OpenSubScreen(name);
    if (!wanted && !currentSubScreen.starts_with("search_")) return;
    if (SceneObject* screen = FindScreen(wanted ? wanted->object : "FreePlay")) screen->SetActive(true);
    if (wanted && wanted->mode) level.SetGameMode(*wanted->mode);
}

// ---- the ways to play
bool ModeSelectController::HasMode(const PlayMode& mode) const {
    if (!mode.subScreen || !mode.IsSwitchedOn()) return false;
    const HubModes::SubScreen* begins = HubModes::FindSubScreen(mode.subScreen);
    if (begins && !FindScreen(begins->object)) return false;
    return Scenes::Exists(mode.mode ? LevelController::ins->GetSceneGameName(*mode.mode) : mode.scene);
}
bool ModeSelectController::IsLocked(const PlayMode& mode) const {
    if (!mode.unlockWeek || !FindScreen("StoryMode")) return false; // nobody could open it
    return HubModes::GetUnlockWeek(mode) >= LevelController::ins->GetMaxWeekUnlocked(GameMode::StoryMode);
}
void ModeSelectController::OnClickMode(const std::string& name) {
    const PlayMode* mode = PlayMode::Find(name);
    if (!mode || !mode->subScreen) return LogError("there is no way to play called \"", name, '"');
    if (isLeavingHub && !mode->isOfferedAlways) return;
    AnalyticsEventHub::NavigationMenu::OnClick(mode->menuEvent);
    if (mode->mode) LevelController::ins->SetGameMode(*mode->mode);
    if (*mode->subScreen) return OpenSubScreen(mode->subScreen);
    isLeavingHub = true;
    if (mode->menuScene) return LoadScene(mode->menuScene);
    AudioManager2::Instance()->StopBGM();
    LoadScene(mode->scene);
}

// ---- the story
void ModeSelectController::OnClickStartStoryMode() {
    const LevelController& level = *LevelController::ins;
    if (!isLeavingHub && level.IsWeekUnlocked(level.gameMode, level.currentWeek)) StartStoryWeek();
}
void ModeSelectController::StartStoryWeek() {
    LevelController& level = *LevelController::ins;
    SongList songs = level.GetWeekSong(level.currentWeek);
    if (songs.empty()) return LogError("there is no song in week ", level.currentWeek);
    isLeavingHub = true;
    level.timeStartLoadGame = Time::real;
    AudioManager2::Instance()->StopBGM();
    Analytics::LogDesignEvent("StoryMode:PlaySong:" + songs[0]->id);
    Run(LoadSongGameScene({.song = songs[0]}));
}
void ModeSelectController::OnClickTryWeekWithAds() {
    if (isLeavingHub) return;
    AnalyticsEventHub::NavigationMenu::OnClick("Unlock week");
    RewardedAd::Earn([week = LevelController::ins->currentWeek, mode = LevelController::ins->gameMode] {
        LevelController::ins->UnlockWeek(week, mode);
        Analytics::LogDesignEvent(
            Join("WeekSelect:", mode == GameMode::StoryModeNoteUp ? "NoteUpUnlockWeek:" : "UnlockWeek:", week));
        RewardedAd::Afterwards([] {
            if (ins) ins->OnClickStartStoryMode();
        });
    });
}

// ---- elsewhere
void ModeSelectController::OnClickEvent(const std::string& scene) {
    AnalyticsEventHub::NavigationMenu::OnClick("OnClickEvent_" + scene);
    LoadScene(scene);
}
void ModeSelectController::OnClickRegularEvent() {
    if (!std::exchange(isLeavingHub, true)) LoadScene(SCENE_EVENT_REGULAR);
}
void ModeSelectController::OnClickHome() { // a part of the same place: nothing needs to cover the way
    if (isLeavingHub) return;
    SoundEffects::Play("se_bt_cancel");
    ChangeScene(SCENE_HOME);
}
void ModeSelectController::ShowScreen(Ref<SceneObject>& screen, const Ref<SceneObject>& made) {
    if (!screen) screen = made->Clone(screenContainer.Get());
    screen->SetActive(true);
}
void ModeSelectController::OnClickLeaderBoard() { ShowScreen(leaderboardScreen, leaderboardScreenTemplate); }
void ModeSelectController::OnClickPlayerPPRankingButton() { ShowScreen(playerPPRankingScreen, playerPPRankingScreenTemplate); }
