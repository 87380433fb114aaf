/*
 * Runs a spelling puzzle in the gaps of a song. Play draws a word, shuffles its letters onto tiles
 * and sets a deadline in song time; each right tap moves letterIndex on. A wrong letter, the last
 * letter or the deadline leads to End, which shows the outcome and lets a routine call Close a
 * little later, while a coming note calls Close at once. Update works only while isOpen is set or
 * that routine runs, and keeps the notes hidden until Close shows them again.
 */
#include "modes/textgame/TextGameController.h"
#include "battle/GameController.h"
#include "battle/touch/BotTouches.h"
#include "core/PlayMode.h"
#include "core/text/Language.h"
#include "core/util/SoundEffects.h"
#include "engine/Random.h"
#include "engine/Utf8.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include <algorithm>

COMPONENT(TextGameSlot, Component);
COMPONENT(TextGameController, Component, ITextGame);

void TextGameController::Describe(Fields& fields) {
    fields(FIELD(dataConfig))(FIELD(missingTextList))(FIELD(textList))(FIELD(timeCountDown))(FIELD(panel))(FIELD(bubble));
    fields(FIELD(hint))(FIELD(solved))(FIELD(failed))(FIELD(tile))(FIELD(wrongTile));
    fields(FIELD(onCompleteText))(FIELD(onOutOfTime))(FIELD(onWrongText))(FIELD(onTrueText))(FIELD(onClose));
    fields.Command("OnLetterTap", &TextGameController::OnLetterTap);
}

// The puzzle is part of a stage, but must not move with it.
void TextGameController::Start() {
    // The stage has to be found before the object gets its new parent, since the search goes up
    // through the parents.
    stage = object->GetAbove<MapData>();
    if (auto battle = GameController::THIS) object->SetParent(battle->object->Parent());
    object->at = {};
    object->scale = {1, 1};
}

// ---- choosing a word
std::string TextGameController::RandomText(float limit) {
    std::vector<const TextGameTextList*> lists;
    float total = 0;
    for (const TextGameTextList& list : dataConfig) {
        if (list.time > limit || (!list.language.empty() && list.language != Language::CurrentCode())) continue;
        lists.push_back(&list);
        total += list.percent;
    }
    // Weighted draw: with weights 1 and 3, a drawn 2.5 skips the first list, becomes 1.5 and picks
    // the second. The share of a list without words goes to the next one that has some. If no list
    // is picked, the fixed word below is used, whatever the limit.
    float drawn = Random::Between(0, total);
    for (const TextGameTextList* list : lists) {
        if (drawn >= list->percent || list->listText.empty()) {
            drawn -= list->percent;
            continue;
        }
        const TextGameText& chosen = list->listText[Random::Below(int(list->listText.size()))];
        // Fractions of a second are dropped: 7.5 becomes 7.
        timeLimit = int(list->time);
        hint->sprite = chosen.hint;
        return chosen.text;
    }
    timeLimit = 12;
    hint->sprite = {};
    return "HAHA";
}

// ---- the puzzle
static void PlaceInRow(SceneObject& thing, std::size_t index, std::size_t count) {
    constexpr float GAP = 14;
    thing.SetActive(index < count);
    // Centres the row on 0: three things 100 wide stand at -114, 0 and 114. They should be equally
    // wide, because each is placed by its own width.
    thing.at.x = (index - float(count - 1) / 2) * (thing.size.x + GAP);
}

// Splits a word into letters, and leaves out those beyond the first `most`.
static std::vector<std::string> LettersOf(const std::string& word, std::size_t most) {
    std::vector<std::string> letters;
    for (std::size_t at = 0; at < word.size() && letters.size() < most;) {
        std::size_t from = at;
        // Moves `at` past one whole character, so a letter of several bytes, such as é, isn't torn
        // apart.
        Utf8::Next(word, at);
        letters.push_back(word.substr(from, at - from));
    }
    return letters;
}

// Shows no puzzle to players who only watch or can't lose health, or while notes are coming.
void TextGameController::Play(int limit) {
    auto battle = GameController::THIS;
    if (!battle || battle->IsAutoPlaying() || dynamic_cast<BotTouches*>(battle->touchSource.get()) ||
        !PlayMode::Of(CurrentPlay::ins->battleMode()).isHealthOfStage || IsNoteComing(*battle))
        return;
    // The outcome of the last puzzle may still be on show, and its routine would close the new
    // one.
    closing.Stop();
    currentText = RandomText(float(limit));
    std::erase(currentText, ' ');
    // There must be at least as many tiles as slots, or a letter of the word could end up without
    // a tile.
    letters = LettersOf(currentText, missingTextList.size());
    letterIndex = 0;
    ShowSlots();
    ShowTiles();
    endTime = battle->clock.songTime + timeLimit;
    isOpen = true;
    Show(true);
}

