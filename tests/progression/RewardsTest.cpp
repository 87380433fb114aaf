/*
 * Follows rewards from the content files, through the choice of a prize, to the popup that shows
 * them. RewardsTest calls Prize, RewardSystem and the achievement collection directly, while
 * RewardPopupTest steps through scenes and watches what appears. What was really given is read
 * from the end of pendingRewards, because a reward that names no prize gets its id only when it is
 * granted. Coins, unlocks and told achievements live in state that outlasts a single call, so
 * cases that need a fresh player wipe the settings first.
 */
#include "core/text/TextTranslator.h"
#include "engine/Document.h"
#include "engine/data/Json.h"
#include "match/MatchRecord.h"
#include "menus/HomeTest.h"
#include "progression/EarningTest.h"
#include "progression/achievements/AchievementCollection.h"
#include "progression/achievements/filters/CountableFilters.h"
#include "progression/rewards/AllRewards.h"
#include "progression/rewards/Prize.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/Weeks.h"
#include <algorithm>
#include <set>

class RewardsTest : public HomeTest {
protected:
    // Checks each reward in a file of the content, and returns how many there are.
    static int CheckRewards(Value value, const std::string& file) {
        // Counts this value if it is a reward and then goes down into its elements and members, so
        // rewards nested at any depth are found. A value holding a list of two rewards returns 2:
        // nothing for itself and 1 from each element.
        int count = 0;
        if (value["rewardType"]) {
            RewardData reward;
            // A failed read doesn't end the walk. The mistake check still runs on what was read,
            // and the count still grows, so one run reports the faults of all files.
            Result read = FromJson(value, reward);
            EXPECT_TRUE(read) << file << ": " << read.error;
            EXPECT_EQ(Prize::FindMistake(reward), "") << file << ": " << value.Source();
            count++;
        }
        // The list check stands before Size() in the condition, so a number or a text is not
        // walked as a list.
        for (std::size_t i = 0; value.IsList() && i < value.Size(); i++) count += CheckRewards(value[i], file);
        value.Each([&](const std::string&, Value member) { count += CheckRewards(member, file); });
        return count;
    }
};

TEST_F(RewardsTest, TheContentGivesWhatItSays) {
    int count = 0;
    // Subfolders are walked too, and paths are made relative to the content folder because
    // Document::Read and the failure messages use that form.
    for (auto& entry : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER))
        if (std::string file = std::filesystem::relative(entry.path(), CONTENT_FOLDER); file.ends_with(".json"))
            count += CheckRewards(Document::Read(file).Root(), file);
    // Without a lower bound this test would pass if the walk found no files or no rewards at all.
    // It takes at least 41 rewards to pass.
    EXPECT_GT(count, 40);
}

TEST_F(RewardsTest, EveryLockedThingCanBeHadSomehow) {
    std::string unreachable;
    // The ids are gathered into one text so that a failure names every thing that can't be had,
    // not just the first.
    for (auto& id : Prize::FindUnreachable(AllRewards())) unreachable += id + " ";
    EXPECT_EQ(unreachable, "");
    // With no rewards to win from, something must be out of reach. This shows that the search does
    // find things, so the empty result above means something.
    EXPECT_FALSE(Prize::FindUnreachable({}).empty()) << "some things are only won";
}

// Free things are no prize even for a player who has never opened the lists.
TEST_F(RewardsTest, FreeThingsAreNoPrizeAndWhereNothingIsLeftCoinsAreShownAndGiven) {
    RewardData notes;
    notes.rewardType = RewardType::UNLOCK_NOTE;
    RewardSystem& rewards = *RewardSystem::Instance();
    std::set<std::string> won;
    // Present() tells what the reward would turn into now. Each grant takes one note away until it
    // turns into coins, and the limit of 20 keeps the loop finite if that never happens; the check
    // for GET_COIN below then fails.
    for (int i = 0; i < 20 && notes.Present().rewardType == RewardType::UNLOCK_NOTE; i++) {
        rewards.Grant(std::vector{notes});
        won.insert(rewards.pendingRewards.back().id);
    }
    EXPECT_TRUE(won.contains("planes"));
    for (const char* id : {"default-note", "bold", "shapes", "koi"}) EXPECT_FALSE(won.contains(id)) << id;
    // The purse is read only after the notes have run out, so the difference below comes from the
    // last grant alone.
    int coins = PlayerDataKeys::GetPlayerCoin();
    EXPECT_EQ(notes.Present().rewardType, RewardType::GET_COIN);
    rewards.Grant(std::vector{notes});
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() - coins, notes.Present().num);
}

