#pragma once
#include "engine/Component.h"

class Image;
class PlayerFace;
class Text;
struct PlayerStatisticsSummary;

// What others can see of a player: points, best song and favourite song. Belongs on a sheet. For other players it opens over any
// screen, and asks the backend until it answers or the player closes the sheet:
//
//     PlayerStatisticsUI::Open(player.PlayerId(), player.Name(), player.AvatarId());
//
// This opens "profile/PlayerStatistics". The hub's "profile/Profile" shows the player of this device, without the backend.
class PlayerStatisticsUI : public Component {
public:
    Ref<Text> playerNameTxt;
    Ref<PlayerFace> playerAvatarImg;
    Ref<Text> totalPPTxt, maxPPOfSongTxt, favoriteSongTxt;
    Ref<Image> maxPPOfSongDisc, favoriteSongDisc;
    Ref<SceneObject> busy;    // shown while the backend is asked
    Ref<SceneObject> offline; // shown if the backend can't be reached
    Ref<SceneObject> refused; // shown if the backend rejects the game's tokens

    static void Open(const std::string& player, const std::string& name, const std::string& avatarId);

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    Routine LoadPlayerInfo(std::string player);
    void ShowSummary(const PlayerStatisticsSummary& summary);

    std::string player;    // id of the player; empty: the player of this device
    bool isLoaded = false; // the backend has sent the figures of this player
};
