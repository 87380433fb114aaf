/*
 * Keeps one collection of looks for each kind of cosmetic and loads the item that the player has
 * in use. What sets the kinds apart stands in a single table, and the methods work on any kind by
 * its number, which is the index both into that table and into the array of records. Built-in
 * collections are loaded first, then kept downloads replace them in a routine that LoadInUse waits
 * for.
 */
#include "stage/cosmetics/SelectedCosmetics.h"
#include "core/GameLog.h"
#include "core/storage/InUseSlot.h"
#include "stage/cosmetics/NoteThemeData.h"
#include <algorithm>

COMPONENT(NoteThemeData, Component);
COMPONENT(SelectedCosmetics, Component);

namespace {
// The address and the switch are references into the configuration, so a value that changes after
// the table was built is still seen.
struct About {
    InUseSlot slot;
    const char* collection;     // path of the built-in collection
    const char* onServer;       // name of the collection in its bundle on the content server
    const std::string& address; // configured address of that bundle; may be empty
    const int& isOn;            // configured switch; below 1: players can't choose this kind
};
} // namespace

// Needs a lifetime as long as the table's, because a row keeps a reference to it.
static constexpr int ALWAYS = 1;

static const About& Of(CosmeticKind kind) {
    // The rows have to stand in the order of CosmeticKind, since the kind's number picks the row.
    // A new kind needs its row at the same place.
    static const About KINDS[] = {
        {InUseSlot::HEALTH_BAR, "healthbars/Collection", "HealthBarResourceCollection", GameConfig::HEALTHBAR_CLOUD_URL,
         GameConfig::CUSTOM_HEALTH_BAR_ENABLE},
        {InUseSlot::NOTE, "notethemes/Collection", "ListNoteResourceCollection", GameConfig::NOTE_CLOUD_URL, ALWAYS},
        {InUseSlot::TOUCH_EFFECT, "toucheffects/Collection", "TouchEffectResourceCollection", GameConfig::TOUCH_EFFECT_CLOUD_URL,
         GameConfig::CUSTOM_TOUCH_EFFECT_ENABLE},
        {InUseSlot::COMBO_TEXT, "combotexts/Collection", "ComboTextResourceCollection", GameConfig::COMBO_TEXT_EFFECT_CLOUD_URL,
         GameConfig::CUSTOM_COMBO_TEXT_ENABLE},
        {InUseSlot::COUNTDOWN, "countdowns/Collection", "CountDownStartGameResourceCollection",
         GameConfig::COUNT_DOWN_START_GAME_CLOUD_URL, GameConfig::COUNT_DOWN_START_GAME_ENABLE}};
    return KINDS[int(kind)];
}

const InUseSlot& SelectedCosmetics::SlotOf(CosmeticKind kind) { return Of(kind).slot; }
bool SelectedCosmetics::IsOffered(CosmeticKind kind) { return Of(kind).isOn > 0; }

// A configured address goes first. Otherwise the built-in collection gives it, not the current
// one, so the address stays the same after a newer collection has been taken over.
std::string SelectedCosmetics::AddressOf(CosmeticKind kind) const {
    return Of(kind).address.empty() ? all[int(kind)].builtIn->cloudAssetUrl : Of(kind).address;
}

void SelectedCosmetics::OnInstanceCreated() {
    // Every built-in collection has to be there before LoadKept runs, as AddressOf may read its
    // address from it.
    for (CosmeticKind kind : COSMETIC_KINDS) all[int(kind)].LoadBuiltIn(Of(kind).collection);
    loading = StartRoutine(LoadKept());
}

Routine SelectedCosmetics::LoadKept() {
    for (CosmeticKind kind : COSMETIC_KINDS) co_await all[int(kind)].LoadKept(Of(kind).onServer, AddressOf(kind));
}

bool SelectedCosmetics::IsServed() const {
    return std::ranges::any_of(COSMETIC_KINDS, [this](CosmeticKind kind) { return !AddressOf(kind).empty(); });
}

// Fetches one kind after another. A kind without an address is passed over inside ServedRecord,
// and one that brings nothing newer keeps its current collection.
Routine SelectedCosmetics::DownloadCollectionCor() {
    for (CosmeticKind kind : COSMETIC_KINDS) co_await all[int(kind)].Download(Of(kind).onServer, AddressOf(kind));
}

RoutineOf<LoadedObjectResult> SelectedCosmetics::LoadInUse(CosmeticKind kind) {
    const InUseSlot& slot = SlotOf(kind);
    // Settled before the wait, so a kind that is switched off or left at its default doesn't hold
    // up the battle.
    if (!IsOffered(kind) || !slot.IsCustom()) co_return {};
    if (loading.IsRunning()) co_yield loading;
    // Read after the wait, so a choice made in the meantime is the one that gets loaded.
    std::string id = slot.InUse();
    // The current collection goes first, so a newer version of an item wins; the built-in one
    // still serves items that the newer collection has dropped.
    for (auto& collection : {all[int(kind)].current, all[int(kind)].builtIn})
        if (const CharacterResource* found = collection->Find(id)) co_return co_await found->LoadResourceRoutine();
    GameLog::Log("\"", id, "\" is in no collection any more; the battle's own stays");
    co_return {};
}

void SelectedCosmetics::DeleteAllDownloadedAssetFiles() {
    for (CosmeticKind kind : COSMETIC_KINDS) {
        for (auto& item : GetCollection(kind)->characterResources) item.DeleteDownloadedFiles();
        FileDownloaderClient::DeleteFile(AddressOf(kind));
    }
}
