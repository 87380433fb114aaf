#pragma once
#include "engine/Fields.h"

// A row of a board. Some boards pack a player's id, name and avatar into `playerId`, as "ID_NAME_AVATAR"; the functions read both
// forms. Names may contain anything, so show them as plain text.
struct LeaderboardPlayer {
    std::string name, playerId, gamePackageId, avatarId;
    double score = 0;
    int index = 0; // the player's place, from 1 on

    std::string PlayerId() const;
    std::string Name() const;     // for this device's player the present name, even if the board has an older one
    std::string AvatarId() const; // for this device's player the present avatar, even if the board has an older one
    bool IsMainPlayer() const;    // whether this is the device's player

    static LeaderboardPlayer Current(); // the device's player, as others see them
    std::string UserKey() const;        // "ID_NAME_AVATAR"

    void Describe(Fields& fields) {
        fields(FIELD(name))(FIELD(playerId))(FIELD(gamePackageId))(FIELD(avatarId))(FIELD(score))(FIELD(index));
    }
};

// A row on the board of one player's best songs.
struct LeaderboardSongPP {
    std::string playerId; // packed as "SONG_DIFFICULTY_MAXPP_SPEED", with "+" for each "_" of the song's id
    float score = 0;      // performance points
    int index = 0;        // the song's place, from 1 on

    std::string SongId() const;
    int GameDifficult() const; // a DifficultMode
    int MaxScore() const;      // performance points for a play without a mistake; 0: unknown
    std::string Speed() const; // factor of the notes' usual speed

    void Describe(Fields& fields) { fields(FIELD(playerId))(FIELD(score))(FIELD(index)); }
};
