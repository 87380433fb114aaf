/*
 * Shows a singer beside the songs to choose from. Show clones the singer, starts the singing and
 * fills `songs`, from which the VirtualList gets its cells through CountCells, CellSize and
 * CellAt. After a change of `songs` the list has to be loaded again, as its indices point into
 * them. A click on a cell plays its song.
 */
#include "modes/charactertest/CharacterDetailUI.h"
#include "engine/Resources.h"
#include "menus/select/preview/PreviewObject.h"
#include "modes/charactertest/CharacterTestSongUI.h"
#include "songs/LevelController.h"
#include "stage/cast/Character.h"

COMPONENT(CharacterDetailUI, Component, ListSource);

void CharacterDetailUI::Describe(Fields& fields) { fields(FIELD(listSongContainer))(FIELD(songTemplate))(FIELD(place)); }

// ---- the singer
void CharacterDetailUI::ClearSinger() {
    // The routine was given the singer, so it ends before the singer is destroyed.
    singing.Stop();
    if (shownSinger) shownSinger->Destroy();
    shownSinger = nullptr;
}

void CharacterDetailUI::OnDisabled() { ClearSinger(); }

void CharacterDetailUI::Show(const CharacterData& singer) {
    ClearSinger();
    if (SceneObject* looks = Resources::Template("cast/" + singer.characterID)) {
        shownSinger = looks->Clone(place.Get());
        shownSinger->Get<Character>()->SetPosition(place->WorldAt());
        singing = StartRoutine(PreviewObject::Play(shownSinger, singer.characterID));
    }
    // Lists the songs with vocals first; a singer with songs of their own replaces them below.
    ShowSongs(GameMode::CharacterTest);
    if (singer.songIds.empty()) return;
    songs.clear();
    // Keeps the order of the singer's list and leaves out an id for which no song is found.
    for (auto& id : singer.songIds)
        if (SongRef song = LevelController::ins->GetSong(id)) songs.push_back(song);
    listSongContainer->Reload();
}

// ---- the songs
void CharacterDetailUI::ShowSongs(GameMode mode) {
    // Has to be worked out before gameMode and songs are overwritten.
    bool isSameList = mode == gameMode && !songs.empty();
    gameMode = mode;
    songs = LevelController::ins->listSong;
    std::erase_if(songs, [](auto& song) { return !song->hasVocal; });
    isSameList ? listSongContainer->Reload(true) : listSongContainer->SetSource(this);
}

float CharacterDetailUI::CellSize(VirtualList&, int) { return songTemplate->object->size.y; }

CellView* CharacterDetailUI::CellAt(VirtualList& list, int index) {
    // The cast holds because the cells are taken by songTemplate, which is a CharacterTestSongUI.
    auto* cell = static_cast<CharacterTestSongUI*>(list.Take(Ref<CellView>(songTemplate)));
    cell->gameMode = gameMode;
    cell->SetInfo(SongCellInfo::Of(songs[index], gameMode));
    return cell;
}

void CharacterDetailUI::OnCellClick(CellView& cell) { static_cast<CharacterTestSongUI&>(cell).Play(); }
