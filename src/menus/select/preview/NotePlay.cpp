#include "menus/select/preview/NotePlay.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/notes/BoxBase.h"
#include "battle/notes/NoteSide.h"
#include "battle/notes/TapAreaController.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Graphic.h"
#include "menus/select/preview/MenuClock.h"
#include "stage/cosmetics/NoteThemeData.h"
#include "stage/cosmetics/TouchEffect.h"
#include <cmath>

COMPONENT(NotePlay, Component);

namespace {
struct Step { // times in beats
    float beat;
    int lane;
    float length = 0;
};
} // namespace
static constexpr float ALL = 8, UNITS_A_BEAT = 2.2f;
static constexpr Step STEPS[] = {{0, 0}, {1, 1}, {2, 2}, {2.5f, 1}, {3, 3}, {4, 0, 1.5f}, {6, 3}, {6.5f, 2}, {7, 1}};

static std::optional<CosmeticKind> KindOf(const SceneObject& thing) { // of what is seen here
    if (thing.Get<NoteThemeData>()) return CosmeticKind::NoteTheme;
    if (thing.Get<TouchEffect>()) return CosmeticKind::TouchEffect;
    if (thing.Get<TextScoreBonusEffect>()) return CosmeticKind::ComboText;
    return {};
}
bool NotePlay::Shows(const SceneObject& thing) { return KindOf(thing).has_value(); }

static RoutineOf<LoadedObjectResult> Load(CosmeticKind kind) {
    auto* selected = SelectedCosmetics::Instance();
    if (LoadedObjectResult inUse = co_await selected->LoadInUse(kind)) co_return inUse;
    co_return co_await selected->GetCollection(kind)->characterResources.at(0).LoadResourceRoutine();
}
Routine NotePlay::Begin(Ref<SceneObject> thing, std::string id) {
    thing->SetActive(false); // it is only copied from
    const std::optional<CosmeticKind> own = KindOf(*thing);
    std::array<Ref<SceneObject>, std::size(COSMETIC_KINDS)> things;
    std::vector<LoadedObjectResult> held;
    for (CosmeticKind kind : {CosmeticKind::NoteTheme, CosmeticKind::TouchEffect, CosmeticKind::ComboText}) {
        if (kind != own) held.push_back(co_await Load(kind));
        things[std::size_t(kind)] = kind == own ? thing : held.back().object;
    }
    if (!thing) co_return;
    if (own == CosmeticKind::ComboText) // in a song notes pass over it, but here it is what counts
        for (auto* part : thing->GetAllBelow<Graphic>(true)) part->order += 200;
    auto* play = (new SceneObject("Play", thing->Parent()))->Add<NotePlay>();
    play->others = std::move(held);
    play->Place(things);
    play->SetColours(PlayerDataKeys::GetNoteColors(own == CosmeticKind::NoteTheme ? id : InUseSlot::NOTE.InUse()));
}

void NotePlay::Place(const std::array<Ref<SceneObject>, std::size(COSMETIC_KINDS)>& things) {
    clock = object->Add<MenuClock>();
    const auto& theme = *things[std::size_t(CosmeticKind::NoteTheme)]->Get<NoteThemeData>();
    tapArea = theme.tapArea;
    for (const Step& step : STEPS) {
        SceneObject* kind = (step.length > 0 ? theme.longNote : theme.shortNote).Get();
        SceneObject* note = kind->Clone(object);
        note->SetActive(true);
        notes.push_back(note->Get<BoxBase>());
        notes.back()->ShowBesideBattle(*kind, step.lane);
        notes.back()->sizeY = step.length * UNITS_A_BEAT;
        before.push_back(ALL);
    }
    splashes.CreateFreeClone(things[std::size_t(CosmeticKind::TouchEffect)].Get(), object);
    words.CreateFreeClone(things[std::size_t(CosmeticKind::ComboText)].Get(), object);
}
void NotePlay::SetColours(const std::vector<Colour>& byLane) {
    colours = byLane;
    if (row) row->object->DestroyNow(); // it can't lose a colour
    SceneObject* made = tapArea->Clone(object);
    made->SetActive(true);
    made->at = {};
    row = made->Get<TapAreaController>();
    row->Paint(colours);
    clock->Add(made);
    for (std::size_t i = 0; i < notes.size(); i++) {
        notes[i]->customColors = colours;
        notes[i]->ShowBesideBattle(*notes[i]->original, STEPS[i].lane);
    }
}

void NotePlay::Update() {
    NoteSide side;
    for (auto& lane : row->lanes) side.laneX.push_back(lane->object->at.x);
    for (std::size_t i = 0; i < notes.size(); i++) {
        float left = float(std::fmod(STEPS[i].beat - clock->Beats(), double(ALL)));
        if (left < 0) left += ALL;
        if (left > ALL - STEPS[i].length) left -= ALL; // it is being held
        float last = std::exchange(before[i], left);
        if (last < 1 && (left <= 0 || left > last + ALL / 2)) {
            if (last > 0) Hit(i);
        } else if (last < 0 && left > 0)
            EndHold(i);
        notes[i]->ahead = left * UNITS_A_BEAT;
        notes[i]->Place(side);
    }
}
void NotePlay::Hit(std::size_t number) {
    const Step& step = STEPS[number];
    bool isLong = step.length > 0;
    isLong ? row->StartLongTouchAnim(step.lane, false) : row->PlayTouchAnim(step.lane, false);
    SceneObject* splash = splashes.Get(true);
    splash->PutFirst(); // it shines from behind the receptors
    splash->at = {row->lanes[std::size_t(step.lane)]->object->at.x, 0};
    auto* effect = splash->Get<TouchEffect>();
    if (std::size_t lane = std::size_t(step.lane); lane < effect->colorLane.size())
        effect->colorLane[lane] =
            colours[lane] == Colour() ? splashes.original->Get<TouchEffect>()->colorLane[lane] : colours[lane];
    effect->Play(step.lane);
    if (isLong) {
        notes[number]->isTouched = true;
        notes[number]->HideInReceptor();
        notes[number]->touchEffect = effect;
        effect->PlayLongStart();
    }
    if (word) word->Release();
    word = words.Get(true)->Get<TextScoreBonusEffect>();
    word->object->at = {0, 2.4f};
    constexpr Judgement JUDGED[] = {Judgement::PERFECT, Judgement::PERFECT, Judgement::GOOD, Judgement::PERFECT,
                                    Judgement::COOL,    Judgement::PERFECT, Judgement::BAD};
    word->PlayEffectByState(JUDGED[std::size_t(combo) % std::size(JUDGED)], combo + 1, "");
    combo++;
}
void NotePlay::EndHold(std::size_t number) {
    row->EndLongTouchAnim(STEPS[number].lane, false);
    BoxBase& note = *notes[number];
    if (note.touchEffect) note.touchEffect->PlayLongEnd();
    note.isTouched = false;
    note.ShowBesideBattle(*note.original, STEPS[number].lane);
}
