/*
 * Stores how often songs were started, and posts three facts for the profile: the sum of all
 * songs' PP, the best song and the song started most often. Beside each fact, PlayerDataKeys holds
 * the value that was posted last, which decides whether a new post is needed. PostAll first fills
 * in the data of earlier players, then posts the facts one after the other.
 */
#include "online/PlayerInfoController.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/storage/BinaryFileStore.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/data/Number.h"
#include "online/board/LeaderboardClient.h"
#include "online/client/ApplicationClient.h"
#include "online/profile/PlayerInfoService.h"
#include <algorithm>

// ---- starts of songs
static std::string NumTimePlaySongTableKey() { return GameConfig::PLAYER_INFO_TABLE_KEY + "_NumTimePlaySongData"; }

ListPlayerPPData PlayerInfoController::GetNumTimePlaySongData() {
    // Without a stored list, counting begins with an empty one.
    return BinaryFileStore::Load<ListPlayerPPData>(NumTimePlaySongTableKey()).value_or(ListPlayerPPData());
}

void PlayerInfoController::SetListTimePlaySongData(const ListPlayerPPData& list) {
    BinaryFileStore::Save(list, NumTimePlaySongTableKey());
}

// Finds the song's entry, or adds one with a count of 0. The reference points into the list, so it
// must be used before the list grows again.
static PlayerPPData& CountOf(ListPlayerPPData& list, const std::string& song) {
    auto known = std::ranges::find(list.listPlayerPP, song, &PlayerPPData::songId);
    return known != list.listPlayerPP.end() ? *known : list.listPlayerPP.emplace_back(song, 0);
}

void PlayerInfoController::CountTimePlaySong(const std::string& song) {
    ListPlayerPPData list = GetNumTimePlaySongData();
    CountOf(list, song).pp++;
    SetListTimePlaySongData(list);
}

std::optional<PlayerPPData> PlayerInfoController::GetSongPlayMost() {
    // The list is copied into a variable because `most` points into it. Among songs with equal
    // counts, the one that entered the list first wins.
    auto list = GetNumTimePlaySongData().listPlayerPP;
    auto most = std::ranges::max_element(list, {}, &PlayerPPData::pp);
    return most == list.end() ? std::nullopt : std::optional(*most);
}

// ---- the profile
// Fills the profile of players who had performance points before there were profiles.
static Routine CheckAndUpdatePlayerStatisticsDataFromSongPPLeadeboard() {
    if (PlayerDataKeys::IsStatisticsFromPPInfo()) co_return;
    PlayerDataKeys::SetStatisticsFromPPInfo(true);
    std::vector<PlayerPPData> best = PlayerPPSystem::LoadTopPPList();
    if (best.empty())
        if (auto answer = co_await LeaderboardClient::GetPlayerPPLeaderboard(""))
            for (auto& row : answer->board) best.push_back({row.SongId(), ToInt(row.score)});
    // Read after the request, since the player may have played meanwhile.
    ListPlayerPPData counts = PlayerInfoController::GetNumTimePlaySongData();
    for (auto& play : best) {
        PlayerPPSystem::SaveSongBestPP(play.songId, play.pp);
        int& count = CountOf(counts, play.songId).pp;
        // A song with points must have been started at least once. A count of 0 becomes 1, and a
        // count of 5 stays.
        count = std::max(count, 1);
    }
    if (!best.empty()) PlayerInfoController::SetListTimePlaySongData(counts);
}

static RoutineOf<bool> Post(PlayerInfoRowType type, PlayerPPData what, const char* name) {
    bool isPosted = co_await PlayerInfoService::PostPlayerInfoRow(PlayerInfoRowData::Of(type, what.pp, what.songId));
    GameLog::Log("Post player ", name, isPosted ? " success" : " failed");
    co_return isPosted;
}

static Routine PostAll() {
    co_await CheckAndUpdatePlayerStatisticsDataFromSongPPLeadeboard();
    int total = PlayerPPSystem::GetAllSongPPSum();
    // The request is sent just when the total has grown: with 500 posted, 520 is sent and 500
    // isn't. The stored value changes after a successful post, so a failed one is tried again at
    // the next call.
    if (total > PlayerDataKeys::GetCloudTotalPPAllTime() && co_await Post(PlayerInfoRowType::TotalPP, {"", total}, "total pp"))
        PlayerDataKeys::SetCloudTotalPPAllTime(total);
    auto best = PlayerPPSystem::GetBestSongPP();
    if (best && best->pp > PlayerDataKeys::GetCloudMaxPPOfSong() &&
        co_await Post(PlayerInfoRowType::MaxPPOfSong, *best, "max pp song"))
        PlayerDataKeys::SetCloudMaxPPOfSong(best->pp);
    auto most = PlayerInfoController::GetSongPlayMost();
    // A favourite can't be ranked against the former one, so any other song is posted. More starts
    // of the same song cause no post.
    if (most && most->songId != PlayerDataKeys::GetCloudFavoriteSong() &&
        co_await Post(PlayerInfoRowType::FavoriteSong, *most, "favorite song"))
        PlayerDataKeys::SetCloudFavoriteSong(most->songId);
}

void PlayerInfoController::CheckAndUpdatePlayerInfoCloud() {
    // Shared by all calls, so that two rounds of posts don't run at the same time. A call during a
    // round does nothing.
    static RoutineHandle posting;
    if (!PlayerInfoService::IsPlayerInfoCloudEnable() || posting.IsRunning()) return;
    posting = ApplicationClient::Instance()->StartRoutine(PostAll());
}
