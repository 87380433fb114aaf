/*
 * Runs the start screen while the next scene loads behind it. Start opens a loading screen if the
 * song data is still on its way, and StartupRoutine then goes through the waits in order: scene,
 * ad question, opening ad, song data, intro. EnterGame lets the loaded scene take over. The
 * routines run side by side and meet in flags: `isOpenAdsSettled` ends the wait for the ad, while
 * `isStartupDone` and `isEnteredGame` keep a late ad from showing.
 */
#include "menus/home/HomeController.h"
#include "ads/ContextScreenManager.h"
#include "ads/promo/AdsBannerClient.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/util/SoundEffects.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "flow/AppOpenAds.h"
#include "flow/loading/SceneLoading.h"
#include "menus/home/GameIntroController.h"
#include "menus/hub/ModeSelectController.h"
#include "online/GeoCountry.h"
#include "songs/LevelController.h"
#include "songs/SongDataLoaderController.h"
#include "songs/SongSeries.h"
#include "stage/cosmetics/CustomObjectCacheManager.h"

COMPONENT(HomeController, SceneController);

void HomeController::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(textIntroPrefab));
    fields.Command("EnterGame", &HomeController::EnterGame);
}

// False without a loader, and also once AwaitSongData has given up and cleared `isAwaited`.
static bool IsSongDataOnItsWay() {
    auto& loader = SongDataLoaderController::ins;
    return loader && loader->isAwaited && !loader->isDownloadedSongData;
}

void HomeController::Wake() {
    SceneController::Wake();
    SettingController::SettingDefaultLanguage();
}

void HomeController::Start() {
    // Kept for StartupRoutine, since the data may arrive in the meantime: the loading screen
    // opened below still has to be closed by AwaitSongData.
    isReadyAtStart = !IsSongDataOnItsWay();
    SceneController::Start();
    SettingController::ApplySetting();
    if (textIntroPrefab && GameConfig::ENABLE_INTRO_TEXT > 0) textIntroPrefab->Clone(Scenes::Root());
    if (!isReadyAtStart) {
        SceneLoading::Instance()->StartLoading();
        SceneLoading::Instance()->ShowCustomLoadingText(Translated("Loading Config"));
        SceneLoading::Instance()->ShowProgress(0); // the bar must not move before the server has answered
    }
    StartRoutine(StartupRoutine());
}

// ---- loading, while the player looks at the screen
Routine HomeController::StartupRoutine() {
    // The limit counts from here, so the other waits use it up too: with a limit of 10 and 6 spent
    // on them, 4 remain for the song data.
    double latestSongData = Time::real + GameConfig::TIME_WAIT_LOAD_SONG_DATA;
    bool hasTutorialFailed = PlayerDataKeys::isPlayingTutorial; // the first song couldn't be opened, so the player is back here
    PlayerDataKeys::isPlayingTutorial = false;
    nextScene = hasTutorialFailed ? SCENE_MODE_SELECT() : ChooseFirstScene();
    // The ad and the intro come once per session, not each time the player returns to this screen.
    if (PlayerDataKeys::isFirstOpenInSession) {
        PlayerDataKeys::isFirstOpenInSession = false;
        PlayerDataKeys::IncrementGamePlayCount();
        StartRoutine(LoadAndShowOpenAds());
        if (auto& intro = GameIntroController::ins) intro->PreloadGameIntro();
    } else {
        // No ad is being loaded, so the wait below must not run until its time limit.
        isOpenAdsSettled = true;
    }
    if (PlayerDataKeys::GetCountryCode().empty()) StartRoutine(FindCountry());

    // The scene is only prepared here; it takes over when EnterGame sets `mayActivate`.
    if (LoadInBackground(nextScene)) co_yield Until([this] { return sceneLoadOperation->progress >= 0.9f; });
    // Comes before the wait for the ad, so the time the player takes to answer isn't taken from
    // the ad's time.
    co_yield Until([] { return !ContextScreenManager::ins || !ContextScreenManager::ins->IsAsking(); });
    for (float waited = 0; waited < GameConfig::TIME_WAIT_LOAD_APP_OPEN_ADS && !isOpenAdsSettled; waited += Time::dt)
        co_yield NextFrame();
    if (!isReadyAtStart) co_await AwaitSongData(latestSongData);
    CustomObjectCacheManager::Instance()->PreloadAll();
    isStartupDone = true;
    // The count went up above, so a player whose count has just become 1 gets no banner yet.
    if (PlayerDataKeys::GetGamePlayCount() > 1 && nextScene == SCENE_MODE_SELECT()) AdsBannerClient::Load();
    if (!PlayerDataKeys::IsAppVersionLogged()) Analytics::LogDesignEvent("Application:Version:" + GameConfig::GAME_VERSION_STR);
    co_await ShowIntro();
}

