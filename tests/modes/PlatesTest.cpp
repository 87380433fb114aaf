/*
 * Plays a series in which the player picks plates, plays the song on each and then eats what lies
 * there. OpenTable loads the scene and PlayAt clicks a plate and runs the song until food appears;
 * one more click on that plate eats it. Health and the score in SongSeries::ins carry over from
 * plate to plate, while the view, the scroll speed and the difficulty are set anew for each song.
 * The tests follow this path to its ends: the result screen, the menu, or a plate whose song
 * cannot be played.
 */
#include "battle/SongTest.h"
#include "battle/display/GameUI.h"
#include "battle/ground/StageCamera.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "match/DataTransaction.h"
#include "modes/plates/Disk.h"
#include "modes/plates/FoodGameController.h"
#include "modes/plates/ZuvoGameResultFood.h"
#include "songs/CurrentPlay.h"
#include "songs/SongSeries.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

class PlatesTest : public SongTest {
protected:
    // The source has to be in place before the scene opens. A failed ASSERT_TRUE leaves only this
    // helper, so the calling test goes on.
    void OpenTable(std::function<std::unique_ptr<TouchSource>()> source) {
        GameController::makeTouchSource = std::move(source);
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hell", "GameFood"));
        Engine::Step(0.01);
        Wait(2);
        LoseAtOnce();
    }

    static FoodGameController& Game() { return static_cast<FoodGameController&>(*GameController::THIS); }

    static Disk& Plate(int place) { return *Game().disks.at(std::size_t(place)); }

    // Returns with the food on the plate but not yet eaten, so a test can look at the state in
    // between. The loop gives up after 3600 frames, one minute of game time.
    void PlayAt(int place) {
        Plate(place).OnClick();
        for (int frame = 0; frame < 60 * 60 && !Plate(place).hasFood(); frame++) Engine::Step(1. / 60);
        ASSERT_TRUE(Plate(place).hasFood());
        Wait(0.1);
    }

    static int MostEaten() { return PlayerDataKeys::GetHighScore(GameMode::Food, "disk"); }
};

TEST_F(PlatesTest, ASeriesGoesFromPlateToPlateOnWhatIsEaten) {
    CurrentPlay& play = *CurrentPlay::ins;
    OpenTable(Bot());
    // Leaves values of an older series behind, so the second OpenTable has to clear them; a fresh
    // start would be zero anyway.
    SongSeries::ins->currentScore = 5000;
    play.numRevival = 2;
    OpenTable(Bot());
    EXPECT_EQ(SongSeries::ins->currentScore, 0);
    EXPECT_EQ(play.numRevival, 0);
    EXPECT_EQ(Game().health.currentHealth, 15);

    int coins = PlayerDataKeys::GetPlayerCoin();
    PlayAt(2);
    std::string shown = Scenes::Find<GameUI>()->textInfo->text;
    Game().ApplySetting();
    EXPECT_EQ(Scenes::Find<GameUI>()->textInfo->text, shown);
    // The table was opened with "hell", yet the first plate is played on easy and the second on
    // normal. The player's own choice must come back once the scene is left.
    EXPECT_EQ(Game().matchRecord->Difficulty, DifficultMode::easy);
    EXPECT_GT(Game().Score().perfectCount, 5);
    EXPECT_EQ(Game().health.currentHealth, 15) << "hits heal nothing";
    int score = SongSeries::ins->currentScore;
    EXPECT_EQ(score, Game().Score().points);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::Food, "mode-story"), score);
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins) << "only a whole song pays";

    Game().PauseGame(); // between the plates there is no song to count in
    Game().ResumeGame();
    Wait(3);
    EXPECT_EQ(Game().gameState, GameController::PREPARING);
    // The plate already holds food, so this click eats it. The count rises at once, but the
    // strength comes later: 15 + 3 = 18 is checked after the wait.
    Plate(2).OnClick();
    EXPECT_EQ(MostEaten(), 1) << "an eaten plate counts at once, even if the player leaves now";
    Plate(0).OnClick();
    EXPECT_TRUE(Plate(0).canOpen()) << "a second plate waits until the first is eaten";
    Wait(3);
    EXPECT_EQ(Game().health.currentHealth, 18);

    PlayAt(0);
    EXPECT_EQ(Game().matchRecord->Difficulty, DifficultMode::normal);
    EXPECT_EQ(Game().health.currentHealth, 18);
    EXPECT_EQ(SongSeries::ins->currentScore, score + Game().Score().points);
    Scenes::Load("ModeSelect5");
    Engine::Step(0.01);
    EXPECT_EQ(play.gameDifficultMode(), DifficultMode::hell) << "the player's own difficulty is back";
}

TEST_F(PlatesTest, AStagesChangesToTheViewAndTheSpeedGoWithIt) {
    OpenTable(Bot());
    StageCamera& view = *Game().stageCamera;
    // Sends the point (1, 1) through the camera's matrix, so a changed position, angle or scale
    // shows up in one value. The origin would show only the position.
    auto look = [&] {
        return std::tuple(view.mapCamera->size, view.mainCamera->size, view.mainCamera->object->World() * Vec{1, 1},
                          view.hudContainer->scale, view.background->at);
    };
    auto before = look();
    Plate(0).OnClick();
    Wait(5);
    auto* mark = new SceneObject("Mark", Scenes::Root());
    // Off centre, turned and unevenly scaled, so that following this object disturbs the view in
    // several ways at once.
    mark->at = {1, 2};
    mark->angle = 10;
    mark->scale = {0.1f, 4};
    view.FocusObject(mark);
    view.SetMainCamZoom46(mark);
    view.SetCameraZoom(2, 0.1f);
    view.SetCameraHudZoom54(2, 0.1f);
    Game().speed.ChangeScrollSpeed(2, 100);
    // Camera effects are switched off while the view is still changed; it has to be put back even
    // so.
    SettingController::IsCameraEffectEnable.Set(false);
    // Plate 0 was opened above, so PlayAt serves here to run its song to the end.
    PlayAt(0);
    // Compares exactly, without a tolerance: the old values themselves must return, not something
    // close to them.
    EXPECT_EQ(look(), before);
    Plate(1).OnClick();
    Wait(5);
    EXPECT_EQ(Game().clock.boxSpeed, Game().speed.GetStartSpeed());
}

