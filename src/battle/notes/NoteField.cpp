/*
 * Turns the notes of the chart into objects on the lanes and takes them back when they are done.
 * Generate walks through the chart with nextInChart, takes an object from the pool of the note's
 * template and side, and adds it to `live`; Step lets the hits judge the live notes and releases
 * those that have left; Place moves them. SeekTo rebuilds the position in the chart and the state
 * of the filters for another time. The flags on the chart's notes outlast the objects, so they
 * decide what may appear again after a jump. PrewarmPools works out beforehand how many objects
 * are needed.
 */
#include "battle/notes/NoteField.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "battle/display/hits/ComboTextEffect.h"
#include "core/GameLog.h"
#include "core/SettingController.h"
#include "engine/Log.h"
#include "stage/MapData.h"
#include "stage/events/EventHandler.h"
#include <map>

// ---- which notes appear
void NoteField::Generate() {
    auto& chart = battle.musicController->levelData.boxes;
    const BattleClock& clock = battle.clock;
    double due = std::min(clock.SpawnTime(), battle.musicController->LastNoteTime() + clock.TimeMoving() - clock.delay);
    int numNote = battle.musicController->levelData.numNote;
    // Stops at the first note that isn't due, so the chart must be sorted by start_time.
    for (; nextInChart < chart.size() && chart[nextInChart].start_time <= due && generatedNoteCount < numNote; nextInChart++) {
        BoxBaseData& note = chart[nextInChart];
        if (note.isSkip) continue;
        // Takes back a swap of sides that was already written into the note. For a player's note
        // in a swapped song, mustHitSection is now false and isSideSet true, and false != true
        // gives true again, as in the chart.
        bool isPlayersInChart = note.mustHitSection != (note.isSideSet && battle.musicController->IsSwapped());
        // The event is told once for each note. After a jump back without a replay, the earlier
        // answer in isReplaced still holds.
        if (!std::exchange(note.isAnnounced, true))
            note.isReplaced = EventHandler::Tell(NoteEventType::GENERATE_NOTE, note.note_id, note.note_tag, isPlayersInChart);
        if (note.isReplaced) continue;
        if (note.note_id < 0) {
            LogWarning("Anim index error ", note.note_id);
            continue;
        }
        // Counts towards numNote even if the filter turns the note down below.
        generatedNoteCount++;
        // IsPlayerNote applies the swap only while isSideSet is false, so the flag must be set
        // after the result is stored. Later calls then return the stored side and don't swap it
        // twice.
        note.mustHitSection = IsPlayerNote(note);
        note.isSideSet = true;
        bool isPlayed = !IsOpponentNote(note);
        NoteKind kind = KindOf(note);
        // The filter must see notes that were already scored, too, since its answer depends on
        // earlier notes. That is why isGenerate is checked only afterwards.
        if (isPlayed && !filters[kind.side].Accept(note, IsSpecial(note))) continue;
        if (isPlayed && note.isGenerate) continue;
        BoxBase* made = Take(PoolOf(kind));
        // Must come before lastOfLane is set to the new note, or the note would be compared with
        // itself.
        if (isPlayed) CutLastHold(note, kind.side);
        auto* special = SpecialOf(note);
        float length = special && special->isShortNoteOnly ? 0 : note.length;
        made->initBox(battle, note, kind.side, length, isPlayed || IsOpponentShown(note));
        if (isPlayed) lastOfLane[kind.side][made->lane] = made;
        note.isUnderWay = true;
        live.push_back(made);
    }
}

bool NoteField::IsPlayerNote(const BoxBaseData& note) const {
    // In a swapped song, a note with mustHitSection true that hasn't been set yet gives true !=
    // true, so it belongs to the opponent.
    return note.mustHitSection != (!note.isSideSet && battle.musicController->IsSwapped());
}

bool NoteField::IsOpponentNote(const BoxBaseData& note) const { return !battle.rules.isForTwo && !IsPlayerNote(note); }
// The result is used as an index: 0 for the player's notes and whenever there is a single side, 1
// for the others.
int NoteField::SideOf(const BoxBaseData& note) const { return battle.sides.size() > 1 && !IsPlayerNote(note); }

bool NoteField::IsToBeHit(const BoxBaseData& note) const {
    return !note.isSkip && note.note_id >= 0 && IsPlayerNote(note) && IsMustTouch(note);
}

SceneObject* NoteField::PlainOf(const BoxBaseData& note) const {
    return (note.IsLongNote() ? battle.boxSquareLongPrefab : battle.boxSquarePrefab).Get();
}

const NoteMappingTemplate* NoteField::SpecialOf(const BoxBaseData& note) const {
    if (note.note_tag.empty()) return nullptr;
    return battle.mapData->noteMappingData.FindNoteTemplate(note.note_id, note.note_tag, IsPlayerNote(note));
}

