#include "stage/cosmetics/ResourceManager.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include <algorithm>

const CharacterResource* CharacterResourceCollection::Find(const std::string& id) const {
    auto found = std::ranges::find(characterResources, id, &CharacterResource::id);
    return found == characterResources.end() ? nullptr : &*found;
}

template <class T> static std::shared_ptr<T> ReadRecord(const std::string& path, std::string& error) {
    auto record = std::make_shared<T>();
    std::string text = Resources::ReadText(path + ".json", &error);
    if (error.empty()) error = FromJson(text, *record).error;
    return error.empty() ? record : nullptr;
}

static std::shared_ptr<const void> ReadCollection(const std::string& path, std::string& error) {
    auto collection = ReadRecord<CharacterResourceCollection>(path, error);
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
    auto manager = ReadRecord<ResourceManager>(path, error);
    if (manager && !(manager->boyfriends && manager->girlfriends && manager->opponents))
        error = "expected boyfriends, girlfriends and opponents";
    return error.empty() ? manager : nullptr;
}
ASSET(ResourceManager, ReadManager);
