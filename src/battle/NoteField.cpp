/*
 * Brings the notes of the chart onto the lanes and takes them back when they are over. Generate
 * moves `next` through the chart and puts note objects into `live`; Step advances them and
 * releases those that have left, and Place sets their positions. Objects are reused through one
 * pool per original, and are either in use or in that pool's free list. The chart's isGenerate
 * marks player notes that were hit or missed, so that they don't come again after a seek unless it
 * is a replay.
 */
#include "battle/NoteField.h"
#include "audio/SettingController.h"
#include "battle/ComboTextEffect.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "engine/Log.h"
#include "songs/LevelController.h"
#include "stage/EventHandler.h"
#include "stage/MapData.h"
#include <map>

// ---- which notes come
void NoteField::Generate() {
    auto& chart = battle.musicController->levelData.boxes;
    const BattleClock& clock = battle.clock;
    // The second value stops the supply near the end of the song. With an EndTime of 100, a
    // TimeMoving of 2 and no delay, no note that starts after 100.9 is made.
    double due = std::min(clock.SpawnTime(), battle.musicController->LastNoteTime() + clock.TimeMoving() - clock.delay);
    // Stops at the first note that isn't due, so the chart must be sorted by start_time.
    for (; next < chart.size() && chart[next].start_time <= due; next++) {
        BoxBaseData& note = chart[next];
        if (note.isSkip) continue;
        if (note.note_id < 0) {
            LogWarning("Anim index error ", note.note_id);
            continue;
        }
        // An answer of true keeps the note from being made. Listeners are asked before the side is
        // settled below.
        if (EventHandler::Tell(NoteEventType::GENERATE_NOTE, note.note_id, note.note_tag, note.mustHitSection)) continue;
        // The result is written back to the chart, and isSideSet records that. Without it, a
        // swapped note would change sides again when a seek brings it back.
        note.mustHitSection = IsPlayerNote(note);
        note.isSideSet = true;
        bool isPlayer = !battle.IsOpponentNote(note);
        SceneObject* original = OriginalOf(note);
        // The filter is asked before isGenerate is looked at, so it also hears of notes that were
        // already played.
        if (isPlayer && (!filter.Takes(note, original != PlainOf(note)) || note.isGenerate)) continue;
        BoxBase* made = Take(PoolOf(original));
        // Must come before lastOfLane is overwritten, as it needs the lane's previous note.
        if (isPlayer) CutLastHold(note);
        if (auto* special = SpecialOf(note); special && special->isShortNoteOnly) note.length = 0;
        made->initBox(battle, note, 0, isPlayer || IsOpponentShown(note));
        if (isPlayer) lastOfLane[made->lane] = made;
        live.push_back(made);
    }
}

// Works before and after Generate has settled the side, which PrewarmPools needs because it runs
// through the whole chart.
bool NoteField::IsPlayerNote(const BoxBaseData& note) const {
    bool isSwapped = !note.isSideSet && LevelController::ins->isSwapCharacter != battle.song->isDataSwap;
    return note.mustHitSection != isSwapped;
}
SceneObject* NoteField::PlainOf(const BoxBaseData& note) const {
    return (note.IsLongNote() ? battle.boxSquareLongPrefab : battle.boxSquarePrefab).Get();
}
const NoteMappingTemplate* NoteField::SpecialOf(const BoxBaseData& note) const {
    if (note.note_tag.empty()) return nullptr;
    return battle.mapData->noteMappingData.FindNoteTemplate(note.note_id, note.note_tag, IsPlayerNote(note));
}
// A special note without a template for its length gets the plain box. Generate and SeekTo compare
// the result with PlainOf to tell the filter whether the note looks special.
SceneObject* NoteField::OriginalOf(const BoxBaseData& note) const {
    const NoteMappingTemplate* special = SpecialOf(note);
    SceneObject* original = special ? special->GetTemplate(note.IsLongNote()) : nullptr;
    return original ? original : PlainOf(note);
}
bool NoteField::IsOpponentShown(const BoxBaseData& note) const {
    // If the limit were 1 second and the player's last note ended at 20, an opponent's note at
    // 20.8 would be hidden and one at 21.5 could be shown.
    return note.start_time - filter.LastEnd() > GameConfig::MIN_TIME_SHOW_OP_AFTER_MY_NOTE &&
           SettingController::isDisplayOpNote() &&
           (battle.song->id != Song::TutorialId || GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL == 1) && battle.mapData->isShowOpNote;
}
// Two holds in a lane can't overlap: one from 10 to 12 ends at 11.5 if the next begins there.
// Short notes leave a hold alone.
void NoteField::CutLastHold(const BoxBaseData& note) {
    BoxBase* last = lastOfLane[note.Lane()];
    if (!last || !last->IsLongNote() || !note.IsLongNote() || note.start_time >= last->boxBaseData->EndTime()) return;
    last->EndAt(note.start_time);
}