SceneObject* NoteField::OriginalOf(const BoxBaseData& note) const {
    const NoteMappingTemplate* special = SpecialOf(note);
    SceneObject* original = special ? special->GetTemplate(note.IsLongNote()) : nullptr;
    // A special note whose template lacks this length falls back to the plain one, so each note
    // has an object to be made from.
    return original ? original : PlainOf(note);
}

bool NoteField::IsMustTouch(const BoxBaseData& note) const { return OriginalOf(note)->Get<BoxBase>()->isMustTouch; }

bool NoteField::IsOpponentShown(const BoxBaseData& note) const {
    // The opponent's notes stay hidden until some time after the player's last note has ended.
    // They are still made and sung.
    return note.start_time - filters[0].LastEnd() > GameConfig::MIN_TIME_SHOW_OP_AFTER_MY_NOTE &&
           SettingController::isDisplayOpNote() &&
           (battle.song->id != Song::TutorialId || GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL > 0) && battle.mapData->isShowOpNote;
}

void NoteField::CutLastHold(const BoxBaseData& note, int side) {
    BoxBase* last = lastOfLane[side][note.Lane()];
    // Only a long note that follows a long one cuts it. If the first lasts from 10 to 12 and the
    // next starts at 11, the first now ends at 11.
    if (!last || !last->IsLongNote() || !note.IsLongNote() || note.start_time >= last->boxBaseData->EndTime()) return;
    last->EndAt(note.start_time);
}

// ---- notes on their way
void NoteField::Step() {
    const BoxBase* before = nullptr; // the latest note that began earlier
    for (std::size_t i = 0; i < live.size(); i++) {
        // Notes that start together get the same predecessor. For starts of 1, 1, 1.5 and 1.5, the
        // first two have none, and both later ones get the second note. This relies on `live`
        // being in the order of the chart.
        if (i > 0 && live[i - 1]->boxBaseData->start_time < live[i]->boxBaseData->start_time) before = live[i - 1];
        battle.hits->Step(*live[i], before);
    }
    // Notes are removed only after all have been stepped, so that indexes and `before` stay valid
    // in the loop above.
    std::erase_if(live, [this](BoxBase* note) {
        if (note->isExited) Release(note);
        return note->isExited;
    });
}

void NoteField::Place() {
    for (BoxBase* note : live) note->Place(battle.sides[note->side]);
}

void NoteField::SeekTo(double time, bool isReplay) {
    for (BoxBase* note : live) {
        // Must come before Release, while the object still belongs to its note.
        battle.hits->touchEnd(*note); // lets go of held notes
        Release(note);
    }
    live.clear();
    for (NoteFilter& filter : filters) filter.Clear();
    auto& chart = battle.musicController->levelData.boxes;
    nextInChart = 0;
    generatedNoteCount = 0;
    // Notes that start exactly at `time` aren't passed, and will still appear.
    for (; nextInChart < chart.size() && chart[nextInChart].start_time < time; nextInChart++) {
        const BoxBaseData& passed = chart[nextInChart];
        generatedNoteCount += !passed.isSkip && passed.note_id >= 0;
        // The filter goes on as if the song had been played up to here.
        if (passed.isGenerate && !IsOpponentNote(passed)) filters[SideOf(passed)].Accept(passed, IsSpecial(passed));
    }
    // A replay forgets which of the coming notes were scored and announced. Without it, the
    // player's notes that were already scored don't come a second time.
    for (std::size_t i = nextInChart; isReplay && i < chart.size(); i++) chart[i].isGenerate = chart[i].isAnnounced = false;
}

bool NoteField::HasPlayerNoteOnScreen(int side) const {
    const NoteSide& shown = battle.sides[side];
    return std::ranges::any_of(live, [&](BoxBase* note) {
        // Both ends count: with an entryDistance of 8 and an exitDistance of 3, `ahead` may be
        // anything from 8 to -3.
        return note->side == side && !note->isOpponent && note->ahead <= shown.entryDistance &&
               note->ahead >= -shown.exitDistance;
    });
}

bool NoteField::HasMissedPlayerNote(int side) const {
    auto missed = std::ranges::find_if(live, [side](BoxBase* note) {
        return note->side == side && !note->isOpponent && note->isMustTouch && !note->isTouched && note->isTriggerMissed;
    });
    if (missed == live.end()) return false;
    GameLog::Log("have box miss press ", (*missed)->object->name);
    return true;
}

// ---- objects
NoteField::NoteKind NoteField::KindOf(const BoxBaseData& note) const { return {OriginalOf(note), SideOf(note)}; }

NoteField::Pool& NoteField::PoolOf(const NoteKind& kind) {
    auto found = std::ranges::find(pools, kind, &Pool::kind);
    return found != pools.end() ? *found : pools.emplace_back(kind);
}

