/*
 * Builds the requests for game mode boards, song boards and performance point boards, and hands
 * them to one of two backend functions, each with its own path and token. Song and performance
 * point boards share one function, which tells them apart by a key made from the game's id and
 * what the board is about. Reading and posting must build that key in the same way, so both go
 * through the same helpers. Functions for these boards check their switch in the configuration
 * first and then wait for the backend; the game mode functions rely on the check inside
 * BackendService.
 */
#include "online/board/LeaderboardClient.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "online/client/BackendService.h"
#include <algorithm>
#include <cmath>

// These must outlive every request, because the Get and Post routines go on using the service's
// token and functions while they run. As constants of the file they do.
static constexpr BackendService MODE_BOARDS{"/leaderboard", "BACKEND_TOKEN"},
    SONG_BOARDS{"/songLeaderboard", "BACKEND_SONG_TOKEN"};

// ---- the keys of boards
static std::string SongBoard(const std::string& song, GameMode mode) {
    // The mode is part of the key, so a song has a separate board for each game mode.
    return Join(GameConfig::APPLICATION_ID, "_", NameOf(mode), "_", song);
}

static std::string TotalPPBoard() { return Join(GameConfig::APPLICATION_ID, "_", GameConfig::PP_RANKING_TABLE_KEY); }

static std::string PlayerPPBoard(const std::string& player) {
    // The key extends that of the total board by a player's id. An empty id means this device's
    // player, which is how PostPlayerPP reaches its own board.
    return Join(TotalPPBoard(), "_", player.empty() ? Device::Id() : player);
}

// ---- what is posted
namespace {
struct PostGameModeScoreRequest {
    std::string gameModeName;
    GameMode gameMode{};

    struct Player {
        std::string name, playerId, gamePackageId, avatarId;

        void Describe(Fields& fields) { fields(FIELD(name))(FIELD(playerId))(FIELD(gamePackageId))(FIELD(avatarId)); }
    } player;

    int score = 0;

    void Describe(Fields& fields) { fields(FIELD(gameModeName))(FIELD(gameMode))(FIELD(player))(FIELD(score)); }
};

struct PostRowRequest : ExtendedRequest {
    std::string userKey, leaderboardKey;
    int value = 0;

    void Describe(Fields& fields) {
        // This Describe hides the one it inherits, so it has to call it, or the sender's fields
        // would be missing from the JSON. The requests derived from this one continue the chain in
        // the same way.
        ExtendedRequest::Describe(fields);
        fields(FIELD(userKey))(FIELD(leaderboardKey))(FIELD(value));
    }
};

struct PostSongScoreRequest : PostRowRequest {
    GameMode gameMode{};

    void Describe(Fields& fields) {
        PostRowRequest::Describe(fields);
        fields(FIELD(gameMode));
    }
};

struct PostPPRequest : PostRowRequest {
    int maxRank = 0; // most rows in the answer

    void Describe(Fields& fields) {
        PostRowRequest::Describe(fields);
        fields(FIELD(maxRank));
    }
};

struct LeaveRequest {
    std::string playerId;

    void Describe(Fields& fields) { fields(FIELD(playerId)); }
};

struct AnyAnswer { // reads nothing: whatever isn't a refusal will do
    void Describe(Fields&) {}
};
} // namespace

// Takes the request by value, so the routine has its own copy while it waits. The result is false
// if there was no usable answer or if the body says that `success` is false, which CheckAnswer
// finds even though AnyAnswer reads no fields.
template <class T> static RoutineOf<bool> Post(T request) {
    co_return (co_await SONG_BOARDS.Post<AnyAnswer>("/leaderboard", request)).has_value();
}

// ---- game modes
LeaderboardClient::Answer<GameModeBoard> LeaderboardClient::GetGameModeLeaderboard(GameMode mode) {
    // Made just for its constructor, which fills in the sender's fields; here they travel in the
    // query instead of a JSON body.
    ExtendedRequest sender;
    return MODE_BOARDS.Get<GameModeBoard>("/", {{"os", sender.os},
                                                {"deviceId", sender.deviceId},
                                                {"gamePackageId", sender.gamePackageId},
                                                {"gameModeName", std::string(NameOf(mode))}});
}

LeaderboardClient::Answer<GameModeBoard> LeaderboardClient::PostGameModeScore(GameMode mode, int score) {
    LeaderboardPlayer who = LeaderboardPlayer::Current();
    // The mode goes out twice, as a name and as a value. The inner braces fill Player in the order
    // of its fields, so that order must not change without this line.
    return MODE_BOARDS.Post<GameModeBoard>(
        "/player", PostGameModeScoreRequest{
                       std::string(NameOf(mode)), mode, {who.name, who.playerId, who.gamePackageId, who.avatarId}, score});
}

