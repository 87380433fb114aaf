#include "menus/result/ResultButtons.h"
#include <algorithm>

static bool IsFreePlay(GameMode mode) { // of single songs, each of which is unlocked for itself
    using enum GameMode;
    static constexpr GameMode MODES[] = {FreePlay,       PebblehopFreePlay, FreePlayShottingGame,
                                         FreePlayNoteUp, FreePlayLandscape, FreePlayNoteUpLandscape};
    return std::ranges::count(MODES, mode) > 0;
}

ResultButtons ResultButtons::For(const FinishedPlay& play) {
    ResultButtons shown;
    auto offerNext = [&] {
        shown.next = play.isNextOpen;
        shown.unlockAndNext = !play.isNextOpen && play.canWatchForNext;
        shown.unlockByCoinAndNext = !play.isNextOpen && play.canBuyNext;
    };
    if (IsFreePlay(play.mode)) {
        shown.replay = play.isSongOpen;
        shown.unlockAndReplay = !play.isSongOpen;
        if (play.isWon && !play.isCustomSong) offerNext();
    } else if (play.mode == GameMode::PracticeFreePlay) {
        shown.replay = true;
        offerNext();
    } else {
        shown.replay = !play.isWon;
        shown.next = play.isWon;
    }
    bool canPractise = play.mode == GameMode::FreePlay || play.mode == GameMode::StoryMode;
    shown.replayPractice = !play.isWon && play.isPracticeOffered && canPractise;
    return shown;
}
