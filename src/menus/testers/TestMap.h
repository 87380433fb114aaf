#pragma once
#include "flow/SceneController.h"

struct SongRef;

// For testers: plays a song that is newly downloaded from the content server, on any stage.
//     ./play --scene TestMap --song neon-canal
class TestMap : public SceneController {
public:
    std::string testSong; // id of the song to play; empty: the selected song
    std::string mapData;  // id of a song whose stage is used; empty: the stage of the song that is played

    void Describe(Fields& fields) override;
    void Start() override;
    void Test(SongRef song);
};
