/*
 * Simulates a month of the game's economy without playing a match: each day brings presents, six
 * made-up song results, turns of the wheel and then purchases. The steps work on the stored player
 * data, and the fixture's totals note where coins come from and where they go. Buying comes last
 * so that the whole day's income is available, and the wheel comes after the songs because they
 * bring tickets. Results are random, so the test checks rough shares and not exact sums.
 */
#include "core/storage/ProfileStorage.h"
#include "engine/Random.h"
#include "match/MatchRecord.h"
#include "menus/select/CharacterSelect.h"
#include "menus/select/SelectCharacterViewUI.h"
#include "progression/EarningTest.h"
#include "progression/achievements/AchievementCollection.h"
#include "progression/events/EventProgress.h"
#include "progression/gacha/GachaDrawer.h"
#include "progression/login/LoginBonusMaster.h"
#include "songs/LevelController.h"
#include <algorithm>

// Someone who wins six songs a day for a month, takes every present, and buys the cheapest thing that he hasn't as soon as he
// can.
class MonthTest : public EarningTest {
protected:
    struct Offer {
        int price;
        std::string list, id;

        // Asked anew each time, since a thing may be unlocked by a reward as well as bought.
        bool IsLocked() const { return !PlayerDataKeys::IsCharacterUnlocked(list, id); }
    };

    void ReadShop() {
        SceneObject* view = Resources::Spawn("select/SelectCharacterView");
        view->SetActive(true);
        for (auto& entry : view->GetBelow<SelectCharacterViewUI>()->lists) {
            // Each list is opened and given a frame before its items are read.
            entry.list->Open();
            Step(1);
            for (auto& item : entry.list->items)
                if (item.unlock.coins > 0) shop.push_back({item.unlock.coins, entry.list->selectId, item.Id()});
        }
        view->Destroy();
        // Buy relies on this order to stop at the first thing that is too dear.
        std::ranges::sort(shop, {}, &Offer::price);
    }

    // Counts only what is still locked, so it gives the whole shop's worth at the start and the
    // remainder at the end.
    int PriceOfRest() const {
        int price = 0;
        for (auto& offer : shop) price += offer.IsLocked() ? offer.price : 0;
        return price;
    }

    // Makes up a result and pays for it directly. Coins from achievements are granted too but kept
    // out of fromSongs, which holds the plain pay for songs alone.
    void WinSong(DifficultMode difficulty) {
        const SongList& songs = LevelController::ins->listSong;
        auto play = std::make_shared<MatchRecord>();
        play->SongId = songs[Random::Below(int(songs.size()))]->id;
        play->Difficulty = difficulty;
        // Below gives numbers under its argument, so there are 0 to 19 misses, an accuracy of 75
        // to 96 and a score of 2000 to 5999.
        play->MissCount = Random::Below(20);
        play->PerfectCount = 60 + Random::Below(60);
        play->Accuracy = float(75 + Random::Below(22));
        play->Score = 2000 + Random::Below(4000);
        play->Date = DateTime::Now();
        play->PressedLanes = {0, 1, 2, 3};
        bool isHaggling = PlayerDataKeys::IsCharacterUnlocked("", "raccoon"); // the raccoon's songs pay twice
        int coins =
            difficulty == DifficultMode::hard ? GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD : GameConfig::NUM_COIN_BONUS_EACH_SONG;
        // Shifting by a bool doubles or leaves: 50 coins become 100 when it is true and stay 50
        // otherwise.
        PlayerDataKeys::AddPlayerCoin(coins << isHaggling);
        fromSongs += coins << isHaggling;
        // One ticket at least, and one fewer than the maximum at most: a maximum of 4 gives 1 to
        // 3.
        PlayerDataKeys::AddGachaItemCount("ticket", 1 + Random::Below(GameConfig::MAX_NUM_ITEM_BONUS_EACH_SONG - 1));
        auto achievements = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
        for (auto& achievement : achievements->GetSatisfiedAchievements(FinishedSongActivity(play)))
            RewardSystem::Instance()->Grant(achievement->rewards);
    }

