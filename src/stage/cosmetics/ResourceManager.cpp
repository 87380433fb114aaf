/*
 * Reads the lists of things to choose from as assets. A bad entry is dropped from its collection
 * with a message, while a manager that lacks one of its three lists isn't loaded at all.
 */
#include "stage/cosmetics/ResourceManager.h"
#include "engine/data/Files.h"
#include "engine/data/RecordAsset.h"
#include <algorithm>

// The pointer leads into the collection itself, so it is valid only as long as that lives. Of
// several entries with the same id, the first is found.
const CharacterResource* CharacterResourceCollection::Find(const std::string& id) const {
    auto found = std::ranges::find(characterResources, id, &CharacterResource::id);
    return found == characterResources.end() ? nullptr : &*found;
}

static std::shared_ptr<const void> ReadCollection(const std::string& path, std::string& error) {
    auto collection = RecordAt<CharacterResourceCollection>(path, error);
    if (collection)
        std::erase_if(collection->characterResources, [&path](auto& character) {
            if (!character.id.empty() && Files::IsFileName(character.id)) return false;
            LogError(path, ".json: \"", character.id, "\" is left out: its id can't be the name of a file");
            return true;
        });
    return collection;
}

ASSET(CharacterResourceCollection, ReadCollection);

static std::shared_ptr<const void> ReadManager(const std::string& path, std::string& error) {
    auto manager = RecordAt<ResourceManager>(path, error);
    if (manager && !(manager->boyfriends && manager->girlfriends && manager->opponents))
        error = "expected boyfriends, girlfriends and opponents";
    // An error left by RecordAt counts here as well, even if it has returned a record.
    return error.empty() ? manager : nullptr;
}

ASSET(ResourceManager, ReadManager);
