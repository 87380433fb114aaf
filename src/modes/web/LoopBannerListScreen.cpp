/*
 * Lists the web games and opens the one that is touched. The list comes from a configured address
 * or, if that yields no games, from a resource of the scene, and each game gets a banner cloned
 * from a template. A touch stores the game in Html5Game::chosen, gives an ad limited time, and
 * loads the game's scene.
 */
#include "modes/web/LoopBannerListScreen.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/data/Json.h"
#include "engine/platform/Analytics.h"
#include "flow/Interstitial.h"
#include "modes/web/Html5Game.h"
#include "modes/web/LoopGameBanner.h"
#include "songs/delivery/AssetClient.h"
#include "songs/delivery/FileDownloaderClient.h"

COMPONENT(LoopBannerListScreen, SceneController);

void LoopBannerListScreen::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(loopGameBanner))(FIELD(loopGameBannerParent))(FIELD(html5GameJson));
    fields.Command("GoBack", &LoopBannerListScreen::GoBack);
}

void LoopBannerListScreen::Start() {
    SceneController::Start();
    StartRoutine(LoadGamesRoutine());
    Interstitial::ShowUnawaited(true);
}

// ---- the list
// Reads an array or an object of games. Entries that aren't games are logged and left out.
static std::vector<Html5GameData> Read(const std::string& text, const std::string& where) {
    std::vector<Html5GameData> games;
    auto add = [&](const std::string&, Value game) {
        GameLog::Log("LoopBannerListScreen :: LoadHtml5Games :: html5GameData: ", game.Source());
        Html5GameData data;
        Result fits = FromJson(game, data);
        if (fits && !data.fileUrl.empty()) return games.push_back(std::move(data));
        // Two cases end here: the entry doesn't fit the fields, or it fits but names no page.
        // Either way the next entries are still read.
        LogError(where, ": ", fits ? "a game has no \"fileUrl\"" : fits.error);
    };
    Result read = ReadJson(text, [&](Value list, FieldReader&) {
        list.Each(add);
        // Entries of an array have no key, so an empty one is passed; add doesn't use it.
        for (std::size_t i = 0; list.IsList() && i < list.Size(); i++) add("", list[i]);
    });
    if (!read) LogError(where, ": ", read.error);
    return games;
}

Routine LoopBannerListScreen::LoadGamesRoutine() {
    games.clear();
    const std::string& address = GameConfig::HTML5_GAME_URL;
    if (!address.empty()) {
        Downloaded list = co_await AssetClient::Download({.address = address,
                                                          .file = FileDownloaderClient::GetLocalPath(address),
                                                          .hours = GameConfig::NUM_HOUR_EXPIRE_SONGDATA});
        if (list) games = Read(list.bytes, address);
    }
    // Reached with an empty list if no address is set, the download failed, or it held no usable
    // game.
    if (games.empty() && !html5GameJson.empty()) games = Read(Resources::ReadText(html5GameJson), html5GameJson);
    SetData(games);
}

void LoopBannerListScreen::SetData(const std::vector<Html5GameData>& shown) {
    for (auto& old : loopGameBannerParent->Children()) old->Destroy();
    for (const Html5GameData& game : shown) {
        auto* banner = loopGameBanner->object->Clone(loopGameBannerParent.Get())->Get<LoopGameBanner>();
        // The banner needs the screen in order to report a touch to OnClickBanner.
        banner->loopBannerListScreen = this;
        banner->SetData(game);
    }
}

// ---- opening a game
void LoopBannerListScreen::OnClickBanner(const Html5GameData& game) {
    // Only the first touch counts, as others may follow while the ad delays the scene.
    if (std::exchange(isOpening, true)) return;
    StartRoutine(OpenGameRoutine(game));
    Analytics::LogDesignEvent("Tunnix_Start:" + game.bannerText);
}

static Routine ShowAd() { co_await Interstitial::Show(true); }

// The game is taken by value, since the routine may outlast the banner's data.
Routine LoopBannerListScreen::OpenGameRoutine(Html5GameData game) {
    constexpr double PATIENCE = 10; // seconds for which an ad may delay the game
    // Must be set before the scene loads, because Html5Game::Start reads it.
    Html5Game::chosen = std::move(game);
    // The ad runs as a routine of its own, so the wait can be given up: begun at 100 seconds, it
    // ends with the ad or just after 110.
    RoutineHandle ad = StartRoutine(ShowAd());
    double latest = Time::real + PATIENCE;
    if (ad.IsRunning()) co_yield Until([=] { return !ad.IsRunning() || Time::real > latest; });
    LoadScene(SCENE_GAME_HTML5);
}
