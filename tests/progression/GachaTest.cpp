/*
 * Tests the wheel from the arithmetic of a roll to the popup that the player sees. DrawGacha takes
 * the tickets and grants the prize at once, and the spinning, the ticket count and the reward
 * popup only tell of it afterwards. The tests therefore compare what the player owns right after
 * the press with what is shown while frames are stepped. Apart from the first, they run on the
 * game's own content.
 */
#include "core/ui/Sheet.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/loading/SceneLoading.h"
#include "progression/MenuOfPlayer.h"
#include "progression/gacha/GachaDrawer.h"
#include "progression/gacha/GachaPopup.h"
#include "progression/gacha/GachaRewardItemUI.h"
#include "progression/rewards/RewardReceivedPopup.h"
#include "progression/rewards/RewardSystem.h"

// Only the weights matter here, since a win is told by its index.
static std::vector<GachaRewardMaster> Prizes(std::vector<float> weights) {
    std::vector<GachaRewardMaster> prizes;
    for (float weight : weights) prizes.emplace_back().weight = weight;
    return prizes;
}

// A roll is a percentage of the summed weights. With 1, 1 and 2 the slots end at 25, 50 and 100,
// and an end belongs to the slot before it: 25 wins slot 0, 25.1 wins slot 1. Slots without weight
// can't win even at 0 or 100, and a negative weight counts as none: in 2, -5, 2 the sum is 4, and
// 60 percent, or 2.4, falls to slot 2.
TEST(Gacha, ARollWinsByItsPartOfTheWeights) {
    struct {
        std::vector<float> weights;
        float roll;
        std::size_t won;
    } const cases[] = {{{1, 1, 2}, 0, 0},   {{1, 1, 2}, 25, 0},   {{1, 1, 2}, 25.1f, 1},  {{1, 1, 2}, 50, 1}, {{1, 1, 2}, 99, 2},
                       {{1, 1, 2}, 100, 2}, {{0, 3, 1, 0}, 0, 1}, {{0, 3, 1, 0}, 100, 2}, {{2, -5, 2}, 60, 2}};

    for (auto& c : cases) EXPECT_EQ(GachaDrawer::WhichWins(Prizes(c.weights), c.roll), c.won) << c.roll;
}

class GachaTest : public MenuOfPlayer {
protected:
    GachaTest() {
        collection = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection");
        popup = Resources::Spawn("gacha/GachaPopup", canvas)->GetBelow<GachaPopup>(true);
    }

    const GachaMaster& Wheel() const { return collection->listGachaMaster[0]; }

    int Tickets() const { return PlayerDataKeys::GetGachaItemCount(Wheel().itemRequire->id); }

    static std::string Shown(const Ref<Text>& text) { return text->text; }

    Asset<GachaMasterCollection> collection;
    GachaPopup* popup;
};

TEST_F(GachaTest, TenThousandDrawsFollowTheWeights) {
    constexpr int DRAWS = 10000;
    std::vector<int> won(Wheel().listRewards.size());
    for (int i = 0; i < DRAWS; i++) won[GachaDrawer::Draw(Wheel())]++;
    float all = 0;
    for (auto& reward : Wheel().listRewards) all += reward.weight;
    for (std::size_t i = 0; i < won.size(); i++) {
        // The spread is the standard deviation of a binomial count. A part of 0.25 gives 2500
        // expected wins and a spread of about 43, so some 195 either way are allowed, which chance
        // exceeds only a few times in a million. A weight of 0 leaves no leeway: it must never
        // win.
        double part = Wheel().listRewards[i].weight / all, spread = std::sqrt(DRAWS * part * (1 - part));
        EXPECT_NEAR(won[i], DRAWS * part, 4.5 * spread) << Wheel().listRewards[i].name;
    }
}

