/*
 * Puts one song row on the start screen and follows what a press on it leads to: a battle, an ad,
 * a purchase, a download or the options. ShowRow sets the row up from the current song data and
 * configuration, so tests write prices, unlock types and overrides before they call it. Shown
 * names the ways into the song that the row offers, and Played describes the song, mode and
 * choices that a battle would start with. Once a battle has been entered, the next ShowRow loads
 * the start screen again.
 */
#include "menus/songs/SongUI.h"
#include "MakeZip.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "flow/RewardedAd.h"
#include "match/ActiveBoostState.h"
#include "menus/HomeTest.h"
#include "menus/songs/SelectMode.h"
#include "menus/songs/SongOptionPopup.h"
#include "net/ContentServer.h"
#include "progression/boosts/BoostItem.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/delivery/DownloadManager.h"

// A row with a song of the game, on the start screen.
class SongUITest : public HomeTest {
protected:
    SongUITest() { GameConfig::CUSTOM_SONG_OPTION_ENABLE = 1; }

    // The function for ads is static, and some tests replace it by a lambda that refers to their
    // local variables. The one that was there when the fixture was made is put back before the
    // next test.
    ~SongUITest() override { RewardedAd::Show = noAds; }

    void ShowRow(const char* id = "bin-lid-shuffle", int adsInAll = 0) {
        // The scene is loaded again just when a battle has been entered. Otherwise earlier rows
        // stay under the Hud, and row points to the newest one.
        if (Scenes::ActiveName() != "Home") {
            Scenes::Load("Home");
            Step(2);
        }
        SceneObject* hud = Scenes::FindObject("Hud");
        row = Resources::Spawn("songs/SongUI", hud)->Get<SongUI>();
        Resources::Spawn("songs/SongOptions", hud); // the options lie over the row
        song = level->GetSong(id);
        row->SetInfo(
            {.song = song, .adsLeft = adsInAll, .adsInAll = adsInAll, .isUnlocked = song->IsUnlocked(GameMode::FreePlay)});
        Step(1);
    }

    void Press(const char* path) { Tap(*row->object->Find(path)); }

    std::string Shown() const { // what the player can do with the song
        std::string shown;
        // A std::map is walked in the order of its keys, so the words come out as ad, coins,
        // event, play however they are listed here. The expected "ad coins" relies on that.
        for (auto& [path, sign] : std::map<std::string, std::string>{
                 {"Open", "play"}, {"Locked/Ad", "ad"}, {"Locked/Coins", "coins"}, {"Locked/Event", "event"}})
            if (row->object->Find(path)->IsActive()) shown += Join(shown.empty() ? "" : " ", sign);
        return shown;
    }

    std::string Played() { // how the battle finds the song that was opened; empty: none was
        if (SceneAfter("Home") == "Home") return "";
        std::string played = Join(NameOf(CurrentPlay::ins->gameMode()), " ", level->GetCurrentSong()->id, " ",
                                  NameOf(CurrentPlay::ins->gameDifficultMode()));
        // Choices that are off add nothing to the text, so one left over from an earlier song
        // shows up as an unexpected ending.
        if (CurrentPlay::ins->choices().isSwapCharacter) played += " swapped";
        if (CurrentPlay::ins->choices().isBotPlay) played += " bot";
        if (CurrentPlay::ins->choices().startTimeCustom || CurrentPlay::ins->choices().endTimeCustom)
            played += Join(" ", CurrentPlay::ins->choices().startTimeCustom, "-", CurrentPlay::ins->choices().endTimeCustom);
        return played;
    }

    void Answer(RewardedAd::Outcome outcome) {
        // The coroutine reads the outcome from the lambda object itself, so the stored function
        // must not be replaced while its ad is still running.
        RewardedAd::Show = [outcome]() -> RoutineOf<RewardedAd::Outcome> { co_return outcome; };
    }

    const decltype(RewardedAd::Show) noAds = RewardedAd::Show;
    Ref<SongUI> row;
    SongRef song;
};

