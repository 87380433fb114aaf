/*
 * Shows the result of a play and handles its buttons. Start sets up the buttons, then starts a
 * routine that reveals the rest in order: score, percentage, outcome, figures, coins, rewards and
 * performance points. The figures come from DataTransaction, the song and its neighbours from
 * LevelController, and the mode from CurrentPlay. Pauses made with Pause() are cut short by a
 * touch. The buttons don't change scenes themselves: they call GameResultSceneController, in most
 * cases after a possible notice about a newer version.
 */
#include "menus/result/ZuvoGameResult.h"
#include "core/GameClock.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "core/ui/NumberRunning.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/Palette.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/platform/StoreReview.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "match/DataTransaction.h"
#include "menus/banners/CloudAdsBannerItemController.h"
#include "menus/boards/SongLeaderboardController.h"
#include "menus/profile/PlayerNamePopup.h"
#include "menus/result/GameResultSceneController.h"
#include "menus/result/NoticeNewVersionController.h"
#include "menus/result/ResultButtons.h"
#include "menus/result/ResultLine.h"
#include "menus/songs/SongUI.h"
#include "menus/songs/SongUnlock.h"
#include "online/PlayerPPSystem.h"
#include "progression/coins/CoinAnimationController.h"
#include "progression/coins/CoinRewardInfo.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/LevelController.h"
#include "songs/SongLists.h"
#include "songs/SongSeries.h"
#include <algorithm>

COMPONENT(ZuvoGameResult, Component);
COMPONENT(ResultLine, Component);

void ZuvoGameResult::Describe(Fields& fields) {
    fields(FIELD(txtSongName))(FIELD(txtScore))(FIELD(gameResultText))(FIELD(accuracyNumberRunning))(FIELD(groupWin))(
        FIELD(groupLose))(FIELD(groupPerfect))(FIELD(groupExcellent))(FIELD(groupGreat))(FIELD(groupGood))(FIELD(groupShit))(
        FIELD(gNewHighScore))(FIELD(txtResult))(FIELD(coinRewardInfo))(FIELD(coinAnimationController))(FIELD(panel))(
        FIELD(banner));
    fields(FIELD(btnHome))(FIELD(btnNext))(FIELD(btnUnlockAndNext))(FIELD(btnUnlockByCoinAndNext))(FIELD(btnNextOpen))(
        FIELD(discNextOpen))(FIELD(btnReplay))(FIELD(btnReplayFirst))(FIELD(btnUnlockAndReplay))(FIELD(btnReplayPractice))(
        FIELD(btnMoreSongs))(FIELD(txtNumAdsRemainCurrentSong))(FIELD(txtNumAdsRemainNextSong))(FIELD(txtNumCoinNeedNextSong));
    fields(FIELD(buttonLeaderboard))(FIELD(buttonLeaderboardPP))(FIELD(songLeaderboardController));
    fields.Command("OnClickLeaderboard", &ZuvoGameResult::OnClickLeaderboard);
    fields.Command("OnClickBtnNext", &ZuvoGameResult::OnClickBtnNext)
        .Command("OnClickBtnUnlockAndNext", &ZuvoGameResult::OnClickBtnUnlockAndNext)
        .Command("OnClickButtonUnlockByCoinAndNext", &ZuvoGameResult::OnClickButtonUnlockByCoinAndNext)
        .Command("OnClickBtnReplay", &ZuvoGameResult::OnClickBtnReplay)
        .Command("OnClickBtnReplayPractice", &ZuvoGameResult::OnClickBtnReplayPractice)
        .Command("OnClickBtnUnlockAndReplay", &ZuvoGameResult::OnClickBtnUnlockAndReplay)
        .Command("OnClickBtnHome", &ZuvoGameResult::OnClickBtnHome);
}

