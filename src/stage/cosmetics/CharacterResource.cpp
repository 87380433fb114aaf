/*
 * Finds out where a chosen thing comes from, and loads it from there. GIF data goes first, then a
 * bundle on the content server, then what comes with the game; IsResourceAvailable and
 * LoadResourceRoutine both follow this order and must keep matching. The remaining methods answer
 * from the resource's fields and from stored settings: events, skills, coins and voice.
 */
#include "stage/cosmetics/CharacterResource.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/StoredValue.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "engine/Utf8.h"
#include "songs/Catalogue.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"
#include "stage/cast/CharacterGif.h"
#include "stage/skills/IncreaseCoinSkill.h"
#include <algorithm>
#include <map>

void CharacterResource::Describe(Fields& fields) {
    fields(FIELD(id))(FIELD(Name))(FIELD(line))(FIELD(Icon))(FIELD(templateFolder))(FIELD(assetBundleFilePath))(FIELD(
        cloudAssetUrl))(FIELD(gifCharacterData))(FIELD(canUnlockByAds))(FIELD(isFree))(FIELD(avaiableInEventId))(FIELD(skills));
}

static RemoteBundleSource OnServer(const CharacterResource& resource) {
    return {resource.cloudAssetUrl, Join(resource.templateFolder, "/", resource.id), GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA};
}

bool CharacterResource::IsResourceAvailable() const {
    if (IsGifCharacter()) return gifCharacterData.IsResourceAvailable();
    if (!cloudAssetUrl.empty()) return OnServer(*this).IsCached();
    // In debug mode this is true without a look at the content, so loading can still come back
    // with nothing.
    return PlayerDataKeys::isDebugMode || Resources::Exists(TemplatePath() + ".json");
}

static std::map<std::string, Ref<SceneObject>> built; // templates that load without a wait, by their paths

RoutineOf<LoadedObjectResult> CharacterResource::LoadResourceRoutine() const {
    if (IsGifCharacter()) {
        CharacterGif::Loaded made = co_await CharacterGif::LoadCharacterResource(gifCharacterData);
        co_return made.singer;
    }
    if (!cloudAssetUrl.empty()) {
        RemoteBundleSource source = OnServer(*this);
        LoadedObjectResult found = co_await source.LoadObject();
        if (!found) DeleteDownloadedFiles(); // the bundle lacks the template
        co_return found;
    }
    FallbackResourceLoader loaders;
    if (PlayerDataKeys::isDebugMode) loaders.AddLoader(StreamingAssetBundleLoader(assetBundleFilePath, TemplatePath()));
    loaders.AddLoader(AssetDeliveryLoader(assetBundleFilePath, id));
    // Lives until the routine ends, so that what was prepared is still held while LoadObject runs.
    std::shared_ptr<Resources::Preload> parts;
    if (Resources::Exists(TemplatePath() + ".json")) {
        // An empty entry means that the template hasn't been noted yet or that its object is gone.
        // Then its parts are prepared first, and the routine waits for them.
        if (!built[TemplatePath()]) {
            parts = Resources::PrepareTemplate(TemplatePath());
            co_yield parts;
        }
        loaders.AddLoader(ResourcesLoader(TemplatePath()));
    }
    LoadedObjectResult found = co_await loaders.LoadObject();
    if (!found) LogError(TemplatePath(), " can't be loaded");
    // A result with `held` set isn't noted, so a later load prepares the parts again.
    if (found && !found.held) built[TemplatePath()] = found.object;
    co_return found;
}

void CharacterResource::DeleteDownloadedFiles() const {
    gifCharacterData.DeleteDownloadedFiles();
    if (!cloudAssetUrl.empty()) FileDownloaderClient::DeleteFile(cloudAssetUrl);
}

bool CharacterResource::IsAvaiable() const {
    auto isThis = [this](const EventDataMaster& event) { // the id of an event may end with a round, such as "-2"
        // For "xmas", the events "xmas" and "xmas-2" match, but "xmas2" doesn't: the hyphen keeps
        // longer ids apart.
        return event.eventId == avaiableInEventId || event.eventId.starts_with(avaiableInEventId + "-");
    };
    return avaiableInEventId.empty() || std::ranges::any_of(Catalogue::ins->eventService.GetActiveEvents(), isThis);
}

std::vector<Asset<BaseSkill>> CharacterResource::Skills() const {
    std::vector<Asset<BaseSkill>> own;
    if (GameConfig::ENABLE_CHARACTER_SKILL >= 1)
        // A skill that couldn't be read is null.
        std::ranges::copy_if(skills, std::back_inserter(own), [](auto& skill) { return skill != nullptr; });
    return own;
}

int CharacterResource::GetCoinMultiplier() const {
    // The first coin skill decides: two of them with 2 and 3 give 2, not 6. With skills switched
    // off the list is empty, and the factor is 1.
    for (auto& skill : Skills())
        if (auto* coins = dynamic_cast<const IncreaseCoinSkill*>(skill.get())) return coins->xTimes;
    return 1;
}

std::shared_ptr<CharacterResource> CharacterResource::FromGifData(CharacterGifData data, bool isOnlyCompanion) {
    if (isOnlyCompanion)
        std::erase_if(data.animations, [](const GifAnimation& animation) {
            return TextUtility::ContainsIgnoringCase(animation.name, "sing") ||
                   TextUtility::ContainsIgnoringCase(animation.name, "miss");
        });
    auto made = std::make_shared<CharacterResource>();
    made->id = data.id;
    // The byte where the second character starts, so that a first letter of several bytes isn't
    // cut apart. For "bob" it is 1, and the name becomes "Bob".
    std::size_t second = Utf8::ByteOf(data.id, 1);
    made->Name = TextUtility::UpperCase(data.id.substr(0, second)) + data.id.substr(second);
    made->gifCharacterData = std::move(data);
    return made;
}

// Each singer has a key of its own, such as "CharacterVoicefox" for "fox". Until something is
// stored, the voice is on.
static StoredValue<bool> HasVoice(const std::string& id) { return {"CharacterVoice" + id, true}; }
bool CharacterResource::IsVoiceEnabled() const { return HasVoice(id)(); }
void CharacterResource::SetVoiceEnabled(bool isOn) const { HasVoice(id).Set(isOn); }
