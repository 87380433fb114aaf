/*
 * Keeps the puppet at the front place in step with the singer that the player has in use. Update
 * compares ids, and a change starts Exchange, which empties the place, loads the singer and hands
 * a clone to Show. Show alone changes who is visible and who dances.
 */
#include "menus/home/FrontSinger.h"
#include "engine/draw/Animator.h"
#include "menus/home/BeatDancers.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

COMPONENT(FrontSinger, Component);

void FrontSinger::Describe(Fields& fields) {
    fields(FIELD(usual))(FIELD(band))(FIELD(standIn))(FIELD(dancers));
    fields.Command("Greet", &FrontSinger::Greet);
}

void FrontSinger::Update() {
    std::string inUse = InUseSlot::BOYFRIEND.InUse();
    if (inUse == idInUse) return;
    idInUse = inUse;
    StartRoutine(Exchange());
}

void FrontSinger::OnDisabled() {
    if (!shown) idInUse.clear(); // the singer was still loading: start again next time
}

void FrontSinger::Greet() {
    if (shown && shown->HasParameter("Hey")) shown->SetTrigger("Hey"); // singers built by players may lack this animation
}

Routine FrontSinger::Exchange() {
    std::string wanted = idInUse;
    Show(nullptr); // the place stays empty until the singer is loaded
    LoadedObjectResult found;
    if (auto singer = co_await SelectedCharacterResource::Instance()->InUseRoutine(CharacterRole::Boyfriend))
        found = co_await singer->LoadAs<Character>();
    // The choice changed during loading, so another Exchange is under way and this result is
    // dropped.
    if (wanted != idInUse) co_return;
    chosen = found;
    // Also reached if loading has failed.
    if (!chosen) co_return Show(usual.Get());
    SceneObject* made = chosen.object->Clone(object);
    made->SetActive(true);
    made->Get<Character>()->StandAmongOthers(object->WorldAt());
    Show(made->Get<Animator>());
}

void FrontSinger::Show(Animator* singer) {
    // The old puppet leaves the dancers before it is destroyed, so that BeatDancers doesn't go on
    // using it.
    std::erase(dancers->dancers, shown);
    // The fox belongs to the scene and is only hidden; other singers are clones made by Exchange.
    if (shown && shown != usual) shown->object->DestroyNow();
    SetShown(usual, singer == usual.Get());
    SetShown(standIn, false);
    for (auto& member : band) {
        // Puppets with the same animation controller count as the same singer.
        bool isInFront = singer && member->controller == singer->controller;
        SetShown(member, !isInFront);
        if (!isInFront) continue;
        standIn->object->at = member->object->at;
        SetShown(standIn, true);
    }
    shown = singer;
    if (singer) dancers->dancers.push_back(shown);
}
