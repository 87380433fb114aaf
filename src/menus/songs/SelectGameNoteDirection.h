#pragma once
#include "engine/Component.h"
#include "songs/Song.h"

class TabHeader;

// Lets the player choose whether notes fall or rise. Rising notes are unlocked once for each song and mode. The choice is hidden
// for songs without rising notes.
class SelectGameNoteDirection : public Component {
public:
    enum class NoteDirection : int { UP_TO_DOWN, DOWN_TO_UP };

    NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
    Ref<TabHeader> tabNoteUp, tabNoteDown;
    Ref<SceneObject> iconNoteUpLock;
    SongRef song;

    void Init(const SongRef& shown, GameMode playedIn);
    void SelectGameNoteUp(); // unlocks rising notes for an ad if necessary
    void SelectGameNoteDown() { Select(NoteDirection::UP_TO_DOWN); }
    void SwapGameNote();

    void Describe(Fields& fields) override;

private:
    void Select(NoteDirection direction);
    GameMode mode = GameMode::FreePlay;
};
