#pragma once
#include "engine/Component.h"

class Image;
class PlayerFace;
class Text;
struct PlayerStatisticsSummary;

// What a player shows of himself: his points, his best song and the one that he likes most. Lies on a sheet. Opened from
// anywhere, over all that is there, it asks for those of another one; without a network again and again, as long as somebody
// looks:
//
//     PlayerStatisticsUI::Open(player.PlayerId(), player.Name(), player.AvatarId());
//
// That is "profile/PlayerStatistics". The hub's "profile/Profile" shows the same of who plays here, which the device knows.
class PlayerStatisticsUI : public Component {
public:
    Ref<Text> playerNameTxt;
    Ref<PlayerFace> playerAvatarImg;
    Ref<Text> totalPPTxt, maxPPOfSongTxt, favoriteSongTxt;
    Ref<Image> maxPPOfSongDisc, favoriteSongDisc;
    Ref<SceneObject> busy, offline, refused; // as on boards

    static void Open(const std::string& player, const std::string& name, const std::string& avatarId);

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    Routine LoadPlayerInfo(std::string player);
    void ShowSummary(const PlayerStatisticsSummary& summary);

    std::string player; // empty: who plays here
    bool isLoaded = false;
};
