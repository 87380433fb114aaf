/*
 * Tests a word puzzle that opens over a running song, in which the player taps shuffled letters in
 * the right order. OpenPuzzle steps a song until the panel shows, Letters cuts the word into
 * characters, and Tap presses the tile with a given letter. Success and mistakes change the health
 * of the running battle, and the time limit follows the song clock, so the tests move both through
 * Engine::Step. Events are gathered in one string where their order matters.
 */
#include "battle/SongTest.h"
#include "core/text/Language.h"
#include "engine/Utf8.h"
#include "engine/draw/Text.h"
#include "modes/textgame/TextGameController.h"
#include "songs/Change.h"

class TextGameTest : public SongTest {
protected:
    TextGameController& OpenPuzzle() {
        Open(Nobody, "normal", 18, 30, "tin-roof-thunder");
        auto* puzzle = Scenes::Find<TextGameController>();
        while (!puzzle->panel->IsActive() && !DirectPlay::IsOver()) Engine::Step(1. / 60);
        return *puzzle;
    }

    static void Tap(TextGameController& puzzle, const std::string& letter) {
        auto isMeant = [&](auto& text) { return text->text == letter && text->object->Parent()->IsActive(); };
        // Takes the first active tile with this letter; an inactive one does not count even if its
        // text fits.
        auto found = std::ranges::find_if(puzzle.textList, isMeant);
        ASSERT_NE(found, puzzle.textList.end()) << letter;
        puzzle.OnLetterTap((*found)->object->Parent());
    }

    // Utf8::Next moves `at` past one whole character, so the loop needs no step of its own. A
    // letter of two bytes stays in one piece, where cutting by bytes would match no tile.
    static std::vector<std::string> Letters(const std::string& word) {
        std::vector<std::string> letters;
        for (std::size_t at = 0; at < word.size();) {
            std::size_t from = at;
            Utf8::Next(word, at);
            letters.push_back(word.substr(from, at - from));
        }
        return letters;
    }

    static float Health() { return GameController::THIS->health.currentHealth; }
};

TEST_F(TextGameTest, AWordHealsAndAMistakeHurts) {
    std::string events;
    auto listen = [&](TextGameController& puzzle) {
        events.clear();
        puzzle.onTrueText.Add(&puzzle, [&] { events += "true "; });
        puzzle.onCompleteText.Add(&puzzle, [&] { events += "complete "; });
        puzzle.onWrongText.Add(&puzzle, [&] { events += "wrong "; });
        puzzle.onOutOfTime.Add(&puzzle, [&] { events += "late "; });
        puzzle.onClose.Add(&puzzle, [&] { events += "close "; });
    };
    {
        auto& puzzle = OpenPuzzle();
        listen(puzzle);
        float before = Health();
        // Makes room below the starting health. The whole word then gives back 5, which leaves the
        // player at before - 5.
        GameController::THIS->health.SetPlayerHealth(before - 10);
        std::string expected;
        for (const std::string& letter : Letters(puzzle.currentText)) Tap(puzzle, letter), expected += "true ";
        EXPECT_NEAR(Health(), before - 5, 0.001);
        Wait(1);
        EXPECT_EQ(events, expected + "complete close ");
        EXPECT_FALSE(puzzle.panel->IsActive());
    }
    {
        auto& puzzle = OpenPuzzle();
        listen(puzzle);
        float before = Health();
        auto letters = Letters(puzzle.currentText);
        // Starting with the last letter is a mistake as long as it differs from the first one. It
        // costs 3.
        Tap(puzzle, letters.back());
        EXPECT_NEAR(Health(), before - 3, 0.001);
        Tap(puzzle, letters.front()); // the puzzle is lost already
        // Longer than the time limit of 5 seconds, so a "late" event after the mistake would show
        // up in the string.
        Wait(7);
        EXPECT_EQ(events, "wrong close ");
    }
}

