#include "online/board/BoardPosts.h"
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "engine/PerRun.h"
#include "online/PlayerInfoController.h"
#include "online/board/GameModeLeaderboard.h"
#include "online/board/LeaderboardClient.h"
#include "online/client/ApplicationClient.h"
#include "online/client/BackendService.h"
#include "online/profile/CustomAvatars.h"
#include <algorithm>

static bool isNextRoundWanted = PerRun(isNextRoundWanted, false);
static RoutineHandle posting;

// The player's present name and avatar. One post with a new name or avatar changes them on all boards, so scores are posted again
// until one has arrived.
static std::string Who() { return LeaderboardPlayer::Current().UserKey(); }
static bool IsWhoPosted() { return PlayerDataKeys::GetPostedWho() == Who(); }

static Routine PostSongs() {
    constexpr GameMode MODE = GameMode::FreePlay; // songs have one board, which story and free play share
    for (auto& song : std::vector(LevelContext::listSong))
        for (auto& event : LevelContext::Events()) {
            std::string item = event + song.id;
            int best = PlayerDataKeys::GetHighScore(MODE, item);
            if (song.week < 1 || best < 1 || (IsWhoPosted() && PlayerDataKeys::IsHighScorePosted(MODE, item, best))) continue;
            std::string who = Who();
            if (!co_await LeaderboardClient::PostSongScore(song.id, MODE, best)) continue;
            PlayerDataKeys::SetPostedHighScore(MODE, item, best);
            PlayerDataKeys::SetPostedWho(who);
        }
}

// In a story, the points of a whole series count; in other modes, the best song.
static int BestOf(GameMode mode) {
    if (PlayMode::Of(mode).isStory) return PlayerDataKeys::GetHighScore(mode, "mode-story");
    int best = 0;
    for (auto& song : LevelContext::listSong)
        if (song.week > 0) best = std::max(best, PlayerDataKeys::GetHighScore(mode, song.id));
    return best;
}

static Routine PostModes() {
    for (GameMode mode : GameModeLeaderboard::Modes()) {
        std::string who = Who();
        if (!IsWhoPosted()) PlayerDataKeys::SetPostedModeScore(mode, 0);
        if (co_await GameModeLeaderboard::GetLeaderboard(mode).PostScore(BestOf(mode))) PlayerDataKeys::SetPostedWho(who);
    }
}

static Routine PostPP() {
    for (auto& play : PlayerPPSystem::LoadTopPPList())
        if (play.pp > PlayerDataKeys::GetPostedPP(play.songId) && co_await LeaderboardClient::PostPlayerPP(play))
            PlayerDataKeys::SetPostedPP(play.songId, play.pp);
    int total = PlayerPPSystem::GetTotalPP();
    if (total > PlayerDataKeys::GetPostedTotalPP() && co_await LeaderboardClient::PostTotalPP(total))
        PlayerDataKeys::SetPostedTotalPP(total);
}

// Restoring a backup gives the player their earlier id back, with its places on the boards. The places of the id that they had
// meanwhile must go.
static Routine LeaveFormerPlaces() {
    std::string former = PlayerDataKeys::GetFormerId();
    if (former.empty() || !co_await LeaderboardClient::LeaveBoards(former)) co_return;
    PlayerDataKeys::SetFormerId("");
    for (GameMode mode : GameModeLeaderboard::Modes()) GameModeLeaderboard::GetLeaderboard(mode) = {}; // to be fetched anew
}

static Routine PostAll() {
    while (std::exchange(isNextRoundWanted, false)) {
        co_await LeaveFormerPlaces();
        co_await CustomAvatars::Upload(); // comes first, since posts name the avatar
        if (LeaderboardClient::IsSongLeaderboardEnable()) co_await PostSongs();
        co_await PostModes();
        if (PlayerPPSystem::IsPPRankingEnabled()) co_await PostPP();
        PlayerInfoController::CheckAndUpdatePlayerInfoCloud();
    }
}

RoutineHandle BoardPosts::Post() {
    if (!BackendService::IsSwitchedOn() || !ProfileStorage::HasPlayerName()) return {};
    isNextRoundWanted = true;
    if (!posting.IsRunning()) posting = ApplicationClient::Instance()->StartRoutine(PostAll());
    return posting;
}
