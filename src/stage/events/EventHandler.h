#pragma once
#include "stage/events/NoteEventItem.h"
#include <deque>

// Tells the stage what happens in the play: finds the one listener that waits for it, and sets that off. One a battle.
class EventHandler : public Component {
public:
    inline static Ref<EventHandler> ins;

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    static bool Tell(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection) {
        return ins && ins->HandleEvent(type, noteId, noteTag, mustHitSection);
    }
    void AppendNoteEventListener(const std::vector<NoteEventItem>& listeners);
    void Clear();                // the stage has gone, and its listeners with it
    void DisableNoteHitEvents(); // hits and misses set nothing off any more

    // True when a listener took it. A note that is due comes all the same, unless the listener says otherwise.
    bool HandleEvent(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection);

    void SampleEvent(); // for trying out an action: writes a line

private:
    NoteEventItem* GetEvent(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection);
    static void Do(NoteEventItem& listener);

    std::deque<NoteEventItem> noteEvents; // stay where they are while others come in
};
