/*
 * Checks the challenges in the content folder, first as data and then by playing them. Bots of
 * different habits try each achievement until one wins it, so an achievement that none of them can
 * win fails the test. The plays are divided among parameterised tests that can run side by side.
 */
#include "engine/Document.h"
#include "progression/ChallengePlayTest.h"
#include "progression/rewards/Prize.h"
#include <set>

namespace {
// A bot that plays perfectly, but leaves some lanes alone.
class FewLanes : public BotTouches {
public:
    explicit FewLanes(int lanes) : lanes(lanes) {}

    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
        BotTouches::Read(battle, until, touches);
        // Lanes count from 0, so three lanes end at lane 2. Touches to the right of that lane's
        // place are dropped, with 0.1 of leeway for rounding; this relies on x growing with the
        // lane.
        float last = battle.touchReader->PlaceOn(0, lanes - 1).x;
        std::erase_if(touches, [last](auto& touch) { return touch.at.x > last + 0.1f; });
    }

private:
    int lanes;
};
} // namespace

static Asset<ChallengeRoadMap> OurMap() {
    Resources::Open(CONTENT_FOLDER);
    return Resources::Load<ChallengeRoadMap>("challenges/RoadMap");
}

class OurChallenges : public ChallengePlayTest {};

TEST_F(OurChallenges, AreManyAndSpeakEveryLanguage) {
    auto map = OurMap();
    EXPECT_GE(map->challenges.size(), 30u);
    std::string error;
    Document texts = Document::Parse(Resources::ReadText("TextTranslator.json"), error);
    // One set for the whole map, because ids must differ between challenges too, not only within
    // one.
    std::set<std::string> ids;
    for (auto& challenge : map->challenges)
        for (auto& achievement : challenge->challengeAchievements) {
            EXPECT_TRUE(ids.insert(achievement.id).second) << achievement.id;
            for (auto& reward : achievement.rewards) EXPECT_EQ(Prize::FindMistake(reward), "") << achievement.id;
            // Title and content are keys of the translation table, so each must have an entry
            // there.
            for (auto& text : {achievement.title, achievement.content}) EXPECT_TRUE(texts.Root()[text.c_str()]) << text;
        }
}

class OurChallengePlays : public ChallengePlayTest, public testing::WithParamInterface<int> {};

static constexpr int PARTS = 8; // parts of the challenges that can be played side by side

TEST_P(OurChallengePlays, CanBeWon) {
    // Tried in this order; the bots that leave lanes alone serve achievements that limit the
    // lanes.
    const Fingers ALL[] = {Bot(), Bot(0.1), [] { return std::make_unique<FewLanes>(3); },
                           [] { return std::make_unique<FewLanes>(2); }};
    auto map = OurMap();
    // Strides through the map: part 3 plays challenges 3, 11, 19 and so on, so the parts share no
    // challenge and miss none.
    for (std::size_t i = std::size_t(GetParam()); i < map->challenges.size(); i += PARTS) {
        // A copy, so that clearing the rewards leaves the loaded map as it is.
        auto challenge = std::make_shared<BaseChallenge>(*map->challenges[i]);
        for (auto& achievement : challenge->challengeAchievements) achievement.rewards.clear();
        for (auto& achievement : challenge->challengeAchievements) {
            SCOPED_TRACE(achievement.id);
            std::vector<GameMode> modes = achievement.GameModes();
            std::string tried;
            for (const Fingers& fingers : ALL) {
                // Once it is won, the remaining bots are spared.
                if (achievement.IsGotOverIn(challenge->id)) break;
                // The mode changes with the challenge's index, so that different modes get played:
                // with two modes, challenge 5 takes the second. The last argument is the
                // achievement's index, from its address in the vector.
                Open(challenge, fingers, modes[i % modes.size()], int(&achievement - challenge->challengeAchievements.data()));
                PlayToEnd();
                // Collects each attempt's result, so a failure shows how near every bot came.
                tried += GameController::THIS->matchRecord->ToString() + "\n";
            }
            EXPECT_TRUE(achievement.IsGotOverIn(challenge->id)) << tried;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Part, OurChallengePlays, testing::Range(0, PARTS));
