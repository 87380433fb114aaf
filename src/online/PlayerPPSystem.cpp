/*
 * Computes the PP of plays and keeps two stored lists with one entry for each song. The short list
 * is JSON text, limited to TOP_PP_EACH_PLAYER songs and sorted from the best down, which
 * GetTotalPP relies on. The list of all songs is a file without limit or order. Keep offers a play
 * to both, and each change loads the whole list, alters it and stores it again.
 */
#include "online/PlayerPPSystem.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/BinaryFileStore.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/data/Number.h"
#include <algorithm>
#include <cmath>
#include <numeric>

using List = std::vector<PlayerPPData>;

bool PlayerPPSystem::IsPPRankingEnabled() { return GameConfig::PP_RANKING_ENABLE >= 1 && GameConfig::IS_CALL_API_REQUEST > 0; }
bool PlayerPPSystem::IsPPGameMode(GameMode mode) { return PlayMode::Of(mode).hasPP; }

// ---- a play
float PlayerPPSystem::GetDifficultyPPRatio(DifficultMode difficulty) {
    switch (difficulty) {
    case DifficultMode::easy: return GameConfig::MAX_PP_RATIO_EASY;
    case DifficultMode::normal: return GameConfig::MAX_PP_RATIO_NORMAL;
    case DifficultMode::hard: return GameConfig::MAX_PP_RATIO_HARD;
    default: return GameConfig::MAX_PP_RATIO_HELL;
    }
}

int PlayerPPSystem::EstimateMaxPP(float length, float speedRatio, float averageGap, int bonus) {
    constexpr float BASE = 3;
    // A gap of 0 means that it is unknown or there are no pairs of notes, and must not be divided
    // by.
    float density = averageGap > 0 ? 1 / averageGap : 0; // notes a second
    // 120 seconds at usual speed with a gap of 0.5 and no bonus give (2 + 1 + 3 + 2) * 10 = 80.
    return int(std::ceil((length / 60 + speedRatio + BASE + density + bonus) * 10));
}

int PlayerPPSystem::ComputePlayPP(int maxCombo, int noteCount, float accuracy, int cappedMaxPP) {
    if (noteCount <= 0) return 0;
    // A combo of 300 out of 400 notes at 90 percent, with a maximum of 80, gives 54. `accuracy` is
    // a float, so the divisions keep their fractions until the result is rounded up.
    return int(std::ceil(maxCombo * accuracy * cappedMaxPP / noteCount / 100));
}

// ---- the best songs
List PlayerPPSystem::LoadTopPPList() {
    ListPlayerPPData list;
    std::string text = PlayerDataKeys::GetCachedPlayerPPList();
    if (text.empty()) return {};
    if (Result read = FromJson(text, list); !read) LogError("the list of the best songs: ", read.error);
    return list.listPlayerPP;
}

void PlayerPPSystem::Keep(const PlayerPPData& play) {
    UpdateTopPP(play);
    SaveSongBestPP(play.songId, play.pp);
}

bool PlayerPPSystem::UpdateTopPP(const PlayerPPData& play) {
    if (play.pp < 1) return false;
    List list = LoadTopPPList();
    auto place = std::ranges::find(list, play.songId, &PlayerPPData::songId);
    // A new song must beat the weakest entry of a full list: if that has 40 PP, 50 replaces it and
    // 40 is turned away. A known song is compared with its own entry, so it doesn't appear twice.
    if (place == list.end() && int(list.size()) >= GameConfig::TOP_PP_EACH_PLAYER)
        place = std::ranges::min_element(list, {}, &PlayerPPData::pp);
    if (place == list.end())
        list.push_back(play);
    else if (place->pp < play.pp)
        *place = play;
    else
        return false;
    std::ranges::sort(list, std::greater(), &PlayerPPData::pp);
    PlayerDataKeys::SetCachedPlayerPPList(ToJson(ListPlayerPPData{list}));
    return true;
}

int PlayerPPSystem::GetTotalPP() {
    List list = LoadTopPPList();
    int total = 0;
    int share = 100; // percent of a song's PP that count
    // Shares are rounded up: songs with 100 and 81 PP give 100 + 77 = 177. The share reaches 0
    // after 20 songs, so later ones add nothing.
    for (int i = 0; i < std::min(GameConfig::TOP_PP_EACH_PLAYER, int(list.size())) && share > 0; i++, share -= 5)
        total += (share * list[i].pp + 99) / 100;
    return total;
}

// ---- all songs
static std::string AllSongsFile() { return GameConfig::PP_RANKING_TABLE_KEY + "_AllSongPP"; }

ListPlayerPPData PlayerPPSystem::LoadAllSongPPList() {
    return BinaryFileStore::Load<ListPlayerPPData>(AllSongsFile()).value_or(ListPlayerPPData());
}

void PlayerPPSystem::SaveAllSongPPList(const ListPlayerPPData& list) { BinaryFileStore::Save(list, AllSongsFile()); }

void PlayerPPSystem::SaveSongBestPP(const std::string& song, int pp) {
    ListPlayerPPData list = LoadAllSongPPList();
    auto known = std::ranges::find(list.listPlayerPP, song, &PlayerPPData::songId);
    if (known == list.listPlayerPP.end())
        list.listPlayerPP.push_back({song, pp});
    else if (known->pp < pp)
        known->pp = pp;
    else
        return;
    SaveAllSongPPList(list);
}

int PlayerPPSystem::GetAllSongPPSum() {
    List list = LoadAllSongPPList().listPlayerPP;
    // Summed as a double, since the sum of a long list could overflow an int.
    return ToInt(std::accumulate(list.begin(), list.end(), 0., [](double sum, auto& song) { return sum + song.pp; }));
}

std::optional<PlayerPPData> PlayerPPSystem::GetBestSongPP() {
    List list = LoadAllSongPPList().listPlayerPP;
    auto best = std::ranges::max_element(list, {}, &PlayerPPData::pp);
    return best == list.end() ? std::nullopt : std::optional(*best);
}
