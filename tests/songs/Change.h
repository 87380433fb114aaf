#pragma once
#include "songs/CurrentPlay.h"
#include <type_traits>

// Changes one of the choices for the next play, or for the one that is on.
template <class T> void Change(T PlayChoices::*choice, const std::type_identity_t<T>& value) {
    PlayChoices choices = CurrentPlay::ins->choices();
    choices.*choice = value;
    CurrentPlay::ins->Choose(choices);
}
inline void ChoosePart(int from, int to) { // from, to: seconds of the song
    Change(&PlayChoices::startTimeCustom, from);
    Change(&PlayChoices::endTimeCustom, to);
}