TEST_F(GachaTest, ThePrizeIsThePlayersWhateverBecomesOfTheWheel) {
    PlayerDataKeys::SetGachaItemCount("ticket", 85);
    popup->Open(Wheel());
    Step(20);
    // The first pass closes the sheet in mid-spin, the second lets the wheel run out.
    for (bool isClosed : {true, false}) {
        int worth = Worth(), coins = PlayerDataKeys::GetPlayerCoin();
        std::string tickets = Shown(popup->numPlayerItemText);
        popup->DrawGacha();
        popup->DrawGacha(); // a second press only hurries the wheel
        EXPECT_NE(Worth(), worth) << "the prize comes with the draw";
        Step(20);
        EXPECT_TRUE(popup->IsSpinning());
        // Only the price is taken off the shown count. If the prize is tickets, they stay out of
        // it until the wheel stands.
        EXPECT_EQ(Shown(popup->numPlayerItemText), Join(std::stoi(tickets) - Wheel().numItemPerRound))
            << "what was won isn't told yet";
        // Coins already owned but not yet shown are reported as unseen, so a display can hold them
        // back.
        EXPECT_EQ(RewardSystem::Instance()->CountUnseen(RewardType::GET_COIN), PlayerDataKeys::GetPlayerCoin() - coins);
        int had = Worth();
        if (isClosed) popup->sheet->Close();
        // At most 600 frames, ten seconds of game time, so a wheel that never stops fails the test
        // instead of hanging it.
        for (int i = 0; i < 600 && popup->IsSpinning(); i++) Step(1);
        // Neither the end of the spin nor closing the sheet may grant anything more.
        EXPECT_EQ(Worth(), had);
        popup->Open(Wheel());
        Step(30);
        EXPECT_FALSE(popup->IsSpinning());
        EXPECT_EQ(Shown(popup->numPlayerItemText), Join(Tickets()));
    }

    // One ticket short: the press must cost nothing and start nothing.
    PlayerDataKeys::SetGachaItemCount("ticket", Wheel().numItemPerRound - 1);
    int worth = Worth();
    popup->DrawGacha();
    EXPECT_EQ(Worth(), worth);
    EXPECT_FALSE(popup->IsSpinning());
}

TEST_F(GachaTest, ThePrizeIsShownOnceTheWheelStands) {
    SceneLoading::Instance()->StartLoading(); // as if the player had just come from another scene
    Step(5);
    SceneLoading::Instance()->EndLoading();
    PlayerDataKeys::SetGachaItemCount("ticket", Wheel().numItemPerRound);
    popup->Open(Wheel());
    Step(40);
    popup->DrawGacha();
    for (int i = 0; i < 600 && popup->IsSpinning(); i++) {
        // Checked before each frame, so the popup can't slip in early.
        EXPECT_FALSE(Scenes::Find<RewardReceivedPopup>());
        Step(1);
    }
    Step(40);
    EXPECT_TRUE(Scenes::Find<RewardReceivedPopup>());
}

TEST_F(GachaTest, ASlotHasItsOwnGroundAndADescriptionItsLines) {
    // A copy, so that the changes don't reach the loaded collection that other tests read.
    GachaMaster wheel = Wheel();
    // T_T stands for a line break, also right before the full stop.
    wheel.description = "Every prizeT_Tis a prizeT_T.";
    wheel.listRewards[1].customBgIcon = wheel.itemRequire->icon;
    popup->Open(wheel);
    EXPECT_EQ(Shown(popup->descriptionText), "Every prize\nis a prize\n.");
    auto slots = popup->object->GetAllBelow<GachaRewardItemUI>();
    EXPECT_EQ(slots.at(1)->backgroundImg->sprite, wheel.itemRequire->icon);
    // Slot 2 has no ground of its own and keeps that of the template.
    EXPECT_EQ(slots.at(2)->backgroundImg->sprite, popup->slotTemplate->backgroundImg->sprite);
}

TEST_F(GachaTest, IsOpenInItsTimeAlone) {
    GachaMaster wheel = Wheel();

    // The clock stands at 12:00 on June 1. The start is included and the end isn't, an empty time
    // leaves its side open, and a time that can't be read closes the wheel.
    struct {
        const char *start, *end;
        bool isOpen;
    } const cases[] = {{"", "", true},
                       {"06/01/2026 12:00", "", true},
                       {"06/01/2026 12:01", "", false},
                       {"", "06/01/2026 12:00", false},
                       {"", "06/01/2026 12:01", true},
                       {"soon", "", false}};

    for (auto& c : cases) {
        wheel.startTime = c.start;
        wheel.endTime = c.end;
        EXPECT_EQ(wheel.IsOpen(), c.isOpen) << c.start << " to " << c.end;
    }
    wheel = Wheel();
    // With no weight at all there is nothing to win, so the wheel counts as closed.
    for (auto& reward : wheel.listRewards) reward.weight = 0;
    EXPECT_FALSE(wheel.IsOpen());
}
