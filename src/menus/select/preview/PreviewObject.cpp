/*
 * Picks a show by the first matching component of the object: a singer, notes, a health bar or a
 * count-in. For a singer, Play only adds components that do the work themselves, so it ends at
 * once. In the other cases it awaits a routine that carries on over many frames. The health bar
 * needs two singers of its own, which are loaded and put on a small stage beside it under the same
 * parent.
 */
#include "menus/select/preview/PreviewObject.h"
#include "battle/Health.h"
#include "battle/display/HealthBar.h"
#include "menus/select/preview/MenuClock.h"
#include "menus/select/preview/NotePlay.h"
#include "menus/select/preview/PreviewPlace.h"
#include "menus/select/preview/SingAlong.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

bool PreviewObject::HasVoice(const SceneObject& object) {
    auto* character = object.Get<Character>();
    return character && character->SoundFontClip;
}

static void Dance(Character& character) {
    character.StandAmongOthers(character.GetFootPosition());
    character.object->Add<MenuClock>()->Add(character.object);
    // SingAlong::Start looks for a MenuClock on the same object, so a singer without one couldn't
    // sing along.
    character.object->Add<SingAlong>();
}

// The singer in use for this role; if the player has chosen none, the first of the collection.
static RoutineOf<LoadedObjectResult> LoadSinger(CharacterRole role) {
    auto* selected = SelectedCharacterResource::Instance();
    Asset<CharacterResource> inUse = co_await selected->InUseRoutine(role);
    co_return co_await (inUse ? *inUse : selected->GetCollection(role)->characterResources.at(0)).LoadAs<Character>();
}

static Ref<Character> PutOnStage(const LoadedObjectResult& singer, SceneObject& stage, float x) {
    SceneObject* made = singer.object->Clone(&stage);
    auto* character = made->Get<Character>();
    // `x` is in units of the stage, while the singer is placed in the world, hence the conversion.
    character->StandAmongOthers(stage.World() * Vec{x, 0});
    made->Add<MenuClock>()->Add(made);
    return character;
}

static Routine Fight(Ref<HealthBar> bar) {
    LoadedObjectResult mine = co_await LoadSinger(CharacterRole::Boyfriend), other = co_await LoadSinger(CharacterRole::Opponent);
    // The bar may have gone while the singers were loading, so it is checked only now; without
    // both singers it stays as it is.
    if (!bar || !mine || !other) co_return;
    bar->object->anchorLow = bar->object->anchorHigh = {0.5f, 1};
    bar->object->at = {0, -60};
    auto* stage = new SceneObject("Singers", bar->object->Parent());
    stage->anchorLow = stage->anchorHigh = {0.5f, 0.08f};
    // The singers stand at 1.5 and -1.5, well within a width of 6.4 units, which PreviewPlace fits
    // into the parent.
    stage->Add<PreviewPlace>()->shows = {6.4f, 7};
    Ref<Character> player = PutOnStage(mine, *stage, 1.5f), opponent = PutOnStage(other, *stage, -1.5f);
    bar->ShowSingers(player, opponent);
    Health health;
    health.Reset(float(GameConfig::MAX_HEALTH));
    bar->Show(health);
    // Goes through PARTS again and again: a rise, as from 0.6 to 0.72, lets the player sing, and a
    // fall, as from 1 to 0.7, the opponent. `turn & 3` changes the note from 0 to 3 and back to 0.
    for (int turn = 0;; turn++) {
        constexpr float PARTS[] = {0.6f, 0.72f, 0.86f, 1, 0.7f, 0.5f, 0.36f, 0.2f, 0.08f, 0.3f};
        co_yield Seconds(0.6);
        float before = health.currentHealth;
        health.SetPlayerHealth(PARTS[std::size_t(turn) % std::size(PARTS)] * health.MAX_HEALTH);
        bar->Show(health);
        (health.currentHealth > before ? player : opponent)->Sing(turn & 3);
    }
}

static Routine CountIn(Ref<IntroData> intro) {
    constexpr int REST = 2; // steps without a picture, before the count-in begins again
    constexpr float SECONDS = 0.6f;
    // The Ref is tested after each wait, so the count-in ends once its object is gone.
    for (int step = 0; intro; step = (step + 1) % (IntroData::STEPS + REST)) {
        intro->ShowStep(step, SECONDS);
        co_yield Seconds(SECONDS);
    }
}

// Both parameters are values because a coroutine keeps copies of them; a reference could dangle
// after the first wait.
Routine PreviewObject::Play(Ref<SceneObject> object, std::string id) {
    if (auto* character = object->Get<Character>())
        Dance(*character);
    else if (NotePlay::Shows(*object))
        co_await NotePlay::Begin(object, id);
    else if (Ref<HealthBar> bar = object->Get<HealthBar>())
        co_await Fight(bar);
    else if (Ref<IntroData> intro = object->Get<IntroData>())
        co_await CountIn(intro);
}
