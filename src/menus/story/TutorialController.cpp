/*
 * Runs the lesson as a battle that is paused again and again. Begin sets it up when a battle
 * starts. While the song plays, Teach looks in each frame for an untouched note or a lesson that
 * is still new, and pauses; while it is paused, GoOnIfLearnt waits for the hands and the awaited
 * touch, clears up and resumes. The player's touches pass through LetPress first, which can refuse
 * them and notes in tappedOpponentNote a tap on an opponent's note, for Teach and OnMissOrWrongTap
 * to use in the same frame.
 */
#include "menus/story/TutorialController.h"
#include "audio/MusicPlayer.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/notes/TapAreaController.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/platform/Input.h"
#include "menus/story/Dialog.h"

COMPONENT(TutorialController, Component);

// Names of the lessons, which are those of the templates with their messages.
static constexpr char OPPONENT_NOTE[] = "tutorial-opponent-note", LONG_NOTE[] = "tutorial-long-note",
                      WRONG_TAP[] = "tutorial-wrong-tap", OPPONENT_TAP[] = "tutorial-hollow-tap", DRAIN[] = "tutorial-drain";

namespace {
// The player's touches, without those that the present lesson ignores.
class PupilsTouches : public TouchSource {
public:
    PupilsTouches(std::unique_ptr<TouchSource> fingers, Ref<TutorialController> teacher)
        : fingers(std::move(fingers)), teacher(teacher) {}

    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
        fingers->Read(battle, until, touches);
        // A refused touch stays in the list with another phase. Only the beginning of a touch is
        // examined, so the later phases of a finger pass unchanged.
        for (BattleTouch& touch : touches)
            if (touch.phase == BattleTouch::BEGAN && !teacher->LetPress(battle.sides[0].LaneAt(touch.at.x)))
                touch.phase = BattleTouch::RESTING;
    }

    void Wait() override { fingers->Wait(); }

private:
    std::unique_ptr<TouchSource> fingers;
    Ref<TutorialController> teacher;
};
} // namespace

void TutorialController::Describe(Fields& fields) { fields(FIELD(skipButton)); }
void TutorialController::Wake() { GameController::onBattleStart.Add(this, &TutorialController::Begin); }

void TutorialController::Start() {
    // These handlers are attached whether or not the battle is the lesson, so both test isTutorial
    // themselves.
    GameController::THIS->hits->onTouchBox.Add(this, &TutorialController::OnTouchBox);
    GameController::THIS->hits->onMissOrWrongTapBox.Add(this, &TutorialController::OnMissOrWrongTap);
}

void TutorialController::Begin() {
    isTutorial = GameController::THIS->IsLesson();
    explained.clear();
    firstLongNote = nullptr;
    hasLostHealth = false;
    if (!isTutorial) return;
    GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 0; // the opponent's notes are hidden until the player's first hit
    if (!keys) keys = Resources::Spawn("tutorial-keys", GameController::THIS->tTapArea->object);
    auto& touches = GameController::THIS->touchSource;
    // The wrapper takes over the battle's own touch source and reads through it. Other battles
    // returned above and keep theirs unwrapped.
    touches = std::make_unique<PupilsTouches>(std::move(touches), this);
}

void TutorialController::OnDestroyed() {
    // The setting is global and outlives this component. It is put back in case the lesson ends
    // before the player's first hit.
    if (isTutorial) GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 1;
}

// The order matters. A finished message goes first, so that Teach may start another lesson. The
// tapped note is forgotten after Teach, as it counts for one frame only. The state is read again
// at the end, because Teach may have paused the battle.
void TutorialController::Update() {
    if (!isTutorial) return;
    SetShown(keys, Input::IsAtKeyboard() && !warning); // the warning needs the place of the keys
    if (message && IsExplained()) EndExplanation();
    GameController& battle = *GameController::THIS;
    if (battle.gameState == GameController::PLAYING) Teach();
    tappedOpponentNote = nullptr;
    if (battle.gameState == GameController::PAUSE_TUTORIAL) GoOnIfLearnt();
}

// ---- choosing a lesson
static double TimeOf(const BoxBase& note) { return note.boxBaseData->start_time + GameController::THIS->clock.delay; }

