/*
 * Does random deeds in the game and keeps separate books on what they ought to bring. Each deed
 * acts through the real popups and controllers, then enters its expected gain in the account by
 * simple rules of its own, and Possessions reads what the game really holds for comparison. The
 * clock, the calendar's progress and the nights won are remembered across deeds, so a present
 * given twice or lost on leaving shows up as a difference.
 */
#include "core/ui/Sheet.h"
#include "progression/EarningTest.h"
#include "progression/events/EventController.h"
#include "progression/events/EventProgress.h"
#include "progression/gacha/GachaPopup.h"
#include "progression/login/LoginBonusController.h"
#include "progression/login/LoginBonusPopup.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include <set>

// A player who turns the wheel, comes on any day, plays the nights of the market, and leaves whenever he likes.
class PresentsTest : public EarningTest {
protected:
    PresentsTest() {
        // The second prize has no weight, so each turn costs 3 tickets and wins 7 coins, which
        // makes the booking certain.
        content.Write("gacha/GachaMasterCollection.json",
                      R"({ "listGachaMaster": [{ "id": "w", "itemRequire": "gacha/Ticket", "numItemPerRound": 3,
            "listRewards": [{ "reward": { "num": 7 } }, { "weight": 0 }] }] })");
        // The three days differ in worth, 1 coin, 15 coins and 4 tickets, so a day paid twice or
        // out of turn can be told from the sums.
        content.Write("login/LoginBonusCollection.json", R"({ "listLoginBonusMasters": [{ "id": "days", "days": [
            { "day": 1, "rewards": [{ "num": 1 }] }, { "day": 2, "rewards": [{ "num": 10 }, { "num": 5 }] },
            { "day": 3, "rewards": [{ "rewardType": "GET_ITEM", "id": "ticket", "num": 4 }] }] }] })");
        for (const char* night : {"FirstNight", "SecondNight", "LastNight"})
            content.Write(Join("events/", night, ".json"), R"({ "listRewardData": [{ "num": 1000 }] })");
        // The wheel and the calendar are listed twice, which gives them two places in seven each.
        deeds = {[this] { FindTickets(); }, [this] { TurnWheel(); }, [this] { TurnWheel(); },        [this] { Come(); },
                 [this] { Come(); },        [this] { PlayEvent(); }, [this] { CollectFromMarket(); }};
    }

    Account Possessions() override {
        Account has;
        has.coins = PlayerDataKeys::GetPlayerCoin();
        // No entry at zero, to match how Book keeps the account: a map with a zero in it isn't
        // equal to an empty one.
        if (int tickets = PlayerDataKeys::GetGachaItemCount("ticket")) has.tickets["ticket"] = tickets;
        return has;
    }

    void Book(int coins, int tickets = 0) {
        account.coins += coins;
        // Tickets are the only kind here, so when they reach zero the whole map can be cleared.
        if ((account.tickets["ticket"] += tickets) == 0) account.tickets.clear();
    }

    void FindTickets() {
        PlayerDataKeys::AddGachaItemCount("ticket", 4);
        Book(0, 4);
        Step(1);
    }

    void TurnWheel() {
        Open("Menu");
        auto* popup = Resources::Spawn("gacha/GachaPopup")->GetBelow<GachaPopup>(true);
        popup->Open(Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection")->listGachaMaster[0]);
        for (int touch = int(chance() % 4); touch > 0; touch--) {
            // Decided before the press, which changes both the spin and the tickets. Asking
            // contains first keeps the index from adding an empty entry.
            bool isPaid = !popup->IsSpinning() && account.tickets.contains("ticket") && account.tickets["ticket"] >= 3;
            popup->DrawGacha();
            if (isPaid) Book(7, -3);
            // Up to 199 frames, so the next press may find the wheel still turning or already at
            // rest.
            Step(int(chance() % 200));
        }
        if (chance() % 2) popup->sheet->Close();
        Step(int(chance() % 20));
    }

    // On another day, the same one, or one that has been.
    void Come() {
        // The same day, the next, a gap of over eight days, or a clock set back by one day or
        // nearly four.
        constexpr int HOURS[] = {0, 3, 24, 24, 24, 200, -24, -90};
        now = now.Plus(3600. * HOURS[chance() % std::size(HOURS)]);
        DateTime::SetClock(now);
        Open("Menu");
        auto* menu = new SceneObject("Calendar", Scenes::Root());
        menu->SetActive(false);
        auto* popup = Resources::Spawn("login/LoginBonusPopup", menu)->GetBelow<LoginBonusPopup>(true);
        auto* controller = menu->Add<LoginBonusController>();
        controller->loginBonusCollection = Resources::Load<LoginBonusCollection>("login/LoginBonusCollection");
        controller->loginBonusPopup = popup;
        menu->SetActive(true);
        Step(1 + int(chance() % 60));
        if (!lastDay || now.Date() > *lastDay) {
            // A full round starts over only on a new day, never right after the third claim.
            if (claimed == 3) days = claimed = 0;
            days++;
        }
        // Also set when the clock went back. Going from the 9th to the 3rd brings nothing, but the
        // 4th then counts as a new day.
        lastDay = now.Date();
        controller->ShowLoginBonusPopup();
        for (int touch = int(chance() % 4); touch > 0; touch--) {
            popup->Claim();
            // Days not claimed add up, so after two visits two touches pay 1 and then 15. The
            // count goes up first, and the amounts are chosen by the new one; days may pass 3,
            // hence the minimum.
            if (claimed < std::min(days, 3)) claimed++, Book(claimed == 1 ? 1 : claimed == 2 ? 15 : 0, claimed == 3 ? 4 : 0);
            Step(int(chance() % 40));
        }
    }

    void PlayEvent() {
        DateTime::SetClock(now);
        LevelController& level = *LevelController::ins;
        Open("Menu");
        std::vector<EventDataMaster> open = Catalogue::ins->eventService.GetActiveEvents();
        // The clock may stand at a time without an event.
        if (open.empty()) return;
        Catalogue::ins->eventService.SelectCurrentEvent(open[0].eventId);
        EventController::EnterEventMode();
        const EventDataMaster& event = *Catalogue::ins->eventService.currentEvent;
        EventProgress progress(event);
        // Any finished night or the first unfinished one, but none past the third: with one night
        // finished, 0 or 1.
        int week = int(chance() % unsigned(std::min(2, progress.FinishedWeeks()) + 1));
        if (chance() % 3) {
            level.currentWeek = week;
            SongSeries::ins->StartGame(GameMode::EventMode, "");
            SongSeries::ins->PassEventWeek();
            won.insert(Join(event.eventId, week));
        }
        // Asked for even if the night wasn't won or was already paid, which must then bring
        // nothing.
        progress.HandleReceiveReward(week);
        BookNight(event, week);
        EventController::QuitEventMode();
        Step(1);
    }

    void CollectFromMarket() { // collects what past rounds of the market have left
        DateTime::SetClock(now);
        const RegularEventManager& events = Catalogue::ins->eventService;
        EventProgress::CollectFromPastRounds(events);
        // Every night of every past round is entered; BookNight skips those that weren't won or
        // were collected before.
        for (auto& round : events.GetPastRounds())
            for (int week = 0; week < 3; week++) BookNight(round, week);
        Step(1);
    }

    void BookNight(const EventDataMaster& event, int week) {
        std::string night = Join(event.eventId, week);
        // The order matters: a night noted as collected before it was won would never be booked
        // later. The insertion succeeds once per night, so 1000 coins are booked once.
        if (won.contains(night) && collected.insert(night).second) Book(1000);
    }

    DateTime now = *DateTime::Parse("2026-06-01 12:00");
    // Empty until the first visit, which therefore counts as a new day.
    std::optional<DateTime> lastDay;
    int days = 0, claimed = 0;
    std::set<std::string> won, collected;
};

TEST_F(PresentsTest, WhateverThePlayerDoesHeHasWhatHeHasWonAndNothingTwice) { PlayFor(10); }
