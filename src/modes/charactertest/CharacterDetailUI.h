#pragma once
#include "engine/ui/VirtualList.h"
#include "modes/charactertest/CharacterConfig.h"
#include "songs/Song.h"

class CharacterTestSongUI;

// The list of songs for a singer, who stands beside it and sings along with the menu's music.
class CharacterDetailUI : public Component, public ListSource {
public:
    Ref<VirtualList> listSongContainer;
    Ref<CharacterTestSongUI> songTemplate;
    Ref<SceneObject> place; // parent of the singer beside the list

    void Describe(Fields& fields) override;
    void OnDisabled() override;

    void Show(const CharacterData& singer);
    void ShowSongs(GameMode mode); // lists the songs of this mode, without a singer

    int CountCells(VirtualList&) override { return int(songs.size()); }
    float CellSize(VirtualList&, int) override;
    CellView* CellAt(VirtualList& list, int index) override;
    void OnCellClick(CellView& cell) override;

private:
    void ClearSinger();

    GameMode gameMode = GameMode::CharacterTest;
    SongList songs;
    Ref<SceneObject> shownSinger;
    RoutineHandle singing;
};
