/*
 * Reads singers made of GIFs from a JSON list, and keeps the player's own ones as a stored list of
 * ids. Both kinds become resources through CharacterResource::FromGifData. The stored list holds
 * nothing but ids; the data behind an id is loaded separately. Removing a singer goes from the
 * list to the slots in use and then to the pictures, and the pictures must come after the list.
 */
#include "stage/cosmetics/CustomCharacters.h"
#include "core/GameLog.h"
#include "core/storage/IdList.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/StoredValue.h"
#include "engine/Document.h"
#include "engine/data/Json.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

Result CustomCharacters::Check(std::string& text) {
    std::string error;
    // Text that parses well but has no "data" list fails too. A parse error, if there is one, is
    // added to the message.
    if (Document::Parse(text, error).Root()["data"].IsList()) return {};
    return Result::Failed(Join("expected a list of characters, { \"data\": [ ... ] }", error.empty() ? "" : ": ", error));
}

static std::shared_ptr<CharacterResource> ReadOne(Value record, std::string& error) {
    CharacterGifData data;
    // The GIF data is JSON text inside the record, so it is parsed separately.
    Result read = FromJson(record["Data"].Text(), data);
    if (std::string id(record["ID"].Text()); !id.empty()) data.id = id;
    // Checked only after a successful read, so that a reading error isn't replaced by this one.
    if (read && !CharacterGifData::IsId(data.id)) read = Result::Failed("its ID can't be the name of a singer");
    if (!read) return error = read.error, nullptr;
    auto made = CharacterResource::FromGifData(std::move(data), record["GF Only"].Text() == "1");
    // Replaces the name that FromGifData has made from the id.
    made->Name = record["Name"].Text();
    made->maker = record["Creator"].Text();
    return made;
}

std::vector<std::shared_ptr<CharacterResource>> CustomCharacters::Read(std::string_view text) {
    std::string error;
    Document document = Document::Parse(text, error);
    std::vector<std::shared_ptr<CharacterResource>> all;
    for (std::size_t i = 0; i < document.Root()["data"].Size(); i++) {
        Value record = document.Root()["data"][i];
        if (auto made = ReadOne(record, error))
            all.push_back(std::move(made));
        else
            LogError("custom character ", i + 1, ", \"", record["ID"].Text(), "\", is left out: ", error);
    }
    return all;
}

// ---- the player's own
static const StoredValue<std::string> OWN{"GifBoyfriends", ""};
constexpr InUseSlot PLACES[] = {InUseSlot::BOYFRIEND, InUseSlot::GIRLFRIEND, InUseSlot::OPPONENT};

std::vector<std::string> OwnCharacters::Ids() { return IdList::Split(OWN()); }

std::vector<std::shared_ptr<CharacterResource>> OwnCharacters::LoadCharacterList() {
    std::vector<std::shared_ptr<CharacterResource>> own;
    for (auto& id : Ids())
        if (auto data = CharacterGifData::Load(id)) own.push_back(CharacterResource::FromGifData(std::move(*data)));
    return own;
}

void OwnCharacters::AddNewCharacter(const std::string& id) {
    GameLog::Log("AddNewCharacter GifBoyfriends: ", OWN(), " id: ", id);
    std::vector<std::string> ids = Ids();
    // A singer who is already listed keeps his place and isn't moved to the front.
    if (std::ranges::find(ids, id) != ids.end()) return;
    ids.insert(ids.begin(), id);
    // Players own what they have built.
    for (const InUseSlot& slot : PLACES) PlayerDataKeys::SetCharacterUnlocked(slot.prefix, id, true);
    OWN.Set(IdList::Join(ids));
}

// The id must have left the stored list before this runs. Otherwise LoadCharacterList would return
// the singer himself among the others, all his pictures would count as needed, and none would be
// deleted. `gone` is passed by value, so striking entries from it only narrows what
// DeleteDownloadedFiles works on.
static void DeletePicturesOf(CharacterGifData gone) { // except pictures that another singer needs
    auto forget = [&gone](const std::string& needed) {
        for (auto* icon : {&gone.health_icon_url, &gone.health_icon_die_url})
            if (*icon == needed) icon->clear();
        std::erase_if(gone.animations, [&needed](auto& animation) { return animation.url == needed; });
    };
    for (auto& all : {OwnCharacters::LoadCharacterList(), SelectedCharacterResource::Instance()->customCharacters})
        for (auto& other : all) {
            const CharacterGifData& data = other->gifCharacterData;
            forget(data.health_icon_url);
            forget(data.health_icon_die_url);
            for (auto& animation : data.animations) forget(animation.url);
        }
    gone.DeleteDownloadedFiles();
}

void OwnCharacters::RemoveCharacter(const std::string& id) {
    GameLog::Log("RemoveCharacter GifBoyfriends: ", OWN(), " id: ", id);
    std::vector<std::string> ids = Ids();
    if (std::erase(ids, id) == 0) return;
    OWN.Set(IdList::Join(ids));
    for (const InUseSlot& slot : PLACES)
        if (slot.InUse() == id) slot.Clear();
    if (auto gone = CharacterGifData::Load(id)) DeletePicturesOf(std::move(*gone));
}