TEST_F(SongUITest, ALockedSongSaysHowItIsOpened) {
    using enum UnlockType;

    // A field that is left out keeps its default. The BY_ADS case without a number therefore has a
    // price of zero ads, and such a song counts as open.
    struct {
        UnlockType type;
        int ads = 0; // ads that every song costs
        bool hasCoins = true, isBought = false;
        const char* shown;
    } const cases[] = {
        {.type = ALL, .ads = 2, .shown = "ad coins"}, {.type = ALL, .ads = 2, .hasCoins = false, .shown = "ad"},
        {.type = BY_ADS, .ads = 2, .shown = "ad"},    {.type = BY_ADS, .shown = "play"},
        {.type = BY_COIN, .shown = "coins"},          {.type = BY_COIN, .isBought = true, .shown = "play"},
        {.type = BY_EVENT, .shown = "event"},
    };

    for (auto& c : cases) {
        GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = c.ads;
        GameConfig::IS_COIN_SYSTEM_ENABLED = c.hasCoins;
        level->GetSong("bin-lid-shuffle")->unlockType = c.type;
        // Written in each case, also as false, because the purchase of one case would otherwise
        // still hold in the next.
        PlayerDataKeys::SetSongUnlocked(GameMode::FreePlay, "bin-lid-shuffle", c.isBought);
        ShowRow();
        EXPECT_EQ(Shown(), c.shown) << int(c.type) << " " << c.ads << c.hasCoins << c.isBought;
    }
}

TEST_F(SongUITest, ASongIsPlayedAsItWasChosen) {
    Change(&PlayChoices::isBotPlay, true); // choices for the song before, which don't hold for this one
    Change(&PlayChoices::endTimeCustom, 9);
    ShowRow();
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
    Press("Open/Play");
    EXPECT_EQ(Played(), "FreePlay bin-lid-shuffle hard");

    // The difficulty stays hard from the song before, while the swapped side holds for this song
    // alone: the next result no longer has it.
    ShowRow("rooftop-relay");
    Press("Open/Sides/Two");
    Press("Open/Play");
    EXPECT_EQ(Played(), "FreePlay rooftop-relay hard swapped");

    ShowRow();
    // An ad that is asked for from here on counts as watched. Turning the direction changes the
    // mode itself to FreePlayNoteUp, and the row after this one is back at FreePlay.
    Answer(RewardedAd::EARNED);
    Press("Open/Direction");
    Press("Open/Play");
    EXPECT_EQ(Played(), "FreePlayNoteUp bin-lid-shuffle hard");

    ShowRow();
    Press("Open/Options");
    SongOptionPopup& options = *SongOptionPopup::ins;
    Tap("Bot");
    Follow("tap Difficulty/Previous");
    options.startTime->SetValue("20");
    options.endTime->SetValue("10"); // an end before the start counts as the song's own end
    Tap(*options.buttonPlay);
    // Previous led from hard to normal. The end of 10 lies before the start of 20 and is kept as
    // 0, which gives "20-0".
    EXPECT_EQ(Played(), "FreePlay bin-lid-shuffle normal bot 20-0");
}

TEST_F(SongUITest, NobodyIsOfferedASideThatHasNothingToSing) {
    for (bool hasOpponent : {true, false}) {
        // The flag is set before ShowRow, since the row decides about its sides when it is set up.
        // The options have a choice of sides of their own, which must agree with the row.
        level->GetSong("bin-lid-shuffle")->hasOpponent = hasOpponent;
        ShowRow();
        EXPECT_EQ(row->object->Find("Open/Sides")->IsActiveInScene(), hasOpponent);
        Press("Open/Options");
        EXPECT_EQ(SongOptionPopup::ins->sides->IsActiveInScene(), hasOpponent);
    }
}

TEST_F(SongUITest, TheDifficultyIsThePlayersAndNoOptionOfTheSong) {
    GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT = 0;
    ShowRow();
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
    Press("Open/Options");
    // Reset puts back the options of the song but must leave the difficulty at hard.
    Follow("tap SongOptions/Reset");
    Tap(*SongOptionPopup::ins->buttonPlay); // no ad is asked for
    EXPECT_EQ(Played(), "FreePlay bin-lid-shuffle hard");
    EXPECT_FALSE(CurrentPlay::ins->choices().isCustomSong) << "the result of a custom song would lead to no other song";
}

