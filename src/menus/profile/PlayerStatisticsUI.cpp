/*
 * Fills the sheet with a player's figures, from this device for its own player and from the
 * backend for others. Open notes whose figures are wanted, and OnEnabled decides where they come
 * from. Figures that have arrived stay until another player is asked for, so opening the same
 * player again sends no request.
 */
#include "menus/profile/PlayerStatisticsUI.h"
#include "core/ui/Sheet.h"
#include "core/util/KeptTemplate.h"
#include "engine/Log.h"
#include "engine/draw/Text.h"
#include "engine/platform/Device.h"
#include "engine/ui/Image.h"
#include "menus/profile/PlayerFace.h"
#include "online/profile/PlayerStatisticsSummary.h"
#include "songs/LevelController.h"

COMPONENT(PlayerStatisticsUI, Component);

static const std::string UNKNOWN = "???";

void PlayerStatisticsUI::Describe(Fields& fields) {
    fields(FIELD(playerNameTxt))(FIELD(playerAvatarImg))(FIELD(totalPPTxt))(FIELD(maxPPOfSongTxt))(FIELD(favoriteSongTxt))(
        FIELD(maxPPOfSongDisc))(FIELD(favoriteSongDisc))(FIELD(busy))(FIELD(offline))(FIELD(refused));
}

void PlayerStatisticsUI::Open(const std::string& player, const std::string& name, const std::string& avatarId) {
    auto* shown = KeptTemplate<PlayerStatisticsUI>("profile/PlayerStatistics");
    if (!shown) return;
    // The figures of the player before are cleared at once, or they would stand under the new name
    // until the backend answers.
    if (shown->player != player) {
        shown->player = player;
        shown->isLoaded = false;
        shown->ShowSummary(PlayerStatisticsSummary({}));
    }
    // A sheet that is opened while it is still closing was never disabled, so OnEnabled has to be
    // called by hand.
    bool wasClosing = shown->IsActive();
    shown->Get<Sheet>()->Open();
    if (wasClosing) shown->OnEnabled();
    shown->playerNameTxt->text = name;
    shown->playerAvatarImg->Show(avatarId);
}

void PlayerStatisticsUI::OnEnabled() {
    // Ends the attempts for an earlier player, whose late answer would otherwise be shown as this
    // player's figures.
    StopRoutines();
    for (auto& news : {busy, offline, refused}) SetShown(news, false);
    if (player.empty() || player == Device::Id())
        ShowSummary(PlayerStatisticsSummary::Own());
    else if (!isLoaded)
        StartRoutine(LoadPlayerInfo(player));
}

Routine PlayerStatisticsUI::LoadPlayerInfo(std::string wanted) {
    constexpr double PAUSE = 5; // seconds until the next attempt
    // Only the first attempt shows `busy`. Later ones, five seconds after each failure, leave the
    // sign for offline or refused in place until the next answer.
    for (bool isFirst = true; !isLoaded; isFirst = false) {
        SetShown(busy, isFirst);
        auto table = co_await PlayerInfoService::GetPlayerInfoTable(wanted);
        isLoaded = table.has_value();
        if (table) ShowSummary(PlayerStatisticsSummary(table->board));
        SetShown(busy, false);
        SetShown(offline, !isLoaded && !table.isRefused);
        SetShown(refused, !isLoaded && table.isRefused);
        if (!isLoaded) co_yield RealSeconds(PAUSE);
    }
}

// ---- the figures
static void ShowSong(const PlayerPPData& play, Text& text, Image& disc, const std::string& more) {
    SongRef song = LevelController::ins->GetSong(play.songId);
    text.text = play.songId.empty() ? UNKNOWN : (song ? song->songName : play.songId) + more;
    SetShown(Ref<Image>(&disc), bool(song));
    if (song) disc.sprite = song->Picture();
}

void PlayerStatisticsUI::ShowSummary(const PlayerStatisticsSummary& summary) {
    totalPPTxt->text = summary.totalPP != 0 ? Join(summary.totalPP) : UNKNOWN;
    // A best song without points is treated as none.
    PlayerPPData best = summary.bestSong.pp > 0 ? summary.bestSong : PlayerPPData();
    ShowSong(best, *maxPPOfSongTxt, *maxPPOfSongDisc, Join(" - ", best.pp, " PP"));
    ShowSong(summary.favoriteSong, *favoriteSongTxt, *favoriteSongDisc, "");
}
