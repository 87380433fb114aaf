/*
 * Swaps the receptors, notes, splash, words and bars of a battle for other objects. Take goes
 * through the fields one by one, and a field that is empty or lacks the component it needs leaves
 * the present look as it is. For words and bars, a template is cloned while an object of the stage
 * is used itself, and either one joins the parent of what it replaces. The bars come last, and
 * among them the health bar first, since it may decide where the time bar goes.
 */
#include "battle/display/BattleLook.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "battle/display/GameUI.h"
#include "battle/display/HealthBar.h"
#include "battle/display/MusicTimeBar.h"
#include "battle/display/hits/ComboTextEffect.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/ground/StageLoader.h"
#include "battle/notes/TapAreaController.h"
#include "core/ui/ShowAnimation.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "stage/MapData.h"
#include "stage/cosmetics/TouchEffect.h"
#include "stage/events/GameValueChangeEventHandler.h"

// Looks that lack what they need are reported and left out.
static void Complain(const char* field, const SceneObject& look, const std::string& mistake) {
    LogError(field, ", ", look.Path(), ": ", mistake);
}

// An empty field gives false without an entry in the log, since it only means that the present
// look stays.
template <class T> static bool Is(const char* field, const Ref<SceneObject>& look) {
    if (look && !look->Get<T>()) Complain(field, *look, Join("expected a ", TypeName<T>()));
    return look && look->Get<T>();
}

static bool IsNote(const char* field, const Ref<SceneObject>& look) {
    if (!Is<BoxBase>(field, look)) return false;
    bool isSeen = bool(look->Get<BoxBase>()->icon);
    if (!isSeen) Complain(field, *look, "its BoxBase has no icon");
    return isSeen;
}

static bool IsRow(const char* field, const Ref<SceneObject>& look) {
    if (!Is<TapAreaController>(field, look)) return false;
    // Lanes count from 0, so a receptor at index 3 stands for a row of four.
    bool isWhole = look->Get<TapAreaController>()->Receptor(3);
    if (!isWhole) Complain(field, *look, "its TapAreaController has less than four receptors");
    return isWhole;
}

// Puts a copy of a template, or the stage's object itself, below `to`.
static SceneObject* Bring(const Ref<SceneObject>& look, SceneObject* to) {
    SceneObject* brought = look->IsTemplate() ? look->Clone(to) : look.Get();
    brought->SetParent(to, true);
    return brought;
}

// ---- words
static void PutInPlaceOf(const SceneObject& old, SceneObject& brought) {
    brought.at = old.at;
    brought.scale = old.scale;
}

template <class T> static void TakeWord(const char* field, Ref<T>& used, const Ref<SceneObject>& look) {
    // Without a present word there is no parent or place to take over, so even a fitting look is
    // left out.
    if (!used || !Is<T>(field, look)) return;
    SceneObject *old = used->object, *brought = Bring(look, old->Parent());
    StageLoader::SetLayerExceptSkipped(*brought, "Default");
    // Only a clone takes over position and scale. An object of the stage isn't moved to the old
    // word's place.
    if (look->IsTemplate()) PutInPlaceOf(*old, *brought);
    old->Destroy();
    used = brought->Get<T>();
}

void BattleLook::ChangeWord(Battle& battle, Ref<TextScoreBonusEffect> word) {
    SceneObject *old = battle.defaultTextScoreBonusEffect->object, *brought = Bring(word->object, old->Parent());
    StageLoader::SetLayerExceptSkipped(*brought, "Default");
    // Done for objects of a stage too, unlike in TakeWord.
    PutInPlaceOf(*old, *brought);
    battle.defaultTextScoreBonusEffect = brought->Get<TextScoreBonusEffect>();
}

// ---- bars
static Vec& RestingPlace(SceneObject& bar) { // the bar may still be moving in
    // For a bar with a ShowAnimation, `at` may be just a point on its way. The reference lets
    // callers read and set the resting place in the same way for both kinds of bar.
    auto* movement = bar.Get<ShowAnimation>();
    return movement ? movement->DefaultPosition : bar.at;
}

template <class T> static Ref<SceneObject>* BarOf(GameUI& ui) {
    // The entry is known by the component on it or below it, not by its position in the list. The
    // pointer leads into listStartGame itself, so that TakeBar can put the new bar there; it holds
    // only while the list isn't resized.
    auto bar = std::ranges::find_if(ui.listStartGame, [](auto& item) { return item && item->template GetBelow<T>(true); });
    return bar == ui.listStartGame.end() ? nullptr : &*bar;
}

