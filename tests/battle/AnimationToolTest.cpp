/*
 * Sends named commands with an argument to one scene object holding the animation tool, as a
 * stage's animation would, and checks what each does to the running battle. The fixture makes the
 * object once, and each test opens a song without a player, plays into it where the command needs
 * a battle under way, fires commands through Do and reads the outcome from the game controller,
 * the map or the stored progress.
 */
#include "battle/ground/AnimationTool.h"
#include "battle/PreGameOverController.h"
#include "battle/SongTest.h"
#include "battle/ground/StageCamera.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Camera.h"
#include "match/GameActivityCenter.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

class AnimationToolTest : public SongTest {
protected:
    // The tool is made before Open and still used after it, so it hangs under the kept root and
    // not in a scene.
    AnimationToolTest() { tool = (new SceneObject("Tool", Scenes::KeptRoot()))->Add<AnimationTool>()->object; }

    void Do(const char* command, Argument given = {}) { EXPECT_TRUE((Action{tool, command, given}.Do())) << command; }

    Ref<SceneObject> tool;
};

TEST_F(AnimationToolTest, AStageChangesHealthScoreAndView) {
    Do("ChangeBfHealth", -3.f); // there is no battle yet
    Open(Nobody, "hard", 30, 40);
    Play(31);
    auto& game = *GameController::THIS;
    auto health = [&] { return game.health.currentHealth; };
    auto score = [&] { return float(game.Score().points); };
    auto size = [&] { return game.stageCamera->mapCamera->size; };
    auto damage = [&] { return game.damage.damageReceivedWhenPressWrongNote; };

    // Each row starts from 20 health and 1000 points. Damage is halved: -5.f gives 17.5, while the
    // whole number -5 loses only 2 and gives 18. Healing is not halved. With swapped sides the
    // sign turns round, so 10.f costs 5. A whole score is added (1015), a fraction multiplies
    // (1500). Zoom divides a view size of 5, so "4" gives 1.25.
    struct {
        const char* command;
        Argument given;
        std::function<float()> seen;
        // The reset row calls damage() while the table is built, before any command has run, so it
        // holds the starting value. It must follow the row that sets 6, or it would prove nothing.
        float expected;
        bool isSwapped = false;
        GameMode mode = GameMode::FreePlay;
    } const cases[] = {
        {"ChangeMainPlayerHealth", -5, health, 18},
        {"ChangeMainPlayerHealth", -5.f, health, 17.5f},
        {"ChangeMainPlayerHealth", 4.f, health, 24},
        {"ChangeMainPlayerHealth", -5, health, 20, false, GameMode::TwoBopster},
        {"ChangeMainPlayerHealthPercent", 0.5f, health, 10, false, GameMode::TwoBopster},
        {"ChangeBfHealth", -10.f, health, 15},
        {"ChangeBfHealth", 10.f, health, 15, true},
        {"ChangeBfHealth", -4.f, health, 24, true},
        {"ChangeBfHealthHasMinHp", -99.f, health, 8},
        {"ChangeBfHealthPercent", -0.5f, health, 10},
        {"ChangeBfHealthPercent", -0.25f, health, 25, true},
        {"ChangeBfHealthPercentHasMinHp", -0.9f, health, 8},
        {"SetPlayerHealth", 7, health, 7},
        {"AddGameScore", 15, score, 1015},
        {"AddGameScore", 1.5f, score, 1500},
        {"ChangeHPReduceWhenPressWrongNote", 6, damage, 6},
        {"ResetHPReduceWhenPressWrongNote", {}, damage, damage()},
        {"SetCameraZoom", std::string("2"), size, 2.5f},
        {"SetCameraZoom", std::string("4:0:InOutSine"), size, 1.25f},
        {"SetCameraZoom", std::string("2:soon"), size, 2.5f},
        {"SetCameraZoom", std::string(), size, 5},
    };

    for (auto& c : cases) {
        // Everything a row can change or depend on is set anew, so no row sees what the one before
        // it left.
        game.damage.bfDamageReceivedRatio = 0.5f;
        game.damage.minHPRemainWhenEnemyDamage = 8;
        game.health.SetPlayerHealth(20);
        game.hits->updateScore(1000);
        Change(&PlayChoices::isSwapCharacter, c.isSwapped);
        CurrentPlay::ins->ChooseMode(c.mode);
        Do(c.command, c.given);
        EXPECT_FLOAT_EQ(c.seen(), c.expected) << c.command;
    }
    Change(&PlayChoices::isSwapCharacter, false);

    // A reason is planted first, so that finding NONE afterwards shows that the command itself
    // replaced it.
    PreGameOverController::Instance->gameOverReason = PreGameOverController::MISS_NOTE; // before
    CurrentPlay::ins->ChooseMode(GameMode::FreePlay);
    Do("ChangeMainPlayerHealth", -99);
    EXPECT_EQ(PreGameOverController::Instance->gameOverReason, PreGameOverController::NONE);
}

