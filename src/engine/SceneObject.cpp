/*
 * Keeps a tree of objects in which each parent owns its children and components, while the
 * pointers upwards are plain links. Changes of activity or parent and all destruction are passed
 * to Lifecycle. Searches by type ask each component's As. Places are worked out from the fields at
 * each call: anchors and parent size give the local place, and the matrices up to the root give
 * the world place. Nothing of this is cached, so a changed field counts from the next call on.
 */
#include "engine/SceneObject.h"
#include "engine/Cloner.h"
#include "engine/Lifecycle.h"
#include "engine/Scenes.h"
#include "engine/draw/Graphic.h"
#include "engine/ui/Canvas.h"
#include <algorithm>

// With a parent, the object belongs to the parent's list from here on, so it must come from `new`
// and not be deleted by the caller. The layer is copied once and doesn't follow later changes of
// the parent's.
SceneObject::SceneObject(std::string name, SceneObject* parent) : name(std::move(name)), parent(parent) {
    if (!parent) return;
    parent->children.emplace_back(this);
    layer = parent->layer;
    isInScene = parent->isInScene;
}

SceneObject::~SceneObject() = default;

void* SceneObject::As(TypeId type) { return type == TYPE_ID<SceneObject> ? this : nullptr; }

// ---- activity
void SceneObject::SetActive(bool active) {
    if (isActive == active) return;
    isActive = active;
    Lifecycle::Refresh(this);
}

// Climbs to the nearest marked object or the top. A top that isn't the scene's root makes
// everything below it a template, even without a mark.
bool SceneObject::IsTemplate() const {
    const SceneObject* o = this;
    while (!o->isMarkedTemplate && o->parent) o = o->parent;
    return o->isMarkedTemplate || !o->isSceneRoot;
}

void SceneObject::Destroy() { Lifecycle::DestroyLater(this); }
void SceneObject::DestroyNow() { Lifecycle::DestroyNow(this); }

// ---- the tree
SceneObject* SceneObject::Root() {
    SceneObject* o = this;
    while (o->parent) o = o->parent;
    return o;
}

// The child must have a parent.
static int IndexOf(const SceneObject* child) {
    auto& all = child->Parent()->Children();
    return int(std::find_if(all.begin(), all.end(), [child](auto& c) { return c.get() == child; }) - all.begin());
}

int SceneObject::SiblingIndex() const { return parent ? IndexOf(this) : 0; }

void SceneObject::SetSiblingIndex(int index) {
    if (!parent) return;
    auto& all = parent->children;
    // Clamping is what lets PutLast pass 1 << 30: among 5 siblings it becomes 4.
    auto from = all.begin() + IndexOf(this), to = all.begin() + std::clamp(index, 0, int(all.size()) - 1);
    // Only the siblings between the two places shift. In A B C D, moving D to 1 gives A D B C, and
    // moving A to 2 gives B C A D.
    if (to < from) std::rotate(to, from, from + 1);
    if (from < to) std::rotate(from, from + 1, to + 1);
}

void SceneObject::SetParent(SceneObject* other, bool keepsWorldPlace) {
    if (!other) other = Scenes::Root();
    // Moving an object below itself or its own descendant would cut a loop off from the tree.
    for (SceneObject* o = other; o; o = o->parent)
        if (o == this) return LogError(Path(), ": can't be put below ", other->Path(), ", which is a part of it");
    // An object without a parent stays as it is, for no list owns it that could hand it over.
    if (parent == other || !parent) return;
    // Taken before the links change, since World follows `parent`.
    Matrix world = World();
    auto place = parent->children.begin() + IndexOf(this);
    // Moved out before the erase, which would otherwise destroy the object.
    std::unique_ptr<SceneObject> self = std::move(*place);
    parent->children.erase(place);
    parent = other;
    other->children.push_back(std::move(self));
    if (keepsWorldPlace) {
        Matrix local = other->World().Inverse() * world;
        // Works with the new parent's size and pivot, as `parent` is already set.
        SetLocalAt(local.at);
        scale = {std::hypot(local.a, local.c), std::hypot(local.b, local.d)};
        // The lengths above are never negative, so mirroring shows only in the determinant and is
        // put on y. A scale of {-1, 1} at angle 0 comes back as {1, -1} at 180 degrees, which
        // looks the same.
        if (local.a * local.d < local.b * local.c) scale.y = -scale.y;
        angle = std::atan2(local.c, local.a) * 57.29578f;
    }
    Lifecycle::Refresh(this);
}

