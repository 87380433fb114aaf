/*
 * Resolves the singer id stored for each role to a singer that the stage can load, and keeps the
 * lists in which it looks. OnInstanceCreated sets up the built-in collections and starts a routine
 * that takes over what earlier downloads left on the device; InUseRoutine waits for that routine
 * before it looks up an id. The download routines later replace the current collections and the
 * list of GIF singers while the game runs. Slots hold ids rather than pointers, so a choice
 * outlasts such a replacement and is looked up anew each time.
 */
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "core/GameLog.h"
#include "core/storage/InUseSlot.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "songs/delivery/AssetClient.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomCharacters.h"
#include <algorithm>

COMPONENT(SelectedCharacterResource, Component);

constexpr const char* ON_SERVER = "resourceManager";

const InUseSlot& SelectedCharacterResource::SlotOf(CharacterRole role) {
    switch (role) {
    case CharacterRole::Boyfriend: return InUseSlot::BOYFRIEND;
    case CharacterRole::Opponent: return InUseSlot::OPPONENT;
    default: return InUseSlot::GIRLFRIEND;
    }
}

static Asset<CharacterResourceCollection> CollectionOf(const ResourceManager& all, CharacterRole role) {
    switch (role) {
    case CharacterRole::Boyfriend: return all.boyfriends;
    case CharacterRole::Opponent: return all.opponents;
    default: return all.girlfriends;
    }
}

// Gives the newest version taken over so far. A later download replaces resourceManager.current,
// so a caller that wants to see newer singers has to ask again.
Asset<CharacterResourceCollection> SelectedCharacterResource::GetCollection(CharacterRole role) const {
    return CollectionOf(*resourceManager.current, role);
}

// ---- the chosen ones
Asset<CharacterResource> SelectedCharacterResource::Find(CharacterRole role, const std::string& id) const {
    if (auto custom = FindCustom(id)) return custom; // even if a newer singer has the same id
    // Singers that the newer version lacks can still be used.
    for (auto& manager : {resourceManager.current, resourceManager.builtIn}) {
        auto collection = CollectionOf(*manager, role);
        // The singer lies inside the collection's vector, so the result is made from both the
        // collection and the pointer to its item. The current version is searched first, so its
        // entry wins when both versions have the id.
        if (const CharacterResource* found = collection->Find(id)) return {collection, found};
    }
    GameLog::Log("The chosen singer \"", id, "\" is in no collection; the stage's own one stays");
    return nullptr;
}

// Gives null at once when the slot holds no choice of the player, and otherwise searches only
// after the kept downloads are in.
RoutineOf<Asset<CharacterResource>> SelectedCharacterResource::InUseRoutine(CharacterRole role) {
    const InUseSlot& slot = SlotOf(role);
    if (!slot.IsCustom()) co_return nullptr;
    // A singer that exists only in a downloaded list can't be found before LoadKept has finished,
    // and the stage would fall back to its own one. The slot is read after the wait, so a choice
    // made meanwhile counts.
    if (loading.IsRunning()) co_yield loading;
    co_return Find(role, slot.InUse());
}

// The index wraps around in each collection by itself: index 7 chooses item 2 of five singers, but
// item 1 of three. A collection with a single entry or none leaves its role's slot as it was,
// which also keeps the remainder from dividing by zero.
void SelectedCharacterResource::SelectCharacters(int index) {
    for (CharacterRole role : CHARACTER_ROLES)
        if (auto& all = GetCollection(role)->characterResources; all.size() > 1)
            SlotOf(role).Use(all[std::size_t(index) % all.size()].id);
}

// ---- whom there is
static Asset<ResourceManager> Nobody() {
    // All three roles share one empty collection. GetCollection and Find use collections without a
    // check for null, so even a missing built-in record has to yield real ones.
    auto none = std::make_shared<CharacterResourceCollection>();
    return std::make_shared<ResourceManager>(ResourceManager{none, none, none});
}

