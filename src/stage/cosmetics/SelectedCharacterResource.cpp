#include "stage/cosmetics/SelectedCharacterResource.h"
#include "core/GameLog.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"
#include "stage/cast/Character.h"
#include <algorithm>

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
    return CollectionOf(*resourceManager, role);
}

// ---- the chosen ones
Asset<CharacterResource> SelectedCharacterResource::Find(CharacterRole role, const std::string& id) const {
    for (auto& manager : {resourceManager, builtIn}) { // whoever has left the newer ones can still be had
        auto collection = CollectionOf(*manager, role);
        auto found = std::ranges::find(collection->characterResources, id, &CharacterResource::id);
        if (found != collection->characterResources.end()) return {collection, &*found};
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
    builtIn = Resources::Load<ResourceManager>("characters/ResourceManager");
    if (!builtIn) builtIn = Nobody();
    resourceManager = builtIn;
    loading = Run(LoadResourceManagerCor());
}
Routine SelectedCharacterResource::LoadResourceManagerCor() {
    if (GameConfig::CHARACTER_CLOUD_URL.empty() || GameConfig::IS_CALL_API_REQUEST < 1) co_return;
    auto kept = co_await CloudAssetExtensions::LoadCachedAsset<ResourceManager>(ON_SERVER, GameConfig::CHARACTER_CLOUD_URL);
    if (kept) resourceManager = kept;
}
Routine SelectedCharacterResource::DownloadResourceManagerCor() {
    if (GameConfig::CHARACTER_CLOUD_URL.empty()) co_return;
    LogInfo("DOWNLOAD CHARACTER: ", GameConfig::CHARACTER_CLOUD_URL);
    auto newer = co_await CloudAssetExtensions::DownloadAsset<ResourceManager>(ON_SERVER, GameConfig::CHARACTER_CLOUD_URL);
    if (newer) resourceManager = newer;
}
void SelectedCharacterResource::DeleteAllDownloadedAssetFiles() {
    for (CharacterRole role : ROLES)
        for (auto& character : GetCollection(role)->characterResources) character.DeleteDownloadedFiles();
    FileDownloaderClient::DeleteFile(GameConfig::CHARACTER_CLOUD_URL);
}
