#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/keys/StoredKeys.h"
#include "engine/Colour.h"
#include <array>

// Characters and notes that the player has unlocked, and the colours of notes. InUseSlot.h has what is in use.
class StageKeys : public StoredKeys {
public:
    // clang-format off
    // `prefix` is that of an InUseSlot.
    KEY_FLAG(IsCharacterUnlocked, SetCharacterUnlocked, MakeCharacterUnlockKey(prefix, id), 0, Text prefix, Text id)
    static std::string MakeCharacterUnlockKey(Text prefix, Text id) { return Join(prefix, "UnlockCharacter", id); }
    KEY_FLAG(IsCharacterOwned, SetCharacterOwned, Join("unlock_char_", character), 0, Text character)
    KEY_TEXT(GetCurrentGunId, SetCurrentGunId, "current_gun_id", GameConfig::DEFAULT_GUN_ID) // toy of the shooting mode
    // clang-format on
    static Colour GetNoteColor(Text note); // white until it is set
    static void SetNoteColor(Text note, Colour colour);
    static std::string MakeNoteKey(Text theme, int lane) { return Join(theme, "_", lane); }
    static std::vector<Colour> GetNoteColors(Text theme);          // one colour for each lane
    static std::array<std::string, 3> GetNoteColorKeys(Text note); // keys of the red, green and blue parts
};
