#include "menus/result/ResultButtons.h"
#include "core/PlayMode.h"

ResultButtons ResultButtons::For(const FinishedPlay& play) {
    const PlayMode& mode = PlayMode::Of(play.mode);
    ResultButtons shown;
    auto offerNext = [&] {
        shown.unlockAndNext = !play.isNextOpen && play.canWatchForNext;
        shown.unlockByCoinAndNext = !play.isNextOpen && play.canBuyNext;
        shown.nextOpen = play.isAnotherOpen && (shown.unlockAndNext || shown.unlockByCoinAndNext);
        shown.next = play.isNextOpen || (play.isAnotherOpen && !shown.nextOpen);
    };
    if (mode.isOfSingleSongs) {
        // In these two modes, players choose the next song in the list.
        bool hasNext = play.mode != GameMode::CharacterTest && play.mode != GameMode::CharacterTestV2;
        shown.replay = play.isSongOpen;
        shown.unlockAndReplay = !play.isSongOpen;
        if (play.isWon && !play.isCustomSong && hasNext) offerNext();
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
