/*
 * Plays a short, endless round of notes with the looks of one cosmetic and the player's own choice
 * for the rest. Begin loads the missing looks and creates a NotePlay, MakeParts clones the notes
 * and prepares the pools, and SetColours builds the row of receptors. From then on, Update derives
 * each note's place from the clock alone and calls Hit and EndHold when a note passes its beat or
 * its end. SetColours needs the parts and Update needs the row, so this order must be kept.
 */
#include "menus/select/preview/NotePlay.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/notes/BoxBase.h"
#include "battle/notes/NoteSide.h"
#include "battle/notes/TapAreaController.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Animator.h"
#include "menus/select/preview/MenuClock.h"
#include "stage/cosmetics/NoteThemeData.h"
#include "stage/cosmetics/TouchEffect.h"
#include <algorithm>
#include <cmath>

COMPONENT(NotePlay, Component);

namespace {
struct Step { // times in beats
    float beat;
    int lane;
    float length = 0;
};
} // namespace

// The 64 beats after which the menu music repeats hold exactly eight rounds, so the steps stay in
// time when it starts over.
static constexpr float ROUND = 8; // beats until the steps begin again
static constexpr float UNITS_A_BEAT = 2.2f;
static constexpr float WORDS_AT = 2.4f, BELOW_WORDS = 1.5f; // units above the receptors
// Lanes must stay within 0 to 3, as IsWhole asks for no more than four. The held note lasts from
// beat 4 to 5.5 and ends before the next step at 6.
static constexpr Step STEPS[] = {{0, 0}, {1, 1}, {2, 2}, {2.5f, 1}, {3, 3}, {4, 0, 1.5f}, {6, 3}, {6.5f, 2}, {7, 1}};

static bool IsWhole(const NoteThemeData& theme) {
    auto* row = theme.tapArea ? theme.tapArea->Get<TapAreaController>() : nullptr;
    auto isNote = [](const Ref<SceneObject>& note) { return note && note->Get<BoxBase>(); };
    return row && row->lanes.size() >= 4 && isNote(theme.shortNote) && isNote(theme.longNote);
}

static std::optional<CosmeticKind> KindOf(const SceneObject& thing) { // none: NotePlay can't show the thing
    if (auto* theme = thing.Get<NoteThemeData>(); theme && IsWhole(*theme)) return CosmeticKind::NoteTheme;
    if (thing.Get<TouchEffect>()) return CosmeticKind::TouchEffect;
    if (thing.Get<TextScoreBonusEffect>()) return CosmeticKind::ComboText;
    return {};
}

bool NotePlay::Shows(const SceneObject& thing) { return KindOf(thing).has_value(); }

// Tries the cosmetic in use first, then the first of its collection. The result is empty if
// neither can be shown here, and Begin then makes no preview.
static RoutineOf<LoadedObjectResult> Load(CosmeticKind kind) {
    auto* selected = SelectedCosmetics::Instance();
    auto isRight = [kind](auto& thing) { return thing && KindOf(*thing.object) == kind; };
    LoadedObjectResult found = co_await selected->LoadInUse(kind);
    if (isRight(found)) co_return found;
    found = co_await selected->GetCollection(kind)->characterResources.at(0).LoadResourceRoutine();
    co_return isRight(found) ? found : LoadedObjectResult();
}

// Call it only for a thing that Shows accepts, as `own` is read without a check.
Routine NotePlay::Begin(Ref<SceneObject> thing, std::string id) {
    thing->SetActive(false); // only copies are shown
    const std::optional<CosmeticKind> own = KindOf(*thing);
    Looks looks;
    looks[int(*own)] = thing;
    std::vector<LoadedObjectResult> inUse;
    for (CosmeticKind kind : {CosmeticKind::NoteTheme, CosmeticKind::TouchEffect, CosmeticKind::ComboText}) {
        if (kind == own) continue;
        inUse.push_back(co_await Load(kind));
        if (!inUse.back()) co_return;
        looks[int(kind)] = inUse.back().object;
    }
    // Loading takes time, and the previewed thing may have been destroyed meanwhile.
    if (!thing) co_return;
    auto* play = (new SceneObject("Play", thing->Parent()))->Add<NotePlay>();
    play->areWordsSeen = own == CosmeticKind::ComboText;
    play->looksInUse = std::move(inUse);
    play->MakeParts(looks);
    play->SetColours(PlayerDataKeys::GetNoteColors(own == CosmeticKind::NoteTheme ? id : InUseSlot::NOTE.InUse()));
    play->clock->Update();
    play->Update(); // the preview may be drawn before its first regular update
}

// While words are previewed, the held note becomes a short one too.
float NotePlay::LengthOf(std::size_t number) const { return areWordsSeen ? 0 : STEPS[number].length; }

