/*
 * Makes the song follow the player's finger. PlayPart marks the notes to play; on each frame
 * Update holds the clock at the next note's start, where WaitForNote pauses, and when no note is
 * on its way LeaveOutRest jumps over the rest. A touch reaches SingNote through FreeMistakes, and
 * GoOnTo moves the song to the touched note and resumes it. Both kinds of jump go through LeapTo,
 * which keeps music, clock and notes together.
 */
#include "modes/charactertest/NextNoteBattle.h"
#include "battle/notes/TapAreaController.h"
#include "core/storage/StoredValue.h"
#include "engine/Time.h"
#include "modes/charactertest/CharacterSimulatorMusicController.h"
#include "modes/charactertest/OneFinger.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include <algorithm>
#include <cmath>

COMPONENT(NextNoteBattle, GameController);

void NextNoteBattle::Describe(Fields& fields) {
    GameController::Describe(fields);
    fields(FIELD(firstSteps));
}

void NextNoteBattle::OnMapDataReady(MapData& map) { map.voiceData = nullptr; } // singers sing only when the player touches notes

std::unique_ptr<TouchReader> NextNoteBattle::MakeTouchReader() { return std::make_unique<OneFinger>(*this); }

BoxBase* NextNoteBattle::NextNote() const {
    auto next = std::ranges::find_if(notes.live, [](const BoxBase* note) {
        return !note->isOpponent && note->isMustTouch && !note->isTouched && !note->isTriggerMissed;
    });
    return next == notes.live.end() ? nullptr : *next;
}

// ---- the part of the song that is played
const BoxBaseData& NextNoteBattle::AsSung(const BoxBaseData& note) const {
    const LevelData& chart = musicController->levelData;
    // The argument must be a reference into boxes itself, since its address gives the index; a
    // copy would yield a meaningless one.
    return chart.boxesOriginal[&note - chart.boxes.data()];
}

// A note is compared only with the last one kept, so boxes must be sorted by time. With notes of
// 0.5 s at 5, 8, 8 and 12 and a part from 6 to 10, one note at 8 is kept, and the song runs from 8
// to 8.5 + 1 = 9.5. The times come by value because callers pass fields of currentSong, which is
// overwritten here.
void NextNoteBattle::PlayPart(float from, float to) {
    Song& part = musicController->currentSong;
    const BoxBaseData* last = nullptr;
    for (BoxBaseData& note : musicController->levelData.boxes) {
        bool isStruckWithLast = last && note.start_time == last->start_time;
        note.isSkip = !note.mustHitSection || isStruckWithLast || note.start_time < from || note.start_time > to;
        if (note.isSkip) continue;
        if (!last) part.startTime = note.start_time;
        part.endTime = AsSung(note).EndTime() + 1;
        last = &note;
    }
    lastNoteEnd = part.startTime;
    skippedSeconds = 0;
}

const BoxBaseData* NextNoteBattle::NextInChart(double after) const {
    const auto& chart = musicController->levelData.boxes;
    auto next = std::ranges::find_if(chart, [after](auto& note) { return !note.isSkip && note.start_time > after; });
    return next == chart.end() ? nullptr : &*next;
}

// ---- following the finger
void NextNoteBattle::Update() {
    auto& music = static_cast<CharacterSimulatorMusicController&>(*musicController);
    const BoxBase* next = NextNote();
    // Set before the base Update, so that the clock can't run past the note within this frame.
    music.nextNote = next ? next->boxBaseData->start_time : music.NEVER;
    GameController::Update();
    if (gameState == PLAYING) WaitForNote();
    // Fades alike at any frame rate: after 0.1 s, exp(-2) or about 14% of the slide is left.
    slide *= std::exp(-20 * Time::dt);
    sides[0].container->at.y = slide * -sides[0].direction;
    ShowFirstSteps();
}

void NextNoteBattle::WaitForNote() {
    const BoxBase* next = NextNote();
    if (!next) return LeaveOutRest();
    double start = next->boxBaseData->start_time;
    if (clock.songTime < start) return;
    flow.PauseTutorial();
    musicController->SetTimePlayMusic(start);
}

void NextNoteBattle::LeaveOutRest() {
    constexpr double FADE_TIME = 0.8; // seconds for which a touched note is still seen
    const BoxBaseData* next = NextInChart(clock.songTime);
    if (!next || clock.songTime < lastNoteEnd + FADE_TIME) return;
    // With the next note at 30 and a TimeMoving of 2, the song goes on at 28. After a short rest
    // this time may already be past, and then nothing is left out.
    double appears = next->start_time - clock.TimeMoving();
    if (appears > clock.songTime) LeapTo(appears);
}

void NextNoteBattle::GoOnTo(const BoxBase& note) {
    double start = note.boxBaseData->start_time, early = start - clock.songTime;
    // If the clock has been waiting at the note, early is 0 and there is no jump.
    if (early > (isTempoFree ? 0 : GameConfig::OFFSET_TIME_MUST_UPDATE_MUSIC_TIME)) {
        skippedSeconds += early;
        slide += float(early) * clock.boxSpeed;
        LeapTo(start);
    }
    flow.ResumeTutorial();
}

void NextNoteBattle::LeapTo(double time) {
    musicController->SetTimePlayMusic(time);
    clock.songTime = time;
    notes.Generate();
    notes.Step();
}

// ---- scoring
namespace {
class FreeMistakes : public Hits {
public:
    using Hits::Hits;

    void HandleTouchSuccessNote(const BoxBase& note) override { static_cast<NextNoteBattle&>(battle).SingNote(note); }

    void MissPressButton(int lane, int side) override { battle.rows.Play(&TapAreaController::PlayMissAnim, side, lane); }

    void ApplyMiss(int side, int, int, const BoxBaseData*) override { battle.Score(side).combo = 0; }
};
} // namespace

std::unique_ptr<Hits> NextNoteBattle::MakeHits() { return std::make_unique<FreeMistakes>(*this); }

void NextNoteBattle::SingNote(const BoxBase& note) { lastNoteEnd = AsSung(*note.boxBaseData).EndTime(); }

bool NextNoteBattle::HasEarnedCoins() const {
    const Song& part = musicController->currentSong;
    // In a part of 60 s, early touches may skip up to 30 s. Rests cut by LeaveOutRest don't count.
    return skippedSeconds <= (part.endTime - part.startTime) / 2;
}

void NextNoteBattle::ShowFirstSteps() {
    constexpr int ENOUGH = 6; // notes after which the instructions don't return
    static const StoredValue<bool> isKnown{"next_note_is_known", false};
    if (!firstSteps || isKnown()) return SetShown(firstSteps, false);
    firstSteps->SetActive(gameState == PAUSE_TUTORIAL ||
                          (gameState == PLAYING && Score().TotalNote() > 0)); // the first notes come during the count-in
    if (Score().TotalNote() >= ENOUGH && !CurrentPlay::ins->choices().isBotPlay) isKnown.Set(true);
}
