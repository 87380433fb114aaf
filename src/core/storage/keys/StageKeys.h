#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/keys/StoredKeys.h"
#include "engine/Colour.h"
#include <array>

// Which characters, notes and weapons are the player's. What of them is in use stands in ProfileStorage.
class StageKeys : public StoredKeys {
public:
    // clang-format off
    KEY_FLAG(IsCharacterUnlocked, SetCharacterUnlocked, MakeCharacterUnlockKey(prefix, id), 0, Text prefix, Text id)
    static std::string MakeCharacterUnlockKey(Text prefix, Text id) { return Join(prefix, "UnlockCharacter", id); } // prefix of an InUseSlot, or "SONG-"
    KEY_FLAG(IsCharacterOwned, SetCharacterOwned, Join("unlock_char_", character), 0, Text character)
    KEY_TEXT(GetCurrentGunId, SetCurrentGunId, "current_gun_id", GameConfig::DEFAULT_GUN_ID) // weapon of the shooting mode
    // clang-format on
    static Colour GetNoteColor(Text note); // white until it is set
    static void SetNoteColor(Text note, Colour colour);
    static std::string MakeNoteKey(Text theme, int lane) { return Join(theme, "_", lane); }
    static std::vector<Colour> GetNoteColors(Text theme);          // by lane
    static std::array<std::string, 3> GetNoteColorKeys(Text note); // of red, green and blue
};
