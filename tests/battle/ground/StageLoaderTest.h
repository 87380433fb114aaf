#pragma once
#include "battle/SongTest.h"
#include "songs/CurrentPlay.h"

// A real song on a stage that the test writes.
class StageLoaderTest : public SongTest {
protected:
    StageLoaderTest() {
        std::filesystem::remove(content / "maps"); // the link to the game's stages
        std::filesystem::create_directory(content / "maps");
        Resources::Open(content.path);
        GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 1;
    }
    ~StageLoaderTest() override { Engine::Step(0.01); } // what is still being read is read before the files go
    void OpenOn(const std::string& stage, std::function<std::unique_ptr<TouchSource>()> source = Bot()) {
        AddContent("maps/rooftop-relay.json", stage);
        Resources::Unload("maps/rooftop-relay");
        Open(std::move(source));
    }
    static void OpenAgain() { // the song as it has last been chosen
        Scenes::Load(CurrentPlay::ins->GetSceneGameName());
        Wait(1);
    }
    std::string TakeErrors() { return std::exchange(errors, {}); }
};