TEST_F(RewardsTest, AStageIsOneThatCanBeChosenAndAWeekThatIsOpenGivesNoOther) {
    RewardSystem& rewards = *RewardSystem::Instance();
    // Grants one reward and returns the id that was given. An empty id asks for any prize of the
    // type. Each call also checks that Present() keeps the type exactly when IsAnyLeft() says that
    // something is left.
    auto give = [&](RewardType type, const char* id) {
        RewardData reward;
        reward.rewardType = type;
        reward.specialRewardId = id;
        reward.num = *id ? 0 : 1;
        EXPECT_EQ(reward.Present().rewardType == type, Prize::IsAnyLeft(reward));
        // Cleared first, so that back() can only be something this grant has added.
        rewards.pendingRewards.clear();
        rewards.Grant(std::vector{reward});
        return rewards.pendingRewards.back().id; // empty: coins
    };
    level->GetSong("neon-canal")->isSelectBackground = false; // the stage is left out, but not the music
    for (RewardType type : {RewardType::UNLOCK_BACKGROUND, RewardType::UNLOCK_MUSIC_SONG}) {
        std::set<std::string> won;
        // Each pass must win something new, or the loop would not end: it stops when the type has
        // run out and the returned id is empty.
        for (std::string id; !(id = give(type, "")).empty();) won.insert(id);
        EXPECT_TRUE(won.contains("rooftop-relay"));
        EXPECT_FALSE(won.contains(Song::TutorialId));
        // The same song is expected in one round and not in the other, which shows that
        // isSelectBackground limits the stages without touching the music.
        EXPECT_EQ(won.contains("neon-canal"), type == RewardType::UNLOCK_MUSIC_SONG);
    }
    EXPECT_EQ(give(RewardType::UNLOCK_WEEK, "badger"), "badger");
    // The week was opened one line earlier, so the same reward now turns into coins. The check
    // below makes sure that it hasn't opened another week in its place.
    EXPECT_EQ(give(RewardType::UNLOCK_WEEK, "badger"), "");
    EXPECT_FALSE(Weeks::IsWeekUnlocked(GameMode::StoryMode, 2));
}

TEST_F(RewardsTest, MistakesAreNamed) {
    // All four texts can be read without an error, which the ASSERT makes sure of, so the
    // complaint has to come from FindMistake: a type with nothing else, a character id that is
    // unknown, a number of zero, and an item that isn't named.
    for (const char* wrong :
         {R"({"rewardType": "UNLOCK_SONG_FREE_PLAY"})", R"({"rewardType": "UNLOCK_CHARACTER_BF", "specialRewardId": "nobody"})",
          R"({"num": 0})", R"({"rewardType": "GET_ITEM"})"}) {
        RewardData reward;
        ASSERT_TRUE(FromJson(wrong, reward));
        EXPECT_NE(Prize::FindMistake(reward), "") << wrong;
    }
}

// A count that goes on while another condition fails has run past its goal by the time both are met.
TEST_F(RewardsTest, EachAchievementCanBeReachedAndToldFromTheOthers) {
    auto collection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    ASSERT_TRUE(collection);
    EXPECT_TRUE(collection->mistakes.empty());
    std::set<std::string> titles;
    // A picture is the icon together with the red part of its colour. Two achievements may share
    // an icon if their red differs; a difference in green or blue alone is not enough here.
    std::set<std::pair<const Sprite*, float>> pictures;
    for (auto& achievement : collection->allAchievements) {
        SCOPED_TRACE(achievement->id);
        EXPECT_TRUE(titles.insert(achievement->Title()).second);
        EXPECT_TRUE(pictures.insert({achievement->icon.get(), achievement->colour.r}).second);
        EXPECT_EQ(achievement->Content().find('~'), std::string::npos) << achievement->Content();
        for (auto& filter : achievement->filters) {
            auto* counted = dynamic_cast<const BaseCountableFilter*>(filter.get());
            if (!counted) continue;
            // Equality is met by one value only: with a goal of 3, a count of 4 no longer fits.
            // That is why a counting filter has to be the only filter of its achievement.
            EXPECT_EQ(counted->compareModes, CompareMode::EQUALS);
            EXPECT_EQ(achievement->filters.size(), 1u);
        }
        // The keys themselves are looked up here, not Title(), so every language is checked
        // whichever one is in use.
        for (auto& language : GameConfig::LANGUAGES_CODE)
            for (auto& text : {achievement->title, achievement->content})
                EXPECT_NE(TextTranslator::Instance()->GetText(text, language), "") << text << " in " << language;
    }
}

