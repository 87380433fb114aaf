#pragma once
#include "flow/SceneController.h"

struct SongRef;

// Plays one song as it comes from the content server now, on a stage of one's choice.
//     ./play --scene TestMap --song neon-canal
class TestMap : public SceneController {
public:
    std::string testSong; // its id; empty: the selected one
    std::string mapData;  // the id of a song whose stage is taken; empty: its own

    void Describe(Fields& fields) override;
    void Start() override;
    void Test(SongRef song);
};
