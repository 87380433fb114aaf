#pragma once
#include "stage/events/NoteEventItem.h"
#include <deque>

// Tells the stage what happens in the play: finds the listener that waits for it, and sets that off. Each battle has one.
class EventHandler : public Component {
public:
    inline static Ref<EventHandler> ins;

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    static bool Tell(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection) {
        return ins && ins->HandleEvent(type, noteId, noteTag, mustHitSection);
    }
    void AppendNoteEventListener(const std::vector<NoteEventItem>& listeners);
    void Clear();                // removes all listeners; call when the stage is gone
    void DisableNoteHitEvents(); // hits and misses set nothing off any more

    // Sets off the listener that waits for the event. True: the listener's actions replace what the battle would do itself. A
    // note that is due is only replaced by a listener with ignoreGenerateNote.
    bool HandleEvent(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection);

    void SampleEvent(); // logs a line, to try out whether an action works

private:
    NoteEventItem* GetEvent(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection);
    static void SetOff(NoteEventItem& listener);

    std::deque<NoteEventItem> noteEvents; // a deque, since delayed actions point to its items
};