// Asks for a review in the store after an excellent play, but no new players, and not too often. Rewards come first.
static Routine AskForReview() {
    // Runs beside the other routines, so it waits until no reward or other menu is in the way
    // before judging whether to ask.
    co_yield Until([] { return RewardSystem::Instance()->IsMenuFree(); });
    constexpr int FIRST_SONGS = 5;
    // Either count can mark a player as new: with 5 songs played the player still is, with 6 the
    // second test decides.
    bool isNew = PlayerDataKeys::GetSongPlayCount() <= FIRST_SONGS ||
                 PlayerDataKeys::GetGamePlayCount() < GameConfig::TIME_PLAY_GAME_SHOW_RATE;
    const LevelController& level = *LevelController::ins;
    const DataTransaction& last = *DataTransaction::Instance();
    SongRef song = level.GetCurrentSong();
    if (!StoreReview::ask || isNew || !song || !last.IsWin() || last.TopPercent() > GameConfig::RATE_APP_TOP_PERCENT) co_return;
    SongList week = level.GetWeekSong(song->week);
    DateTime now = GameClock::GetNow();
    double hours = now.SecondsSince(PlayerDataKeys::GetLastTimeShowRateGame()) / 3600;
    // The test for an empty week must come first, as week[0] is read right after it. The
    // tutorial's week doesn't lead to a request.
    if (week.empty() || week[0]->id == Song::TutorialId || hours < GameConfig::MIN_HOUR_TO_SHOW_RATE_APP) co_return;
    // The time is stored before asking, so the waiting period starts with the request, whatever
    // the player does with it.
    PlayerDataKeys::SetLastTimeShowRateGame(now);
    StoreReview::ask();
}

void ZuvoGameResult::ShowPoster() const {
    const LevelController& level = *LevelController::ins;
    SongRef song = level.GetCurrentSong();
    SongList week = song ? level.GetWeekSong(song->weekId) : SongList();
    if (!banner || week.empty() || SongSeries::ins->IsClearWeek()) return; // a cleared week has its own screen
    // The place is named after the singer of the week's first song, and set before the banner is
    // activated so that it is known when the banner starts.
    banner->place = "result-" + week[0]->singer;
    banner->object->SetActive(true);
}

void ZuvoGameResult::Start() {
    // Lets the scene run without a battle before it. This has to precede the calls below, which
    // read the result.
    if (DataTransaction::Instance()->IsDefault()) DataTransaction::Instance()->InitDataForTestCase();
    ShowPoster();
    SetupResult();
    const DataTransaction& last = *DataTransaction::Instance();
    if (coinAnimationController) {
        coinAnimationController->PlayAnimation(last.coinBonus);
        coinAnimationController->HoldBack(last.weekBonus); // shown later, on the screen of the cleared week
    }
    // The buttons are already set up by now; from here on the result unfolds over several frames.
    StartRoutine(ShowResultRoutine());
}

// ---- showing the result
Routine ZuvoGameResult::ShowResultRoutine() {
    WriteScore();
    co_await CountUp();
    ShowOutcome();
    panel->SetActive(true);
    co_await ShowFigures();
    co_await ShowCoins();
    SetShown(btnMoreSongs,
             GameConfig::ENABLE_RECOMMEND_SONG_IN_RESULT > 0 && PlayMode::Of(CurrentPlay::ins->gameMode()).hasRecommendations);
    isResultShown = true;
    co_await ShowRewards();
    co_await OfferPP();
}

Routine ZuvoGameResult::ShowRewards() {
    // Uses Seconds instead of Pause, so a touch doesn't shorten this wait.
    co_yield Seconds(1.6f); // the coins are still on their way to the counter
    RewardSystem::Instance()->ShowReceived();
    // Started on its own instead of awaited: the request may wait long for a free menu, and
    // OfferPP shouldn't have to wait for it.
    StartRoutine(AskForReview());
}

void ZuvoGameResult::WriteScore() {
    const LevelController& level = *LevelController::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    SongRef song = level.GetCurrentSong();
    if (txtSongName && song) txtSongName->text = TranslatedIfKnown(song->singer) + " - " + song->songName;
    if (!txtScore) return;
    // Practice and bot plays show words in place of a score, so nobody takes them for a real one.
    if (!play.IsPlayScored()) {
        txtScore->text = Translated(play.IsPracticeMode() ? "PRACTICE MODE" : "BOT PLAY");
        return;
    }
    std::string score = Join(SongSeries::ins->currentScore);
    // Fills the score up to ten digits: 48350 gets five dimmed zeros in front. Taking the larger
    // of 10 and the length keeps the unsigned subtraction from wrapping around; a score of 12
    // digits gets no zeros.
    std::string zeros(std::max<std::size_t>(10, score.size()) - score.size(), '0');
    txtScore->text = Join("<color=#6d5aa8>", zeros, "</color>", score);
}

