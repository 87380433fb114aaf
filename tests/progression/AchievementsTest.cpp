/*
 * Plays random songs and keeps two accounts of what they earn: Book() works out from simple rules
 * what the player should own, and Possessions() reads what the game has really stored. Play()
 * builds a record, reports it to GameActivityCenter as finished or lost, books it, and then may
 * kill or leave the game, so rewards have to hold whatever comes next. The numbers in the
 * constructor's JSON and those in Book() and Unlock() describe the same rules and must be changed
 * together.
 */
#include "core/storage/AchievementStorage.h"
#include "match/GameActivityCenter.h"
#include "match/MatchRecord.h"
#include "progression/EarningTest.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/Song.h"

class AchievementsTest : public EarningTest {
protected:
    AchievementsTest() {
        // The effects a, b and c can be given as rewards, which makes the 3 in Unlock(). "won"
        // can't, but Possessions() counts it too, so giving it by mistake would show up as one
        // thing too many.
        content.Write("toucheffects/Collection.json", R"({"characterResources": [{"id": "default-touch-effect"},
            {"id": "a"}, {"id": "b"}, {"id": "c"}, {"id": "won", "canUnlockByAds": false}]})");
        // A reward without a type is coins. Plays have at most 2 misses, so a limit of 99 lets
        // each one through, while a limit of 1 demands none at all. The goal of "far" is out of
        // reach, so its counter keeps counting wins.
        content.Write("achievements/Achievements.json", R"([
            {"id": "five", "rewards": [{"num": 50}],
             "filters": [{"NoneVolatineCountableFilter": {"count": 5, "targets": [{"MissFilter": {"totalMiss": 99}}]}}]},
            {"id": "far", "filters": [{"NoneVolatineCountableFilter": {"count": 9999,
                "targets": [{"MissFilter": {"totalMiss": 99}}]}}]},
            {"id": "clean", "rewards": [{"rewardType": "UNLOCK_TOUCH_EFFECT", "num": 2}, {"num": 3}],
             "filters": [{"MissFilter": {"totalMiss": 1}}, {"DifficultyModeFilter": {"difficultMode": "hard"}}]},
            {"id": "more", "rewards": [{"rewardType": "UNLOCK_TOUCH_EFFECT", "num": 5}, {"rewardType": "UNLOCK_TOUCH_EFFECT"}],
             "filters": [{"NoneVolatineCountableFilter": {"count": 4,
                "targets": [{"DifficultyModeFilter": {"difficultMode": "hell"}}]}}]},
            {"id": "lost", "kind": "LostGameAchievement", "rewards": [{"rewardType": "GET_ITEM", "id": "ticket", "num": 4}],
             "filters": [{"NoneVolatineCountableFilter": {"count": 3, "targets": [{"MissFilter": {"totalMiss": 99}}]}}]},
            {"id": "seven", "kind": "HiddenAchievement", "rewards": [{"num": 7}, {"rewardType": "GET_ITEM", "id": "ticket"}],
             "filters": [{"CoolFilter": {"cool": 7, "compareModes": "EQUALS"}}]}])");
        deeds = {[this] { Play(); }, [this] { Play(); }, [this] { Play(); }};
    }

    Account Possessions() override {
        Account has;
        has.coins = PlayerDataKeys::GetPlayerCoin();
        for (const char* id : {"a", "b", "c", "won"}) has.things += PlayerDataKeys::IsCharacterUnlocked("toucheffect-", id);
        has.counted = AchievementStorage::GetCounter("far");
        // An entry is made only for a real number of tickets, just as Book() adds one only when
        // tickets are won; a stored 0 would differ from a missing entry.
        if (int tickets = PlayerDataKeys::GetGachaItemCount("ticket")) has.tickets["ticket"] = tickets;
        return has;
    }

    // A song that ends somehow, and who knows what the player does then.
    void Play() {
        auto record = std::make_shared<MatchRecord>();
        record->SongId = chance() % 5 ? "rooftop-relay" : Song::TutorialId;
        record->AssignGameMode(std::array{GameMode::StoryMode, GameMode::FreePlay, GameMode::TwoBopster}[chance() % 3]);
        // The ranges are small so that the filters match often: 0 to 2 misses, 0 to 11 cools, four
        // difficulties, and three wins in four plays.
        record->MissCount = int(chance() % 3);
        record->CoolCount = int(chance() % 12);
        record->Difficulty = DifficultMode(chance() % 4);
        record->IsWin = chance() % 4;
        Change(&PlayChoices::isBotPlay, chance() % 6 == 0);
        Change(&PlayChoices::isCustomSong, chance() % 6 == 0);
        Change(&PlayChoices::endTimeCustom, 9); // the song's end is cut off, by the player or by the game mode
        Open("Game");
        auto& center = *GameActivityCenter::Instance();
        if (record->IsWin)
            center.PushActivity(std::make_shared<FinishedSongActivity>(record));
        else
            center.PushActivity(std::make_shared<LostSongActivity>(record));
        // Songs played by the bot and custom songs earn nothing, so they aren't booked.
        if (!CurrentPlay::ins->choices().isBotPlay && !CurrentPlay::ins->choices().isCustomSong) Book(*record);
        Step(1);
        // Only one step has passed since the song ended, so the rewards must already be kept when
        // the game is killed here. A 2 does nothing and leaves the game where it is.
        if (int next = int(chance() % 5); next == 0)
            Kill();
        else if (next == 1)
            Exit();
        else if (next > 2)
            Open("GameResult");
    }

    void Book(const MatchRecord& play) {
        // The tutorial is a lesson only in story mode; in free play it counts like any other song.
        bool isLesson = play.SongId == Song::TutorialId && play.GetGameMode() == GameMode::StoryMode;
        // A song for two players doesn't count as won, whichever of them wins it.
        bool isWon = play.IsWin && !isLesson && play.GetGameMode() != GameMode::TwoBopster;
        account.counted += isWon;
        if (isWon && ++won == 5) account.coins += 50;
        // The exchange stands last, so the flag is set only by a play that meets all the other
        // conditions, and the reward is booked once.
        if (isWon && play.MissCount == 0 && play.Difficulty == DifficultMode::hard && !std::exchange(isClean, true)) {
            Unlock(2);
            account.coins += 3;
        }
        // The order matters: the first call takes all effects that are left, so the second finds
        // none and brings 20 coins.
        if (isWon && play.Difficulty == DifficultMode::hell && ++wonOnHell == 4) Unlock(5), Unlock(1);
        // Losses count in every mode, including the lesson and songs for two players, unlike wins.
        if (!play.IsWin && ++lost == 3) account.tickets["ticket"] += 4;
        if (isWon && play.CoolCount == 7 && !std::exchange(isSeven, true)) account.coins += 7, account.tickets["ticket"]++;
    }

    // Gives as many effects as are left, and coins only if there are none. With 2 of 3 owned, a
    // wish for 5 gives one effect and no coins; with 3 owned, it gives 20 coins.
    void Unlock(int wanted) {
        int given = std::min(wanted, 3 - account.things);
        account.things += given;
        if (given == 0) account.coins += 20;
    }

    int won = 0, wonOnHell = 0, lost = 0;
    bool isClean = false, isSeven = false;
};

TEST_F(AchievementsTest, AnAchievementIsGivenOnceWhateverHappensThen) {
    PlayFor(12);
    EXPECT_EQ(AchievementStorage::GetCounter("five"), 5) << "nothing is counted beyond the goal";
}
