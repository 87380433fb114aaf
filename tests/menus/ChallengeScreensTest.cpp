/*
 * Plays through the challenge menus: the road map, the detail of a stop, and the result screen
 * with its ways on. The fixture loads the same road map that the screens show, so a test can alter
 * a stop, mark it as passed or set it as the one being played before it opens a screen. The taps
 * are then followed to the scene that loads, and the current play is compared with what the stop
 * asks for.
 */
#include "core/storage/InUseSlot.h"
#include "flow/RewardedAd.h"
#include "match/DataTransaction.h"
#include "menus/HomeTest.h"
#include "menus/challenges/ChallengeController.h"
#include "menus/challenges/MapFigure.h"
#include "menus/hub/ModeSelectController.h"
#include "progression/achievements/filters/PlayFilters.h"
#include "progression/challenges/ChallengeRoadMap.h"
#include "songs/CurrentPlay.h"
#include "songs/Weeks.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomCharacters.h"

// The first two stops of the road map are "Warm-up" and "Mind the mic".
class ChallengeScreensTest : public HomeTest {
protected:
    ChallengeScreensTest() : map(Resources::Load<ChallengeRoadMap>("challenges/RoadMap")) {
        Weeks::UnlockWeek(2, GameMode::StoryMode);
    }

    // Show is shared by the whole program, and a test may set it to a function that refers to the
    // test's own variables. It has to be put back before another test asks for an ad.
    ~ChallengeScreensTest() override { RewardedAd::Show = RewardedAd::ShowOfNetwork; }

    const ChallengeRef& First() const { return map->challenges[0]; }

    const ChallengeAchievement& Asked() const { return First()->challengeAchievements[0]; }

    void OpenMap() {
        Open(SceneNames::SCENE_MODE_SELECT().c_str());
        ModeSelectController::ins->OpenSubScreen("Challenge");
        Step(60);
    }

    // Opens the result screen without a battle. The order matters: InitDataForTestCase fills in a
    // won match, so the wanted result is written after it, and the recorder's IsWin has to agree
    // with it.
    void OpenResult(GameResult result) {
        BaseChallenge::SetAsPlaying(First(), Asked());
        DataTransaction::Instance()->InitDataForTestCase();
        DataTransaction::Instance()->gameResult = result;
        DataTransaction::Instance()->matchRecorder->IsWin = result == GameResult::WIN;
        Open(SceneNames::SCENE_CHALLENGE_GAME_RESULT);
        Step(200);
    }

    Asset<ChallengeRoadMap> map;
};

TEST_F(ChallengeScreensTest, AStopLeadsIntoItsSongAsItIsAsked) {
    // Taken before the stop changes it, to be compared once the player is back on the map.
    DifficultMode own = CurrentPlay::ins->gameDifficultMode();
    OpenMap();
    Follow(R"(tap "Mind the mic")");
    EXPECT_FALSE(IsShown("Detail")) << "the stop is locked";
    Follow(R"(tap "Warm-up"
              tap "Rising notes"
              tap Detail/Play)");
    EXPECT_EQ(SceneAfter(SceneNames::SCENE_MODE_SELECT()), SceneNames::SCENE_GAME_CHALLENGE_NOTE_UP);
    EXPECT_EQ(CurrentPlay::ins->gameMode(), GameMode::Challenge);
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), Asked().difficultMode);
    EXPECT_EQ(level->GetCurrentSong(), Asked().GetSong());
    EXPECT_EQ(BaseChallenge::PlayingChallenge, First());
    OpenMap();
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), own) << "the challenge's difficulty holds for one song only";
}

TEST_F(ChallengeScreensTest, EachWayToPlayAStopPaysWhatItsTabSays) {
    std::vector<GameMode>& ways = First()->challengeAchievements[0].gameModes;
    // ways refers to the list within the road map, so an assignment changes what the screens offer
    // when the map is opened the next time.
    ways = {GameMode::FreePlayShottingGame, GameMode::PebblehopFreePlay, GameMode::FreePlay, GameMode::FreePlayNoteUp};
    OpenMap();
    Follow(R"(tap "Warm-up"
              wait "+5"
              tap "Tile hop"
              wait "+10"
              tap Detail/Play)");
    EXPECT_EQ(SceneAfter(SceneNames::SCENE_MODE_SELECT()), SceneNames::SCENE_GAME_CHALLENGE_PEBBLEHOP);
    EXPECT_FALSE(CurrentPlay::ins->HasLuckyStarBoostItem()) << "no ball can catch one";
    ways = {GameMode::PebblehopFreePlay, GameMode::FreePlayNoteUp};
    // The filter looks at pressed lanes, so the mode without lanes drops out of GameModes and one
    // of the two remains.
    First()->challengeAchievements[0].filters.push_back(std::make_shared<LimitLaneFilter>());
    EXPECT_EQ(Asked().GameModes(), std::vector{GameMode::FreePlayNoteUp}) << "no lane is pressed in the other one";
    ways = {GameMode::Food}; // no challenge knows this game mode
    OpenMap();
    Follow(R"(tap "Warm-up"
              tap Detail/Play)");
    // The play button still has to lead somewhere, namely to the plain challenge scene.
    EXPECT_EQ(SceneAfter(SceneNames::SCENE_MODE_SELECT()), SceneNames::SCENE_GAME_CHALLENGE);
}

