/*
 * Puts the player's own singers and those of others into one list and lets them be previewed,
 * unlocked and used at the place chosen in `place`. LoadItems fills `shownCharacters`, on which
 * Find, the icon routine and the checks for unlocking rely. Icons arrive one after another while
 * the list is already shown. If there are no singers, `isSample` is set and the builder's sample
 * stands in, free of charge, until MakeReady stores it as the player's own.
 */
#include "menus/builder/CustomCharacterListController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "menus/builder/CharacterBuilderView.h"
#include "menus/builder/SingerPlace.h"
#include "stage/cast/CharacterGif.h"
#include "stage/cosmetics/CustomCharacters.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

COMPONENT(CustomCharacterListController, CharacterResourceCollectionController);

void CustomCharacterListController::Describe(Fields& fields) {
    CharacterResourceCollectionController::Describe(fields);
    fields(FIELD(place))(FIELD(builder));
    fields.Command("OnSwitchCharacterType", &CustomCharacterListController::OnSwitchCharacterType);
    fields.Command("OpenBuilder", &CustomCharacterListController::OpenBuilder);
}

// ---- the singers in the list
std::shared_ptr<CharacterResource> CustomCharacterListController::Find(const std::string& id) const {
    auto found = std::ranges::find(shownCharacters, id, &CharacterResource::id);
    return found == shownCharacters.end() ? nullptr : *found;
}

std::vector<SelectItem> CustomCharacterListController::LoadItems() {
    // The old records are held until the end of this method, so that their icons can be passed on
    // to the new ones.
    std::vector<std::shared_ptr<CharacterResource>> before = std::move(shownCharacters);
    shownCharacters.clear();
    for (auto& all : {OwnCharacters::LoadCharacterList(), SelectedCharacterResource::Instance()->customCharacters})
        for (auto& singer : all)
            if (!Find(singer->id)) shownCharacters.push_back(singer);
    std::vector<SelectItem> singers;
    for (auto& singer : shownCharacters) {
        auto known = std::ranges::find(before, singer->id, &CharacterResource::id);
        if (known != before.end() && !singer->Icon) singer->Icon = (*known)->Icon; // stays until the new icon is loaded
        std::string by = singer->maker.empty() ? "" : TextUtility::FillIn(Translated("by {0}"), {singer->maker});
        // The price depends on the position in the list: the first singer is at index 0, the next
        // at 1.
        singers.push_back({singer, by, {.coins = PriceAt(int(singers.size()))}});
    }
    // From here on the list has at least one entry, so taking the first one below is possible.
    isSample = singers.empty();
    if (isSample) {
        shownCharacters.push_back(CharacterResource::FromGifData(builder->Sample()));
        singers.push_back({shownCharacters[0], Translated("One to try, before you build your own"), {}});
    }
    // The selected singer may have been removed since the last time. The first one then takes
    // over.
    if (!Find(selectedId)) selectedId = singers[0].Id();
    LoadIcons();
    return singers;
}

void CustomCharacterListController::OnEnabled() {
    CharacterResourceCollectionController::OnEnabled();
    LoadIcons(); // leaving the list may have interrupted loading
}

void CustomCharacterListController::LoadIcons() {
    loadingIcons.Stop();
    loadingIcons = StartRoutine(LoadIconsRoutine());
}

Routine CustomCharacterListController::LoadIconsRoutine() {
    // A copy, because LoadItems may change the list while this routine waits for a download.
    auto singers = shownCharacters;
    for (auto& singer : singers) {
        if (singer->Icon) continue;
        singer->Icon = co_await CharacterGif::LoadIcon(singer->gifCharacterData);
        // An icon that couldn't be loaded stays empty and is tried again at the next LoadIcons.
        if (singer->Icon) UpdateState();
    }
}

Routine CustomCharacterListController::ShowPreviewRoutine(SelectItem item) {
    // Stays until OnPreviewObjectCreated puts the description in its place.
    if (!item.resource->IsResourceAvailable()) tDescription->text = Translated("Loading...");
    co_await CharacterResourceCollectionController::ShowPreviewRoutine(item);
}

void CustomCharacterListController::OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) {
    tDescription->text = item.characterDescription;
    CharacterResourceCollectionController::OnPreviewObjectCreated(made, item);
    auto singer = Find(item.Id());
    // The preview already has the icon, so a singer whose own icon is still missing gets it from
    // there. The singer may also have left the list by now.
    if (!singer || singer->Icon) return;
    singer->Icon = made.Get<Character>()->icon;
    UpdateState();
}

RoutineOf<bool> CustomCharacterListController::MakeReady(SelectItem item) {
    if (isSample) { // using the sample makes it the player's own
        // Stored before its id is added to the player's singers, so a failed save leaves no id
        // without data.
        if (Result saved = item.resource->gifCharacterData.Save(); !saved) {
            LogError(saved.error);
            co_return false;
        }
        OwnCharacters::AddNewCharacter(item.Id());
    }
    co_return co_await CharacterResourceCollectionController::MakeReady(item);
}

// ---- places on the stage
void CustomCharacterListController::OnSwitchCharacterType() {
    // The role and the prefix have to be set before UpdateState, as locks and use are judged for
    // the new place.
    role = place->Role();
    selectId = SelectedCharacterResource::SlotOf(role).prefix;
    UpdateState();
    auto chosen = std::ranges::find(items, selectedId, &SelectItem::Id);
    // Choosing the same singer again brings the preview and its guide in line with the new place.
    // It is passed as a copy, so it doesn't depend on `items` staying unchanged.
    if (chosen != items.end()) OnChosen(SelectItem(*chosen));
}

bool CustomCharacterListController::IsItemUnlocked(const std::string& id) const {
    // The sample needs no unlocking, whatever the place.
    if (isSample) return true;
    auto singer = Find(id);
    if (!singer || !singer->gifCharacterData.isGFOnly()) return CharacterSelect::IsItemUnlocked(id);
    // Some singers can only be companions, but may have been unlocked at another place.
    return std::ranges::any_of(CHARACTER_ROLES, [&id](CharacterRole any) {
        return PlayerDataKeys::IsCharacterUnlocked(SelectedCharacterResource::SlotOf(any).prefix, id);
    });
}

bool CustomCharacterListController::CanUse(const SelectItem& item) const {
    return role == CharacterRole::Girlfriend || !item.resource->gifCharacterData.isGFOnly();
}

const char* CustomCharacterListController::GuideFor(const SelectItem& item) const {
    // A locked singer gets the usual guide first, even if it couldn't be used at this place.
    if (IsItemUnlocked(item.Id()) && !CanUse(item)) return "This character is GF only";
    return CharacterResourceCollectionController::GuideFor(item);
}

void CustomCharacterListController::OpenBuilder() { builder->Open(selectedId); }
