/*
 * Turns the facts about a finished play into a set of buttons, without touching the scene, so the
 * rules can be checked by comparing results.
 */
#include "menus/result/ResultButtons.h"
#include "core/PlayMode.h"

ResultButtons ResultButtons::For(const FinishedPlay& play) {
    const PlayMode& mode = PlayMode::Of(play.mode);
    ResultButtons shown;
    auto offerNext = [&] {
        shown.unlockAndNext = !play.isNextUnlocked && play.canWatchForNext;
        shown.unlockByCoinAndNext = !play.isNextUnlocked && play.canBuyNext;
        // If the next song is locked but can be bought and a later one is open, the coin button
        // and nextOpen appear. If neither ads nor coins can unlock it, nextOpen stays false and
        // the plain next button stands in for it.
        shown.nextOpen = play.isLaterUnlocked && (shown.unlockAndNext || shown.unlockByCoinAndNext);
        shown.next = play.isNextUnlocked || (play.isLaterUnlocked && !shown.nextOpen);
    };
    if (mode.isOfSingleSongs) {
        // In these two modes, players choose the next song in the list.
        bool hasNext = play.mode != GameMode::CharacterTest && play.mode != GameMode::CharacterTestV2;
        shown.replay = play.isSongUnlocked;
        shown.unlockAndReplay = !play.isSongUnlocked;
        if (play.isWon && !play.hasCustomOptions && hasNext) offerNext();
    } else if (play.mode == GameMode::PracticeFreePlay) {
        shown.replay = true;
        if (!play.isOfStory) offerNext();
    } else {
        shown.replay = !play.isWon;
        shown.next = play.isWon;
    }
    shown.replayPractice = !play.isWon && play.isPracticeOffered && mode.hasPractice;
    return shown;
}
