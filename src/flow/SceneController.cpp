/*
 * Moves the player from the present scene to another, in one of two ways. ChangeScene and
 * ReloadScene load at once; LoadScene and LoadSongGameScene load in the background behind a
 * loading screen, and let the next scene appear by setting mayActivate after any ad.
 * `isLoadingScene` keeps a second departure of that kind from starting. A scene that opens
 * restores its last sub-screen in Start and ends the loading screens there, unless isReadyAtStart
 * is false. If a song's stage can't be had, a popup leads to the start screen.
 */
#include "flow/SceneController.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/StoredValue.h"
#include "core/text/TextTranslator.h"
#include "core/ui/BackKey.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/ToastManager.h"
#include "core/util/SoundEffects.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Screen.h"
#include "flow/Interstitial.h"
#include "flow/SongLaunch.h"
#include "flow/loading/SceneLoading.h"
#include "flow/loading/SceneLoadingIcon.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include <algorithm>

COMPONENT(SceneController, Component);

void SceneController::Describe(Fields& fields) {
    fields(FIELD(listTrigger))(FIELD(delayTimeBeforeLoading))(FIELD(subScenes));
    fields.Command("LoadScene", &SceneController::LoadScene);
    fields.Command("ChangeScene", &SceneController::ChangeScene);
    fields.Command("ReloadScene", &SceneController::ReloadScene);
    fields.Command("OpenSubScreen", &SceneController::OpenSubScreen);
    fields.Command("OnCloseSubScreen", &SceneController::OnCloseSubScreen);
}

namespace {
class SceneBackKey : public BackKey {
public:
    void GoBack() override { Get<SceneController>()->GoBack(); }
};

COMPONENT(SceneBackKey, BackKey);
} // namespace

void SceneController::Wake() {
    // Open sets the orientation before it loads a scene, but LoadInBackground doesn't, so scenes
    // that come that way get theirs here.
    SetScreenOrientation(Scenes::ActiveName());
    object->Add<SceneBackKey>();
    if (auto& level = LevelController::ins; level && level->CanUpdateListSongInScene(Scenes::ActiveName()))
        level->UpdateListSong();
}

void SceneController::Start() {
    OpenSubScreen("");
    if (isReadyAtStart) EndLoading();
}

static std::string MenuOfPlay() {
    // The play may name a menu scene that doesn't exist; the start screen then takes its place.
    std::string menu = CurrentPlay::ins->GetSceneMenuName();
    return Scenes::Exists(menu) ? menu : SceneNames::SCENE_HOME;
}

void SceneController::EndLoading() {
    if (auto* loading = Scenes::Find<SceneLoading>()) loading->EndLoading();
    if (auto* loading = Scenes::Find<SceneLoadingIcon>()) loading->EndLoading();
}

// On the start screen this loads the start screen again, since there is no play whose menu would
// be wanted.
void SceneController::LeaveLoading() { ChangeScene(Scenes::ActiveName() == SCENE_HOME ? SCENE_HOME : MenuOfPlay()); }

// ---- sub-screens
StoredValue<std::string> SceneController::LastSubScreen(const std::string& scene) { return {scene + "subScene", ""}; }

void SceneController::OpenSubScreen(const std::string& name) {
    // The key is the scene's name plus "subScene": a scene called Shop keeps its sub-screen under
    // ShopsubScene. An empty name reads that value and leaves it as it is.
    currentSubScreen = name.empty() ? LastSubScreen()() : name;
    if (!name.empty()) LastSubScreen().Set(name);
    // Entries can be null. A name without a matching sub-screen activates nothing, though it is
    // remembered all the same.
    auto screen = std::ranges::find_if(subScenes, [this](auto& s) { return s && s->name == currentSubScreen; });
    if (screen != subScenes.end()) (*screen)->SetActive(true);
}

void SceneController::OnCloseSubScreen() { LastSubScreen().Set(""); }