// ---- what becomes of them
void NoteField::Step() {
    for (std::size_t i = 0; i < live.size(); i++) live[i]->Step(i > 0 ? live[i - 1] : nullptr);
    // Objects are released only after the whole pass, so the previous note handed to Step is still
    // in use. Erasing keeps the order of the rest.
    std::erase_if(live, [this](BoxBase* note) { return note->isExited && (Release(note), true); });
}
void NoteField::Place() {
    for (BoxBase* note : live) note->Place(battle.sides[std::size_t(note->side)]);
}
void NoteField::SeekTo(double time, bool isReplay) {
    for (BoxBase* note : live) {
        note->touchEnd(); // what is held is let go
        Release(note);
    }
    live.clear();
    filter.Clear();
    auto& chart = battle.musicController->levelData.boxes;
    next = 0;
    // Rebuilds the filter's state from the notes before `time` that were played.
    for (; next < chart.size() && chart[next].start_time < time; next++)
        if (chart[next].isGenerate) filter.Takes(chart[next], OriginalOf(chart[next]) != PlainOf(chart[next]));
    // Comes after the releases above, which may set isGenerate. In a replay the notes from here on
    // can be played again; otherwise played ones stay away.
    for (std::size_t i = next; isReplay && i < chart.size(); i++) chart[i].isGenerate = false;
}

bool NoteField::HasPlayerNoteOnScreen() const {
    return std::ranges::any_of(live, [this](BoxBase* note) {
        const NoteSide& side = battle.sides[std::size_t(note->side)];
        // A note is made before it comes into view, so being in `live` isn't enough.
        return !note->isOpponent && note->ahead <= side.farEnd && note->ahead >= -side.wayOut;
    });
}
bool NoteField::HasMissedPlayerNote() const {
    return std::ranges::any_of(live,
                               [](BoxBase* note) { return !note->isOpponent && !note->isTouched && note->isTriggerMissed; });
}

// ---- the objects
NoteField::Pool& NoteField::PoolOf(SceneObject* original) {
    auto found = std::ranges::find(pools, original, &Pool::original);
    return found != pools.end() ? *found : pools.emplace_back(original);
}
BoxBase* NoteField::Take(Pool& pool) {
    if (pool.free.empty()) Grow(pool);
    BoxBase* note = pool.free.back();
    pool.free.pop_back();
    note->object->SetActive(true);
    return note;
}
void NoteField::Grow(Pool& pool) {
    SceneObject* made = pool.original->Clone(battle.boxsContainer.Get());
    made->scale = made->scale * GameConfig::NOTE_SCALE_RATIO;
    made->SetActive(false);
    pool.free.push_back(made->Get<BoxBase>());
    // Release finds the way back to the right pool through this.
    pool.free.back()->original = pool.original;
}
void NoteField::Release(BoxBase* note) {
    // A note that a seek removes before it was hit or missed stays unmarked, so Generate can bring
    // it again.
    if (!note->isOpponent && (note->isTouched || note->isTriggerMissed)) {
        battle.passedPlayerNoteCount++;
        note->boxBaseData->isGenerate = true;
        if (battle.comboTextEffectEachTurn) battle.comboTextEffectEachTurn->CheckAndShowComboInTurn(*note);
    }
    // A newer note may have taken the lane's place already, and must keep it.
    if (lastOfLane[note->lane] == note) lastOfLane[note->lane] = nullptr;
    note->object->SetActive(false);
    PoolOf(note->original).free.push_back(note);
}

// As many as the chart ever has on the way at once.
void NoteField::PrewarmPools() {
    auto& chart = battle.musicController->levelData.boxes;
    float way = battle.clock.TimeMoving() + 2; // seconds, with the time that a note needs to leave
    std::map<SceneObject*, std::vector<float>> ends;
    std::map<SceneObject*, std::size_t> most;
    for (const BoxBaseData& note : chart) {
        SceneObject* original = OriginalOf(note);
        std::vector<float>& busy = ends[original];
        // `busy` holds the times at which objects come free again. With a way of 4, short notes at
        // 10, 12 and 15 are busy until 14, 16 and 19; the first is free before the third starts,
        // so 2 objects are enough.
        std::erase_if(busy, [&](float end) { return end < note.start_time; });
        busy.push_back(note.EndTime() + way);
        most[original] = std::max(most[original], busy.size());
    }
    // Adds only what a pool lacks, so filled pools don't grow on a further call.
    for (auto [original, count] : most)
        for (Pool& pool = PoolOf(original); pool.free.size() < count;) Grow(pool);
    live.reserve(std::min<std::size_t>(chart.size(), 512));
}
