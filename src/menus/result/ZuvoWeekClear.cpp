/*
 * Plays the result of a cleared week as a timed sequence: name and score, the coins, then the
 * newly opened week or, once the story is over, a hint at other modes. Start launches the
 * coroutine, which reads DataTransaction for what the week has brought and paces its steps with
 * pauses. isResultShown turns true at the very end of the sequence. The buttons hand over to
 * GameResultSceneController, which does the leaving.
 */
#include "menus/result/ZuvoWeekClear.h"
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "match/DataTransaction.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/result/GameResultSceneController.h"
#include "menus/weeks/WeekProgressionUI.h"
#include "progression/coins/CoinAnimationController.h"
#include "progression/coins/CoinRewardInfo.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include <algorithm>

COMPONENT(ZuvoWeekClear, Component);

static constexpr float STEP = 0.5f; // seconds

void ZuvoWeekClear::Describe(Fields& fields) {
    fields(FIELD(txtResult))(FIELD(gUnlockWeek))(FIELD(txtResult2))(FIELD(weekProgressionUI))(FIELD(coinRewardInfo))(
        FIELD(coinAnimationController));
    fields.Command("OnBtnNextClick", &ZuvoWeekClear::OnBtnNextClick).Command("OnBtnHomeClick", &ZuvoWeekClear::OnBtnHomeClick);
}

void ZuvoWeekClear::Start() {
    coinAnimationController->PlayAnimation(DataTransaction::Instance()->weekBonus);
    StartRoutine(ShowResultRoutine());
}

// ---- showing the result
static std::string ScoreLine(const Song& song) {
    // Scores are kept per mode and week, with the event's id in front of the key. Taking the
    // larger value shows a new record as the high score whether or not it is stored yet: a best of
    // 12000 and a score of 15000 give 15000 twice.
    int best = PlayerDataKeys::GetHighScore(CurrentPlay::ins->gameMode(), LevelContext::eventId + "week-" + song.weekId);
    int score = SongSeries::ins->weekScore;
    return TextUtility::FillIn(Translated("\nScore:{0} - <color=#FBEF73>High score: {1}</color>"),
                               {TextUtility::FormatThousands(score), TextUtility::FormatThousands(std::max(best, score))});
}

static const PlayMode& Challenges() { return PlayMode::Of(GameMode::Challenge); }

Routine ZuvoWeekClear::ShowResultRoutine() {
    const LevelController& level = *LevelController::ins;
    SongRef song = level.GetCurrentSong();
    const DataTransaction& last = *DataTransaction::Instance();
    // A copy, so that the list stays the same over the pauses below.
    std::vector<int> opened = last.openedWeeks;
    weekProgressionUI->newWeeks = opened;
    weekProgressionUI->ScrollToWeek(level.currentWeek, 0);
    // Cleared before the first pause, or the text from the scene would stand there for half a
    // second.
    txtResult->text.clear();
    co_yield Pause(STEP);

    SoundEffects::Play("confirmMenu");
    txtResult->text = Join(TextUtility::UpperCase(TranslatedIfKnown(song->singer)), " - ",
                           Translated(TextUtility::UpperCase(NameOf(CurrentPlay::ins->gameDifficultMode()))));
    co_yield Pause(STEP);
    SoundEffects::Play("confirmMenu");
    txtResult->text += ScoreLine(*song);
    co_yield Pause(STEP);
    ShowCoins();
    co_yield Pause(STEP);
    // Without a newly opened week, and with the story not over, gUnlockWeek isn't touched.
    if (opened.empty()) {
        if (last.isStoryOver) AnnounceOtherModes();
        weekProgressionUI->PlayAnimClearWeek(level.currentWeek);
    } else {
        SoundEffects::Play("confirmMenu");
        AnnounceWeek(opened[0]);
        weekProgressionUI->PlayAnimUnlockNextWeek();
    }
    isResultShown = true;
}

void ZuvoWeekClear::ShowCoins() {
    int bonus = DataTransaction::Instance()->weekBonus;
    if (bonus < 1) return;
    coinRewardInfo->object->SetActive(true);
    coinRewardInfo->SetInfo(bonus, 1);
    // numCoinBoosted is read when the callback runs, not now, as the boost comes later.
    coinRewardInfo->OnBoostCoinCallback.Add(this,
                                            [this] { coinAnimationController->PlayAnimation(coinRewardInfo->numCoinBoosted); });
}

// The name with spaces at which no line ends, so that lines only end between songs.
static std::string Unbroken(const std::string& name) {
    std::string text;
    // The space that doesn't break takes two bytes in UTF-8, so the pieces are strings, not single
    // chars.
    for (char letter : name) text += letter == ' ' ? "\u00a0" : std::string(1, letter);
    return text;
}

void ZuvoWeekClear::AnnounceWeek(int week) {
    SongList songs = LevelController::ins->GetWeekSong(week);
    // Also guards songs[0] below, which gives the singer's name.
    if (songs.empty()) return;
    std::string names;
    for (auto& song : songs) names += (names.empty() ? "" : " - ") + Unbroken(song->songName);
    Announce(Join("<color=#FBEF73>", TextUtility::UpperCase(TranslatedIfKnown(songs[0]->singer)), "</color>\n", names));
}

void ZuvoWeekClear::AnnounceOtherModes() {
    std::string text;
    if (CurrentPlay::ins->gameDifficultMode() != DifficultMode::hell) text = Translated("Up for a harder night?") + "\n";
    if (Challenges().IsSwitchedOn()) text += Translated("The challenges are waiting.");
    SoundEffects::Play("confirmMenu");
    Announce(text);
}

void ZuvoWeekClear::Announce(const std::string& text) {
    txtResult2->text = text;
    gUnlockWeek->SetActive(true);
}

// ---- the buttons
void ZuvoWeekClear::OnBtnNextClick() {
    if (!DataTransaction::Instance()->isStoryOver || !Challenges().IsSwitchedOn())
        return GameResultSceneController::ins->OnBtnClearWeekClick();
    // The link has to be set before OnBtnHomeClick starts to leave this screen.
    ModeSelectController::link = {Challenges().subScreen, ""};
    OnBtnHomeClick();
}

void ZuvoWeekClear::OnBtnHomeClick() { GameResultSceneController::ins->OnBtnHomeClick(); }
