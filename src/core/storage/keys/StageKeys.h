#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/Colour.h"
#include <array>

// Singers, notes and other looks that the player has unlocked, and the colours of notes. InUseSlot.h has what is in use.
class StageKeys {
public:
    using Id = const std::string&;

    // clang-format off
    // A look that can be chosen. `prefix` is the one of its InUseSlot.
    STORED(bool, IsCharacterUnlocked, SetCharacterUnlocked, MakeCharacterUnlockKey(prefix, id), false,
           const std::string& prefix, Id id)
    static std::string MakeCharacterUnlockKey(const std::string& prefix, Id id) { return Join(prefix, "UnlockCharacter", id); }
    // A singer who can be tried out in the character test.
    STORED(bool, IsCharacterOwned, SetCharacterOwned, Join("unlock_char_", character), false, Id character)
    // The toy in use in the shooting gallery.
    STORED(std::string, GetCurrentGunId, SetCurrentGunId, "current_gun_id", GameConfig::DEFAULT_GUN_ID)
    // clang-format on

    // ---- colours of notes. `note` is what MakeNoteKey gives for a theme's notes in one lane.
    static std::string MakeNoteKey(Id theme, int lane) { return Join(theme, "_", lane); }
    static Colour GetNoteColor(Id note); // white until a colour is set
    static void SetNoteColor(Id note, Colour colour);
    static std::vector<Colour> GetNoteColors(Id theme);          // the colours in the four lanes
    static std::array<std::string, 3> GetNoteColorKeys(Id note); // keys of the red, green and blue parts
};