Routine ZuvoGameResult::CountUp() {
    if (!accuracyNumberRunning) co_return;
    NumberRunning& counter = *accuracyNumberRunning;
    // The counter runs from 0 to this number, then steps aside for the outcome. Without a counter
    // the routine ends at once and the outcome follows directly.
    int percent = DataTransaction::Instance()->ClearPercent();
    counter.setPrefix(Translated("COMPLETE") + "\n");
    counter.startRun(0, percent, counter.timeRun);
    co_yield Pause(counter.timeRun);
    // A run of length 0 sets the final number, so at 87 percent the player sees 87 even if the
    // count was cut off at 40.
    counter.startRun(percent, percent, 0); // a touch may have interrupted the counting
    SoundEffects::Play("confirmMenu");
    Punch(counter.object, counter.object->scale, {0.3f, 0.3f}, 0.5f);
    co_yield Pause(0.5f);
    counter.object->SetActive(false);
}

void ZuvoGameResult::ShowOutcome() {
    const DataTransaction& last = *DataTransaction::Instance();
    bool isWon = last.IsWin();
    if (gameResultText) {
        gameResultText->text = Translated(isWon ? "VICTORY" : "LOSE");
        gameResultText->colour = Palette::Get(isWon ? "amber" : "coral");
    }
    SetShown(isWon ? groupWin : groupLose, true);
    SetShown(gNewHighScore, isWon && last.isNewBest);
    // A lost play shows no rating, and neither does one played by the bot, though the bot's
    // victory is still announced.
    if (!isWon || CurrentPlay::ins->choices().isBotPlay) return;
    RatingLevel rating = last.ratingLevel;
    // Plays that don't count have no rating yet.
    if (rating == RatingLevel::None) rating = GetRatingLevel(last.ClearPercent(), last.GetRatingFC(), isWon);
    SetShown(GroupOf(rating), true);
}

// Both kinds of perfect share one group. Ratings without a case of their own, None included, end
// up in groupShit, so a new rating needs a case here.
const Ref<SceneObject>& ZuvoGameResult::GroupOf(RatingLevel rating) const {
    switch (rating) {
    case RatingLevel::Good: return groupGood;
    case RatingLevel::Great: return groupGreat;
    case RatingLevel::Excellent: return groupExcellent;
    case RatingLevel::Perfect:
    case RatingLevel::PerfectGold: return groupPerfect;
    default: return groupShit;
    }
}

// Takes the short code of a rating. A code not listed here reads as cleared, so the caller must
// make sure that the play was won.
static std::string InWords(const std::string& rating) {
    if (rating == "SFC") return Translated("All perfect");
    if (rating == "GFC") return Translated("Nothing below good");
    if (rating == "FC") return Translated("Full combo");
    if (rating == "SDCB") return TextUtility::FillIn(Translated("Fewer than {0} misses"), {"10"});
    return Translated("Cleared");
}

// Clones the template into the template's own parent, so lines appear in the order of the calls.
// The clone is activated last, once its texts are set.
void ZuvoGameResult::AddLine(const std::string& label, const std::string& value, const char* colour) {
    ResultLine* line = txtResult->object->Clone(txtResult->object->Parent())->Get<ResultLine>();
    line->label->text = label;
    line->label->colour = Palette::Get(colour);
    line->value->text = value;
    if (value.empty()) line->label->object->size.x = line->object->size.x - 16;
    line->object->SetActive(true);
}

