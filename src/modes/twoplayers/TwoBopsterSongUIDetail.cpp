/*
 * Lets two players settle who sings for whom before a song starts. Ask stores what to do
 * afterwards and shows the singers; taps or a random pick then go through Pick, which writes the
 * choice to CurrentPlay at once. While the random pick runs, taps on singers are ignored and the
 * play button is disabled.
 */
#include "modes/twoplayers/TwoBopsterSongUIDetail.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "engine/Random.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "songs/CurrentPlay.h"

COMPONENT(TwoBopsterSongUIDetail, Component, SongQuestion);

void TwoBopsterSongUIDetail::Describe(Fields& fields) {
    fields(FIELD(character1))(FIELD(character2))(FIELD(selectCharacter1))(FIELD(selectCharacter2))(FIELD(playButton))(
        FIELD(guideText));
    fields.Command("SelectCharacter1", &TwoBopsterSongUIDetail::SelectCharacter1)
        .Command("SelectCharacter2", &TwoBopsterSongUIDetail::SelectCharacter2)
        .Command("SelectRandomCharacter", &TwoBopsterSongUIDetail::SelectRandomCharacter)
        .Command("PlaySong", &TwoBopsterSongUIDetail::PlaySong);
}

void TwoBopsterSongUIDetail::Ask(const SongRef& song, std::function<void()> whenChosen) {
    play = std::move(whenChosen);
    // A random pick still running from an earlier question would go on changing the choice.
    randomPick.Stop();
    character1->sprite = song->myCharacterIcon;
    character2->sprite = song->opCharacterIcon;
    guideText->text = Translated(Input::IsAtKeyboard()
                                     ? "D, F, J and K play for the singer who stands upright, the arrow keys for the other one."
                                     : "Lay the phone between you. Each sings for the one who looks at him.");
    // Begins with the choice made last, so that the marks and angles agree with CurrentPlay.
    Pick(CurrentPlay::ins->isSelectPlayer1);
    object->GetAbove<Sheet>()->Open();
}

void TwoBopsterSongUIDetail::Update() { playButton->isInteractable = !randomPick.IsRunning(); }

void TwoBopsterSongUIDetail::Pick(bool isFirst) {
    CurrentPlay::ins->isSelectPlayer1 = isFirst;
    SetShown(selectCharacter1, isFirst);
    SetShown(selectCharacter2, !isFirst);
    character1->object->angle = isFirst ? 0 : 180;
    character2->object->angle = isFirst ? 180 : 0;
}

void TwoBopsterSongUIDetail::SelectCharacter1() {
    if (!randomPick.IsRunning()) Pick(true);
}

void TwoBopsterSongUIDetail::SelectCharacter2() {
    if (!randomPick.IsRunning()) Pick(false);
}

void TwoBopsterSongUIDetail::SelectRandomCharacter() {
    if (!randomPick.IsRunning()) randomPick = StartRoutine(RandomPickRoutine());
}

Routine TwoBopsterSongUIDetail::RandomPickRoutine() {
    // The number of turns decides the result, since even turns pick the first singer: 15 turns end
    // with turn 14 and the first, 16 with turn 15 and the second.
    int turns = 15 + Random::Below(16);
    for (int turn = 0; turn < turns; turn++) {
        Pick(turn % 2 == 0);
        co_yield Seconds(GameConfig::ANIM_TIME);
    }
    // The last pick stands for a second pause before the play button works again.
    co_yield Seconds(GameConfig::ANIM_TIME);
}

// Needs an earlier Ask, which sets the callback.
void TwoBopsterSongUIDetail::PlaySong() { play(); }