TEST_F(RewardsTest, RisingNotesCountWhereverTheyRise) {
    using enum GameMode;
    auto collection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    for (GameMode mode : {FreePlayNoteUp, StoryModeNoteUp, FreePlayNoteUpLandscape, FreePlayLandscape}) {
        // An achievement that has been reported may not be reported again, so each mode starts
        // with wiped settings. Otherwise the first mode could use up the achievement for those
        // after it.
        Settings::DeleteAll();
        auto play = std::make_shared<MatchRecord>();
        play->AssignGameMode(mode);
        auto won = collection->GetSatisfiedAchievements(FinishedSongActivity(play));
        EXPECT_EQ(std::ranges::count(won, "first-rising", &Achievement::id) > 0, mode != FreePlayLandscape) << NameOf(mode);
    }
    for (const char* isOn : {"1", "0"}) { // the configuration switches rising notes on or off
        RemoteConfig::overrides["ONOTEUP"] = isOn;
        // The number found is joined to a text and compared with the switch itself: "1" means
        // listed once, "0" not at all. The collection was loaded before the switch changed, so
        // AllAchievements() has to look at the configuration when it is called.
        EXPECT_EQ(Join(std::ranges::count(collection->AllAchievements(), "first-rising", &Achievement::id)), isOn);
    }
}

TEST_F(RewardsTest, AnActionOfTheStageIsNoWonSong) {
    auto collection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    EXPECT_TRUE(collection->GetSatisfiedAchievements(AnimationActionActivity({"bell"})).empty());
    // The counterpart to the line above: even an otherwise empty record of a finished song
    // satisfies something, so the emptiness there isn't due to a collection without achievements.
    EXPECT_FALSE(collection->GetSatisfiedAchievements(FinishedSongActivity(std::make_shared<MatchRecord>())).empty());
}

TEST_F(RewardsTest, AClearedWeekTellsOnceWhichWaysToPlayItHasOpened) {
    // All three thresholds are set to 1, so a single cleared week is enough to open the three
    // modes at once.
    GameConfig::CHALLENGE_UNLOCK_WEEK = GameConfig::NODE_UP_MODE_UNLOCK_WEEk = GameConfig::PEBBLEHOP_MODE_UNLOCK_WEEK = 1;
    level->SetGameMode(GameMode::StoryMode);
    auto play = std::make_shared<MatchRecord>();
    play->AssignGameMode(GameMode::StoryMode);
    play->SongId = "tin-roof-thunder";
    play->WeekId = "badger";
    play->Week = 1;
    auto collection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    // Collects only achievements whose Show() is false, in the order of the collection, each
    // followed by a space. Asking has an effect: what was returned once is not returned by the
    // next call, so the order of the expectations below matters.
    auto told = [&](const GameActivity& activity) {
        std::string ids;
        for (auto& achievement : collection->GetSatisfiedAchievements(activity))
            if (!achievement->Show()) ids += achievement->id + " ";
        return ids;
    };
    EXPECT_EQ(told(FinishedSongActivity(play)), "");
    play->IsClearWeek = true;
    EXPECT_EQ(told(FinishedSongActivity(play)), "PebblehopModeAchievement ChallengeAchievement NodeUpModeAchievement ");
    EXPECT_EQ(told(FinishedSongActivity(play)), "");

    play->SongId = play->WeekId = Song::TutorialId;
    play->Week = 0;
    EXPECT_EQ(told(FirstSongActivity(play)), "TwoBopsterModeAchievement ShottingModeAchievement ");
    // Wiping the settings lets the same two achievements be told again, this time by the other
    // kind of activity.
    Settings::DeleteAll();
    EXPECT_EQ(told(FinishedSongActivity(play)), "TwoBopsterModeAchievement ShottingModeAchievement ")
        << "the tutorial opens modes also as a song of the story";
}

// A new player's first songs: a week of the story on easy, so-so or without a flaw.
TEST_F(RewardsTest, AFirstWeekBuysTheFirstSingerAndLeavesMuchToWant) {
    const int price = std::stoi(Document::Read("remote.json").Root()["NCUCHARD"].Text());
    auto collection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    level->SetGameMode(GameMode::StoryMode);
    for (bool isPerfect : {false, true}) {
        Settings::DeleteAll();
        // The purse is a local sum. Nothing is granted in this test; it adds up what the bonuses
        // and the achievements would pay.
        int coins = GameConfig::DEFAULT_PLAYER_COIN;
        EXPECT_LT(coins, price);
        SongList week = level->GetWeekSong("badger");
        for (auto& song : week) {
            auto play = std::make_shared<MatchRecord>();
            play->AssignGameMode(GameMode::StoryMode);
            play->SongId = song->id;
            play->WeekId = song->weekId;
            play->Week = song->week;
            play->IsWin = true;
            // Only the last song clears the week, so achievements for a cleared week are paid
            // once, after those of the songs before it.
            play->IsClearWeek = song == week.back();
            play->Score = isPerfect ? 6000 : 2000;
            play->PerfectCount = isPerfect ? 120 : 30;
            play->GoodCount = play->CoolCount = play->MissCount = isPerfect ? 0 : 12;
            play->Accuracy = isPerfect ? 100 : 70;
            play->TopPercent = isPerfect ? 1 : 60;
            play->Date = DateTime::Now();
            play->PressedLanes = {0, 1, 2, 3};
            // Both bonuses are added for each song, so a week of three songs brings each of them
            // three times.
            coins += GameConfig::NUM_COIN_BONUS_EACH_SONG_EASY + GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_EASY;
            // Settings are wiped per run and not per song, so an achievement won with the first
            // song isn't paid again for the second. Rewards other than coins don't count towards
            // the price.
            for (auto& achievement : collection->GetSatisfiedAchievements(FinishedSongActivity(play)))
                for (auto& reward : achievement->rewards)
                    if (reward.rewardType == RewardType::GET_COIN) coins += reward.num;
        }
        // The sum has to lie between one price and just under two. At a price of 500 that would be
        // 500 to 999, for the weak run as well as the perfect one.
        EXPECT_GE(coins, price);
        EXPECT_LT(coins, 2 * price);
    }
}

