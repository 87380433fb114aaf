/*
 * Stores the colour of a note as three numbers, under keys that reading and writing both take from
 * GetNoteColorKeys.
 */
#include "core/storage/keys/StageKeys.h"

std::array<std::string, 3> StageKeys::GetNoteColorKeys(Id note) {
    return {"NOTE-Color-R-" + note, "NOTE-Color-G-" + note, "NOTE-Color-B-" + note};
}

Colour StageKeys::GetNoteColor(Id note) {
    auto [red, green, blue] = GetNoteColorKeys(note);
    // Each part falls back to 1 by itself. Alpha isn't stored: it reads as 1, whatever colour was
    // set.
    return {Settings::GetFloat(red, 1), Settings::GetFloat(green, 1), Settings::GetFloat(blue, 1), 1};
}

void StageKeys::SetNoteColor(Id note, Colour colour) {
    auto [red, green, blue] = GetNoteColorKeys(note);
    Settings::SetFloat(red, colour.r);
    Settings::SetFloat(green, colour.g);
    Settings::SetFloat(blue, colour.b);
}

std::vector<Colour> StageKeys::GetNoteColors(Id theme) {
    std::vector<Colour> lanes;
    for (int lane = 0; lane < 4; lane++) lanes.push_back(GetNoteColor(MakeNoteKey(theme, lane)));
    return lanes;
}
