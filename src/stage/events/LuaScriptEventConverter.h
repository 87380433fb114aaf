#pragma once
#include "stage/events/NoteEventData.h"

// Some stages bring a script that says what happens at the steps and beats of their song:
//   if curBeat == 16 then
//       triggerEvent('Play Animation', 'Hey', 'bf')
//   end
// It is never run: whatever calls stand below such a condition, or in onSongStart(), become events. Most of them also have one of
// the names that the battle knows. All else is passed over.
namespace LuaScriptEventConverter {
std::vector<NoteEventData> Convert(std::string_view script);
}