TEST_F(ChallengeScreensTest, HoweverLargeAnOwnSingerIsTheNamesOfTheStopsStayFree) {
    // The singer is drawn at five times the size to see whether the map fits him in. He has to be
    // saved, listed and put in use, as the map shows whoever is in use.
    CharacterGifData own{.id = "newt", .animations = {{"Idle", "gifs/Snail/Idle.gif"}}, .scale = 5};
    ASSERT_TRUE(own.Save());
    OwnCharacters::AddNewCharacter(own.id);
    Settings::SetText(InUseSlot::BOYFRIEND.Key(), own.id);
    OpenMap();
    SceneObject& player = *Scenes::Find<ChallengeController>()->player->object;
    // His pictures are loaded over some frames, so the test waits for him, but no more than 600
    // frames.
    for (int frame = 0; frame < 600 && !player.GetBelow<Character>(); frame++) Step(1);
    auto* singer = player.GetBelow<Character>();
    ASSERT_TRUE(singer);
    auto heightOf = [](const char* name) {
        for (auto* text : Scenes::Root()->GetAllBelow<Text>())
            if (text->text == name) return text->object->WorldAt().y;
        return 0.f;
    };
    // The player stands between the names of the first two stops, and heights grow upwards, so he
    // has to fit in between.
    EXPECT_GT(singer->GetBottomPosition().y, heightOf("Warm-up"));
    EXPECT_LT(singer->GetTopPosition().y, heightOf("Mind the mic"));
}

TEST_F(ChallengeScreensTest, TheLastStopLeadsToTheMoon) {
    auto height = [] { return Scenes::Find<ChallengeController>()->player->object->at.y; };
    auto pass = [](const BaseChallenge& challenge) { challenge.challengeAchievements[0].MarkGotOver(challenge.id); };
    // Passes all stops but the last one. Adding to i instead of subtracting from the size keeps an
    // empty map from wrapping around.
    for (std::size_t i = 0; i + 1 < map->challenges.size(); i++) pass(*map->challenges[i]);
    OpenMap();
    Step(120);
    float below = height();
    pass(*map->challenges.back());
    // The second look opens the map again with the last stop passed long ago; the player has to be
    // up there then, too.
    for (int look = 0; look < 2; look++) {
        OpenMap();
        Step(120);
        EXPECT_GT(height(), below + 250);
    }
}

TEST_F(ChallengeScreensTest, AfterAVictoryTheWayLeadsToWhatItHasOpened) {
    OpenMap();
    // OpenResult only fills in the data of a match, so the stop is marked as passed by hand.
    Asked().MarkGotOver(First()->id);
    OpenResult(GameResult::WIN);
    EXPECT_FALSE(IsShown("NextForAd") || IsShown("NextOpen") || IsShown("ReplayFirst"));
    Follow(R"(tap Result/Next
              +3 tap "Mind the mic"
              tap Detail/Play)");
    EXPECT_EQ(SceneAfter(SceneNames::SCENE_CHALLENGE_GAME_RESULT), SceneNames::SCENE_GAME_CHALLENGE);
    EXPECT_EQ(BaseChallenge::PlayingChallenge, map->challenges[1]);
}

TEST_F(ChallengeScreensTest, ALostStopCanBePassedForAnAdAndThenPlayedForOne) {
    RewardedAd::Outcome outcome = RewardedAd::FAILED;
    int asked = 0;
    // The lambda refers to outcome, so each ad ends in the way that the test has set last, and
    // asked counts the ads over the whole test.
    RewardedAd::Show = [&]() -> RoutineOf<RewardedAd::Outcome> {
        asked++;
        co_return outcome;
    };
    OpenResult(GameResult::LOSE);
    EXPECT_FALSE(IsShown("Next"));
    Follow("tap Result/NextForAd");
    // An ad that failed earns nothing, so the stop stays unpassed and the button can be tapped
    // again.
    EXPECT_FALSE(First()->IsGotOver());
    outcome = RewardedAd::EARNED;
    Follow(R"(tap Result/NextForAd
              wait "Mind the mic")");
    EXPECT_TRUE(First()->IsGotOver());
    EXPECT_EQ(asked, 2);

    outcome = RewardedAd::SKIPPED;
    Follow(R"(+3 tap "Warm-up"
              tap Detail/Play
              +2 wait Detail/Play)");
    // A skipped ad doesn't start the song; the player stays where he was, with the play button
    // still there.
    EXPECT_EQ(Scenes::ActiveName(), SceneNames::SCENE_CHALLENGE_GAME_RESULT);
    outcome = RewardedAd::EARNED;
    Follow("tap Detail/Play");
    EXPECT_EQ(SceneAfter(SceneNames::SCENE_CHALLENGE_GAME_RESULT), SceneNames::SCENE_GAME_CHALLENGE);
    // Two ads for passing the stop, one failed and one earned, and two for playing it, one skipped
    // and one earned.
    EXPECT_EQ(asked, 4);
}

TEST_F(ChallengeScreensTest, NoAdLeadsPastAStopThatIsNeverPassed) {
    // With this kind the result offers to replay the stop instead of passing it for an ad.
    First()->kind = ChallengeKind::EmptyChallenge;
    OpenResult(GameResult::LOSE);
    EXPECT_TRUE(IsShown("ReplayFirst"));
    EXPECT_FALSE(IsShown("NextForAd"));
}
