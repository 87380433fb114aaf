#pragma once
#include "core/Singleton.h"

// The commands of the debug console that change what a player has, and what day it is, from every scene. Those for a running song
// come with it.
class DebugList : public Singleton<DebugList> {
public:
    std::vector<Ref<SceneObject>> listTestObjects; // of its scene; only debug mode shows them

    void Describe(Fields& fields) override { fields(FIELD(listTestObjects)); }
    void Start() override;

    static void NotDie(int isOn); // from 0 on the player loses no health
    static void UnlockStoryModeWeek(int week);
    static void UnlockNoteUpModeWeek(int week);
    static void UnlockAllChallenge();
    static void DebugChangeTime(std::string time); // as "31/12/2026 21:00:00"
    static void DebugResetTime();
    static void DebugSetPlayerCoin(int coins);
    static void DebugGetStoredValueInfo(std::string key);
    static void DebugUnlockAllCharacter(int kind);
    static void DebugLogVolumeInfo();
};
