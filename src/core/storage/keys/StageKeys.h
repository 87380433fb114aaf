#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/Colour.h"
#include <array>

// Characters and notes that the player has unlocked, and the colours of notes. InUseSlot.h has what is in use.
class StageKeys {
public:
    using Text = const std::string&;

    // clang-format off
    // `prefix` is that of an InUseSlot.
    STORED(bool, IsCharacterUnlocked, SetCharacterUnlocked, MakeCharacterUnlockKey(prefix, id), false, Text prefix, Text id)
    static std::string MakeCharacterUnlockKey(Text prefix, Text id) { return Join(prefix, "UnlockCharacter", id); }
    STORED(bool, IsCharacterOwned, SetCharacterOwned, Join("unlock_char_", character), false, Text character)
    // Toy of the shooting mode.
    STORED(std::string, GetCurrentGunId, SetCurrentGunId, "current_gun_id", GameConfig::DEFAULT_GUN_ID)
    // clang-format on
    static Colour GetNoteColor(Text note); // white until it is set
    static void SetNoteColor(Text note, Colour colour);
    static std::string MakeNoteKey(Text theme, int lane) { return Join(theme, "_", lane); }
    static std::vector<Colour> GetNoteColors(Text theme);          // one colour for each lane
    static std::array<std::string, 3> GetNoteColorKeys(Text note); // keys of the red, green and blue parts
};