// ---- to another scene
void SceneController::SetScreenOrientation(const std::string& scene) {
    const PlayMode* mode = PlayMode::OfScene(scene);
    Screen::SetLandscape(mode && mode->isLandscape);
}

static void Open(const std::string& scene) {
    // A name that doesn't exist must not turn the screen.
    if (Scenes::Exists(scene)) SceneController::SetScreenOrientation(scene);
    Scenes::Load(scene);
}

void SceneController::ChangeScene(const std::string& name) { Open(name); }
void SceneController::ReloadScene() { Scenes::Load(Scenes::ActiveName()); }

bool SceneController::LoadInBackground(const std::string& name) {
    auto load = Scenes::LoadInBackground(name);
    // The earlier sceneLoadOperation stays when a load is dropped, so callers must look at the
    // result before they use it.
    if (load->isDropped) return false;
    sceneLoadOperation = load;
    return true;
}

Routine SceneController::ShowLoading(std::string waitsFor) {
    listTrigger.Raise();
    if (delayTimeBeforeLoading > 0) co_yield RealSeconds(delayTimeBeforeLoading);
    SceneLoading::Instance()->StartLoading(waitsFor);
    // Callers go on only after the loading screen has had time to appear.
    co_yield RealSeconds(GameConfig::ANIM_TIME);
}

static Routine ShowChangeScreenAds() {
    // Players with fewer plays than the limit get no ad here.
    if (PlayerDataKeys::GetGamePlayCount() >= GameConfig::TIME_PLAY_GAME_SHOW_CHANGE_SCREEN_ADS)
        co_await Interstitial::Show(false);
}

Routine SceneController::AllowActiveScene() {
    co_await ShowChangeScreenAds();
    // Null if no load was begun in this scene; then this routine only shows the ad.
    if (sceneLoadOperation) sceneLoadOperation->mayActivate = true;
}

void SceneController::LoadScene(const std::string& name) { StartRoutine(LoadSceneRoutine(name)); }

// Takes the name by value, since the routine outlives the call that passed it.
Routine SceneController::LoadSceneRoutine(std::string name) {
    // The load begins first, so that it goes on behind the loading screen and the ad. The flag is
    // set only once the load is accepted: a name that doesn't exist leaves the scene usable.
    if (isLoadingScene || !LoadInBackground(name)) co_return;
    isLoadingScene = true;
    SoundEffects::Play("confirmMenu");
    co_await ShowLoading();
    co_await AllowActiveScene();
}

Routine SceneController::GoToHomeRoutine() {
    SceneLoadingIcon* loading = SceneLoadingIcon::Instance();
    loading->StartLoading();
    co_yield RealSeconds(loading->AnimTime());
    co_await Interstitial::Show(true);
    // Unlike in LoadSceneRoutine, the load begins after the ad, so it may activate without further
    // waiting.
    if (LoadInBackground(MenuOfPlay())) sceneLoadOperation->mayActivate = true;
}

