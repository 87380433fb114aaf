#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "stage/cast/Character.h"
#include <algorithm>
#include <map>

// How a singer of the stage gets the look, movements and voice of another one. The singer stays the object that the stage knows.
// Parts that both singers have stay, too, with everything that hangs on them. The other singer's remaining parts come along below
// one new object, "Look", whose size and place make up for the difference between the two.

using Objects = std::vector<SceneObject*>;

static void ListBelow(SceneObject& object, Objects& all) { // parents first
    for (auto& child : object.Children()) {
        all.push_back(child.get());
        ListBelow(*child, all);
    }
}

// The folder of a part's picture: "chars/fox" for "chars/fox/Head". All parts of a singer share it.
static std::string DrawingOf(const SceneObject& part) {
    auto* picture = part.Get<SpriteRenderer>();
    return picture && picture->sprite ? picture->sprite->path.substr(0, picture->sprite->path.rfind('/')) : "";
}

static bool IsOnlyPicture(const SceneObject& part) {
    return std::ranges::all_of(part.Components(), [](auto& c) { return dynamic_cast<SpriteRenderer*>(c.get()); });
}

// Dresses a singer as another one. For each part of the other singer, the twin is what shows this part from now on: the same part
// of the dressed singer, or else the other singer's part itself, which comes along.
class Character::Costume : public FieldCopier {
public:
    Costume(Character& singer, const Character& other, Vec size) : singer(singer) {
        ListBelow(*singer.object, own);
        hidden = new SceneObject("", singer.object); // an inactive parent, so that nothing wakes before everything is in place
        hidden->SetActive(false);
        look = other.object->Clone(hidden);
        look->SetActive(true);
        look->name = "Look";
        look->at = {};
        look->angle = 0;
        look->scale = size;
        FindParts();
        TakeManner();
        Assemble();
    }

private:
    struct Place {
        SceneObject *part, *parent;
        int index;
    };

    Entity* TwinOf(Entity* original) override {
        auto found = twins.find(original);
        return found == twins.end() ? original : found->second;
    }

    SceneObject* TwinPart(SceneObject* part) { return static_cast<SceneObject*>(TwinOf(part)); }

    bool IsTaken(const SceneObject* mine) const {
        return std::ranges::any_of(twins, [mine](auto& pair) { return pair.second == mine; });
    }

    void CopyFields(const Component& from, Component& to) {
        for (auto& field : from.info->fields)
            if (auto* same = to.info->FindField(field.name))
                field.type->copy(reinterpret_cast<char*>(&to) + same->offset, reinterpret_cast<const char*>(&from) + field.offset,
                                 *this);
    }

    void FindParts() {
        std::string drawing;
        for (auto part = own.begin(); drawing.empty() && part != own.end(); ++part) drawing = DrawingOf(**part);
        Objects theirs;
        ListBelow(*look, theirs);
        for (SceneObject* part : theirs) {
            places.push_back({part, part->Parent(), part->SiblingIndex()});
            if (SceneObject* mine = IsOnlyPicture(*part) ? SameAs(*part, drawing) : nullptr) TakeOver(*part, *mine);
        }
        for (SceneObject* part : own)
            if (!drawing.empty() && DrawingOf(*part) == drawing && !IsTaken(part)) part->Get<SpriteRenderer>()->sprite = nullptr;
    }

    SceneObject* SameAs(const SceneObject& part, const std::string& drawing) const {
        SceneObject* same = nullptr;
        for (SceneObject* mine : own) {
            if (mine->name != part.name || IsTaken(mine)) continue;
            std::string itsDrawing = DrawingOf(*mine);
            if (!itsDrawing.empty() && itsDrawing != drawing) continue; // a part that the stage has added
            if (mine->Parent()->name == part.Parent()->name) return mine;
            if (!same) same = mine;
        }
        return same;
    }

