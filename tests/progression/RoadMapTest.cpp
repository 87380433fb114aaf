/*
 * Checks how a road map of challenges is read, which of its stops are open, and where its layout
 * puts stops and roads. Maps are written in a short notation, turned into JSON and parsed; the
 * results are joined into short texts that can be compared at a glance. Passing a challenge is
 * marked through its achievements together with the challenge's id, and the same map object shows
 * the change at once. The layout tests need no JSON: they take, for each stop, the indices of the
 * stops that follow it.
 */
#include "core/PlayerTest.h"
#include "core/storage/ChallengeStorage.h"
#include "progression/challenges/ChallengeRoadMap.h"
#include "progression/challenges/RoadLayout.h"
#include <set>

class RoadMapTest : public PlayerTest {
protected:
    // The challenges of a road map. Roads lead from each to those behind its colon: "a: b c; b:; c:".
    static std::string Challenges(const std::string& roads) {
        // Splits at each semicolon, then at blanks. The last character of the first word is
        // dropped as the colon, so every stop needs an id with the colon directly behind it. "a: b
        // c" becomes the id "a" with "b" and "c" as nextChallenges.
        std::string all;
        std::istringstream stops(roads);
        for (std::string stop; std::getline(stops, stop, ';');) {
            std::istringstream words(stop);
            std::string id, next, list;
            words >> id;
            id.pop_back();
            while (words >> next) list += Join(list.empty() ? "" : ", ", '"', next, '"');
            all += Join(all.empty() ? "" : ", ", R"({ "id": ")", id, R"(", "nextChallenges": [)", list,
                        R"(], "challengeAchievements": [{ "id": "one" }, { "id": "other" }] })");
        }
        return Join(R"({ "challenges": [)", all, "] }");
    }

    // Clears the mistakes first, so they belong to the latest text only.
    Asset<ChallengeRoadMap> Read(const std::string& text) {
        mistakes.clear();
        return ChallengeRoadMap::Parse(text, mistakes);
    }

    // The ids are joined without a gap. As they have one letter in these tests, the length of the
    // text is the number of open stops.
    static std::string Open(const ChallengeRoadMap& map) {
        std::string open;
        for (auto& challenge : map.challenges)
            if (!map.IsLocked(*challenge)) open += challenge->id;
        return open;
    }

    std::vector<std::string> mistakes;
};

TEST_F(RoadMapTest, AStopIsOpenWhenAnyBeforeItIsPassed) {
    auto map = Read(Challenges("a: b c; b: d; c: e; d: f; e: f; f:"));
    EXPECT_TRUE(mistakes.empty());
    EXPECT_EQ(Open(*map), "a");
    const ChallengeAchievement& other = map->StartChallenge()->challengeAchievements[1];
    other.MarkGotOverByAds("a"); // one way to pass a challenge is enough
    // The start and the two stops behind it: a, b and c.
    EXPECT_EQ(Open(*map).size(), 3u);
    EXPECT_TRUE(other.IsGotOverByAdsIn("a"));
    other.MarkGotOver("a");
    EXPECT_FALSE(other.IsGotOverByAdsIn("a"));
    EXPECT_FALSE(map->Find("b")->IsGotOver()) << "each challenge has marks of its own";

    // Passing e opens f although b and d have not been passed. d stays locked, as only b leads to
    // it.
    for (const char* id : {"c", "e"}) map->Find(id)->challengeAchievements[0].MarkGotOver(id);
    EXPECT_FALSE(map->IsLocked(*map->Find("f"))) << "the other road to it is still closed";
    EXPECT_TRUE(map->IsLocked(*map->Find("d")));
    ChallengeStorage::UnlockAllChallenges();
    EXPECT_EQ(Open(*map).size(), 6u);
}

TEST_F(RoadMapTest, AStopThatDoesNotFitIsLeftOutAndTheRoadGoesPastIt) {
    // Expected ways are written as "id>next ids", sorted by id. In the last case "broken" is left
    // out, so a leads straight to b and c. The road from c through it would reach b and c, and c
    // can't lead to itself, which leaves "c>b".
    struct {
        const char *roads, *expected;
        std::size_t mistakes;
    } const cases[] = {{"a: b; b: a", "a>b b>", 1},
                       {"a: b b; b: nowhere", "a>b b>", 1},
                       {"a: b; b:; c: b", "a>b b>", 1},
                       {"a: b; b:; b: a", "a>b b>", 1},
                       {"a: broken; broken: b c; b:; c: broken", "a>bc b> c>b", 2}};

    for (auto& c : cases) {
        std::string text = Challenges(c.roads);
        // Gives only the stop called "broken" a value that doesn't fit. The search includes "id",
        // so a mere road to that stop isn't matched, and the other cases stay as they are.
        if (std::size_t at = text.find(R"("id": "broken", )"); at != text.npos) text.insert(at, R"("isGate": "perhaps", )");
        auto map = Read(text);
        std::map<std::string, std::string> ways;
        for (auto& challenge : map->challenges) {
            std::string& way = ways[challenge->id] = challenge->id + ">";
            for (auto& next : challenge->nextChallenges) way += next;
        }
        std::string all;
        for (auto& [id, way] : ways) all += Join(all.empty() ? "" : " ", way);
        EXPECT_EQ(all, c.expected) << c.roads;
        EXPECT_EQ(mistakes.size(), c.mistakes) << c.roads;
    }
    Read(R"({ "challenges": [{ "id": "a", "challengeAchievements": [{ "id": "one", "gameModes": ["FreePlay", "Food"] }] }] })");
    EXPECT_EQ(mistakes, std::vector<std::string>{R"(the challenge "a" can't be played as Food)"});
    EXPECT_FALSE(Read("{}"));
    EXPECT_FALSE(Read("no map"));
}

TEST(RoadLayoutTest, EachStopHasOnePlaceAndNoRoadRunsThroughAnother) {
    const std::vector<std::vector<int>> maps[] = {
        {{}},
        {{1}, {2}, {}},
        {{1, 2}, {3}, {3}, {}},              // meets again
        {{1, 2, 3}, {5}, {4}, {5}, {5}, {}}, // one way is longer
        {{1, 4}, {2}, {3}, {4}, {}},         // one road passes three rows
    };
    for (auto& next : maps) {
        RoadLayout layout(next);
        // Shared by the stops and the inner points of the roads, so a road through a stop, or
        // through another road's point, shows up as a duplicate.
        std::set<std::pair<float, float>> places;
        for (Vec stop : layout.stops) {
            EXPECT_TRUE(places.insert({stop.x, stop.y}).second);
            EXPECT_LE(std::abs(stop.x), 1);
            EXPECT_LT(stop.y, layout.rows);
        }
        for (auto& road : layout.roads) {
            EXPECT_EQ(road.points.front(), layout.stops[road.from]);
            EXPECT_EQ(road.points.back(), layout.stops[road.to]);
            for (std::size_t i = 1; i < road.points.size(); i++) {
                // A road takes one row at a time. In the last map the direct road from 0 to 4
                // therefore has five points, and its three inner ones need places of their own;
                // the two ends are left out because the stops already hold them.
                EXPECT_EQ(road.points[i].y, road.points[i - 1].y + 1);
                if (i + 1 < road.points.size())
                    EXPECT_TRUE(places.insert({road.points[i].x, road.points[i].y}).second) << road.from << " to " << road.to;
            }
        }
    }
}
