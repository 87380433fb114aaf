#pragma once
#include "core/Singleton.h"
#include "core/storage/InUseSlot.h"
#include "stage/cosmetics/ResourceManager.h"
#include "stage/cosmetics/ServedRecord.h"

enum class CharacterRole : int;

// Whom the player has chosen to sing in the battle, and whom he can choose.
class SelectedCharacterResource : public Singleton<SelectedCharacterResource> {
public:
    static const InUseSlot& SlotOf(CharacterRole role);

    RoutineOf<Asset<CharacterResource>> InUseRoutine(CharacterRole role); // none: whoever the stage brings
    Asset<CharacterResourceCollection> GetCollection(CharacterRole role) const;

    Routine DownloadResourceManagerCor(); // when the content server has newer ones
    void DeleteAllDownloadedAssetFiles();
    void SelectCharacters(int index); // for all places those who stand there in their collections, counted over and over

protected:
    void OnInstanceCreated() override;

private:
    Asset<CharacterResource> Find(CharacterRole role, const std::string& id) const;

    ServedRecord<ResourceManager> resourceManager;
    RoutineHandle loading;
};
