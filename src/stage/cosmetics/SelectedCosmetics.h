#pragma once
#include "core/Singleton.h"
#include "stage/cosmetics/ResourceManager.h"
#include "stage/cosmetics/ServedRecord.h"
#include <array>

struct InUseSlot;

// What the player can choose for a battle beside its singers, its stage and its song.
enum class CosmeticKind : int { HealthBar, NoteTheme, TouchEffect, ComboText, CountDown };
constexpr CosmeticKind COSMETIC_KINDS[] = {CosmeticKind::HealthBar, CosmeticKind::NoteTheme, CosmeticKind::TouchEffect,
                                           CosmeticKind::ComboText, CosmeticKind::CountDown};

// The looks that the player can choose for a battle, by kind, and those in use. The first item of each collection stands for what
// the battle or the stage brings itself.
class SelectedCosmetics : public Singleton<SelectedCosmetics> {
public:
    static const InUseSlot& SlotOf(CosmeticKind kind);
    static bool IsOffered(CosmeticKind kind); // the configuration has this kind switched on

    Asset<CharacterResourceCollection> GetCollection(CosmeticKind kind) const { return all[int(kind)].current; }
    RoutineOf<LoadedObjectResult> LoadInUse(CosmeticKind kind); // the chosen template; none: the battle's and the stage's own

    bool IsServed() const;           // the content server has an address for at least one kind
    Routine DownloadCollectionCor(); // takes over newer collections from the content server
    void DeleteAllDownloadedAssetFiles();

protected:
    void OnInstanceCreated() override;

private:
    std::string AddressOf(CosmeticKind kind) const; // the kind's collection on the content server; empty: none
    Routine LoadKept();

    std::array<ServedRecord<CharacterResourceCollection>, std::size(COSMETIC_KINDS)> all;
    RoutineHandle loading;
};
