#pragma once
#include "engine/Component.h"

class SongLeaderboardController;
class SongUI;

// What the player may like after the last song. It is made when it is first looked at.
class RecommendedSongs : public Component {
public:
    Ref<SongUI> songTemplate; // stands where the songs come
    Ref<SongLeaderboardController> songLeaderboardController;

    void Describe(Fields& fields) override { fields(FIELD(songTemplate))(FIELD(songLeaderboardController)); }
    void Start() override;
};
