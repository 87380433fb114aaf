/*
 * Shows a singer as a puppet, or as a picture if there is no puppet to load. ShowOpponentOf and
 * ShowCopyOf only note where the puppet comes from; SetInSight clones it when the figure is first
 * seen. Light can be called before that, since its state is kept and applied to the new puppet.
 */
#include "menus/challenges/MapFigure.h"
#include "engine/Resources.h"
#include "engine/draw/Animator.h"
#include "engine/ui/Image.h"
#include "menus/home/BeatDancers.h"
#include "songs/Song.h"
#include "stage/cast/Character.h"

COMPONENT(MapFigure, Component);

// The singer's name, taken from the path of a picture such as "icons/badger/Normal".
static std::string NameOfFace(const std::string& icon) {
    // In the example the slashes are at 5 and 12, so six letters from 6 on are taken: "badger". A
    // name without a slash is returned whole.
    std::size_t start = icon.find('/') + 1;
    return icon.substr(start, icon.find('/', start) - start);
}

void MapFigure::ShowOpponentOf(const Song& song) {
    path = "chars/" + NameOfFace(song.opCharacterIcon.name);
    bool hasPuppet = Resources::Exists(path + ".json");
    // An empty path keeps SetInSight from looking for a template that doesn't exist.
    if (!hasPuppet) path.clear();
    SetShown(face, !hasPuppet);
    if (face) face->sprite = song.opCharacterIcon;
}

void MapFigure::ShowCopyOf(Ref<SceneObject> other) {
    singer = other;
    // SetInSight makes a copy only while there is no puppet, so one of the former singer has to
    // go.
    if (puppet) puppet->DestroyNow();
}

void MapFigure::Light(bool isOn) {
    isLit = isOn;
    ShowLight();
}

void MapFigure::ShowLight() {
    constexpr Colour DARK{0.26f, 0.2f, 0.42f, 1};
    Colour light = isLit ? Colour() : DARK;
    if (face) face->colour = light;
    if (!puppet) return;
    puppet->Get<Character>()->SetColor({light.r, light.g, light.b, 1, 0});
    // A speed of 0 freezes the animation, so a dark singer holds its pose.
    puppet->Get<Animator>()->speed = isLit ? 1 : 0;
}

void MapFigure::Place(Character& character) const {
    constexpr float TALLEST = 3.8f; // stage units; limits singers that players have made larger
    character.StandAmongOthers(object->WorldAt());
    float height = (character.GetTopPosition() - character.GetFootPosition()).y / object->World().d;
    if (height <= TALLEST) return;
    // A singer 7.6 units tall is scaled by 0.5. The position is set again afterwards, for the new
    // size.
    character.object->scale = character.object->scale * (TALLEST / height);
    character.SetPosition(object->WorldAt());
}

void MapFigure::SetInSight(bool isSeen, BeatDancers& dancers) {
    // `singer` comes before `path`. Once made, the puppet is only hidden and shown, so it joins
    // the dancers just once.
    if (isSeen && !puppet && (singer || !path.empty())) {
        SceneObject* original = singer ? singer.Get() : Resources::Template(path);
        puppet = original->Clone(object);
        puppet->SetActive(true);
        Place(*puppet->Get<Character>());
        dancers.dancers.push_back(puppet->Get<Animator>());
        ShowLight();
    }
    SetShown(puppet, isSeen);
}

void MapFigure::Play(const std::string& animation) {
    // A call before the figure has come into sight is dropped, not kept for later.
    if (puppet && puppet->Get<Animator>()->HasParameter(animation))
        puppet->Get<Animator>()->SetTrigger(animation); // singers built by players may lack this animation
}
