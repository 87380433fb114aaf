/*
 * Gathers the selectable singers, shows one at a time as a copy and passes key presses on to it.
 * Next and Previous go through Show, which wraps the index and starts ShowRoutine; that loads the
 * singer and sets `character`. While it loads, or if the thing shown has no Character, `character`
 * is null and Update skips the arrow keys.
 */
#include "menus/testers/TestCharacterController.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "stage/BPMTick.h"
#include "stage/atlas/MainAnimation.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include <algorithm>

COMPONENT(TestCharacterController, Component);

void TestCharacterController::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(specialAnims))(FIELD(specialKeys))(FIELD(clock))(FIELD(txtName))(FIELD(others));
    fields.Command("Next", &TestCharacterController::Next).Command("Previous", &TestCharacterController::Previous);
}

// ---- choosing a singer
void TestCharacterController::Start() {
    auto* selected = SelectedCharacterResource::Instance();
    for (CharacterRole role : CHARACTER_ROLES) {
        auto collection = selected->GetCollection(role);
        // A singer can be in the collections of several roles; the first one found under a name is
        // kept.
        for (auto& singer : collection->characterResources)
            if (std::ranges::none_of(singers, [&](auto& other) { return other->Name == singer.Name; }))
                singers.push_back({collection, &singer});
    }
    Show(0);
}

void TestCharacterController::Next() { Show(index + 1); }
void TestCharacterController::Previous() { Show(index - 1); }

void TestCharacterController::Show(int to) {
    int count = int(singers.size() + others.size());
    if (count == 0) return;
    // Adding count keeps the remainder from being negative: with 5 entries, -1 becomes 4 and 5
    // becomes 0. This holds for steps down to -count.
    index = (to + count) % count;
    // Ends a load that is still running, so that it can't put its singer on the stage after the
    // newer choice.
    showing.Stop();
    showing = StartRoutine(ShowRoutine(index));
}

Routine TestCharacterController::ShowRoutine(int which) {
    if (shown) shown->Destroy();
    character = nullptr;
    LoadedObjectResult loaded;
    // Indexes past the singers belong to `others`: with 10 singers, index 12 is others[2]. These
    // need no loading.
    if (which < int(singers.size()))
        loaded = co_await singers[which]->LoadResourceRoutine();
    else
        loaded.object = others[std::size_t(which) - singers.size()];
    if (!loaded) co_return;
    shown = loaded.object->Clone(object);
    shown->SetActive(true);
    character = shown->Get<Character>();
    if (character) clock->Add(shown.Get());
    txtName->text = which < int(singers.size()) ? singers[which]->Name : shown->name;
}

// ---- the singer's moves
void TestCharacterController::PlaySpecial(const std::string& name) {
    if (auto* atlas = shown ? shown->Get<MainAnimation>() : nullptr) {
        auto& labels = atlas->FrameLevel();
        // An atlas without this label plays its last one instead; one without labels plays
        // nothing.
        auto now = std::ranges::find(labels, name);
        if (!labels.empty()) atlas->PlayAnimation(now == labels.end() ? labels.back() : name);
    } else if (character)
        character->PlayAnimationByName(name);
    else if (animator)
        animator->Play(name);
}

// Uses `character` unchecked, so callers have to make sure that there is one.
void TestCharacterController::Move(int lane) {
    switch (mode) {
    case HOLD: return character->SingLongStart(lane);
    case SING: return character->Sing(lane);
    case MISS: return character->MissNote(lane);
    }
}

void TestCharacterController::Update() {
    if (Input::IsPressed(Input::DIGIT_0)) mode = HOLD;
    if (Input::IsPressed(Input::DIGIT_1)) mode = SING;
    if (Input::IsPressed(Input::DIGIT_2)) mode = MISS;
    // Pairs keys and animations up to the shorter list. This comes before the check for a
    // character, because PlaySpecial can also use an atlas or the animator.
    for (std::size_t i = 0; i < std::min(specialKeys.size(), specialAnims.size()); i++)
        if (Input::IsPressed(specialKeys[i])) PlaySpecial(specialAnims[i]);
    if (!character) return;
    // The position of a key is the lane that the singer gets: left is 0, right is 3.
    constexpr Input::Key ARROWS[] = {Input::LEFT, Input::DOWN, Input::UP, Input::RIGHT};
    for (int lane = 0; lane < 4; lane++) {
        bool wasDown = isHeld[lane];
        isHeld[lane] = Input::IsDown(ARROWS[lane]);
        if (Input::IsPressed(ARROWS[lane]))
            Move(lane);
        else if (wasDown && !isHeld[lane] && mode == HOLD)
            character->SingLongEnd(lane);
    }
}
