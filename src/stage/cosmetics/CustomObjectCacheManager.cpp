/*
 * Loads the chosen singers and cosmetics one after another, and keeps the results. A call of
 * PreloadAll during a run does nothing.
 */
#include "stage/cosmetics/CustomObjectCacheManager.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"

COMPONENT(CustomObjectCacheManager, Component);

void CustomObjectCacheManager::PreloadAll() {
    if (!loading.IsRunning()) loading = StartRoutine(Preload());
}

Routine CustomObjectCacheManager::Preload() {
    std::vector<LoadedObjectResult> read;
    for (CharacterRole role : CHARACTER_ROLES)
        if (auto singer = co_await SelectedCharacterResource::Instance()->InUseRoutine(role))
            read.push_back(co_await singer->LoadAs<Character>());
    for (CosmeticKind kind : COSMETIC_KINDS) read.push_back(co_await SelectedCosmetics::Instance()->LoadInUse(kind));
    // Replaces the earlier results only now, so they stay held until all new ones are read.
    held = std::move(read);
}
