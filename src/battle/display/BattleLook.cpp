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
static void Complain(const char* field, const SceneObject& own, const std::string& mistake) {
    LogError(field, ", ", own.Path(), ": ", mistake);
}

template <class T> static bool Is(const char* field, const Ref<SceneObject>& own) {
    if (own && !own->Get<T>()) Complain(field, *own, Join("expected a ", TypeName<T>()));
    return own && own->Get<T>();
}

static bool IsNote(const char* field, const Ref<SceneObject>& own) {
    if (!Is<BoxBase>(field, own)) return false;
    bool isSeen = bool(own->Get<BoxBase>()->icon);
    if (!isSeen) Complain(field, *own, "its BoxBase has no icon");
    return isSeen;
}

static bool IsRow(const char* field, const Ref<SceneObject>& own) {
    if (!Is<TapAreaController>(field, own)) return false;
    bool isWhole = own->Get<TapAreaController>()->Receptor(3);
    if (!isWhole) Complain(field, *own, "its TapAreaController has less than four receptors");
    return isWhole;
}

static SceneObject* Bring(const Ref<SceneObject>& own, SceneObject* to) {
    SceneObject* brought = own->IsTemplate() ? own->Clone(to) : own.Get();
    brought->SetParent(to, true);
    return brought;
}

// ---- notes and words
static void PutInPlaceOf(const SceneObject& old, SceneObject& brought) {
    brought.at = old.at;
    brought.scale = old.scale;
}

template <class T> static void TakeWord(const char* field, Ref<T>& used, const Ref<SceneObject>& own) {
    if (!used || !Is<T>(field, own)) return;
    SceneObject *old = used->object, *brought = Bring(own, old->Parent());
    StageLoader::SetLayerExceptSkipped(*brought, "Default");
    if (own->IsTemplate()) PutInPlaceOf(*old, *brought);
    old->Destroy();
    used = brought->Get<T>();
}

void BattleLook::ChangeWord(Battle& battle, Ref<TextScoreBonusEffect> word) {
    SceneObject *old = battle.defaultTextScoreBonusEffect->object, *brought = Bring(word->object, old->Parent());
    StageLoader::SetLayerExceptSkipped(*brought, "Default");
    PutInPlaceOf(*old, *brought);
    battle.defaultTextScoreBonusEffect = brought->Get<TextScoreBonusEffect>();
}

// ---- bars
static Vec& RestingPlace(SceneObject& bar) { // the bar may still be moving in
    auto* movement = bar.Get<ShowAnimation>();
    return movement ? movement->DefaultPosition : bar.at;
}

template <class T> static Ref<SceneObject>* BarOf(GameUI& ui) {
    auto bar = std::ranges::find_if(ui.listStartGame, [](auto& item) { return item && item->template GetBelow<T>(true); });
    return bar == ui.listStartGame.end() ? nullptr : &*bar;
}

template <class T> static T* TakeBar(const char* field, GameUI& ui, const Ref<SceneObject>& own) {
    Ref<SceneObject>* bar = BarOf<T>(ui);
    if (!bar || !Is<T>(field, own) || !(*bar)->GetAbove<Canvas>()) return nullptr; // the bars of two players are never replaced
    SceneObject *old = bar->Get(), *brought = Bring(own, old->Parent());
    bool isShown = old->IsActive();
    brought->SetActive(false);
    brought->anchorLow = old->anchorLow;
    brought->anchorHigh = old->anchorHigh;
    brought->scale = old->scale;
    if (auto* from = old->Get<ShowAnimation>(), *to = brought->Get<ShowAnimation>(); from && to)
        to->showAnimType = from->showAnimType;
    RestingPlace(*brought) = RestingPlace(*old);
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
    time.SetWorldAt(health.timeBarTransformPosition->WorldAt() + RestingPlace(*health.object) - health.object->at);
    RestingPlace(time) = time.at;
    time.SetActive(isShown);
}

static void TakeHit(Battle& battle, const Ref<SceneObject>& splash, const Ref<SceneObject>& word) {
    if (Is<TouchEffect>("tapEffect", splash)) battle.touchEffectPrefab = splash;
    TakeWord("textScoreBonusEffect", battle.defaultTextScoreBonusEffect, word);
}

void BattleLook::TakeEffects(Battle& battle, const MapData& map) { TakeHit(battle, map.tapEffect, map.textScoreBonusEffect); }

static void TakeRow(const char* field, Battle& battle, const Ref<SceneObject>& own, void (ReceptorRows::*change)(SceneObject*)) {
    if (!IsRow(field, own)) return;
    (battle.rows.*change)(own.Get());
    if (!own->IsTemplate()) own->Destroy();
}

void BattleLook::Take(Battle& battle, const Things& things) {
    TakeRow("tapArea", battle, things.tapArea, &ReceptorRows::ChangeTapArea);
    TakeRow("perfectArea", battle, things.perfectArea, &ReceptorRows::ChangePerfectArea);
    if (IsNote("shortNote", things.shortNote)) battle.boxSquarePrefab = things.shortNote;
    if (IsNote("longNote", things.longNote)) battle.boxSquareLongPrefab = things.longNote;
    TakeHit(battle, things.tapEffect, things.textScoreBonusEffect);
    TakeWord("comboTextEachTurnEffect", battle.comboTextEffectEachTurn, things.comboTextEachTurnEffect);

    auto* ui = Scenes::Find<GameUI>();
    if (!ui) return;
    if (HealthBar* own = TakeBar<HealthBar>("healthBarCustom", *ui, things.healthBarCustom)) {
        battle.healthBar = own;
        for (auto& icon : {own->myIcon, own->opIcon})
            if (icon) battle.musicController->Add(icon->object);
        for (auto* handler : own->object->GetAllBelow<GameHealthChangeEventHandler>(true))
            battle.mapData->listGameHealthChangeHandlers.push_back(handler);
    }
    TakeBar<MusicTimeBar>("timeBarCustom", *ui, things.timeBarCustom);
    PlaceTimeBar(*ui, *battle.healthBar);
}

void BattleLook::TakeFromStage(Battle& battle) {
    MapData& map = *battle.mapData;
    for (NoteMappingTemplate& special : map.noteMappingData.listNoteTemplate)
        for (auto* note : {&special.shortNote, &special.longNote})
            if (!IsNote("listNoteTemplate", *note)) *note = nullptr; // notes of this kind look as usual
    Take(battle, {map.tapArea, map.perfectArea, map.shortNote, map.longNote, map.tapEffect, map.textScoreBonusEffect,
                  map.comboTextEachTurnEffect, map.healthBarCustom, map.timeBarCustom});
}