    void TakePresents() {
        LoginBonusMaster calendar = Resources::Load<LoginBonusCollection>("login/LoginBonusCollection")->listLoginBonusMasters[0];
        calendar.CountDay();
        // Each day of the calendar is offered on each visit, and it is left to Claim to pay only
        // what is due. CountDay goes first so that today is among it.
        for (auto& day : calendar.days) calendar.Claim(day);
        for (auto& event : Catalogue::ins->eventService.GetActiveEvents()) {
            // Marks all three weeks of the event as finished without playing them, so that their
            // rewards can be collected. This happens daily, so the reward itself must refuse a
            // second time.
            ProfileStorage::SetCurrentWeekUnlock(3, event.eventId);
            for (int week = 0; week < 3; week++) EventProgress(event).HandleReceiveReward(week);
        }
    }

    void TurnWheel() {
        GachaMaster wheel = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection")->listGachaMaster[0];
        // Tickets won go back into the player's count, so a prize can pay for a further turn.
        for (; wheel.CanDraw(); turns++) {
            int coins = PlayerDataKeys::GetPlayerCoin();
            PlayerDataKeys::AddGachaItemCount("ticket", -wheel.numItemPerRound);
            RewardSystem::Instance()->Grant(std::vector{wheel.listRewards[GachaDrawer::Draw(wheel)].reward});
            // Measured as a difference, so prizes other than coins add nothing.
            fromWheel += PlayerDataKeys::GetPlayerCoin() - coins;
        }
    }

    void Buy() {
        for (auto& offer : shop) {
            if (!offer.IsLocked()) continue;
            // Dearer things follow, so looking further is useless. With 350 coins and prices of
            // 100, 300 and 500, the first is bought and the remaining 250 end the round.
            if (offer.price > PlayerDataKeys::GetPlayerCoin()) return;
            PlayerDataKeys::SpendPlayerCoin(offer.price);
            PlayerDataKeys::SetCharacterUnlocked(offer.list, offer.id, true);
            spent += offer.price;
            bought++;
        }
    }

    std::vector<Offer> shop; // the cheapest first
    int fromSongs = 0, fromWheel = 0, turns = 0, spent = 0, bought = 0;
};

TEST_F(MonthTest, SongsAreTheMainIncomeAndTheShopLastsLonger) {
    Start();
    ReadShop();
    int all = PriceOfRest();
    for (int day = 0; day < 30; day++) {
        DateTime::SetClock(DateTime::Parse("2026-06-01 18:30")->Plus(86400. * day));
        TakePresents();
        for (int song = 0; song < 6; song++) WinSong(day < 10 ? DifficultMode::normal : DifficultMode::hard);
        TurnWheel();
        Buy();
    }
    // What was spent plus what is left, less the coins a new player starts with: 900 spent, 150 in
    // hand and 50 at the start make 1000 earned.
    int earned = spent + PlayerDataKeys::GetPlayerCoin() - GameConfig::DEFAULT_PLAYER_COIN, left = PriceOfRest();
    std::string month =
        Join(earned, " coins, ", fromSongs, " of them from songs, ", fromWheel, " in ", turns, " turns of the wheel; ", bought,
             " things bought, and ", left, " of ", all, " coins' worth still to be had");
    // Keeps the summary in the test report even when everything passes, which helps when prices or
    // rewards are tuned.
    RecordProperty("month", month);
    // Multiplied before dividing to keep the integer exact: of 1000 coins, more than 400 must come
    // from songs.
    EXPECT_GT(fromSongs, earned * 2 / 5) << month;
    EXPECT_LT(fromWheel, fromSongs) << month;
    EXPECT_GE(bought, 8) << month;
    EXPECT_GT(left, all / 4) << month;
}
