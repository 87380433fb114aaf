#pragma once
#include "core/storage/keys/StoredKeys.h"

// A part of the stage that the player can exchange. Its prefix begins the keys of what is in use and of what has been unlocked.
struct InUseSlot {
    const char *prefix, *defaultId;

    std::string Key() const { return Join(prefix, "InUseCharacter"); }
    std::string InUse() const { return Settings::GetText(Key(), defaultId); }
    bool IsCustom() const { return InUse() != defaultId; }
    void Use(const std::string& id) const { StoredKeys::Store(Key(), id); }
    void Clear() const { Settings::Delete(Key()); }
    static void ClearInUseCharacters(); // of all three singers

    static const InUseSlot MAP, SONG, NOTE, BOYFRIEND, OPPONENT, GIRLFRIEND, HEALTH_BAR, TOUCH_EFFECT, COMBO_TEXT, COUNTDOWN;
};
inline constexpr InUseSlot InUseSlot::MAP{"MAP-", "default-map"}, InUseSlot::SONG{"SONG-", "default-song"}, // for one play
    InUseSlot::NOTE{"NOTE-", "default-note"}, InUseSlot::BOYFRIEND{"", "default-bf"}, InUseSlot::OPPONENT{"OP-", "default-op"},
    InUseSlot::GIRLFRIEND{"GF-", "default-gf"}, InUseSlot::HEALTH_BAR{"healthbar-", "default-health-bar"},
    InUseSlot::TOUCH_EFFECT{"toucheffect-", "default-touch-effect"}, InUseSlot::COMBO_TEXT{"combotext-", "default-combo-text"},
    InUseSlot::COUNTDOWN{"countdown-", "default-count-down-start-game"};

inline void InUseSlot::ClearInUseCharacters() {
    for (auto& slot : {BOYFRIEND, OPPONENT, GIRLFRIEND}) slot.Clear();
}