class RewardPopupTest : public EarningTest {
protected:
    // Searches anew on each call and gives null while no popup is there, so a test never holds on
    // to one that has closed.
    static RewardReceivedPopup* Popup() { return Scenes::Find<RewardReceivedPopup>(); }

    static int Unseen(const char* ticket) { return RewardSystem::Instance()->CountUnseen(RewardType::GET_ITEM, ticket); }
};

TEST_F(RewardPopupTest, RewardsAreShownAfterTheSongAndNoneIsMissed) {
    Start();
    RewardSystem& rewards = *RewardSystem::Instance();
    // The counter hangs under the kept root because the same one is read again after another scene
    // has opened.
    Ref<SceneObject> canvas = new SceneObject("Canvas", Scenes::KeptRoot());
    Ref<Text> counter = Resources::Spawn("coins/CoinCounter", canvas.Get())->Find("Coins")->Get<Text>();
    Step(1);
    std::string before = counter->text;
    RewardData coins, ticket;
    coins.num = 50;
    ticket.rewardType = RewardType::GET_ITEM;
    ticket.id = "ticket";
    // The two lots of 50 coins lie on either side of the ticket, yet the popup has to show them as
    // one sum, x100.
    rewards.Grant({coins, ticket, coins});
    Step(100);
    EXPECT_FALSE(Popup()) << "the wheel may still turn";
    EXPECT_EQ(counter->text, before);
    Open("GameResult");
    Step(100);
    EXPECT_FALSE(Popup()) << "the result says when rewards are shown";
    rewards.ShowReceived();
    Step(100);
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Popup()->numText->text, "x100");
    EXPECT_EQ(counter->text, Join(PlayerDataKeys::GetPlayerCoin()));

    // Leaving for the game takes the popup away before the ticket was seen. Asking for it there
    // does nothing visible, and the menu brings it back without being asked.
    Open("Game");
    rewards.ShowReceived();
    Step(100);
    EXPECT_FALSE(Popup());
    Open("Menu");
    Step(100);
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Unseen("ticket"), 1);
    // Going back from the coins leads on to the ticket, which counts as seen only once it has had
    // its turn. The next call hurries the popup, and the one after that closes it.
    Popup()->GoBack();
    Step(10);
    EXPECT_EQ(Unseen("ticket"), 0);
    Popup()->GoBack();
    ASSERT_TRUE(Popup()) << "the first touch has only hurried the popup";
    Step(1);
    Popup()->GoBack();
    EXPECT_FALSE(Popup());
    rewards.Grant(std::vector{coins});
    Step(100);
    EXPECT_FALSE(Popup());
}

TEST_F(RewardPopupTest, RewardsThatWereNotShownAreShownInTheNextRun) {
    Start();
    RewardData coins, koi;
    coins.num = 30;
    koi.rewardType = RewardType::UNLOCK_NOTE;
    koi.specialRewardId = "koi";
    RewardSystem::Instance()->Grant({coins, koi}, "Clean");
    RewardSystem::Instance()->Grant(std::vector{coins}, "Fast");
    // Read after the grants and before the run ends. The same amount at the end shows that coins
    // are paid when granted, and that the later popup only shows them and doesn't pay twice.
    int owned = PlayerDataKeys::GetPlayerCoin();
    Kill();
    Resources::Spawn("coins/CoinCounter");
    Step(100);
    ASSERT_TRUE(Popup());
    // The two grants of 30 coins are added up, and the names given with them, "Clean" and "Fast",
    // both stand above the sum.
    EXPECT_EQ(Popup()->numText->text, "x60");
    EXPECT_EQ(Popup()->guideText->text, "<color=amber>Clean\nFast</color>\nCoins");
    EXPECT_EQ(RewardSystem::Instance()->pendingRewards.back().name, "Koi");
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), owned);
}
