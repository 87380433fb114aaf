/*
 * Holds the singer that is being edited and decides when it is stored and under which id. Begin
 * adds the usual animations that are missing, and Built takes those without an address out again
 * for text and storage. `savedId` and `savedText` describe the stored version, so they only move
 * on when a singer is begun or written.
 */
#include "menus/builder/SingerDraft.h"
#include "core/text/TextTranslator.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Json.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

// The animations that singers usually have, in the order in which the builder shows them.
static constexpr const char* USUAL[] = {"Idle",      "Sing0",     "Sing1",     "Sing2",     "Sing3",
                                        "MissNote0", "MissNote1", "MissNote2", "MissNote3", "Hey"};

// The singer has this GIF, or the animation has none.
static bool Has(const CharacterGifData& singer, const GifAnimation& animation) {
    return animation.url.empty() || std::ranges::count(singer.animations, animation.url, &GifAnimation::url) > 0;
}

// ---- the data
CharacterGifData SingerDraft::Sample() const {
    CharacterGifData sample;
    // A sample that can't be read is logged, and the caller still gets a record.
    if (Result read = FromJson(Resources::ReadText(sampleData), sample); !read) LogError(sampleData, ": ", read.error);
    return sample;
}

std::optional<CharacterGifData> SingerDraft::Stored(const std::string& id) {
    std::vector<std::string> own = OwnCharacters::Ids();
    return std::ranges::find(own, id) == own.end() ? std::nullopt : CharacterGifData::Load(id);
}

void SingerDraft::Begin(CharacterGifData wanted) {
    data = std::move(wanted);
    auto& all = data.animations;
    for (std::size_t i = 0; i < std::size(USUAL); i++)
        if (std::ranges::find(all, USUAL[i], &GifAnimation::name) == all.end())
            all.insert(all.begin() + long(std::min(i, all.size())), GifAnimation{.name = USUAL[i]});
    savedId = Stored(data.id) ? data.id : "";
    savedText = Built().ToJson();
    // Animations without an address count as the sample's, so this is also true for a singer
    // without any GIFs.
    isSample = std::ranges::all_of(all, [sample = Sample()](auto& animation) { return Has(sample, animation); });
}

void SingerDraft::TakeOver(CharacterGifData read, bool isAnother) {
    auto isKnown = [this](auto& animation) { return !animation.url.empty() && Has(data, animation); };
    // An edited text is still the same singer if it has the stored id and shares at least one GIF
    // with the current data.
    bool isSame = !isAnother && read.id == savedId && std::ranges::any_of(read.animations, isKnown);
    if (!isSame) Keep();
    // Begin overwrites both, so they are set aside and put back after it. The same singer then
    // still compares with its stored version, while another one counts as not stored, and its id
    // is changed if it is taken.
    std::string id = isSame ? savedId : "", saved = isSame ? savedText : "";
    Begin(std::move(read));
    savedId = id;
    savedText = saved;
    if (IsTaken(data.id)) data.id = FreeName(data.id);
}

void SingerDraft::LeaveSample() {
    if (!isSample) return;
    CharacterGifData sample = Sample(), usual;
    auto isOfSample = [&sample](auto& animation) { return Has(sample, animation); };
    // Nothing happens until the player brings in a GIF that the sample doesn't have.
    if (std::ranges::all_of(data.animations, isOfSample)) return;
    isSample = false;
    for (auto& animation : data.animations)
        if (isOfSample(animation)) animation.url.clear();
    auto leave = [&](auto field) {
        // Only values that still equal the sample's go back to their defaults; what the player has
        // changed stays.
        if (data.*field == sample.*field) data.*field = usual.*field;
    };
    leave(&CharacterGifData::health_icon_url);
    leave(&CharacterGifData::health_icon_die_url);
    leave(&CharacterGifData::is_boyfriend);
    leave(&CharacterGifData::healthbar_colors);
    leave(&CharacterGifData::miss_colors);
    if (data.id == sample.id) data.id = FreeName("");
}

// ---- the id
bool SingerDraft::IsTaken(const std::string& id) const {
    auto* singers = SelectedCharacterResource::Instance();
    // A singer doesn't block its own stored id. Ids in the collections of the places are taken in
    // any case.
    bool isTaken = id != savedId && singers->FindCustom(id);
    for (CharacterRole role : CHARACTER_ROLES) isTaken |= singers->GetCollection(role)->Find(id) != nullptr;
    return isTaken;
}

std::string SingerDraft::FreeName(std::string wanted) const {
    if (!CharacterGifData::IsId(wanted)) wanted = Translated("Singer");
    std::string name = wanted;
    // If "Bob" is taken, "Bob 2" is tried, then "Bob 3", until one is free.
    for (int i = 2; IsTaken(name); i++) name = Join(wanted, " ", i);
    return name;
}

std::string SingerDraft::NameProblem() const {
    if (data.id.empty()) return Translated("Please input character id");
    if (!CharacterGifData::IsId(data.id)) return Translated("No singer can be called that");
    return IsTaken(data.id) ? Translated("Another singer is called that") : "";
}

// ---- saving
CharacterGifData SingerDraft::Built() const {
    CharacterGifData built = data;
    std::erase_if(built.animations, [](auto& animation) { return animation.url.empty(); });
    return built;
}

bool SingerDraft::Write() {
    if (Result saved = Built().Save(); !saved) {
        LogError(saved.error);
        return false;
    }
    // Set only after a successful save, so after a failure the draft still differs from the stored
    // version.
    savedId = data.id;
    savedText = Built().ToJson();
    OwnCharacters::AddNewCharacter(data.id);
    return true;
}

// Saves without asking: a bad or taken id is replaced by a free one. False means that nothing was
// written, because there are no GIFs, nothing has changed or writing failed.
bool SingerDraft::Keep() {
    if (Built().animations.empty() || !HasChanged()) return false;
    if (!CharacterGifData::IsId(data.id) || IsTaken(data.id)) data.id = FreeName(data.id);
    return Write();
}