BoxBase* NoteField::Take(Pool& pool) {
    if (pool.free.empty()) Grow(pool);
    BoxBase* note = pool.free.back();
    pool.free.pop_back();
    note->object->SetActive(true);
    return note;
}

void NoteField::Grow(Pool& pool) {
    const NoteSide& side = battle.sides[pool.kind.side];
    SceneObject* made = pool.kind.original->Clone(side.container.Get());
    made->SetActive(false);
    auto* note = made->Get<BoxBase>();
    // Besides giving the note its looks, this is half of the key by which Release finds the pool
    // again.
    note->original = pool.kind.original;
    // Turned once, here, as an object stays on its side for good. Doing it on each use would turn
    // it back every other time.
    if (side.isTurned && note->icon) note->icon->object->angle += 180;
    pool.free.push_back(note);
}

void NoteField::Release(BoxBase* note) {
    // A note taken away before it was hit or missed, as by a jump, isn't scored and keeps
    // isGenerate as it was, so it can appear again.
    if (!note->isOpponent && (note->isTouched || note->isTriggerMissed)) {
        // Adds 0 or 1: a missed note that may pass untouched doesn't count.
        battle.Score(note->side).passedNotes += note->isTouched || note->isMustTouch;
        note->boxBaseData->isGenerate = true;
        if (battle.comboTextEffectEachTurn) battle.comboTextEffectEachTurn->CheckAndShowComboInTurn(*note);
    }
    note->boxBaseData->isUnderWay = false;
    BoxBase*& last = lastOfLane[note->side][note->lane];
    // A later note may have taken over the lane already, and its entry must stay. Otherwise
    // CutLastHold would shorten an object that is back in its pool.
    if (last == note) last = nullptr;
    note->object->SetActive(false);
    PoolOf({note->original, note->side}).free.push_back(note);
}

void NoteField::Clear() {
    // Live notes go back to their pools first, so that the loop below destroys them as well.
    // Nothing is scored here.
    for (BoxBase* note : live) PoolOf({note->original, note->side}).free.push_back(note);
    for (Pool& pool : pools)
        for (BoxBase* note : pool.free) note->object->Destroy();
    pools.clear();
    live.clear();
    for (NoteFilter& filter : filters) filter.Clear();
    // These pointers would otherwise lead to destroyed objects.
    for (auto& lanes : lastOfLane) std::ranges::fill(lanes, nullptr);
}

// ---- making as many objects as the chart needs at once
// For each kind of object, the largest number that is in use at a time, if each note uses one until `seconds` after its end.
template <class KindOf> static auto MostAtOnce(const std::vector<BoxBaseData>& chart, float seconds, KindOf kindOf) {
    using Kind = std::invoke_result_t<KindOf, const BoxBaseData&>;
    std::map<Kind, std::vector<float>> ends; // times at which objects are free again
    std::map<Kind, std::size_t> most;
    for (const BoxBaseData& note : chart) {
        Kind kind = kindOf(note);
        std::vector<float>& busy = ends[kind];
        // Drops the objects that are free before this note starts. With 2 seconds, short notes at
        // 1, 2 and 5 are busy until 3, 4 and 7: the second finds one in use and makes it 2, the
        // third finds none, so 2 objects are enough.
        std::erase_if(busy, [&](float end) { return end < note.start_time; });
        busy.push_back(note.EndTime() + seconds);
        most[kind] = std::max(most[kind], busy.size());
    }
    return most;
}

void NoteField::PrewarmPools() {
    if (!battle.rules.hasNotes) return;
    constexpr float WAY_OUT = 2, EFFECT = 1; // seconds that a note stays after its end, and that a splash lasts
    const std::vector<BoxBaseData>& chart = battle.musicController->levelData.boxes;
    TouchEffects& effects = battle.touchEffects;
    auto kindOf = [&](const BoxBaseData& note) { return KindOf(note); };
    // A note takes its object about TimeMoving before it starts, but MostAtOnce counts from the
    // start. Adding that time to the end instead keeps the length of use, and so the overlaps, the
    // same.
    for (auto [kind, count] : MostAtOnce(chart, battle.clock.TimeMoving() + WAY_OUT, kindOf)) {
        Pool& pool = PoolOf(kind);
        while (pool.free.size() < count) Grow(pool);
        effects.Prewarm(effects.TextOf(kind.original->Get<BoxBase>()), 1);
    }
    auto splashOf = [&](const BoxBaseData& note) {
        return IsPlayerNote(note) ? effects.SplashOf(*OriginalOf(note)->Get<BoxBase>()) : nullptr;
    };
    for (auto [splash, count] : MostAtOnce(chart, EFFECT, splashOf)) effects.Prewarm(splash, count + 1);
    // Only memory is reserved here; `live` can still grow beyond 512.
    live.reserve(std::min<std::size_t>(chart.size(), 512));
}