    void TakeOver(SceneObject& part, SceneObject& mine) {
        twins[&part] = &mine;
        mine.at = part.at;
        mine.scale = part.scale;
        mine.angle = part.angle;
        mine.SetActive(part.IsActive());
        auto *picture = part.Get<SpriteRenderer>(), *shown = mine.Get<SpriteRenderer>();
        if (!picture && shown) shown->sprite = nullptr;
        if (!picture) return;
        if (!shown) shown = mine.Add<SpriteRenderer>();
        twins[picture] = shown;
        CopyFields(*picture, *shown);
    }

    // Copies all described fields except what the stage decides: the notes to sing, the tint, and where the camera looks.
    void TakeManner() {
        Character& other = *look->Get<Character>();
        twins[&other] = &singer;
        Ref<Animator> mine = singer.animator, theirs = other.animator;
        if (mine && theirs) {
            twins[theirs.Get()] = mine.Get();
            CopyFields(*theirs, *mine);
        }
        for (auto& component : look->Components()) CopyFields(*component, *component);
        for (auto& place : places)
            for (auto& component : place.part->Components()) CopyFields(*component, *component);

        std::string tag = singer.tag;
        std::vector<std::string> tags = singer.tags;
        ZuvoColor color = singer.color;
        Ref<SceneObject> focus = singer.focusCameraTranform;
        float scale = singer.characterSelectionScale; // the other singer's scale is in `look`
        CopyFields(other, singer);
        singer.tag = tag;
        singer.tags = tags;
        singer.color = color;
        singer.characterSelectionScale = scale;
        if (focus) singer.focusCameraTranform = focus;
        if (mine) singer.animator = mine;
        if (mine && theirs) theirs->object->Remove(theirs.Get());
        look->Remove(&other);
    }

    void Assemble() {
        singer.brought = {look};
        for (auto& place : places) place.part->SetParent(hidden);
        for (auto& [part, parent, index] : places) {
            if (TwinPart(part) != part) continue;
            singer.brought.push_back(part);
            if (TwinPart(parent) == parent) part->SetParent(parent);
        }
        look->SetParent(singer.object);
        look->PutFirst();
        for (auto& place : places) TwinPart(place.part)->SetParent(TwinPart(place.parent));
        for (auto& place : places) TwinPart(place.part)->SetSiblingIndex(place.index);
        hidden->DestroyNow();
    }

    Character& singer;
    Objects own;                      // all parts of the dressed singer
    SceneObject* hidden;              // the parent of `look` until everything is in place
    SceneObject* look;                // a copy of the other singer
    std::vector<Place> places;        // where the parts of `look` belong; parents first
    std::map<Entity*, Entity*> twins; // parts and components of `look` that have another twin than themselves
};

// Removes what came along with another singer's look. Things that the stage has put on those parts move to the singer.
void Character::TakeOffLook() {
    KillTweens(this);
    for (Part& part : parts)
        if (part.sprite) part.sprite->colour = part.originalColour;
    if (animator) animator->SetController(nullptr);
    for (; !brought.empty(); brought.pop_back()) {
        Ref<SceneObject> thing = brought.back();
        if (!thing) continue;
        while (!thing->Children().empty()) thing->Children()[0]->SetParent(object);
        thing->DestroyNow();
    }
}

void Character::TakeLook(const Character& other) {
    const Vec foot = GetFootPosition();
    const int order = GetSortingOrder();
    float ratio = other.characterSelectionScale / characterSelectionScale;
    Vec size = ratio > 0 && std::isfinite(ratio) ? Vec{ratio, ratio} : Vec{1, 1};
    if ((!brought.empty() && brought[0]->scale.x < 0) != (other.isBoyfriendTemplate != isBoyfriendTemplate)) size.x = -size.x;
    TakeOffLook();
    Costume(*this, other, size);

    SceneObject* look = brought[0].Get();
    if (!footTranform) footTranform = new SceneObject("foot", look);
    look->SetWorldAt(look->WorldAt() + foot - GetFootPosition());
    SetSortingOrder(order);
    LoadSpriteRenderer();
    Paint();
    SetAlpha(shownAlpha);
    PrepareCharacterIcon();
    if (animator) animator->SetController(animator->controller);
    PrepareAnimator();
}
