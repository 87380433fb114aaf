/*
 * Gives each entity a slot and the slot's current life. End raises the life, so a slot and life
 * noted earlier no longer match, even after another entity takes the slot.
 */
#include "engine/Ref.h"
#include "engine/Log.h"
#include <vector>

// The slots are never freed, so that references can be read even while static objects are being destroyed.
namespace {
struct Slots {
    std::vector<std::uint32_t> lives, free;
    std::vector<Entity*> entities;
};

Slots& AllSlots() {
    static Slots& slots = *new Slots;
    return slots;
}
} // namespace

const std::uint32_t* Entity::lives;

Entity::Entity() {
    Slots& slots = AllSlots();
    if (slots.free.empty()) {
        slot = std::uint32_t(slots.lives.size());
        slots.lives.push_back(1);
        slots.entities.push_back(this);
        // Adding a slot may move the vector's memory, so the shared pointer is set again.
        lives = slots.lives.data();
    } else {
        slot = slots.free.back();
        slots.free.pop_back();
        slots.entities[slot] = this;
    }
    life = lives[slot];
}

void Entity::End() {
    Slots& slots = AllSlots();
    // Lifecycle ends an entity before its destructor does so again; the comparison lets only the
    // first call count.
    if (slots.lives[slot] == life) slots.lives[slot]++;
}

Entity::~Entity() {
    End();
    Slots& slots = AllSlots();
    slots.entities[slot] = nullptr;
    slots.free.push_back(slot);
}

Entity* RefAccess::At(std::uint32_t slot) { return AllSlots().entities[slot]; }

NoneError::NoneError(std::string_view wanted)
    : std::runtime_error(Join("a reference to a ", wanted, " is none")), wanted(wanted) {}
