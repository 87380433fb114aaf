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
    for (; nextInChart < chart.size() && chart[nextInChart].start_time <= due && generatedNoteCount < numNote; nextInChart++) {
        BoxBaseData& note = chart[nextInChart];
        if (note.isSkip) continue;
        bool isPlayersInChart = note.mustHitSection != (note.isSideSet && battle.musicController->IsSwapped());
        if (!std::exchange(note.isAnnounced, true))
            note.isReplaced = EventHandler::Tell(NoteEventType::GENERATE_NOTE, note.note_id, note.note_tag, isPlayersInChart);
        if (note.isReplaced) continue;
        if (note.note_id < 0) {
            LogWarning("Anim index error ", note.note_id);
            continue;
        }
        generatedNoteCount++;
        note.mustHitSection = IsPlayerNote(note);
        note.isSideSet = true;
        bool isPlayed = !IsOpponentNote(note);
        NoteSource source = SourceOf(note);
        if (isPlayed && !filters[source.side].Takes(note, IsSpecial(note))) continue;
        if (isPlayed && note.isGenerate) continue;
        BoxBase* made = Take(PoolOf(source));
        if (isPlayed) CutLastHold(note, source.side);
        auto* special = SpecialOf(note);
        float length = special && special->isShortNoteOnly ? 0 : note.length;
        made->initBox(battle, note, source.side, length, isPlayed || IsOpponentShown(note));
        if (isPlayed) lastOfLane[source.side][made->lane] = made;
        note.isUnderWay = true;
        live.push_back(made);
    }
}

bool NoteField::IsPlayerNote(const BoxBaseData& note) const {
    return note.mustHitSection != (!note.isSideSet && battle.musicController->IsSwapped());
}

bool NoteField::IsOpponentNote(const BoxBaseData& note) const { return !battle.rules.isForTwo && !IsPlayerNote(note); }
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
    return original ? original : PlainOf(note);
}

bool NoteField::IsMustTouch(const BoxBaseData& note) const { return OriginalOf(note)->Get<BoxBase>()->isMustTouch; }

bool NoteField::IsOpponentShown(const BoxBaseData& note) const {
    return note.start_time - filters[0].LastEnd() > GameConfig::MIN_TIME_SHOW_OP_AFTER_MY_NOTE &&
           SettingController::isDisplayOpNote() &&
           (battle.song->id != Song::TutorialId || GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL > 0) && battle.mapData->isShowOpNote;
}

void NoteField::CutLastHold(const BoxBaseData& note, int side) {
    BoxBase* last = lastOfLane[side][note.Lane()];
    if (!last || !last->IsLongNote() || !note.IsLongNote() || note.start_time >= last->boxBaseData->EndTime()) return;
    last->EndAt(note.start_time);
}

// ---- notes on their way
void NoteField::Step() {
    const BoxBase *before = nullptr, *last = nullptr;
    for (std::size_t i = 0; i < live.size(); last = live[i++]) {
        if (last && last->boxBaseData->start_time < live[i]->boxBaseData->start_time) before = last;
        battle.hits->Step(*live[i], before);
    }
    std::erase_if(live, [this](BoxBase* note) { return note->isExited && (Release(note), true); });
}

void NoteField::Place() {
    for (BoxBase* note : live) note->Place(battle.sides[note->side]);
}

void NoteField::SeekTo(double time, bool isReplay) {
    for (BoxBase* note : live) {
        battle.hits->touchEnd(*note); // lets go of held notes
        Release(note);
    }
    live.clear();
    for (NoteFilter& filter : filters) filter.Clear();
    auto& chart = battle.musicController->levelData.boxes;
    nextInChart = 0;
    generatedNoteCount = 0;
    for (; nextInChart < chart.size() && chart[nextInChart].start_time < time; nextInChart++) {
        generatedNoteCount += !chart[nextInChart].isSkip && chart[nextInChart].note_id >= 0;
        if (chart[nextInChart].isGenerate && !IsOpponentNote(chart[nextInChart]))
            filters[SideOf(chart[nextInChart])].Takes(chart[nextInChart], IsSpecial(chart[nextInChart]));
    }
    for (std::size_t i = nextInChart; isReplay && i < chart.size(); i++) chart[i].isGenerate = chart[i].isAnnounced = false;
}

