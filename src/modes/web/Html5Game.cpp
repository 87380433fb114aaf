/*
 * Runs a web page as a game inside a scene. Start launches a routine that finds or downloads the
 * page, opens it, waits until it is seen, and then sends it the volume and the start script.
 * Meanwhile Update pauses the page behind ads and leaves if the web view fails. Messages from the
 * page store the best score and count rounds towards the next ad. Once isLeaving is set, failures
 * of the view and further rounds are ignored.
 */
#include "modes/web/Html5Game.h"
#include "ads/AdsManager.h"
#include "ads/Banner.h"
#include "audio/AudioManager2.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/data/Files.h"
#include "flow/Interstitial.h"
#include "flow/loading/SceneLoading.h"
#include "modes/web/WebPicture.h"
#include "songs/delivery/AssetClient.h"
#include "songs/delivery/FileDownloaderClient.h"

COMPONENT(Html5Game, SceneController);

void Html5Game::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(webView))(FIELD(html5GameData))(FIELD(jsStartGame));
    fields.Command("OnGoToHome", &Html5Game::OnGoToHome);
}

void Html5Game::Start() {
    SceneController::Start();
    // A game touched in the list replaces the one that the scene brings along.
    if (chosen) html5GameData = *chosen;
    AudioManager2::Instance()->StopBGM();
    Banner::Hide();
    StartRoutine(LoadGameRoutine());
}

// Brings back the banner that Start has hidden, whichever way the scene ends.
void Html5Game::OnDestroyed() { Banner::Show(); }

// ---- opening the page
static void ShowDownload(float part) {
    SceneLoading::Instance()->ShowCustomLoadingText(Join(Translated("Downloading map"), "...", int(part * 100), '%'));
}

// The path of the page's file; empty: it isn't available. Pages that came with the game are never copied, so that they match its
// version.
RoutineOf<std::string> Html5Game::GetPage() {
    const std::string& page = html5GameData.fileUrl;
    if (html5GameData.isStreamming)
        co_return Files::StaysInside(page) && Resources::Exists(page) ? Join(Resources::Folder(), '/', page) : "";
    std::string file = FileDownloaderClient::GetLocalPath(page);
    if (file.empty()) co_return "";
    // The outcome of the download isn't looked at; what counts below is whether the file exists.
    co_await AssetClient::Download(
        {.address = page, .file = file, .hours = GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA, .onProgress = ShowDownload});
    co_return Files::Exists(file) ? *Files::PathOf(file) : "";
}

Routine Html5Game::LoadGameRoutine() {
    constexpr float PATIENCE = 15; // seconds in which a page has to open
    std::string page = co_await GetPage();
    if (page.empty()) co_return GoToList(Translated("This game can't be loaded."));
    GameLog::Log("Load URL: ", page);
    SceneLoading::Instance()->ShowCustomLoadingText(Translated("Loading webview"));
    webView->Open(page);
    WebView& view = *webView->view;
    view.onMessage = [this](const std::string& address) { OnUrlSchemeMatch(address); };
    float all = SettingController::CurrentVolume();
    // Volumes are relative to their defaults: a music volume at its default gives 1 times the
    // overall volume, half of it gives 0.5 times.
    float music = all * AudioManager2::musicVolume() / AudioManager2::DEFAULT_MUSIC_VALUE;
    float effects = all * AudioManager2::sfxVolume() / AudioManager2::DEFAULT_VOLUME_VALUE;
    if (music == 0 && effects == 0) view.Mute(); // some pages ignore the volume that is set below
    for (float waited = 0; view.GetState() != WebView::OPEN || !webView->IsSeen();) {
        if (waited > PATIENCE) co_return GoToList(Translated("This game can't be loaded."));
        co_yield NextFrame();
        // Time spent behind an ad or in the background doesn't use up the patience.
        if (!webView->IsPaused()) waited += Time::realDt;
    }
    // The optional call lets pages without a setVolume function pass without an error.
    RunScript(Join("globalThis.setVolume?.(", music, ", ", effects, ")"));
    EndLoading();
    // The best score is put into the script before the wait of one second, not after it.
    co_await RunScriptAfter(TextUtility::FillIn(jsStartGame, {Join(html5GameData.Best()())}), 1);
}

// The script is taken by value, because it has to outlast the wait.
Routine Html5Game::RunScriptAfter(std::string script, float seconds) {
    co_yield Seconds(seconds);
    RunScript(script);
}

void Html5Game::RunScript(const std::string& script) {
    webView->view->Run(script, [](const std::string& result, const std::string& error) {
        if (error.empty())
            GameLog::Log("Javascript was executed successfully. Result: ", result);
        else
            GameLog::Log("Could not run javascript. Error: ", error);
    });
}

// ---- while the page is open
void Html5Game::Update() {
    // There is no view to ask until the page has been opened. After GoToList, isLeaving keeps the
    // same failure from being reported in every frame.
    if (!webView->view || isLeaving) return;
    webView->SetPaused(isInBackground || (AdsManager::ins && AdsManager::ins->IsShowing()));
    WebView::State state = webView->view->GetState();
    if (state != WebView::MISSING && state != WebView::BROKEN) return;
    bool isMissing = state == WebView::MISSING; // not a fault: the game may be installed without a web engine
    Log::Write(isMissing ? Log::INFO : Log::WARNING, Join(html5GameData.fileUrl, ": ", webView->view->Error()));
    GoToList(isMissing ? Translated("Little games need a web engine, and there is none on this device.")
                       : Translated("This game has broken off."));
}

void Html5Game::OnPaused(bool isAway) {
    isInBackground = isAway;
    if (isAway) webView->SetPaused(true); // Update may not run again before the game returns
}

// The only message that counts looks like "zuvo://tap?best=120".
void Html5Game::OnUrlSchemeMatch(const std::string& address) {
    GameLog::Log("Found a url scheme match : ", address);
    std::size_t scheme = address.find("://"), action = scheme + 3;
    if (scheme == address.npos || address.substr(action, address.find_first_of("/?#", action) - action) != "tap") return;
    constexpr std::string_view BEST = "?best=";
    if (std::size_t at = address.find(BEST); at != address.npos) {
        // A number that can't be read counts as 0. Only a higher score is stored, so the best one
        // never falls.
        int best = ParseNumber<int>(address.substr(at + BEST.size())).value_or(0);
        if (best > html5GameData.Best()()) html5GameData.Best().Set(best);
    }
    // A score that arrives while leaving is still kept, but the round no longer counts and can't
    // bring up an ad.
    if (!isLeaving) OnTapScreen();
}

void Html5Game::OnTapScreen() {
    GameLog::Log("OnTapScreen ", tapCount);
    // With a limit of 3, the first two rounds return here; the third resets the count and asks for
    // an ad.
    if (++tapCount < GameConfig::NUM_LOOP_CHARACTER_SHOW_ADS) return;
    tapCount = 0;
    Interstitial::ShowUnawaited(true);
}

// ---- leaving
void Html5Game::OnGoToHome() {
    // A second press while the scene is already changing does nothing.
    if (std::exchange(isLeaving, true)) return;
    if (webView->view) {
        // A page without this object only causes a logged error, and leaving goes on.
        RunScript("vm.runtime.stopAll()");
        webView->SetPaused(true);
    }
    LoadScene(SCENE_MODE_SELECT());
}

void Html5Game::GoToList(const std::string& why) {
    isLeaving = true;
    ChangeScene(PlayMode::OfScene(SCENE_GAME_HTML5)->menuScene);
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", why, {{Translated("OK"), popup, &CommonPopup::Hide}}, true);
}
