#pragma once
#include "core/storage/InUseSlot.h"
#include "stage/cast/Character.h"

// The places on a stage for which a singer made of GIFs can be chosen, in the order in which a button goes through them.
struct SingerPlace {
    CharacterRole role;
    const InUseSlot& slot;
    const char *name, *shortName; // in English
};
inline constexpr SingerPlace SINGER_PLACES[] = {{CharacterRole::Boyfriend, InUseSlot::BOYFRIEND, "Player", "bf"},
                                                {CharacterRole::Girlfriend, InUseSlot::GIRLFRIEND, "Companion", "gf"},
                                                {CharacterRole::Opponent, InUseSlot::OPPONENT, "Opponent", "op"}};
