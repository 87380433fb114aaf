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

    std::vector<std::shared_ptr<CharacterResource>> customCharacters; // made of GIFs by others; the content server has them
    Asset<CharacterResource> FindCustom(const std::string& id) const; // one of these, or of the player's own; none: it is neither
    // The place for which it is in use: 0 the player's, 1 beside him, 2 against him; -1: none.
    static int GetSelectedCharacterType(const std::string& id);

    static bool IsServed();               // there is an address to ask
    Routine DownloadResourceManagerCor(); // when the content server has newer ones
    Routine DownloadCustomCharacterCor();
    void DeleteAllDownloadedAssetFiles();
    void SelectCharacters(int index); // for all places those who stand there in their collections, counted over and over

protected:
    void OnInstanceCreated() override;

private:
    Routine LoadKept();
    Routine LoadCustomCharacters(int hours);
    Asset<CharacterResource> Find(CharacterRole role, const std::string& id) const;

    ServedRecord<ResourceManager> resourceManager;
    RoutineHandle loading;
};