// A touch may be a little late. A note that is out of reach after a long frame is missed.
bool TutorialController::IsWaitedFor(const BoxBase& note) const {
    // A note with start time 10 and a clock delay of 0.2 is due at 10.2, and is waited for once
    // the song is past 10.26.
    constexpr double PATIENCE = 0.06; // seconds; a touch is still perfect
    const GameController& battle = *GameController::THIS;
    return !note.isOpponent && !note.isTouched && note.isMustTouch && !note.IsLongNote() &&
           battle.clock.songTime > TimeOf(note) + PATIENCE &&
           IsNearNote(0, note.ahead, note.sizeY, battle.clock.TouchAreaScale(), battle.rules.isNoteReachedUntilPassed);
}

BoxBase* TutorialController::FindArriving(bool isOpponent) const {
    const GameController& battle = *GameController::THIS;
    // The comparison of IsLongNote with isOpponent selects both kinds at once: for the opponent
    // the note must not be long, for the player it must be.
    auto found = std::ranges::find_if(battle.notes.live, [&](BoxBase* note) {
        return note->isOpponent == isOpponent && note->IsLongNote() != isOpponent && note->isShowNote && !note->isTouched &&
               Judge(note->ahead, battle.clock.TouchAreaScale()) == Judgement::PERFECT;
    });
    return found == battle.notes.live.end() ? nullptr : *found;
}

void TutorialController::Teach() {
    // Notes that are due together each get a hand in the same frame. As long as a hand or a
    // message is left, no further lesson begins.
    for (BoxBase* note : GameController::THIS->notes.live)
        if (IsWaitedFor(*note)) PointAt(*note);
    if (!hands.empty() || message) return;
    // A tap on an opponent's note comes first because it is forgotten at the end of this frame.
    // The other lessons can wait for a later one.
    if (tappedOpponentNote && IsNew(OPPONENT_TAP)) return TeachOpponentNote(*tappedOpponentNote, OPPONENT_TAP);
    if (TeachDrain()) return;
    BoxBase* opponentNote = IsNew(OPPONENT_NOTE) ? FindArriving(true) : nullptr;
    if (opponentNote) return TeachOpponentNote(*opponentNote, OPPONENT_NOTE);
    BoxBase* longNote = IsNew(LONG_NOTE) ? FindArriving(false) : nullptr;
    if (longNote) TeachHolding(*longNote);
}

void TutorialController::TeachHolding(BoxBase& longNote) {
    // Keeps the note's data instead of the note, since IsExplained needs the end time in later
    // frames.
    firstLongNote = longNote.boxBaseData;
    // Notes that start together with the long one need hands as well: during the explanation,
    // LetPress refuses lanes without a hand.
    for (BoxBase* note : GameController::THIS->notes.live)
        if (!note->isOpponent && !note->isTouched && note->boxBaseData->start_time == firstLongNote->start_time) PointAt(*note);
    Explain(LONG_NOTE);
}

void TutorialController::TeachOpponentNote(BoxBase& note, const char* lesson) {
    constexpr double JUST_BEFORE = 0.01; // seconds; later the note is gone
    // Must come before Explain, which pauses the battle: HoldSong does nothing unless the song is
    // playing. A note due at 10.2 is held at 10.19. If the player has touched it already, the song
    // stays where it is.
    if (!note.isTouched) HoldSong(TimeOf(note) - JUST_BEFORE);
    Explain(lesson);
    Warn(note.object->at.x);
    raisedIcon = note.icon;
    // Remembers the usual order, which GoOnIfLearnt gives back before the song resumes.
    if (raisedIcon) raisedIconOrder = std::exchange(raisedIcon->order, 200);
}

// ---- mistakes
// During an explanation, only notes at which a hand points can be touched.
bool TutorialController::LetPress(int lane) {
    // A lesson without hands thus refuses every touch until its message is over.
    if (isTouchAwaited)
        return std::ranges::any_of(hands, [lane](const Hand& hand) { return hand.note && hand.note->lane == lane; });
    BoxBase* meant = nullptr;
    // One of the player's notes on this lane always wins over an opponent's, whichever comes first
    // in the list. The touch counts in either case; a tap on an opponent's note is only
    // remembered.
    for (BoxBase* note : GameController::THIS->notes.live)
        if (note->lane == lane && note->isShowNote && IsOnNote(0, note->ahead, note->sizeY) && (!meant || !note->isOpponent))
            meant = note;
    if (meant && meant->isOpponent) tappedOpponentNote = meant;
    return true;
}

void TutorialController::OnMissOrWrongTap() {
    if (!isTutorial) return;
    // Set before the tests below, so that TeachDrain can explain the cost later even if no message
    // about the mistake is shown now.
    hasLostHealth = true;
    if (!IsNew(WRONG_TAP) || message || GameController::THIS->gameState != GameController::PLAYING) return;
    if (tappedOpponentNote) return; // the player needs another lesson, about the opponent's notes
    Explain(WRONG_TAP);
    Warn(0);
}

