#pragma once
#include "engine/Component.h"

class SongLeaderboardController;
class SongUI;

// Songs that the player may like after the last one. The list is filled when it is first opened.
class RecommendedSongs : public Component {
public:
    Ref<SongUI> songTemplate; // template of a row; the list's rows appear in the template's place
    Ref<SongLeaderboardController> songLeaderboardController;

    void Describe(Fields& fields) override { fields(FIELD(songTemplate))(FIELD(songLeaderboardController)); }
    void Start() override;
};