TEST_F(TextGameTest, TheTimeRestsWithTheSongAndEndsBeforeTheNextNote) {
    auto& puzzle = OpenPuzzle();
    auto& game = *GameController::THIS;
    double opened = game.clock.songTime;
    bool isLate = false;
    puzzle.onOutOfTime.Add(&puzzle, [&] { isLate = true; });
    Play(opened + 2);
    game.PauseGame();
    // Ten seconds in the pause must not use up the puzzle's time: it still ends 5 seconds of song
    // time after it opened, 3 of them after the pause.
    Wait(10);
    puzzle.OnLetterTap(puzzle.textList[0]->object->Parent());
    EXPECT_EQ(puzzle.letterIndex, 0);
    game.ResumeGame();
    while (!game.IsPlaying()) {
        EXPECT_FALSE(puzzle.panel->IsActive()) << "the puzzle would hide the count-in";
        Engine::Step(1. / 60);
    }
    Engine::Step(1. / 60);
    EXPECT_TRUE(puzzle.panel->IsActive());
    while (!isLate && !DirectPlay::IsOver()) Engine::Step(1. / 60);
    EXPECT_NEAR(game.clock.songTime, opened + 5, 0.05);
    while (puzzle.panel->IsActive() && !DirectPlay::IsOver()) Engine::Step(1. / 60);
    // When the panel closes, the player's next notes must have barely entered. The 0.3 leaves room
    // for the little they move before the loop notices.
    for (const BoxBase* note : game.notes.live)
        if (!note->isOpponent && !note->isTriggerMissed) EXPECT_GT(note->ahead, game.sides[0].entryDistance - 0.3f);
    EXPECT_TRUE(game.sides[0].container->IsActive());
}

TEST_F(TextGameTest, ThePuzzleStaysAwayWhileThePlayerHasNotesOrOnlyWatches) {
    // Tells whether the panel shows at any frame before second 24 of the song.
    auto isAsked = [&] {
        auto* puzzle = Scenes::Find<TextGameController>();
        while (GameController::THIS->clock.songTime < 24 && !DirectPlay::IsOver()) {
            Engine::Step(1. / 60);
            if (puzzle->panel->IsActive()) return true;
        }
        return false;
    };
    Open(Bot(), "normal", 18, 30, "tin-roof-thunder");
    EXPECT_FALSE(isAsked());
    Change(&PlayChoices::isSwapCharacter, true);
    Open(Nobody, "normal", 18, 30, "tin-roof-thunder");
    EXPECT_FALSE(isAsked());
}

TEST_F(TextGameTest, TheLettersNeverLieInOrderWhenThePuzzleOpens) {
    auto& puzzle = OpenPuzzle();
    for (int draw = 0; draw < 60; draw++) {
        puzzle.Play(5);
        std::string shown;
        for (auto& text : puzzle.textList)
            if (text->object->Parent()->IsActive()) shown += text->text;
        EXPECT_EQ(shown.size(), puzzle.currentText.size());
        // A plain shuffle leaves three different letters in order one time in six, so sixty draws
        // would almost surely show it.
        EXPECT_NE(shown, puzzle.currentText);
    }
}

TEST_F(TextGameTest, EachLanguageHasShortWordsOfItsOwn) {
    auto& puzzle = OpenPuzzle();
    for (int language = 0; language < int(GameConfig::LANGUAGES_CODE.size()); language++) {
        Language::SetCurrent(language);
        SCOPED_TRACE(Language::CurrentCode());
        for (int draw = 0; draw < 20; draw++) {
            std::string word = puzzle.RandomText(5);
            // Counts characters, not bytes, as many of these scripts need several bytes for one.
            // The word is drawn at random, hence the twenty tries per language.
            EXPECT_TRUE(Utf8::Count(word) == 3 || Utf8::Count(word) == 4) << word;
            EXPECT_EQ(puzzle.timeLimit, 5);
        }
    }
    // When no entry fits the time asked for, a fixed word comes back with its own limit of 12
    // seconds.
    EXPECT_EQ(puzzle.RandomText(4), "HAHA"); // none is that quick
    EXPECT_EQ(puzzle.timeLimit, 12);

    // The blank is dropped, but the question mark stays and has to be tapped like a letter. That
    // leaves six characters.
    puzzle.dataConfig = {{"", 3, 1, {{"A B?CDE", {}}}}};
    puzzle.Play(3);
    EXPECT_EQ(puzzle.currentText, "AB?CDE");
    for (const char* letter : {"A", "B", "?", "C"}) Tap(puzzle, letter);
    EXPECT_EQ(puzzle.letterIndex, 4); // there are only four places to fill
}
