#pragma once
#include "engine/Component.h"
#include "songs/LevelController.h"

class TabHeader;

// The picker of the way that the notes go: they fall, or they rise, which is unlocked once for each song and way to play. It is
// there where notes can rise.
class SelectGameNoteDirection : public Component {
public:
    using NoteDirection = LevelController::NoteDirection;

    NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
    Ref<TabHeader> tabNoteUp, tabNoteDown;
    Ref<SceneObject> iconNoteUpLock;
    SongRef song;

    void Init(const SongRef& shown, GameMode playedIn);
    void SelectGameNoteUp(); // asks for an ad if need be
    void SelectGameNoteDown() { Select(NoteDirection::UP_TO_DOWN); }
    void SwapGameNote();

    void Describe(Fields& fields) override;

private:
    void Select(NoteDirection direction);
    GameMode mode = GameMode::FreePlay;
};