bool TutorialController::TeachDrain() {
    auto isHeld = [](BoxBase* note) { return !note->isOpponent && note->IsHeld(); }; // a message would interrupt the player
    // Teach asks this during the song, GoOnIfLearnt just before resuming. There, true keeps the
    // song paused for the new message.
    if (!hasLostHealth || !IsNew(DRAIN) || std::ranges::any_of(GameController::THIS->notes.live, isHeld)) return false;
    Explain(DRAIN);
    return true;
}

// ---- showing a lesson
void TutorialController::HoldSong(double at) {
    GameController& battle = *GameController::THIS;
    // If several notes are pointed at, the first one decides the time. The later calls find the
    // battle paused and leave the song alone.
    if (battle.gameState != GameController::PLAYING) return;
    battle.flow.PauseTutorial();
    battle.musicController->musicPlayer->ChangeTime(at);
}

void TutorialController::PointAt(BoxBase& note) {
    GameController& battle = *GameController::THIS;
    HoldSong(TimeOf(note));
    const NoteSide& side = battle.sides[note.side];
    SceneObject* hand = Resources::Spawn("tutorial-hand", side.container.Get());
    if (!hand) return;
    hand->at = {note.object->at.x, side.lineY};
    if (note.IsLongNote()) hand->Get<Animator>()->SetTrigger("Hold");
    hands.push_back({&note, hand});
}

void TutorialController::Warn(float x) {
    const NoteSide& side = GameController::THIS->sides[0];
    warning = Resources::Spawn("tutorial-warning", side.container.Get());
    if (warning) warning->at = {x, side.lineY};
}

void TutorialController::Explain(const char* lesson) {
    // Marked before the template is spawned, so a lesson is tried once in a battle even if its
    // message can't be made.
    explained.insert(lesson);
    GameController::THIS->flow.PauseTutorial();
    message = Resources::Spawn(lesson);
    auto* dialog = message ? message->Get<Dialog>() : nullptr;
    if (!dialog) return;
    dialog->Load("");
    // From here on LetPress is strict and GoOnIfLearnt waits, until the player hits a note or the
    // message ends. Without a Dialog, neither happens.
    isTouchAwaited = true;
}

// ---- ending a lesson
void TutorialController::OnTouchBox(BoxBase* note) {
    if (!isTutorial || note->isOpponent) return;
    GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 1;
    // The song may go on although the message can still be on the screen.
    isTouchAwaited = false;
}

// The message may stay while the player holds the first long note. After that, the next message needs its place.
bool TutorialController::IsExplained() const {
    // Once the first long note is over, its end stays in the past. Only isTouchAwaited then keeps
    // a later message from being removed at once.
    return !message->IsActive() ||
           (!isTouchAwaited && firstLongNote && GameController::THIS->clock.Ahead(firstLongNote->EndTime()) < 0);
}

void TutorialController::EndExplanation() {
    message->Destroy();
    message = nullptr;
    // Lets GoOnIfLearnt resume the song in this same frame if no hand is left.
    isTouchAwaited = false;
}

void TutorialController::GoOnIfLearnt() {
    constexpr float PATIENCE = 8; // seconds
    // A hand goes when its note was touched, became inactive or no longer exists.
    std::erase_if(hands, [](Hand& hand) {
        if (hand.note && hand.note->object->IsActive() && !hand.note->isTouched) return false;
        hand.shown->Destroy();
        return true;
    });
    if (!hands.empty() || isTouchAwaited) {
        // Comparing the time before and after this frame fires the trigger once, in the frame that
        // crosses the limit, for example from 7.99 to 8.01 seconds.
        bool wasPatient = secondsWaited < PATIENCE;
        secondsWaited += Time::dt;
        if (wasPatient && secondsWaited >= PATIENCE && skipButton) skipButton->SetTrigger("Call");
        return;
    }
    if (warning) warning->Destroy();
    if (raisedIcon) raisedIcon->order = raisedIconOrder;
    warning = nullptr;
    raisedIcon = nullptr;
    secondsWaited = 0;
    if (skipButton) skipButton->SetTrigger("Rest");
    // The message of the long note may still be shown here. The lesson about lost health then
    // waits, as there is room for one message.
    if (!message && TeachDrain()) return;
    GameController::THIS->flow.ResumeTutorial();
}