void TextGameController::ShowTiles() {
    std::vector<std::string> shuffled = Random::TakeRandom(letters, int(letters.size()));
    if (shuffled == letters && letters.size() > 1)
        std::ranges::rotate(shuffled, shuffled.begin() + 1); // otherwise the letters would be in order already
    for (std::size_t i = 0; i < textList.size(); i++) {
        SceneObject& on = *textList[i]->object->Parent();
        PlaceInRow(on, i, shuffled.size());
        if (i < shuffled.size()) textList[i]->text = shuffled[i];
        // A wrong tap in an earlier puzzle may have left its picture here. Likewise, PlaceInRow
        // brings back tiles that right taps have hidden.
        on.Get<Image>()->sprite = tile;
    }
}

// The caller must not set both flags, or two looks would show at once.
void TextGameSlot::Show(bool isFilled, bool isNext) {
    empty->SetActive(!isFilled && !isNext);
    next->SetActive(isNext);
    filled->SetActive(isFilled);
}

void TextGameController::ShowSlots() {
    for (std::size_t i = 0; i < missingTextList.size(); i++) {
        TextGameSlot& slot = *missingTextList[i];
        PlaceInRow(*slot.object, i, letters.size());
        slot.Show(int(i) < letterIndex, int(i) == letterIndex);
        if (i < letters.size()) slot.letter->text = letters[i];
    }
}

void TextGameController::OnLetterTap(Ref<SceneObject> tapped) {
    auto battle = GameController::THIS;
    if (!isOpen || !battle || !battle->IsPlaying()) return;
    auto letter = std::ranges::find(textList, tapped.Get(), [](auto& text) { return text->object->Parent(); });
    if (letter == textList.end()) return;
    // Compares letters, not tiles, so either H will do for the first letter of HAHA. The index
    // stays in range because End clears isOpen after the last letter.
    if ((*letter)->text != letters[letterIndex]) {
        tapped->Get<Image>()->sprite = wrongTile;
        return End(onWrongText, failed);
    }
    letterIndex++;
    ShowSlots();
    SoundEffects::Play("clickText");
    tapped->SetActive(false);
    onTrueText.Raise();
    if (letterIndex == int(letters.size())) End(onCompleteText, solved);
}

// The puzzle pauses with the song, and closes when the next note comes.
void TextGameController::Update() {
    // Start has taken the puzzle out of the stage's object, so it has to remove itself once the
    // stage is gone.
    if (!stage) return object->Destroy();
    auto battle = GameController::THIS;
    if ((!isOpen && !closing.IsRunning()) || !battle) return;
    // Raises only onClose, so a puzzle cut short by a note counts as neither solved nor failed.
    if (IsNoteComing(*battle)) return Close();
    ShowNotes(false);
    Show(battle->IsPlaying()); // pausing hides the puzzle until the count-in is over
    if (!isOpen) return;
    double left = endTime - battle->clock.songTime;
    timeCountDown->value = float(left) / timeLimit;
    if (left <= 0) HandleTimeUp();
}

void TextGameController::Show(bool isShown) {
    panel->SetActive(isShown);
    // A word without a hint has no bubble at first; it appears once End has set the picture of the
    // outcome.
    bubble->SetActive(isShown && hint->sprite);
}

void TextGameController::ShowNotes(bool areShown) {
    if (auto battle = GameController::THIS)
        for (NoteSide& side : battle->sides) side.container->SetActive(areShown);
}

bool TextGameController::IsNoteComing(const GameController& battle) {
    return std::ranges::any_of(battle.notes.live, [&](const BoxBase* note) {
        // Only notes that the player still has to hit count. Those already past the line, with
        // `ahead` below 0, count too until they are touched or missed.
        return !note->isOpponent && note->isMustTouch && !note->isTouched && !note->isTriggerMissed &&
               note->ahead <= battle.sides[note->side].entryDistance;
    });
}

void TextGameController::End(Event<>& result, const Asset<Sprite>& picture) {
    // Cleared first, so that no further tap or deadline can end the same puzzle again.
    isOpen = false;
    hint->sprite = picture;
    result.Raise();
    closing = StartRoutine(CloseSoon());
}

Routine TextGameController::CloseSoon() {
    co_yield Seconds(0.7); // time to see the outcome
    Close();
}

void TextGameController::Close() {
    // Keeps a waiting CloseSoon from closing a second time and raising onClose twice.
    closing.Stop();
    isOpen = false;
    Show(false);
    ShowNotes(true);
    onClose.Raise();
}
