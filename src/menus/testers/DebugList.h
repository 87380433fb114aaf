#pragma once
#include "core/Singleton.h"

// Commands of the debug console for every scene: they change what a player has, and what day it is. The battle adds commands for
// a running song.
class DebugList : public Singleton<DebugList> {
public:
    std::vector<Ref<SceneObject>> listTestObjects; // shown in debug mode only

    void Describe(Fields& fields) override { fields(FIELD(listTestObjects)); }
    void Start() override;

    static void NotDie(int isOn); // 0 or more: the player loses no health; -1: as usual
    static void UnlockStoryModeWeek(int week);
    static void UnlockNoteUpModeWeek(int week);
    static void UnlockAllChallenge();
    static void DebugChangeTime(std::string time); // e.g. "31/12/2026 21:00:00"
    static void DebugResetTime();
    static void DebugSetPlayerCoin(int coins);
    static void DebugGetStoredValueInfo(std::string key);
    static void DebugUnlockAllCharacter(int kind); // 0 to 9, as the console's help lists the kinds
    static void DebugLogVolumeInfo();
};