TEST_F(AnimationToolTest, AStageChangesWhoSings) {
    AddContent("tool/Stiff.anim", R"({ "states": { "Still": {} } })");
    Open(Nobody, "hard", 30, 40);
    Play(31);
    MapData& map = *GameController::THIS->mapData;
    Do("FocusCharacter", 0);
    Do("ChangeOpponentPlayer", std::string("tool/Stiff"));
    EXPECT_TRUE(map.opPlayer->HasAnimation("Still"));
    // This name makes the player's singer the very object that already stands there as the
    // girlfriend, not a copy.
    Do("ChangeMyPlayerInMap", std::string("Owl"));
    EXPECT_EQ(map.myPlayer, map.girlFriendPlayer);
}

TEST_F(AnimationToolTest, AStageSendsNotesToOtherLanesUnlessAnotherSongWasChosen) {
    AddContent("tool/Mirrored.json", R"({ "list": [{ "id": 0, "mappingId": 3 }, { "id": 3, "mappingId": 0 }] })");
    Open(Nobody, "hard", 30, 40);
    Play(31);
    auto& game = *GameController::THIS;
    auto& mappings = game.mapData->noteMappingData.listRuntime;
    auto& notes = game.musicController->levelData.boxes;
    // A note after 38 seconds lies well ahead of the 31 played, so the mapping can still reach it
    // in the chart.
    auto next = std::ranges::find_if(notes, [](auto& note) { return note.start_time > 38 && note.note_id == 0; });
    ASSERT_NE(next, notes.end());
    // The mapping swaps lanes 0 and 3. Applied to its own outcome it would bring the note back to
    // 0, so the 3 below also shows that the second call starts from the original lane.
    for (int time = 0; time < 2; time++) Do("MappingNote", std::string("tool/Mirrored"));
    EXPECT_EQ(next->note_id, 3);
    EXPECT_EQ(mappings.size(), 2u) << "the same mapping again takes the place of the first";
    mappings.clear();
    // The song being played no longer matches the one chosen, so the same command must leave the
    // emptied list alone.
    game.musicController->currentSong.id = "neon-canal";
    Do("MappingNote", std::string("tool/Mirrored"));
    EXPECT_TRUE(mappings.empty());
}

TEST_F(AnimationToolTest, AStagePutsAThingAnywhereBetweenTwoPlaces) {
    Open(Nobody);
    Do("RandomPosition", std::string("1,2,0:3,2,0"));
    EXPECT_TRUE(tool->at.x >= 1 && tool->at.x <= 3 && tool->at.y == 2);
    // One place without a second is no range. The tool stays where the first command put it, at 3
    // or less.
    Do("RandomPosition", std::string("9,9,0"));
    EXPECT_LT(tool->at.x, 4);
}

TEST_F(AnimationToolTest, AStageFiresActionsAndOpensWeeks) {
    Open(Nobody);

    struct Listener : Component {
        std::string heard;

        void Hear(const AnimationActionActivity& activity) {
            // Texts are appended, so an event delivered twice would read "bowbow".
            heard += std::get<AnimationActionActivityData>(activity.GetActivityContext()).Event.eventId;
        }
    } listener;

    GameActivityCenter::Instance()->Register(&listener, &Listener::Hear);
    Do("FireActionEvent", std::string("bow"));
    Do("UnlockWeekStoryMode", std::string("heron"));
    Engine::Step(0.01);
    Engine::Step(0.01);
    EXPECT_EQ(listener.heard, "bow");
    EXPECT_TRUE(PlayerDataKeys::IsWeekUnlocked(GameMode::StoryMode, "heron"));
}
