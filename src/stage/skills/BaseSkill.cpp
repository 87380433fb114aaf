/*
 * Implements the kinds of skills and reads them from JSON. ReadSkill looks in the document's root
 * for a member named after a kind and passes its value to the matching Read, which fills a new
 * object of that type. The skills hold settings only and act on the battle that they are handed.
 */
#include "stage/skills/BaseSkill.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Document.h"
#include "engine/Resources.h"
#include "engine/data/Json.h"
#include "stage/IStageBattle.h"
#include "stage/skills/AutoPlaySkill.h"
#include "stage/skills/HealingSkill.h"
#include "stage/skills/IncreaseCoinSkill.h"

std::string BaseSkill::Name() const { return Translated(skillName); }

// ---- the kinds
void HealingSkill::Describe(Fields& fields) {
    // Describe isn't virtual and hides the inherited one, so each kind must call its base's
    // version. Without this call, the icon and the refill time could not be set from the file.
    IActiveSkill::Describe(fields);
    fields(FIELD(refillRate));
}

std::string HealingSkill::Information() const {
    // The text is translated before the numbers go in, so one translation serves all values. The
    // defaults give 50 for {0} and 30 for {1}.
    return TextUtility::FillIn(Translated("Restore {0}% HP. Refill in {1} seconds."),
                               {Join(refillRate), Join(refillTimeInSeconds)});
}

void HealingSkill::Activate(IStageBattle& battle) const { battle.RefillHealth(refillRate); }

void AutoPlaySkill::Describe(Fields& fields) {
    IActiveSkill::Describe(fields);
    fields(FIELD(autoPlayInSeconds));
}

std::string AutoPlaySkill::Information() const {
    return TextUtility::FillIn(Translated("Auto play game in {0} seconds. Refill in {1} seconds."),
                               {Join(autoPlayInSeconds), Join(refillTimeInSeconds)});
}

void AutoPlaySkill::Activate(IStageBattle& battle) const { battle.AutoPlay(); }
void AutoPlaySkill::Deactivate(IStageBattle& battle) const { battle.StopAutoPlay(); }

void IncreaseCoinSkill::Describe(Fields& fields) {
    // This kind derives from BaseSkill directly, so it has no refill time and nothing to activate.
    BaseSkill::Describe(fields);
    fields(FIELD(xTimes));
}

std::string IncreaseCoinSkill::Information() const {
    return TextUtility::FillIn(Translated("Earn x{0} more coins at the end of the game."), {Join(xTimes)});
}

// ---- how they are read
using SkillAsset = std::shared_ptr<const void>;

template <class T> static SkillAsset Read(Value value, std::string& error) {
    // The object starts with its class's defaults. Using the concrete type T here also picks the
    // right Describe.
    auto skill = std::make_shared<T>();
    error = FromJson(value, *skill).error;
    // The pointer is turned into one to BaseSkill before its type is erased, so a cast back to
    // BaseSkill finds the right address. It is returned even when error is set, so error has to be
    // checked, not the pointer.
    return std::static_pointer_cast<const BaseSkill>(std::shared_ptr<const T>(skill));
}

static SkillAsset ReadSkill(const std::string& path, std::string& error) {
    // A new kind can be read only once it has an entry here. If a file names several kinds, the
    // first in this table wins.
    static constexpr std::pair<const char*, SkillAsset (*)(Value, std::string&)> KINDS[] = {
        {"HealingSkill", Read<HealingSkill>},
        {"AutoPlaySkill", Read<AutoPlaySkill>},
        {"IncreaseCoinSkill", Read<IncreaseCoinSkill>}};
    std::string text = Resources::ReadText(path + ".json", &error);
    if (!error.empty()) return nullptr;
    Document document = Document::Parse(text, error);
    std::string known;
    for (auto& [name, read] : KINDS) {
        if (Value value = document.Root()[name]) return read(value, error);
        known += Join(known.empty() ? "" : ", ", name);
    }
    // An error from parsing is kept, as it tells more than the list of kinds.
    if (error.empty()) error = "expected one of " + known;
    return nullptr;
}

ASSET(BaseSkill, ReadSkill);