Routine ZuvoGameResult::ShowFigures() {
    const DataTransaction& last = *DataTransaction::Instance();
    const CurrentPlay& play = *CurrentPlay::ins;

    struct Line {
        std::string label, value;
        const char* colour = "softText";
    };

    // The lines are collected first and shown afterwards, so the conditions stay apart from the
    // timing. Entries without a colour take softText.
    std::vector<Line> lines;
    // Says why a scored play doesn't count, before the figures themselves.
    if (play.IsPlayScored() && !play.IsPlayCounted()) lines.push_back({Translated("PART OF THE SONG"), ""});
    lines.insert(lines.end(), {{Translated("TOTAL NOTES"), Join(last.TotalNote())},
                               {Translated("PERFECT"), Join(last.perfectCount), "moon"},
                               {Translated("GOOD!"), Join(last.goodCount), "teal"},
                               {Translated("COOL"), Join(last.coolCount), "violet"},
                               {Translated("BAD"), Join(last.badCount), "coral"},
                               {Translated("MISSED"), Join(last.missCount), "coral"},
                               {Translated("ACCURACY"), TextUtility::FormatDecimal(last.GetAccuracy()) + "%"}});
    // Without notes there is nothing to rate, so the words are left out even after a win.
    if (last.IsWin() && last.TotalNote() > 0) lines.push_back({InWords(last.GetRatingFC()), "", "cream"});
    if (last.playerPP > 0) lines.push_back({"PP", Join(last.playerPP), "teal"});
    // A player in the top 90 percent still gets this line, one at 91 doesn't.
    if (last.TopPercent() <= 90 && play.IsPlayCounted() && PlayMode::Of(play.gameMode()).hasTopPercent)
        lines.push_back({TextUtility::FillIn(Translated("Top {0}% player"), {Join(last.TopPercent())}), "", "amber"});
    constexpr float WIDE = 16;
    // Uses the same limit as ShowCoins: below 1 coin its row stays hidden, and the lines spread
    // out.
    if (last.coinBonus < 1) txtResult->object->Parent()->Get<Layout>()->gap = WIDE; // the lines get the room of the coins
    for (const Line& line : lines) {
        co_yield Pause(STEP);
        AddLine(line.label, line.value, line.colour);
        // After a touch the remaining lines arrive without pauses, and their clicks would pile up.
        if (!isHurried) SoundEffects::Play("clickText");
    }
}

// Performance points need a name. Players without one are asked once. The points appear as soon as there is a name.
Routine ZuvoGameResult::OfferPP() {
    DataTransaction& last = *DataTransaction::Instance();
    // With no points on offer there is no reason to ask for a name, and the one question is saved
    // for later.
    if (last.offeredPP < 1) co_return;
    if (!PlayerDataKeys::IsNameAsked()) {
        co_yield Until([] { return RewardSystem::Instance()->IsMenuFree(); });
        // Set before the popup opens, so the player isn't asked again even if the scene ends
        // before an answer.
        PlayerDataKeys::SetNameAsked(true);
        std::string reason = TextUtility::FillIn(Translated("You have won {0} points! Whose are they?"), {Join(last.offeredPP)});
        co_await PlayerNamePopup::AskName(reason);
    }
    // Players who gave no name stay in this wait. If a name turns up while the result is open, the
    // line is still added.
    co_yield Until([] { return ProfileStorage::HasPlayerName(); });
    // Moves the points from offered to earned in one step, leaving 0 on offer, so they can't be
    // taken up a second time.
    last.playerPP = std::exchange(last.offeredPP, 0);
    AddLine("PP", Join(last.playerPP), "teal");
}

Routine ZuvoGameResult::ShowCoins() {
    const DataTransaction& last = *DataTransaction::Instance();
    if (!coinRewardInfo || last.coinBonus < 1) co_return;
    co_yield Pause(STEP);
    coinRewardInfo->object->SetActive(true);
    coinRewardInfo->SetInfo(last.coinBonus, last.xCoinTimes);
    coinRewardInfo->SetItemRewardInfo(last.listGachaItemRewards);
    // If the player boosts the reward, the animation runs again for the boosted coins alone; Start
    // has already played it for coinBonus.
    if (coinAnimationController)
        coinRewardInfo->OnBoostCoinCallback.Add(
            this, [this] { coinAnimationController->PlayAnimation(coinRewardInfo->numCoinBoosted); });
}