Routine HomeController::ShowIntro() {
    Ref<GameIntroController> intro = GameIntroController::ins;
    if (!intro || !intro->HasGameIntroAvailable()) co_return;
    // The intro can be gone after the wait, so it is tested inside the condition and again below.
    co_yield Until([this, intro] { return !intro || intro->IsPreloaded() || isEnteredGame; });
    if (intro) intro->PlayGameIntro();
}

// The menu, unless the player has neither played nor skipped the first song yet.
std::string HomeController::ChooseFirstScene() const {
    const LevelController& level = *LevelController::ins;
    const std::string& tutorial = GameConfig::TUTORIAL_SONG_ID;
    bool isWanted = GameConfig::IS_GO_TO_SCENE_GAME_IN_FIRST_TIME == 1 && !tutorial.empty();
    SongRef first = isWanted ? level.GetSongByIndex(level.GetCurrentSongIndex(tutorial)) : SongRef();
    if (!first || PlayerDataKeys::IsWeekCompleted(GameMode::StoryMode, first->weekId)) return SCENE_MODE_SELECT();
    // The play is set up now, before the player enters, because the name of the scene is read from
    // it.
    SongSeries::ins->StartGame(GameMode::FreePlay, first->id);
    return CurrentPlay::ins->GetSceneGameName();
}

Routine HomeController::LoadAndShowOpenAds() {
    bool isLoaded = co_await AppOpenAds::Load();
    // Set even if loading failed, so that StartupRoutine doesn't wait any longer.
    isOpenAdsSettled = true;
    if (isLoaded && !isStartupDone && !isEnteredGame) AppOpenAds::ShowIfAvailable();
}

Routine HomeController::FindCountry() {
    // An empty answer isn't stored, so the next start asks again.
    if (std::string code = co_await GeoCountry::GetCurrentGeoCountry(); !code.empty()) PlayerDataKeys::SetCountryCode(code);
}

// ---- waiting for the latest list of songs
Routine HomeController::AwaitSongData(double latest) {
    // The button holds a Ref rather than a bare pointer, as it may be pressed when this controller
    // is gone.
    SceneLoading::Instance()->ShowCustomLoadingTextWithSkipButton(
        Translated("Loading Song Data"),
        [me = Ref<HomeController>(this)] {
            if (me) me->AskToSkipSongData();
        },
        false);
    co_yield Until([this, latest] {
        if (isSkipDownloadSongData || !IsSongDataOnItsWay()) return true;
        // The time limit is held off while the player is deciding, so the question doesn't vanish
        // under their finger.
        bool isTooLate = Time::real > latest && !(skipQuestion && CommonPopup::ins()->IsOpen());
        if (isTooLate) SongDataLoaderController::ins->isAwaited = false;
        return isTooLate;
    });
    // The data can arrive while the question is still open; its answer no longer matters then.
    if (skipQuestion) CommonPopup::ins()->Hide(*skipQuestion);
    EndLoading();
}

void HomeController::AskToSkipSongData() {
    CommonPopup* popup = CommonPopup::ins();
    skipQuestion = popup->Show(
        "", Translated("Skip download data will be missing latest song or character data, are you sure?"),
        {{Translated("Yes"), this, &HomeController::SkipSongData}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}

void HomeController::SkipSongData() {
    CommonPopup::ins()->Hide();
    // Only sets the flag; the condition in AwaitSongData sees it, ends the wait and closes the
    // loading screen.
    isSkipDownloadSongData = true;
}

// ---- leaving the start screen
void HomeController::EnterGame() {
    // A second tap, or a link after a tap, must not start the change of scene again.
    if (isEnteredGame) return;
    isEnteredGame = true;
    // Without a usable background load the menu is opened directly, even if a song was to come
    // first.
    if (!sceneLoadOperation || sceneLoadOperation->isDropped) return LoadScene(SCENE_MODE_SELECT());
    SoundEffects::Play("clickText");
    if (nextScene != SCENE_MODE_SELECT()) {
        // If the song can't be opened and the player ends up here again, StartupRoutine finds this
        // set and chooses the menu.
        PlayerDataKeys::isPlayingTutorial = true;
        SceneLoading::Instance()->StartLoading(); // this loading screen stays until the song's stage is loaded
    }
    sceneLoadOperation->mayActivate = true;
}

void HomeController::OnLoadFreePlayScene(const std::string& screenType, const std::string& screenId) {
    // Set before EnterGame, so that the link is in place when the menu opens.
    ModeSelectController::link = {screenType, screenId};
    EnterGame();
}

void HomeController::GoBack() {
    // Once the next scene has been called for, going back is ignored.
    if (!isEnteredGame) SceneController::GoBack();
}