// ---- songs
bool LeaderboardClient::IsSongLeaderboardEnable() {
    // Both conditions are needed: the setting for song boards and the backend as a whole.
    return GameConfig::IS_ENABLE_SONG_LEADERBOARD >= 1 && BackendService::IsSwitchedOn();
}

LeaderboardClient::Answer<PlayerBoard> LeaderboardClient::GetSongLeaderboard(std::string song, GameMode mode) {
    // An answer made from nullopt has isRefused false, so a caller can tell a switched-off board
    // from a token that the backend rejects.
    if (!IsSongLeaderboardEnable()) co_return std::nullopt;
    co_return co_await SONG_BOARDS.Get<PlayerBoard>("/leaderboard", {{"leaderboardKey", SongBoard(song, mode)},
                                                                     {"deviceId", Device::Id()},
                                                                     {"before", Join(GameConfig::NUM_PLAYER_PP_BEFORE)}});
}

RoutineOf<bool> LeaderboardClient::PostSongScore(std::string song, GameMode mode, int score) {
    if (!IsSongLeaderboardEnable()) co_return false;
    PostSongScoreRequest request;
    // The row's key holds id, name and avatar, which LeaderboardPlayer takes apart again when the
    // board is read.
    request.userKey = LeaderboardPlayer::Current().UserKey();
    request.leaderboardKey = SongBoard(song, mode);
    request.value = score;
    request.gameMode = mode;
    LogInfo("PostSongScore ", ToPrettyJson(request));
    co_return co_await Post(request);
}

// ---- performance points
LeaderboardClient::Answer<PlayerBoard> LeaderboardClient::GetTotalPPLeaderboard() {
    if (!PlayerPPSystem::IsPPRankingEnabled()) co_return std::nullopt;
    co_return co_await SONG_BOARDS.Get<PlayerBoard>("/leaderboard", {{"leaderboardKey", TotalPPBoard()},
                                                                     {"deviceId", Device::Id()},
                                                                     {"top", Join(GameConfig::TOP_PLAYER_PP_RANKING)},
                                                                     {"before", Join(GameConfig::NUM_PLAYER_PP_BEFORE)}});
}

RoutineOf<bool> LeaderboardClient::PostTotalPP(int total) {
    if (!PlayerPPSystem::IsPPRankingEnabled()) co_return false;
    PostPPRequest request;
    request.userKey = LeaderboardPlayer::Current().UserKey();
    request.leaderboardKey = TotalPPBoard();
    // On these boards the value is a number of performance points, where PostSongScore sends a
    // score.
    request.value = total;
    request.maxRank = GameConfig::TOTAL_PLAYER_PP_RANKING;
    LogInfo("PostTotalPP ", ToPrettyJson(request));
    co_return co_await Post(request);
}

LeaderboardClient::Answer<SongPPBoard> LeaderboardClient::GetPlayerPPLeaderboard(std::string player) {
    if (!PlayerPPSystem::IsPPRankingEnabled()) co_return std::nullopt;
    co_return co_await SONG_BOARDS.Get<SongPPBoard>(
        "/leaderboard", {{"leaderboardKey", PlayerPPBoard(player)}, {"top", Join(GameConfig::TOP_PP_EACH_PLAYER)}});
}

RoutineOf<bool> LeaderboardClient::PostPlayerPP(PlayerPPData play) {
    if (!PlayerPPSystem::IsPPRankingEnabled()) co_return false;
    PostPPRequest request;
    // "_" separates the parts of the key built below, so the song's id must not contain it:
    // "my_song" goes out as "my+song". LeaderboardSongPP::SongId turns it back, which means that a
    // "+" in an id would come back as "_".
    std::ranges::replace(play.songId, '_', '+');
    request.deviceId = play.songId; // on the board of a player's songs, rows have the ids of songs
    // The order of song, difficulty, greatest points and speed is the one in which
    // LeaderboardSongPP reads the parts. The speed is rounded to one decimal, so 1.25 becomes
    // 12.5, then 13, then 1.3, and plays at nearly the same speed get the same key.
    request.userKey = Join(play.songId, "_", int(play.difficulty), "_", play.cappedMaxPP, "_", std::round(play.speed * 10) / 10);
    request.leaderboardKey = PlayerPPBoard("");
    request.value = play.pp;
    // The same limit as `top` in GetPlayerPPLeaderboard.
    request.maxRank = GameConfig::TOP_PP_EACH_PLAYER;
    LogInfo("PostPlayerPP ", ToPrettyJson(request));
    co_return co_await Post(request);
}

// ---- all boards
RoutineOf<bool> LeaderboardClient::LeaveBoards(std::string player) {
    // Goes through the function for game modes and its token, although it concerns the other
    // boards as well.
    co_return (co_await MODE_BOARDS.Post<AnyAnswer>("/leave", LeaveRequest{player})).has_value();
}