template <class T> static T* TakeBar(const char* field, GameUI& ui, const Ref<SceneObject>& look) {
    Ref<SceneObject>* bar = BarOf<T>(ui);
    if (!bar || !Is<T>(field, look) || !(*bar)->GetAbove<Canvas>()) return nullptr; // the bars of two players are never replaced
    SceneObject *old = bar->Get(), *brought = Bring(look, old->Parent());
    bool isShown = old->IsActive();
    // Switched off while it is fitted in and given the old bar's state at the end, so that it
    // isn't seen half placed.
    brought->SetActive(false);
    brought->anchorLow = old->anchorLow;
    brought->anchorHigh = old->anchorHigh;
    brought->scale = old->scale;
    if (auto* from = old->Get<ShowAnimation>(), *to = brought->Get<ShowAnimation>(); from && to)
        to->showAnimType = from->showAnimType;
    // Copying `at` alone could make a passing position of the old bar the lasting place of the new
    // one.
    RestingPlace(*brought) = RestingPlace(*old);
    // The index has to be read before the old bar is destroyed, which happens at once in the next
    // step.
    brought->SetSiblingIndex(old->SiblingIndex());
    old->DestroyNow();
    brought->SetActive(isShown);
    *bar = brought;
    return brought->Get<T>();
}

// Moves the time bar to the place that the health bar has for it, if any.
static void PlaceTimeBar(GameUI& ui, const HealthBar& health) {
    Ref<SceneObject>* bar = BarOf<MusicTimeBar>(ui);
    if (!bar || !health.timeBarTransformPosition) return;
    SceneObject& time = **bar;
    bool isShown = time.IsActive();
    time.SetActive(false);
    // The marker travels with the health bar, so the way that the bar still has to go is added.
    // With the marker at y 480 and a bar now at 500 that rests at 300, the time bar goes to 480 +
    // 300 - 500 = 280.
    time.SetWorldAt(health.timeBarTransformPosition->WorldAt() + RestingPlace(*health.object) - health.object->at);
    // Without this, a time bar with a ShowAnimation would keep its former place as the one to rest
    // at.
    RestingPlace(time) = time.at;
    time.SetActive(isShown);
}

static void TakeHit(Battle& battle, const Ref<SceneObject>& splash, const Ref<SceneObject>& word) {
    if (Is<TouchEffect>("tapEffect", splash)) battle.touchEffectPrefab = splash;
    TakeWord("textScoreBonusEffect", battle.defaultTextScoreBonusEffect, word);
}

void BattleLook::TakeEffects(Battle& battle, const MapData& map) { TakeHit(battle, map.tapEffect, map.textScoreBonusEffect); }

static void TakeRow(const char* field, Battle& battle, const Ref<SceneObject>& look, void (ReceptorRows::*change)(SceneObject*)) {
    if (!IsRow(field, look)) return;
    (battle.rows.*change)(look.Get());
    // `change` has to be done with the object before it goes. A template is left alone, as it may
    // serve again.
    if (!look->IsTemplate()) look->Destroy();
}

void BattleLook::Take(Battle& battle, const Looks& looks) {
    TakeRow("tapArea", battle, looks.tapArea, &ReceptorRows::ChangeTapArea);
    TakeRow("perfectArea", battle, looks.perfectArea, &ReceptorRows::ChangePerfectArea);
    if (IsNote("shortNote", looks.shortNote)) battle.boxSquarePrefab = looks.shortNote;
    if (IsNote("longNote", looks.longNote)) battle.boxSquareLongPrefab = looks.longNote;
    TakeHit(battle, looks.tapEffect, looks.textScoreBonusEffect);
    TakeWord("comboTextEachTurnEffect", battle.comboTextEffectEachTurn, looks.comboTextEachTurnEffect);

    auto* ui = Scenes::Find<GameUI>();
    // Receptors, notes and words are changed by now; only the bars need the GameUI.
    if (!ui) return;
    if (HealthBar* bar = TakeBar<HealthBar>("healthBarCustom", *ui, looks.healthBarCustom)) {
        // TakeBar has destroyed the old bar, and PlaceTimeBar below reads this field.
        battle.healthBar = bar;
        for (auto& icon : {bar->myIcon, bar->opIcon})
            if (icon) battle.musicController->Add(icon->object);
        for (auto* handler : bar->object->GetAllBelow<GameHealthChangeEventHandler>(true))
            battle.mapData->listGameHealthChangeHandlers.push_back(handler);
    }
    // Replaced before it is placed: PlaceTimeBar looks the bar up in the list again and so finds
    // the new one.
    TakeBar<MusicTimeBar>("timeBarCustom", *ui, looks.timeBarCustom);
    PlaceTimeBar(*ui, *battle.healthBar);
}

void BattleLook::TakeFromStage(Battle& battle) {
    MapData& map = *battle.mapData;
    // Both loops work on the stage's own entries, not on copies, so the null stays in its data.
    for (NoteMappingTemplate& special : map.noteMappingData.listNoteTemplate)
        for (auto* note : {&special.shortNote, &special.longNote})
            if (!IsNote("listNoteTemplate", *note)) *note = nullptr; // notes of this kind look as usual
    // The order has to be that of the fields in Looks. They are all of one type, so a swapped pair
    // could go unnoticed by the compiler.
    Take(battle, {map.tapArea, map.perfectArea, map.shortNote, map.longNote, map.tapEffect, map.textScoreBonusEffect,
                  map.comboTextEachTurnEffect, map.healthBarCustom, map.timeBarCustom});
}
