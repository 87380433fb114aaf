#include "stage/cosmetics/SelectedCharacterResource.h"
#include "core/GameLog.h"
#include "stage/cast/Character.h"

COMPONENT(SelectedCharacterResource, Component);

constexpr CharacterRole ROLES[] = {CharacterRole::Boyfriend, CharacterRole::Opponent, CharacterRole::Girlfriend};
constexpr const char* ON_SERVER = "resourceManager";

const InUseSlot& SelectedCharacterResource::SlotOf(CharacterRole role) {
    return role == CharacterRole::Boyfriend  ? InUseSlot::BOYFRIEND
           : role == CharacterRole::Opponent ? InUseSlot::OPPONENT
                                             : InUseSlot::GIRLFRIEND;
}
static Asset<CharacterResourceCollection> CollectionOf(const ResourceManager& all, CharacterRole role) {
    return role == CharacterRole::Boyfriend ? all.boyfriends : role == CharacterRole::Opponent ? all.opponents : all.girlfriends;
}
Asset<CharacterResourceCollection> SelectedCharacterResource::GetCollection(CharacterRole role) const {
    return CollectionOf(*resourceManager.current, role);
}

// ---- the chosen ones
Asset<CharacterResource> SelectedCharacterResource::Find(CharacterRole role, const std::string& id) const {
    for (auto& manager : {resourceManager.current, resourceManager.builtIn}) { // whoever has left the newer ones can still be had
        auto collection = CollectionOf(*manager, role);
        if (const CharacterResource* found = collection->Find(id)) return {collection, found};
    }
    GameLog::Log("The chosen singer \"", id, "\" is in no collection; the stage's own one stays");
    return nullptr;
}
RoutineOf<Asset<CharacterResource>> SelectedCharacterResource::InUseRoutine(CharacterRole role) {
    const InUseSlot& slot = SlotOf(role);
    if (!slot.IsCustom()) co_return nullptr;
    if (loading.IsRunning()) co_yield loading;
    co_return Find(role, slot.InUse());
}
void SelectedCharacterResource::SelectCharacters(int index) {
    for (CharacterRole role : ROLES)
        if (auto& all = GetCollection(role)->characterResources; all.size() > 1)
            Settings::SetText(SlotOf(role).Key(), all[std::size_t(index) % all.size()].id);
}

// ---- whom there is
static Asset<ResourceManager> Nobody() {
    auto none = std::make_shared<CharacterResourceCollection>();
    return std::make_shared<ResourceManager>(ResourceManager{none, none, none});
}
void SelectedCharacterResource::OnInstanceCreated() {
    resourceManager.LoadBuiltIn("characters/ResourceManager", Nobody());
    loading = Run(resourceManager.LoadKept(ON_SERVER, GameConfig::CHARACTER_CLOUD_URL));
}
Routine SelectedCharacterResource::DownloadResourceManagerCor() {
    co_await resourceManager.Download(ON_SERVER, GameConfig::CHARACTER_CLOUD_URL);
}
void SelectedCharacterResource::DeleteAllDownloadedAssetFiles() {
    for (CharacterRole role : ROLES)
        for (auto& character : GetCollection(role)->characterResources) character.DeleteDownloadedFiles();
    FileDownloaderClient::DeleteFile(GameConfig::CHARACTER_CLOUD_URL);
}
