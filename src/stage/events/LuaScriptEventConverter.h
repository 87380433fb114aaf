#pragma once
#include "stage/events/NoteEventData.h"

// Some stages bring a script that says what happens at the steps and beats of their song:
//   if curBeat == 16 then
//       triggerEvent('Play Animation', 'Hey', 'bf')
//   end
// The script is never run: calls below such a condition, or in onSongStart(), become events. Most calls also become an event with
// a name that the battle knows. Everything else is ignored.
namespace LuaScriptEventConverter {
std::vector<NoteEventData> Convert(std::string_view script);
}
