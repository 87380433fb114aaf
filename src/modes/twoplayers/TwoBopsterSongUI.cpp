#include "engine/Scenes.h"
#include "menus/songs/SongUI.h"
#include "modes/twoplayers/TwoBopsterSongUIDetail.h"

// A song for two. Before it begins they choose for whom each of them sings.
class TwoBopsterSongUI : public SongUI {
public:
    void PlaySelectedSong(std::function<void()> onReady) override {
        Scenes::Find<TwoBopsterSongUIDetail>(true)->Show(info.song, [this, onReady] { SongUI::PlaySelectedSong(onReady); });
    }
};
COMPONENT(TwoBopsterSongUI, SongUI);
