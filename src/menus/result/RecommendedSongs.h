#pragma once
#include "engine/Component.h"

class SongLeaderboardController;
class SongUI;

// Songs that the player may like after the last one. The list is filled when it is first opened.
class RecommendedSongs : public Component {
public:
    Ref<SongUI> songTemplate; // template; the songs appear in its place
    Ref<SongLeaderboardController> songLeaderboardController;

    void Describe(Fields& fields) override { fields(FIELD(songTemplate))(FIELD(songLeaderboardController)); }
    void Start() override;
};
