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

// What there is of each kind, and what is in use. The first of each collection stands for what the battle and its stage have.
class SelectedCosmetics : public Singleton<SelectedCosmetics> {
public:
    static const InUseSlot& SlotOf(CosmeticKind kind);
    static bool IsOffered(CosmeticKind kind); // by the configuration

    Asset<CharacterResourceCollection> GetCollection(CosmeticKind kind) const { return all[std::size_t(kind)].current; }
    RoutineOf<LoadedObjectResult> LoadInUse(CosmeticKind kind); // its template; none: the battle and its stage have theirs

    bool IsServed() const;           // there is an address to ask
    Routine DownloadCollectionCor(); // of every kind of which the content server has newer ones
    void DeleteAllDownloadedAssetFiles();

protected:
    void OnInstanceCreated() override;

private:
    std::string AddressOf(CosmeticKind kind) const; // of its collection on the content server; empty: none
    Routine LoadKept();

    std::array<ServedRecord<CharacterResourceCollection>, std::size(COSMETIC_KINDS)> all;
    RoutineHandle loading;
};