bool NoteField::HasPlayerNoteOnScreen(int on) const {
    const NoteSide& side = battle.sides[on];
    return std::ranges::any_of(live, [&](BoxBase* note) {
        return note->side == on && !note->isOpponent && note->ahead <= side.farEnd && note->ahead >= -side.wayOut;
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
NoteField::NoteSource NoteField::SourceOf(const BoxBaseData& note) const { return {OriginalOf(note), SideOf(note)}; }

NoteField::Pool& NoteField::PoolOf(const NoteSource& source) {
    auto found = std::ranges::find(pools, source, &Pool::source);
    return found != pools.end() ? *found : pools.emplace_back(source);
}

BoxBase* NoteField::Take(Pool& pool) {
    if (pool.free.empty()) Grow(pool);
    BoxBase* note = pool.free.back();
    pool.free.pop_back();
    note->object->SetActive(true);
    return note;
}

void NoteField::Grow(Pool& pool) {
    const NoteSide& side = battle.sides[pool.source.side];
    SceneObject* made = pool.source.original->Clone(side.container.Get());
    made->SetActive(false);
    auto* note = made->Get<BoxBase>();
    note->original = pool.source.original;
    if (side.isTurned && note->icon) note->icon->object->angle += 180;
    pool.free.push_back(note);
}

void NoteField::Release(BoxBase* note) {
    if (!note->isOpponent && (note->isTouched || note->isTriggerMissed)) {
        battle.Score(note->side).passedNotes += note->isTouched || note->isMustTouch;
        note->boxBaseData->isGenerate = true;
        if (battle.comboTextEffectEachTurn) battle.comboTextEffectEachTurn->CheckAndShowComboInTurn(*note);
    }
    note->boxBaseData->isUnderWay = false;
    BoxBase*& last = lastOfLane[note->side][note->lane];
    if (last == note) last = nullptr;
    note->object->SetActive(false);
    PoolOf({note->original, note->side}).free.push_back(note);
}

void NoteField::Clear() {
    for (BoxBase* note : live) PoolOf({note->original, note->side}).free.push_back(note);
    for (Pool& pool : pools)
        for (BoxBase* note : pool.free) note->object->Destroy();
    pools.clear();
    live.clear();
    for (NoteFilter& filter : filters) filter.Clear();
    for (auto& lanes : lastOfLane) std::ranges::fill(lanes, nullptr);
}

// ---- making as many objects as the chart needs at once
std::map<NoteField::NoteSource, std::size_t> NoteField::MostAtOnce(float seconds, const Need& need) const {
    std::map<NoteSource, std::vector<float>> ends;
    std::map<NoteSource, std::size_t> most;
    for (const BoxBaseData& note : battle.musicController->levelData.boxes) {
        NoteSource needed = need(note);
        std::vector<float>& busy = ends[needed];
        std::erase_if(busy, [&](float end) { return end < note.start_time; });
        busy.push_back(note.EndTime() + seconds);
        most[needed] = std::max(most[needed], busy.size());
    }
    return most;
}

void NoteField::PrewarmPools() {
    if (!battle.rules.hasNotes) return;
    constexpr float WAY_OUT = 2, EFFECT = 1; // seconds that a note stays after its end, and that a splash lasts
    TouchEffects& effects = battle.touchEffects;
    for (auto [source, count] : MostAtOnce(battle.clock.TimeMoving() + WAY_OUT, [&](auto& note) { return SourceOf(note); })) {
        for (Pool& pool = PoolOf(source); pool.free.size() < count;) Grow(pool);
        effects.Prewarm(effects.TextOf(source.original->Get<BoxBase>()), 1);
    }
    auto splashOf = [&](const BoxBaseData& note) {
        return NoteSource{IsPlayerNote(note) ? effects.SplashOf(*OriginalOf(note)->Get<BoxBase>()) : nullptr};
    };
    for (auto [splash, count] : MostAtOnce(EFFECT, splashOf)) effects.Prewarm(splash.original, count + 1);
    live.reserve(std::min<std::size_t>(battle.musicController->levelData.boxes.size(), 512));
}
