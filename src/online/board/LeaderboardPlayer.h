#pragma once
#include "engine/Fields.h"

// A row of a board. What the game shows of a player travels packed into his key, "ID_NAME_AVATAR", or in fields of its own. The
// player's own rows show what this device knows: a new name and picture count at once. Names come from anywhere: plain text.
struct LeaderboardPlayer {
    std::string name, playerId, gamePackageId, avatarId;
    double score = 0;
    int index = 0; // his place, from 1 on

    std::string PlayerId() const; // of his device
    std::string Name() const;
    std::string AvatarId() const;
    bool IsMainPlayer() const; // he who plays here

    static LeaderboardPlayer Current(); // he himself, as others see him
    std::string UserKey() const;        // his, packed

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
    int MaxScore() const; // the points of a play without a mistake; 0: nobody knows
    std::string Speed() const;

    void Describe(Fields& fields) { fields(FIELD(playerId))(FIELD(score))(FIELD(index)); }
};
