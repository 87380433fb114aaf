/*
 * Matches what happens in a battle with the stage's listeners and sets off the first one that
 * fits, at once or after its delay. Listeners are copied in by AppendNoteEventListener and stay
 * where they are until Clear, because waiting actions hold pointers to them. The caller learns
 * straight away whether the listener takes the place of the battle's own reaction.
 */
#include "stage/events/EventHandler.h"
#include "core/GameStatic.h"
#include "core/util/DelayedAction.h"
#include "engine/Log.h"
#include "stage/IStageBattle.h"
#include <algorithm>

COMPONENT(EventHandler, Component);

void EventHandler::Describe(Fields& fields) { fields.Command("SampleEvent", &EventHandler::SampleEvent); }
void EventHandler::SampleEvent() { LogInfo("Trigger Sample Event"); }

void EventHandler::AppendNoteEventListener(const std::vector<NoteEventItem>& listeners) {
    // New listeners go behind those already there, so an earlier one wins when both fit the same
    // event.
    noteEvents.insert(noteEvents.end(), listeners.begin(), listeners.end());
}

void EventHandler::Clear() {
    // Has to come first: a delayed action that outlived the list would use a pointer to a removed
    // item.
    StopRoutines();
    noteEvents.clear();
}

void EventHandler::DisableNoteHitEvents() {
    // Items are changed instead of erased, which keeps pointers in waiting actions valid. An
    // action already waiting still goes off.
    for (NoteEventItem& item : noteEvents)
        if (item.eventType == NoteEventType::TOUCHED_NOTE || item.eventType == NoteEventType::MISS_NOTE)
            item.eventType = NoteEventType::NONE;
}

NoteEventItem* EventHandler::GetEvent(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection) {
    auto found = std::ranges::find_if(noteEvents, [&](auto& item) { return item.Hears(type, noteId, noteTag, mustHitSection); });
    return found == noteEvents.end() ? nullptr : &*found;
}

bool EventHandler::HandleEvent(NoteEventType type, int noteId, const std::string& noteTag, bool mustHitSection) {
    NoteEventItem* listener = GetEvent(type, noteId, noteTag, mustHitSection);
    if (!listener) return false;
    if (listener->delayTime > 0)
        StartRoutine(DelayedAction::WaitThenInvoke(listener->delayTime, [listener] { SetOff(*listener); }));
    else
        SetOff(*listener);
    // Doesn't depend on the delay, so the battle holds back its own reaction even though the
    // listener acts later.
    return type != NoteEventType::GENERATE_NOTE || listener->ignoreGenerateNote;
}

// Events of the song go to the battle, which also raises the stage's own actions.
void EventHandler::SetOff(NoteEventItem& listener) {
    // The type is read when the listener goes off, not when the event came. A song event without a
    // battle does nothing.
    if (listener.eventType != NoteEventType::DATA_MUSIC_TRIGGER)
        listener.onTrigger.Raise();
    else if (auto battle = GameStatic::Battle<IStageBattle>())
        battle->HandleEvent(listener);
}