static void AskBeforeTheEnd() {
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", Translated("Leave the game?"),
                {{Translated("Yes"), Engine::Quit}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}

void SceneController::GoBack() {
    if (isLoadingScene) return;
    if (Scenes::ActiveName() == SCENE_HOME)
        AskBeforeTheEnd();
    else
        LoadScene(SCENE_HOME);
}

// ---- into a song
Routine SceneController::LoadSongGameScene(SongLaunch launch) {
    const Song& song = *launch.song;
    SongSeries& series = *SongSeries::ins;
    CurrentPlay& play = *CurrentPlay::ins;
    if (isLoadingScene) co_return;
    // If the launch doesn't change the scene, the player stays here and the ways out must keep
    // working.
    isLoadingScene = launch.isChangeSceneAfterLoaded;
    play.timeStartLoadGame = Time::real;
    co_await ShowLoading(SceneLoading::TextForStage(song.songName));

    // The choices come first, because the difficulty that is fixed next is read from the play
    // after them.
    play.Choose(launch.choices);
    // The song keeps this difficulty, even if the configuration changes meanwhile.
    play.ChooseDifficulty(play.gameDifficultMode(), true);
    // The download runs while the ad is shown; afterwards only the rest of it is waited for.
    RoutineHandle map = StartRoutine(AssetDeliveryDownload::Instance()->CheckAndDownloadMap(launch.song, launch.onProgress));
    if (launch.isShowShortAds) co_await Interstitial::Show(true);
    if (map.IsRunning()) co_yield map;
    // The routine returns no result, so success is read from IsLoaded. Songs in the build don't
    // depend on the download.
    if (!song.isIncludeInBuild && !AssetDeliveryDownload::Instance()->IsLoaded(song)) {
        SceneLoading::Instance()->EndLoading();
        DownloadSongFailPopup(song);
        co_return;
    }
    GameLog::Log("Time CheckAndDownloadMapData : ", Time::real - play.timeStartLoadGame);

    if (launch.isContinueGame)
        series.ContinueGame(play.gameMode(), song.id, launch.isTryWeek, launch.song);
    else
        series.StartGame(play.gameMode(), song.id, launch.isTryWeek, launch.song);
    // Called whether or not the scene changes, once the series knows the song.
    if (launch.onLoadedSceneCb) launch.onLoadedSceneCb();
    if (!launch.isChangeSceneAfterLoaded) co_return;

    if (launch.isShowChangeScreenAds) co_await ShowChangeScreenAds();
    SoundEffects::Play("confirmMenu");
    if (!LoadInBackground(play.GetSceneGameName())) {
        // The scene stays after all, so its ways out must work again.
        isLoadingScene = false;
        SceneLoading::Instance()->EndLoading();
        co_return;
    }
    // Set before the loop, since the next scene waits for this and the loop waits for the scene.
    sceneLoadOperation->mayActivate = true;
    while (!sceneLoadOperation->IsDone()) {
        if (launch.isShowPercentage) SceneLoading::Instance()->ShowProgress(sceneLoadOperation->progress);
        co_yield NextFrame();
    }
}

void SceneController::DownloadSongFailPopup(const Song& song) {
    Analytics::LogDesignEvent("DownloadSongFail:" + song.id, 1);
    AssetDeliveryDownload::Instance()->Discard(song);
    CommonPopup* popup = CommonPopup::ins();
    // Without a popup there is no OK to press, so the start screen opens at once.
    if (!popup) {
        ToastManager::Instance()->showToast(Translated("Download failed"));
        return Open(SCENE_HOME);
    }
    std::string country = PlayerDataKeys::GetCountryCode();
    std::string message =
        Join("<color=#f54900>gId: Zuvo\nsId: ", song.id, country.empty() ? "" : "\ncId: ", country, "</color>\n\n",
             Translated("The song couldn't be downloaded. Turn on the internet, or try again with a VPN.\n\n"
                        "Is there a song or a feature you'd like? Tell us in the chat!"));
    auto goHome = [] {
        CommonPopup::ins()->Hide();
        Open(SCENE_HOME);
    };
    CommonPopup::Choices choices{{Translated("OK"), goHome}};
    // A button without an address is left out. The action holds its own copy of the address,
    // because it is called after this loop has ended.
    for (auto& [label, address] : {std::pair("Contact Us", GameConfig::DISCORD_URL), {"Use VPN", GameConfig::GUIDE_USE_VPN_URL}})
        if (!address.empty()) choices.push_back({Translated(label), [address] { OpenAddress(address); }});
    popup->ShowWithIcon("", message, popup->iconGame, choices, false);
}

bool SceneController::IsSceneCanGetRewardFromBannerAd(const std::string& scene) {
    // A scene that belongs to no play mode has no banner reward.
    const PlayMode* mode = PlayMode::OfScene(scene);
    return mode && mode->hasBannerReward;
}
