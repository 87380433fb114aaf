#pragma once
#include "engine/Fields.h"

// A row of a board. A player's name and avatar come packed into the key, "ID_NAME_AVATAR", or in fields of their own. For this
// device's player, the present name and avatar are shown at once. Names may contain anything, so show them as plain text.
struct LeaderboardPlayer {
    std::string name, playerId, gamePackageId, avatarId;
    double score = 0;
    int index = 0; // the player's place, from 1 on

    std::string PlayerId() const; // id of the player's device
    std::string Name() const;
    std::string AvatarId() const;
    bool IsMainPlayer() const; // this device's player

    static LeaderboardPlayer Current(); // this device's player, as others see them
    std::string UserKey() const;        // packed as "ID_NAME_AVATAR"

    void Describe(Fields& fields) {
        fields(FIELD(name))(FIELD(playerId))(FIELD(gamePackageId))(FIELD(avatarId))(FIELD(score))(FIELD(index));
    }
};

// A row of one player's best songs. Its key is "SONG_DIFFICULTY_MAXPP_SPEED", with "+" for each "_" of the song's id.
struct LeaderboardSongPP {
    std::string playerId;
    float score = 0; // performance points
    int index = 0;

    std::string SongId() const;
    int GameDifficult() const;
    int MaxScore() const; // points for a play without a mistake; 0: unknown
    std::string Speed() const;

    void Describe(Fields& fields) { fields(FIELD(playerId))(FIELD(score))(FIELD(index)); }
};