void NotePlay::MakeParts(const Looks& looks) {
    clock = object->Add<MenuClock>();
    const auto& theme = *looks[int(CosmeticKind::NoteTheme)]->Get<NoteThemeData>();
    tapArea = theme.tapArea;
    for (std::size_t i = 0; i < std::size(STEPS); i++) {
        SceneObject* kind = (LengthOf(i) > 0 ? theme.longNote : theme.shortNote).Get();
        SceneObject* note = kind->Clone(object);
        note->SetActive(true);
        notes.push_back(note->Get<BoxBase>());
        notes.back()->ShowBesideBattle(*kind, STEPS[i].lane);
        notes.back()->sizeY = LengthOf(i) * UNITS_A_BEAT;
        // A full round is too far away to count as a hit, so the first Update can't set off a note
        // by mistake.
        beatsLeft.push_back(ROUND);
    }
    splashes.CreateFreeClone(looks[int(CosmeticKind::TouchEffect)].Get(), object);
    words.CreateFreeClone(looks[int(CosmeticKind::ComboText)].Get(), object);
}

void NotePlay::SetColours(const std::vector<Colour>& byLane) {
    colours = byLane;
    if (row) row->object->DestroyNow(); // a painted row can't return to its drawn colours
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
        // fmod keeps the sign, so a negative rest is lifted by one round. For the step at beat 1
        // and the clock at 10.25, -9.25 becomes -1.25 and then 6.75 beats to go.
        float left = float(std::fmod(STEPS[i].beat - clock->Beats(), double(ROUND)));
        if (left < 0) left += ROUND;
        // The held note at beat 4 has 7 beats left at clock 5. That is more than 8 - 1.5, so it
        // becomes -1: hit one beat ago.
        if (left > ROUND - LengthOf(i)) left -= ROUND; // the note is being held
        float last = std::exchange(beatsLeft[i], left);
        // A hold ends when the rest turns from negative to positive. A hit needs a note that was
        // less than a beat away and has now reached 0 or wrapped round, as from 0.02 to 7.99. The
        // limit of one beat keeps jumps of the clock from hitting distant notes, and a small step
        // back isn't taken for a wrap.
        if (last < 0 && left > 0)
            EndHold(i);
        else if (last > 0 && last < 1 && (left <= 0 || left > last + ROUND / 2))
            Hit(i);
        notes[i]->ahead = left * UNITS_A_BEAT;
        notes[i]->Place(side);
        // Fades the note in below the word: invisible at 1.5 units ahead, half visible at 1.25 and
        // full from 1 on.
        if (areWordsSeen) notes[i]->icon->colour.a = std::clamp((BELOW_WORDS - notes[i]->ahead) / 0.5f, 0.f, 1.f);
    }
}

void NotePlay::Hit(std::size_t number) {
    const Step& step = STEPS[number];
    bool isLong = LengthOf(number) > 0;
    if (isLong)
        row->StartLongTouchAnim(step.lane, false);
    else
        row->PlayTouchAnim(step.lane, false);
    SceneObject* splash = splashes.Get(true);
    splash->PutFirst(); // behind the receptors
    splash->at = {row->lanes[step.lane]->object->at.x, 0};
    auto* effect = splash->Get<TouchEffect>();
    // A splash from the pool may still carry the colour of an earlier hit, so an uncoloured lane
    // takes its colour from the template again.
    if (std::size_t lane = std::size_t(step.lane); lane < effect->colorLane.size())
        effect->colorLane[lane] =
            colours[lane] == Colour() ? splashes.original->Get<TouchEffect>()->colorLane[lane] : colours[lane];
    effect->Play(step.lane);
    if (isLong) {
        notes[number]->isTouched = true;
        notes[number]->HideInReceptor();
        // Kept so that EndHold can end this very splash.
        notes[number]->touchEffect = effect;
        effect->PlayLongStart();
    }
    // The last word goes back to the pool before the next is taken, so that words don't pile up.
    if (word) word->Release();
    word = words.Get(true)->Get<TextScoreBonusEffect>();
    word->object->at = {0, WORDS_AT};
    constexpr Judgement JUDGED[] = {Judgement::PERFECT, Judgement::PERFECT, Judgement::GOOD, Judgement::PERFECT,
                                    Judgement::COOL,    Judgement::PERFECT, Judgement::BAD};
    // Seven judgements meet nine steps a round, so a step gets another judgement in the next
    // round. The combo grows even on BAD.
    Judgement judgement = JUDGED[std::size_t(combo) % std::size(JUDGED)];
    combo++;
    word->PlayEffectByState(judgement, combo, "");
}

void NotePlay::EndHold(std::size_t number) {
    row->EndLongTouchAnim(STEPS[number].lane, false);
    BoxBase& note = *notes[number];
    if (note.touchEffect) note.touchEffect->PlayLongEnd();
    note.isTouched = false;
    // Prepares the note for its next arrival, after Hit has hidden it in the receptor.
    note.ShowBesideBattle(*note.original, STEPS[number].lane);
}