TEST_F(SongUITest, TheConfigurationCanTakeAwayASongsOptionsOrSomeOfThem) {
    // The first override leaves the sheet with its difficulty and takes away further rows. The
    // second hides the button that leads to the sheet.
    RemoteConfig::overrides["CSONGOE2"] = "0";
    ShowRow();
    Press("Open/Options");
    EXPECT_TRUE(Scenes::FindObject("SongOptions")->Find("Sheet/Panel/Rows/Difficulty")->IsActiveInScene());
    for (const char* further : {"Bot", "Part"})
        EXPECT_FALSE(Scenes::FindObject("SongOptions")->Find(Join("Sheet/Panel/Rows/", further))->IsActiveInScene()) << further;
    RemoteConfig::overrides["SONGOPTIONE"] = "0";
    ShowRow();
    EXPECT_FALSE(row->object->Find("Open/Options")->IsActive());
}

TEST_F(SongUITest, EachBoostOfTheNextSongIsWorthOneAd) {
    using Boosts = ActiveBoostState;
    int ads = 0;
    ShowRow();
    Press("Open/Options");
    SceneObject& speed = *Scenes::FindObject("Boosts")->Find("Items/Speed");
    // Each round first checks what the rounds before have left, and then taps. The count of ads
    // goes 1 for the failed one, 2 for the skipped one and 3 for the one that was earned. In the
    // fourth round the boost is already in use, so the tap asks for no ad, and four taps end with
    // a count of 3.
    for (auto outcome : {RewardedAd::FAILED, RewardedAd::SKIPPED, RewardedAd::EARNED, RewardedAd::EARNED}) {
        bool isInUse = ads == 3; // the third ad was the first one that was watched to its end
        EXPECT_EQ(Boosts::isInUse[Boosts::Speed], isInUse);
        EXPECT_EQ(speed.Find("InUse")->IsActive(), isInUse);
        RewardedAd::Show = [&ads, outcome]() -> RoutineOf<RewardedAd::Outcome> {
            ads++;
            co_return outcome;
        };
        Tap(speed);
    }
    EXPECT_EQ(ads, 3);
    // Both the label and the multiplier turn 1.26 into 1.2, so this isn't rounding to the nearest
    // tenth, which would give 1.3.
    speed.Get<BoostItem>()->slider->SetValue(1.26f);
    EXPECT_EQ(TextOf(speed, "Rate"), "x1.2");
    EXPECT_EQ(Boosts::GetSpeedMultiplier(), 1.2f);
}

TEST_F(SongUITest, ASongIsBoughtOnceAndNotUnasked) {
    level->GetSong("bin-lid-shuffle")->unlockType = UnlockType::BY_COIN;
    // The song costs 120 coins, as 250 becoming 130 shows below, so the player is one coin short
    // here.
    PlayerDataKeys::SetPlayerCoin(119);
    ShowRow();
    Press("Locked/Coins");
    EXPECT_EQ(Played(), "");
    PlayerDataKeys::SetPlayerCoin(250);
    for (bool isWanted : {false, true}) {
        Press("Locked/Coins");
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 250);
        // Button 1 declines and button 0 buys. The repeated clicks stand for an impatient player:
        // he must pay once, 250 - 120 = 130, although three payments would take 360.
        for (int i = 0; i < 3; i++) CommonPopup::ins()->buttons[!isWanted]->Click();
        EXPECT_EQ(Played(), isWanted ? "FreePlay bin-lid-shuffle normal" : "");
    }
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 130);
    EXPECT_EQ(PlayerDataKeys::getTotalNumberSongUnlock(), 1);
}