// ---- the buttons
static void Write(const Ref<Text>& text, const std::string& words) {
    if (text) text->text = words;
}

// The first unlocked song after a locked next one, in modes where players choose any song; null: there is none.
static SongRef FindLaterSong() {
    const LevelController& level = *LevelController::ins;
    // Two modes are at work here: `mode` tells how the song was played, `list` the mode whose
    // unlocked songs count. They may differ, as in practice.
    GameMode mode = CurrentPlay::ins->gameMode(), list = level.listMode();
    bool isAnySongChosen = PlayMode::Of(mode).isOfSingleSongs || mode == GameMode::PracticeFreePlay;
    SongRef next = level.GetNextSong();
    // If the next song is open there is no need to look further, so an empty result can also mean
    // that nothing is in the way.
    if (!isAnySongChosen || !next || next->IsUnlocked(list)) return {};
    return SongLists::NextOpen(level.listSong, level.GetCurrentSong(), list);
}

static FinishedPlay LastPlay(bool isLaterUnlocked) {
    const LevelController& level = *LevelController::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    GameMode list = level.listMode(); // the mode for which songs are unlocked
    SongRef song = level.GetCurrentSong(), next = level.GetNextSong();
    // Without a next song there are no ways to unlock one. Together with isNextUnlocked, which is
    // then true, this keeps the unlock buttons away at the end of the list.
    SongUnlock::Ways waysToNext = next ? SongUnlock::WaysFor(*next) : SongUnlock::Ways();
    return {.mode = play.gameMode(),
            .isWon = DataTransaction::Instance()->IsWin(),
            .hasCustomOptions = play.choices().isCustomSong,
            .isSongUnlocked = !song || song->IsUnlocked(list),
            .isNextUnlocked = !next || next->IsUnlocked(list),
            .canWatchForNext = waysToNext.byAds,
            .canBuyNext = waysToNext.byCoins,
            .isLaterUnlocked = isLaterUnlocked,
            .isPracticeOffered = GameConfig::PRACTICE_MODE_ENABLE >= 1,
            .isOfStory = PlayMode::Of(list).isStory};
}

void ZuvoGameResult::WritePrices() {
    const LevelController& level = *LevelController::ins;
    // Shows at least x1, even if the count of ads left is 0.
    auto adsLeft = [&](const SongRef& song) { return Join("x", std::max(1, SongCellInfo::Of(song, level.listMode()).adsLeft)); };
    if (SongRef song = level.GetCurrentSong()) Write(txtNumAdsRemainCurrentSong, adsLeft(song));
    if (SongRef next = level.GetNextSong()) {
        Write(txtNumAdsRemainNextSong, adsLeft(next));
        Write(txtNumCoinNeedNextSong, TextUtility::FormatThousands(next->GetNumCoinUnlock()));
    }
}

void ZuvoGameResult::SetupResult() {
    SongRef song = LevelController::ins->GetCurrentSong();
    SetShown(buttonLeaderboard, song && SongLeaderboardController::IsOffered(CurrentPlay::ins->gameMode(), *song));
    SetShown(buttonLeaderboardPP, PlayerPPSystem::IsPPRankingEnabled());
    WritePrices();

    // Kept in a member because OnClickBtnNext uses it too; both must agree on where the button
    // leads.
    laterSong = FindLaterSong();
    ResultButtons offered = ResultButtons::For(LastPlay(bool(laterSong)));
    SetShown(btnNext, offered.next);
    SetShown(btnNextOpen, offered.nextOpen);
    // laterSong can't be null here: nextOpen needs isLaterUnlocked, which was derived from it.
    if (offered.nextOpen && discNextOpen) discNextOpen->sprite = laterSong->Picture();
    SetShown(btnUnlockAndNext, offered.unlockAndNext);
    SetShown(btnUnlockByCoinAndNext, offered.unlockByCoinAndNext);
    // Replay takes the first place if nothing leads to the next song, as after a lost song of the
    // story. nextOpen needn't be tested, as it comes with one of the unlock buttons.
    bool isReplayFirst = !(offered.next || offered.unlockAndNext || offered.unlockByCoinAndNext);
    SetShown(btnReplay, offered.replay && !isReplayFirst);
    SetShown(btnReplayFirst, offered.replay && isReplayFirst);
    SetShown(btnUnlockAndReplay, offered.unlockAndReplay);
    SetShown(btnReplayPractice, offered.replayPractice);
}

