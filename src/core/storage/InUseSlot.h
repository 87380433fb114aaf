#pragma once
#include "engine/Log.h"
#include "engine/data/Settings.h"

// A part of the stage that the player can replace, such as the singer or the notes, and the id of what is in use there.
struct InUseSlot {
    const char* prefix;    // start of the keys for what is in use, and for what is unlocked (StageKeys.h)
    const char* defaultId; // in use while the player has chosen nothing

    std::string Key() const { return Join(prefix, "InUseCharacter"); }
    std::string InUse() const { return Settings::GetText(Key(), defaultId); }
    bool IsCustom() const { return InUse() != defaultId; }
    void Use(const std::string& id) const { Settings::SetText(Key(), id); }
    void Clear() const { Settings::Delete(Key()); }
    static void ClearInUseCharacters(); // brings the usual three singers back

    // What is chosen for MAP and SONG is in use for one play only.
    static const InUseSlot MAP, SONG, NOTE, BOYFRIEND, OPPONENT, GIRLFRIEND, HEALTH_BAR, TOUCH_EFFECT, COMBO_TEXT, COUNTDOWN;
};
inline constexpr InUseSlot InUseSlot::MAP{"MAP-", "default-map"}, InUseSlot::SONG{"SONG-", "default-song"},
    InUseSlot::NOTE{"NOTE-", "default-note"}, InUseSlot::BOYFRIEND{"", "default-bf"}, InUseSlot::OPPONENT{"OP-", "default-op"},
    InUseSlot::GIRLFRIEND{"GF-", "default-gf"}, InUseSlot::HEALTH_BAR{"healthbar-", "default-health-bar"},
    InUseSlot::TOUCH_EFFECT{"toucheffect-", "default-touch-effect"}, InUseSlot::COMBO_TEXT{"combotext-", "default-combo-text"},
    InUseSlot::COUNTDOWN{"countdown-", "default-count-down-start-game"};

inline void InUseSlot::ClearInUseCharacters() {
    for (auto& slot : {BOYFRIEND, OPPONENT, GIRLFRIEND}) slot.Clear();
}
