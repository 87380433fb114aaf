#pragma once
#include "core/Singleton.h"
#include "core/storage/InUseSlot.h"
#include "stage/cosmetics/ResourceManager.h"
#include "stage/cosmetics/ServedRecord.h"

enum class CharacterRole : int;

// The singers that the player has chosen for battles, and all that can be chosen.
class SelectedCharacterResource : public Singleton<SelectedCharacterResource> {
public:
    static const InUseSlot& SlotOf(CharacterRole role);

    RoutineOf<Asset<CharacterResource>> InUseRoutine(CharacterRole role); // the singer in use; none: the stage's own
    Asset<CharacterResourceCollection> GetCollection(CharacterRole role) const;

    // Singers that others have made of GIFs, from the list on the content server.
    std::vector<std::shared_ptr<CharacterResource>> customCharacters;
    // Searches customCharacters and the player's own singers; null: not found.
    Asset<CharacterResource> FindCustom(const std::string& id) const;
    // The role in which a singer is in use: 0 the player's, 1 companion, 2 opponent; -1: none.
    static int GetSelectedCharacterType(const std::string& id);

    static bool IsServed();               // the configuration has an address for singers
    Routine DownloadResourceManagerCor(); // takes over newer singers from the content server
    Routine DownloadCustomCharacterCor(); // updates customCharacters from the content server
    void DeleteAllDownloadedAssetFiles();
    // For debugging: chooses the singers at this place of their collections, and starts over at the end.
    void SelectCharacters(int index);

protected:
    void OnInstanceCreated() override;

private:
    Routine LoadKept();
    Routine LoadCustomCharacters(int hours);
    Asset<CharacterResource> Find(CharacterRole role, const std::string& id) const;

    ServedRecord<ResourceManager> resourceManager;
    RoutineHandle loading;
};
