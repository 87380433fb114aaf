#pragma once
#include "engine/Fields.h"

struct Sprite;

// Something that a singer does for whoever plays with him. In the content it is a file that names its kind, and what is other
// than usual: { "HealingSkill": { "icon": "skills/Heart", "refillRate": 30 } }. All singers who have it share it, so it keeps
// nothing of a battle.
class BaseSkill {
public:
    std::string skillName; // in English
    Asset<Sprite> icon;

    explicit BaseSkill(std::string name) : skillName(std::move(name)) {}
    virtual ~BaseSkill() = default;
    void Describe(Fields& fields) { fields(FIELD(skillName))(FIELD(icon)); }

    // In the player's language.
    std::string Name() const;
    virtual std::string Information() const = 0;         // what it does
    virtual std::string ExtraInfo() const { return {}; } // on its button
};