SceneObject* SceneObject::Find(std::string_view path) {
    SceneObject* found = this;
    if (path.starts_with('/')) {
        found = Root();
        path.remove_prefix(1);
    }
    while (found && !path.empty()) {
        std::string_view part = path.substr(0, path.find('/'));
        // Drops the part and its slash. "Box/Title" loses 4 characters, then 5; the minimum covers
        // the last part, which has no slash.
        path.remove_prefix(std::min(path.size(), part.size() + 1));
        if (part == ".") continue;
        if (part == "..") {
            // Above the root this is null, which ends the loop and gives null.
            found = found->parent;
            continue;
        }
        // Of several children with the same name, the first one is taken.
        auto child = std::find_if(found->children.begin(), found->children.end(), [part](auto& c) { return c->name == part; });
        found = child == found->children.end() ? nullptr : child->get();
    }
    return found;
}

std::string SceneObject::Path() const { return parent ? Join(parent->Path(), "/", name) : name; }
SceneObject* SceneObject::Clone(SceneObject* under) { return Cloner().Clone(this, under ? under : Scenes::Root()); }

// ---- components
void* SceneObject::GetAs(TypeId type) const {
    for (auto& c : components)
        if (void* found = c->As(type)) return found;
    return nullptr;
}

Entity* SceneObject::PartAs(TypeId type) {
    if (As(type)) return this;
    for (auto& c : components)
        if (c->As(type)) return c.get();
    return nullptr;
}

// Goes depth first, an object's components before its children. False from `visit` ends the whole
// walk through all levels. `visit` must not add or remove components or children of the objects
// being walked, since the loops hold iterators into their lists.
bool SceneObject::EachBelow(TypeId type, bool inactiveToo, const std::function<bool(void*)>& visit) {
    if (!inactiveToo && !isActive) return true;
    for (auto& c : components)
        if (void* found = c->As(type))
            if (!visit(found)) return false;
    for (auto& child : children)
        if (!child->EachBelow(type, inactiveToo, visit)) return false;
    return true;
}

Component* SceneObject::MakeComponent(const ClassInfo& info) {
    if (!info.make) {
        LogError(Path(), ": ", info.name.empty() ? "a class that isn't registered" : info.name, " can't be made");
        std::abort(); // a mistake in the code, not in content
    }
    Component* made = info.make();
    // Set after the constructor has run, so a component's constructor can't use its object yet.
    made->object = this;
    made->info = &info;
    components.emplace_back(made);
    // Shortcuts that spare a search by type; a later component of the same type replaces the
    // earlier one here.
    if (void* found = made->As(TYPE_ID<Graphic>)) graphic = static_cast<Graphic*>(found);
    if (void* found = made->As(TYPE_ID<Canvas>)) canvas = static_cast<Canvas*>(found);
    return made;
}

Component* SceneObject::AddOf(const ClassInfo& info) {
    Component* made = MakeComponent(info);
    Lifecycle::WakeAdded(made);
    return made;
}

// Null and components of other objects are ignored.
void SceneObject::Remove(Component* component) {
    if (component && component->object == this) Lifecycle::DestroyNow(component);
}

// ---- place
Vec SceneObject::RectSize() const {
    if (!parent || anchorLow == anchorHigh) return size;
    // With `size` {-20, 0} and anchors {0, 0} and {1, 1} in a parent of 200 by 100, the result is
    // {180, 100}.
    return size + parent->RectSize() * (anchorHigh - anchorLow);
}

Rect SceneObject::LocalRect() const {
    // The corners are measured from the pivot: a size of {100, 40} with pivot {0.5, 0} gives {-50,
    // 0} and {50, 40}.
    Vec whole = RectSize();
    return {Vec{} - whole * pivot, whole * (Vec{1, 1} - pivot)};
}

// Place of the object's anchors, measured from the parent's pivot.
static Vec AnchorAt(const SceneObject& o) {
    if (!o.Parent()) return {};
    // The pivot picks the point between the anchors. With anchors 0 and 1, pivot 0.25 and a parent
    // 200 wide whose pivot is 0.5, the anchor lies at 0.25, which is 50 left of the parent's
    // pivot.
    Vec anchor = o.anchorLow + (o.anchorHigh - o.anchorLow) * o.pivot;
    return o.Parent()->RectSize() * (anchor - o.Parent()->pivot);
}

Vec SceneObject::LocalAt() const { return at + AnchorAt(*this); }
// Undoes LocalAt with the present anchors, pivot and parent, so set those first.
void SceneObject::SetLocalAt(Vec place) { at = place - AnchorAt(*this); }
Matrix SceneObject::LocalMatrix() const { return Placed(LocalAt(), angle, scale); }
// The parent's matrix stands on the left, so a point is placed by the object first and then by
// each one above.
Matrix SceneObject::World() const { return parent ? parent->World() * LocalMatrix() : LocalMatrix(); }
void SceneObject::SetWorldAt(Vec place) { SetLocalAt(parent ? parent->World().Inverse() * place : place); }
