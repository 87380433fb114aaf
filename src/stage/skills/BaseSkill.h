#pragma once
#include "engine/Fields.h"

struct Sprite;

// Something that a singer does for the player. In the content, a skill is a file that names its kind, and the values that aren't
// the usual ones: { "HealingSkill": { "icon": "skills/Heart", "refillRate": 30 } }. Singers with the same skill share the object,
// so it must not store anything about a battle.
class BaseSkill {
public:
    std::string skillName; // in English
    Asset<Sprite> icon;

    explicit BaseSkill(std::string name) : skillName(std::move(name)) {}
    virtual ~BaseSkill() = default;
    void Describe(Fields& fields) { fields(FIELD(skillName))(FIELD(icon)); }

    std::string Name() const;                            // in the player's language
    virtual std::string Information() const = 0;         // tells in the player's language what the skill does
    virtual std::string ExtraInfo() const { return {}; } // written on the skill's button
};