static GameResultSceneController& TheScene() { return *GameResultSceneController::ins; }

// First tells the player if there is a newer version of the song.
static void GoOnWith(const SongRef& song, std::function<void()> goOn) {
    // Keeps the notice from appearing over a scene that is already on its way out.
    if (TheScene().IsLeft()) return;
    if (auto& notice = NoticeNewVersionController::ins)
        notice->CheckAndShowNewGameVersionPopup(song, GameConfig::NEW_VERSION_GAME_URL, std::move(goOn));
    else
        goOn();
}

static SongRef PlayedSong() { return LevelController::ins->GetCurrentSong(); }
static SongRef NextSong() { return LevelController::ins->GetNextSong(); }

void ZuvoGameResult::OnClickBtnNext() {
    // Goes straight to the later song, past the week's screen that OnBtnNextClick may show. The
    // song is captured by value, as the notice may run this after the click has returned.
    if (laterSong) return GoOnWith(laterSong, [song = laterSong] { TheScene().PlayLevel(song); });
    GoOnWith(NextSong(), [] { TheScene().OnBtnNextClick(); });
}

void ZuvoGameResult::OnClickBtnReplay() {
    GoOnWith(PlayedSong(), [] { TheScene().ReplayLevel(); });
}

void ZuvoGameResult::OnClickBtnHome() { TheScene().OnBtnHomeClick(); }
void ZuvoGameResult::OnClickLeaderboard() { songLeaderboardController->Show(*LevelController::ins->GetCurrentSong()); }

void ZuvoGameResult::OnClickBtnReplayPractice() {
    // Checked before the mode is changed: once another way out is chosen, a late touch must not
    // turn the coming song into practice.
    if (TheScene().IsLeft()) return;
    CurrentPlay::ins->ChooseMode(GameMode::PracticeFreePlay);
    TheScene().ReplayLevel();
}

void ZuvoGameResult::OnClickButtonUnlockByCoinAndNext() {
    GoOnWith(NextSong(), [this] { AskToBuyNext(); });
}

void ZuvoGameResult::AskToBuyNext() {
    SongRef next = NextSong();
    // Repeated here because the notice may have stayed open for a while, and the scene could have
    // been left since.
    if (TheScene().IsLeft() || !next) return;
    // The question is answered later, so a Ref tells whether this panel still exists by then.
    SongUnlock::AskToBuy(next, [panel = Ref<ZuvoGameResult>(this)] {
        if (panel) panel->BuyNext();
    });
}

void ZuvoGameResult::BuyNext() {
    const LevelController& level = *LevelController::ins;
    SongRef next = level.GetNextSong();
    if (TheScene().IsLeft() || !next) return; // so that a song isn't paid for twice
    SongUnlock::Buy(*next, level.listMode());
    // Moves on only if the song is really unlocked after the purchase; otherwise the player stays
    // on the result. NextLevel marks the scene as left, which makes the check above stop a second
    // purchase.
    if (next->IsUnlocked(level.listMode())) TheScene().NextLevel();
}

void ZuvoGameResult::OnClickBtnUnlockAndNext() {
    // The next song is looked up when the notice lets the player go on, not at the click. Once the
    // ad has paid, NextLevel opens the song directly.
    GoOnWith(NextSong(), [] { TheScene().WatchAdFor(NextSong(), &GameResultSceneController::NextLevel); });
}

void ZuvoGameResult::OnClickBtnUnlockAndReplay() {
    // Here the ad pays for another play of the same song, so ReplayLevel follows, with its
    // handling of the lost score and the boost offer.
    GoOnWith(PlayedSong(), [] { TheScene().WatchAdFor(PlayedSong(), &GameResultSceneController::ReplayLevel); });
}