void SelectedCharacterResource::OnInstanceCreated() {
    // Has to come before LoadKept starts, since the check for taken ids there reads the current
    // collections.
    resourceManager.LoadBuiltIn("characters/ResourceManager", Nobody());
    loading = StartRoutine(LoadKept());
}

Routine SelectedCharacterResource::LoadKept() {
    // The collections come before the GIF singers, because LoadCustomCharacters compares its ids
    // with the collections that are current at that moment.
    if (GameConfig::IS_CALL_API_REQUEST > 0) co_await resourceManager.LoadKept(ON_SERVER, GameConfig::CHARACTER_CLOUD_URL);
    // Goes on only if a list from an earlier download is on the device; a first download is left
    // to DownloadCustomCharacterCor.
    if (Files::Exists(FileDownloaderClient::GetLocalPath(GameConfig::CUSTOM_CHARACTER_CLOUD_URL)))
        co_await LoadCustomCharacters(Download::FOREVER);
}

bool SelectedCharacterResource::IsServed() {
    return !GameConfig::CHARACTER_CLOUD_URL.empty() || !GameConfig::CUSTOM_CHARACTER_CLOUD_URL.empty();
}

Routine SelectedCharacterResource::DownloadResourceManagerCor() {
    co_await resourceManager.Download(ON_SERVER, GameConfig::CHARACTER_CLOUD_URL);
}

// ---- singers made of GIFs
Asset<CharacterResource> SelectedCharacterResource::FindCustom(const std::string& id) const {
    for (auto& all : {OwnCharacters::LoadCharacterList(), customCharacters}) // the player's own singers go first
        for (auto& character : all)
            if (character->id == id) return character;
    return nullptr;
}

int SelectedCharacterResource::GetSelectedCharacterType(const std::string& id) {
    // The result is the position in CHARACTER_ROLES, so the numbers that callers get depend on the
    // order of that array. If two roles use the same id, the earlier role is reported.
    auto found = std::ranges::find_if(CHARACTER_ROLES, [&id](CharacterRole role) { return SlotOf(role).InUse() == id; });
    return found == std::end(CHARACTER_ROLES) ? -1 : int(found - CHARACTER_ROLES);
}

// Replaces customCharacters as a whole. Without an address, or when the download yields nothing,
// the routine ends early and the previous list stays in use.
Routine SelectedCharacterResource::LoadCustomCharacters(int hours) {
    std::string address = GameConfig::CUSTOM_CHARACTER_CLOUD_URL;
    if (address.empty()) co_return;
    Downloaded list = co_await AssetClient::Download({.address = address,
                                                      .file = FileDownloaderClient::GetLocalPath(address),
                                                      .hours = hours,
                                                      .check = CustomCharacters::Check});
    if (!list) co_return;
    customCharacters = CustomCharacters::Read(list.bytes);
    std::erase_if(
        customCharacters, [this](auto& singer) { // the player's choice is stored as an id, so every singer needs his own
            // Looks through the collections of all roles, not just one, because FindCustom knows
            // no role and is asked first: a GIF singer with a taken id would replace the other
            // singer wherever that one is chosen.
            bool isTaken = std::ranges::any_of(CHARACTER_ROLES, [&](auto role) { return GetCollection(role)->Find(singer->id); });
            if (isTaken) LogError("custom character \"", singer->id, "\" is left out: another singer has his ID");
            return isTaken;
        });
}

Routine SelectedCharacterResource::DownloadCustomCharacterCor() {
    co_await LoadCustomCharacters(GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
}

// Removes files only. The lists in memory and the chosen ids stay, so the singers can still be
// found afterwards.
void SelectedCharacterResource::DeleteAllDownloadedAssetFiles() {
    for (CharacterRole role : CHARACTER_ROLES)
        for (auto& character : GetCollection(role)->characterResources) character.DeleteDownloadedFiles();
    for (auto& all : {OwnCharacters::LoadCharacterList(), customCharacters})
        for (auto& character : all) character->DeleteDownloadedFiles();
    FileDownloaderClient::DeleteFile(GameConfig::CHARACTER_CLOUD_URL);
}
