#include "menus/home/HomeStage.h"
#include "audio/AudioManager2.h"
#include "engine/Scenes.h"
#include "menus/home/StageView.h"

COMPONENT(HomeStage, Component);

void HomeStage::Wake() {
    AudioManager2::Instance()->PlayBGMusic(music, true);
    Scenes::onLoaded.Add(this, [this](const std::string&) {
        if (!Scenes::Root()->GetBelow<StageView>()) return object->DestroyNow();
        AudioManager2::Instance()->PlayBGMusic(music, true); // a song that couldn't be loaded has stopped the music
    });
}