TEST_F(PlatesTest, WithoutStrengthTheSeriesEnds) {
    OpenTable(Nobody);
    int offers = 0;
    // Runs each time the strength reaches 0. Revival(false) lifts it to 30, and after two such
    // offers the next loss must lead to the result screen.
    Game().flow.onRevivalOffer.Add(&Game(), [&] {
        offers++;
        EXPECT_EQ(Game().health.currentHealth, 0);
        Game().flow.Revival(false);
        EXPECT_EQ(Game().health.currentHealth, 30);
    });
    for (int frame = 0; frame < 60 * 240 && Scenes::ActiveName() == "GameFood"; frame++) {
        if (frame % 60 == 0)
            for (auto& plate : Game().disks)
                if (plate->canOpen()) plate->OnClick(); // of several touches at once, one opens its plate
        Engine::Step(1. / 60);
    }
    EXPECT_EQ(offers, 2);
    EXPECT_EQ(Scenes::ActiveName(), "GameResultFood");
    Wait(0.1);
    std::string ways;
    for (auto& way : Scenes::Find<ZuvoGameResultFood>(true)->btnHome->Parent()->Children())
        if (way->IsActive()) ways += way->name + " ";
    // Inactive buttons are left out and each name adds a blank, hence the one at the end.
    EXPECT_EQ(ways, "Home ReplayFirst ") << "after a series no next song is offered";
    Scenes::Find<ZuvoGameResultFood>(true)->btnReplayFirst->Get<Button>()->Click();
    Wait(3);
    EXPECT_EQ(Scenes::ActiveName(), "GameFood") << "no offer stands between";
}

TEST_F(PlatesTest, OnlyMorePlatesThanEverAreANewBest) {
    // One plate is eaten in each round: 1 beats a best of 0, but only equals a best of 1, which
    // must not count as new.
    for (int best : {0, 1}) {
        PlayerDataKeys::SaveHighScore(GameMode::Food, "disk", best);
        OpenTable(Bot());
        PlayAt(0);
        Plate(0).OnClick();
        Game().flow.GoToResultScreen(GameResult::LOSE);
        for (int frame = 0; frame < 300 && Scenes::ActiveName() != "GameResultFood"; frame++) Engine::Step(1. / 60);
        Wait(10);
        auto* result = Scenes::Find<ZuvoGameResultFood>();
        ASSERT_TRUE(result && result->isResultShown);
        EXPECT_EQ(result->gNewHighScore->IsActive(), best == 0);
    }
}

TEST_F(PlatesTest, APlateThatCannotBeHadClosesAgain) {
    OpenTable(Bot());
    // The songs are changed as copies, which leaves the originals as they were. One is made
    // unavailable, the other gets a map without an opponent.
    SongRef song = Plate(0).song->Copy(), nobodys = Plate(1).song->Copy();
    song->id = "lost";
    song->isIncludeInBuild = false;
    Plate(0).song = song;
    AddContent("maps/nobody.json", R"({ "MapData": {} })");
    nobodys->id = "nobody";
    Plate(1).song = nobodys;
    for (int place : {0, 1}) {
        Plate(place).OnClick();
        // The plate is busy while its song loads. After the failure it must open again and carry a
        // different song, so the player cannot get stuck on it.
        EXPECT_FALSE(Plate(place).canOpen());
        Wait(3);
        EXPECT_TRUE(Plate(place).canOpen());
        EXPECT_NE(Plate(place).song->id, place ? "nobody" : "lost");
    }
    EXPECT_NE(errors.find("nobody has no opponent"), errors.npos) << errors;
    errors.clear();
    GameConfig::TIME_FOOD_SONG = 1000; // longer than any song
    Plate(0).OnClick();
    Wait(5);
    // With a part longer than the song, a start counted back from the end would be negative: 88 -
    // 1000 = -912 for a song of 88 seconds.
    EXPECT_GE(Game().musicController->currentSong.startTime, 0);
    EXPECT_EQ(Game().gameState, GameController::PLAYING);
}

TEST_F(PlatesTest, TheDishHasTheOpponentsColour) {
    std::vector<Asset<Food>> foods;
    for (std::uint32_t colour : {0xff0000, 0x0000ff, 0x00ff00, 0x0000ff})
        foods.push_back(std::make_shared<Food>(Food{nullptr, Colour::Hex(colour)}));
    Character opponent;
    opponent.isCustomHealthBarColor = true;
    opponent.healthBarColor = Colour::Hex(0x2020c0);
    // 0x2020c0 lies nearest to blue, which stands at places 1 and 3. The pointers are compared, so
    // the first of two equal matches must win.
    EXPECT_EQ(FoodGameController::GetFood(foods, opponent), foods[1]);
    opponent.isCustomHealthBarColor = false;
    // Without a colour of the opponent's own any dish will do, but there must be one.
    EXPECT_TRUE(FoodGameController::GetFood(foods, opponent));
}