TEST_F(SongUITest, EachAdIsWorthAPlayAndTheLastOneOpensTheSong) {
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2;

    struct {
        const char* ad;
        RewardedAd::Outcome outcome = RewardedAd::EARNED;
        bool isPlayed = true;
        int watched = 0;
        bool isOpen = false;
    } const cases[] = {{.ad = "failed", .outcome = RewardedAd::FAILED, .isPlayed = false},
                       {.ad = "skipped", .outcome = RewardedAd::SKIPPED, .isPlayed = false},
                       {.ad = "first", .watched = 1},
                       {.ad = "last", .watched = 2, .isOpen = true}};

    level->GetSong("bin-lid-shuffle")->unlockType = UnlockType::BY_ADS;
    ShowRow("bin-lid-shuffle", 2);
    // The touch lands on the song's name and not on the ad button. The button answers by changing
    // its size, but no song may start from it.
    for (auto phase : {Touch::BEGAN, Touch::ENDED}) Touched(phase, *row->object->Find("Name"));
    Step(5);
    EXPECT_NE(row->object->Find("Locked/Ad")->scale, Vec(1, 1)) << "nobody has asked for an ad, but there it is";
    EXPECT_EQ(Played(), "");
    // The order of the cases matters, because the count of watched ads is carried from one to the
    // next. A failed or skipped ad leaves it at 0, the first earned one makes it 1 and allows a
    // single play, and the second reaches the price of 2 and opens the song for good.
    for (auto& c : cases) {
        SCOPED_TRACE(c.ad);
        Answer(c.outcome);
        ShowRow("bin-lid-shuffle", 2);
        Press("Locked/Ad");
        EXPECT_EQ(!Played().empty(), c.isPlayed);
        EXPECT_EQ(PlayerDataKeys::GetSongAdsWatched(GameMode::FreePlay, song->id), c.watched);
        EXPECT_EQ(song->IsUnlocked(GameMode::FreePlay), c.isOpen);
    }
}

TEST_F(SongUITest, ASongThatIsNotHereCanBeFetchedForLater) {
    ContentServer server;
    server.Serve("/map", {.body = MakeZip({{"maps/bin-lid-shuffle.json", "{}"}})});
    level->GetSong("bin-lid-shuffle")->isIncludeInBuild = false;
    Answer(RewardedAd::EARNED);
    // The first address leads nowhere, so the download button has to remain for another try. The
    // second one delivers the stage, and the button goes away.
    for (bool isThere : {false, true}) {
        level->GetSong("bin-lid-shuffle")->songUrlCollection.songUrls = {
            {DifficultMode::normal, server.Address(isThere ? "/map" : "/nothing"), ""}};
        ShowRow();
        Press("Disc/Download");
        CommonPopup::ins()->buttons[0]->Click();
        EXPECT_TRUE(row->object->Find("Disc/Download/Coming")->IsActive());
        // The download takes real time beside the stepped frames, so each round sleeps a
        // millisecond and steps one frame. The limit of 5000 rounds keeps a stuck download from
        // hanging the test.
        for (int i = 0; i < 5000 && row->object->Find("Disc/Download/Coming")->IsActive(); i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step(1);
        }
        EXPECT_EQ(row->object->Find("Disc/Download")->IsActive(), !isThere);
        EXPECT_EQ(song->HasCachedAsset(), isThere);
    }
    // The address is added while the row is already on screen. The button has to follow each
    // choice of difficulty without a new ShowRow.
    level->GetSong("bin-lid-shuffle")->songUrlCollection.songUrls.push_back({DifficultMode::hard, server.Address("/hard"), ""});
    for (bool isHard : {true, false}) { // only the hard difficulty has a stage that isn't here yet
        Scenes::Find<SelectMode>(true)->Choose(isHard ? DifficultMode::hard : DifficultMode::normal);
        EXPECT_EQ(row->object->Find("Disc/Download")->IsActive(), isHard);
    }
}

TEST_F(SongUITest, TheEndOfADownloadIsToldOnceNoSongIsPlayed) {
    for (bool isFirstHere : {true, false}) {
        auto isOver = std::make_shared<bool>(false);
        // Two downloads are started in each round, and both wait for isOver, so the test decides
        // that they end during the battle. When both succeed the message is "Download complete";
        // when "lost" fails and "song" succeeds, the single message is "Download failed".
        for (bool isHere : {isFirstHere, true})
            DownloadManager::Instance()->Download(isHere ? "song" : "lost", [isOver, isHere]() -> RoutineOf<bool> {
                co_yield Until([isOver] { return *isOver; });
                co_return isHere;
            });
        ShowRow();
        Press("Name");
        Follow("wait Pause");
        *isOver = true;
        // Enough frames for both downloads to finish while the song is running. The message has to
        // wait until the battle has been left.
        Step(60);
        EXPECT_FALSE(DownloadManager::Instance()->IsDownloading("song"));
        EXPECT_TRUE(Scenes::KeptRoot()->GetAllBelow<Toast>().empty()) << "a message would lie over the notes";
        Follow("tap Pause\ntap PauseMenu/Home");
        Follow(isFirstHere ? "wait \"Download complete\"" : "wait \"Download failed\"");
        Step(200); // until the message has gone
        Open("Home");
    }
}
