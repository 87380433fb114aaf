#include "menus/story/TutorialController.h"
#include "battle/GameController.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "menus/story/Dialog.h"

COMPONENT(TutorialController, Component);

void TutorialController::Describe(Fields& fields) { fields(FIELD(skipButton)); }
void TutorialController::Wake() { GameController::onBattleStart.Add(this, &TutorialController::Begin); }
void TutorialController::Start() {
    GameController::THIS->onTouchBox.Add(this, &TutorialController::OnTouchBox);
    GameController::THIS->onMissOrWrongTapBox.Add(this, &TutorialController::OnMissOrWrongTap);
}
void TutorialController::Begin() {
    isTutorial = GameController::THIS->IsTutorial();
    isOpponentExplained = isHoldingExplained = isMissExplained = false;
    firstHeld = nullptr;
    if (isTutorial) GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 0; // he has enough to look at until his first hit
}
void TutorialController::OnDestroyed() {
    if (isTutorial) GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 1;
}

void TutorialController::Update() {
    if (!isTutorial) return;
    if (box && !box->IsActive()) EndExplanation(); // all has been said
    GameController& battle = *GameController::THIS;
    if (battle.gameState == GameController::PLAYING) Teach();
    if (battle.gameState == GameController::PAUSE_TUTORIAL) GoOnIfLearnt();
}

// ---- what there is to learn now
// One that has slipped by in a long frame is missed: nobody could touch it any more.
bool TutorialController::IsWaitedFor(const BoxBase& note) const {
    const GameController& battle = *GameController::THIS;
    float scale = battle.clock.TouchAreaScale();
    return !note.isOpponent && !note.isTouched && note.isMustTouch && (!note.IsLongNote() || note.boxBaseData == firstHeld) &&
           note.ahead <= -GameConfig::OFFSET_BOX_TOUCHED / 2 * scale &&
           IsNearNote(0, note.ahead, note.sizeY, scale, battle.rules.isNoteReachedUntilPassed);
}
BoxBase* TutorialController::FindArriving(bool isOpponent) const {
    const GameController& battle = *GameController::THIS;
    auto found = std::ranges::find_if(battle.notes.live, [&](BoxBase* note) {
        return note->isOpponent == isOpponent && note->IsLongNote() != isOpponent && note->isShowNote && !note->isTouched &&
               Judge(note->ahead, battle.clock.TouchAreaScale()) == Judgement::PERFECT;
    });
    return found == battle.notes.live.end() ? nullptr : *found;
}
void TutorialController::Teach() {
    for (BoxBase* note : GameController::THIS->notes.live)
        if (IsWaitedFor(*note)) PointAt(*note);
    if (!hands.empty() || box) return;
    if (BoxBase* note = isOpponentExplained ? nullptr : FindArriving(true)) {
        isOpponentExplained = true;
        Explain("tutorial-opponent-note");
        Warn(note->object->at.x);
        raised = note->icon;
        if (raised) raisedFrom = std::exchange(raised->order, 200);
    } else if (BoxBase* held = isHoldingExplained ? nullptr : FindArriving(false)) {
        isHoldingExplained = true;
        firstHeld = held->boxBaseData;
        Explain("tutorial-long-note");
        PointAt(*held);
    }
}
void TutorialController::OnMissOrWrongTap() {
    if (!isTutorial || isMissExplained || box || GameController::THIS->gameState != GameController::PLAYING) return;
    isMissExplained = true;
    Explain("tutorial-wrong-tap");
    Warn(0);
}

// ---- how it is shown
void TutorialController::PointAt(BoxBase& note) {
    GameController& battle = *GameController::THIS;
    battle.PauseTutorial();
    const NoteSide& side = battle.sides[std::size_t(note.side)];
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
void TutorialController::Explain(const std::string& lesson) {
    GameController::THIS->PauseTutorial();
    box = Resources::Spawn(lesson);
    auto* dialog = box ? box->Get<Dialog>() : nullptr;
    if (dialog) dialog->Load("");
    isHeldByBox = dialog != nullptr;
}

// ---- how it goes on
void TutorialController::OnTouchBox(BoxBase* note) {
    if (!isTutorial || note->isOpponent) return;
    GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 1;
    isHeldByBox = false;
}
void TutorialController::EndExplanation() {
    box->Destroy();
    box = nullptr;
    if (!std::exchange(isHeldByBox, false)) return;
    for (Hand& hand : hands) hand.shown->Destroy();
    hands.clear();
}
void TutorialController::GoOnIfLearnt() {
    constexpr float PATIENCE = 8; // seconds
    std::erase_if(hands, [](Hand& hand) {
        if (hand.note && hand.note->object->IsActive() && !hand.note->isTouched) return false;
        hand.shown->Destroy();
        return true;
    });
    if (!hands.empty() || isHeldByBox) {
        float before = std::exchange(waited, waited + Time::dt);
        if (before < PATIENCE && waited >= PATIENCE && skipButton) skipButton->SetTrigger("Call");
        return;
    }
    if (warning) warning->Destroy();
    if (raised) raised->order = raisedFrom;
    warning = nullptr;
    raised = nullptr;
    waited = 0;
    if (skipButton) skipButton->SetTrigger("Rest");
    GameController::THIS->ResumeTutorial();
}
