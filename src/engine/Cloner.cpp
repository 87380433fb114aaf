/*
 * Clones an object tree in two passes. The first makes all objects and components and notes each
 * copy as its original's twin. The second copies the described fields, when TwinOf can already
 * lead a reference to any copy in the tree, even one that comes later. Only then is Lifecycle told
 * of the new object.
 */
#include "engine/Cloner.h"
#include "engine/Lifecycle.h"

namespace {
struct Twin {
    std::uint32_t cloningNumber = 0; // the cloning that made the copy
    Entity* copy = nullptr;
};

std::vector<Twin> twins; // by the original's slot; kept from one cloning to the next, so that cloning allocates less
// Goes up before it is used, so the first cloning is number 1 and the 0 of an unused Twin matches
// none.
std::uint32_t cloningCount = 0;
} // namespace

void Cloner::AddTwin(const Entity& original, Entity* copy) {
    std::uint32_t slot = RefAccess::Slot(original);
    // Grows with room to spare: slot 1500 in an empty table makes it 2524 long.
    if (twins.size() <= slot) twins.resize(slot + 1024);
    twins[slot] = {cloningNumber, copy};
}

Entity* Cloner::TwinOf(Entity* original) {
    if (!original) return nullptr;
    std::uint32_t slot = RefAccess::Slot(*original);
    // An entry from an earlier cloning carries another number and counts as no twin, so the table
    // needn't be cleared in between.
    return slot < twins.size() && twins[slot].cloningNumber == cloningNumber ? twins[slot].copy : original;
}

SceneObject* Cloner::CopyTree(const SceneObject& from, SceneObject* parent) {
    auto* to = new SceneObject(from.name, parent);
    to->at = from.at;
    to->scale = from.scale;
    to->angle = from.angle;
    to->size = from.size;
    to->pivot = from.pivot;
    to->anchorLow = from.anchorLow;
    to->anchorHigh = from.anchorHigh;
    to->tag = from.tag;
    if (from.layer) to->layer = from.layer; // 0: the copy takes over its parent's layer
    to->clips = from.clips;
    to->isActive = from.isActive;
    to->isInScene = false;
    AddTwin(from, to);
    to->components.reserve(from.components.size());
    for (auto& c : from.components) AddTwin(*c, to->MakeComponent(*c->info));
    to->children.reserve(from.children.size());
    // The mark is set here and not inside CopyTree, so the clone's root doesn't take it over from
    // the original.
    for (auto& child : from.children) CopyTree(*child, to)->isMarkedTemplate = child->isMarkedTemplate;
    return to;
}

static void CopyFields(const SceneObject& from, Cloner& cloner) {
    for (auto& c : from.Components()) {
        // Offsets count from the component's start, so the Entity pointer is cast to Component
        // before it is treated as bytes.
        auto* copy = reinterpret_cast<char*>(static_cast<Component*>(cloner.TwinOf(c.get())));
        for (auto& field : c->info->fields)
            field.type->copy(copy + field.offset, reinterpret_cast<const char*>(c.get()) + field.offset, cloner);
    }
    for (auto& child : from.Children()) CopyFields(*child, cloner);
}

SceneObject* Cloner::Clone(SceneObject* original, SceneObject* parent) {
    cloningNumber = ++cloningCount;
    SceneObject* copy = CopyTree(*original, parent);
    CopyFields(*original, *this);
    Lifecycle::Refresh(copy);
    return copy;
}
