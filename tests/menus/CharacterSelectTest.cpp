/*
 * Drives the list of singers as a player would and compares what it then shows with what has been
 * stored. The fixture opens the list in the "UiKit" scene and keeps it in `list`, which the
 * helpers for choosing, pressing and reading go through. A test that loads another scene therefore
 * has to set `list` again before it uses them. Coins, unlocked singers and the singer in use are
 * read back from PlayerDataKeys and Settings; the keys begin with "KIT-" in the kit and have no
 * prefix in the battle's own list. The last test needs no scene and checks the row of prices
 * alone.
 */
#include "menus/select/CharacterSelect.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Text.h"
#include "engine/ui/InputField.h"
#include "flow/RewardedAd.h"
#include "flow/loading/SceneLoading.h"
#include "menus/HomeTest.h"
#include "menus/select/CharacterVoiceButton.h"
#include "menus/select/lists/CharacterResourceCollectionController.h"
#include "songs/Catalogue.h"

// The select list of the interface kit, as it is touched.
class CharacterSelectTest : public HomeTest {
protected:
    CharacterSelectTest() {
        Scenes::Load("UiKit");
        Step(2);
        Reopen();
    }

    // RewardedAd::Show is shared by the whole program, so a faked ad left in it would go on
    // answering in the tests that follow.
    ~CharacterSelectTest() override { RewardedAd::Show = noAds; }

    // The list is opened by its path and then looked up again by type, so that `list` refers to
    // the one in the present scene. The ad test calls this after it has loaded the scene anew.
    void Reopen() {
        Scenes::Root()->Find("Canvas/Select/Panel/List")->Get<CharacterSelect>()->Open();
        Step(50);
        list = Scenes::Root()->GetBelow<CharacterSelect>();
    }

    // Calls the list's own handler instead of touching a cell, so the singer need not be scrolled
    // into view. An id that is not among the items does nothing, and the former choice stays.
    void Choose(const char* id) {
        for (auto& item : list->items)
            if (item.Id() == id) list->OnChosen(item);
        Step(5);
    }

    // The labels are joined without a gap, in the order Use, Ad, Coins. A result of "120" thus
    // also proves that the other two buttons are hidden, and "" means that none is shown.
    std::string Buttons() const {
        std::string shown;
        for (const char* name : {"Use", "Ad", "Coins"})
            if (SceneObject* button = list->object->Find(name); button->IsActive()) shown += TextOf(*button, "Label");
        return shown;
    }

    void Press(const char* button) { Tap(*list->object->Find(button)); }

    // Gives a name only when exactly one figure stands in the preview, so an expected name also
    // proves that the one before it was removed.
    std::string Preview() const {
        auto& shown = list->tCharacterShow->Children();
        return shown.size() == 1 ? shown[0]->name : "";
    }

    std::string InUse() const { return Settings::GetText("KIT-InUseCharacter"); }

    // The half second leaves time to change the scene while the ad runs. The coroutine reads
    // `outcome` from the closure, not from a copy of its own, so Show must not be replaced before
    // the ad has answered.
    void Answer(RewardedAd::Outcome outcome) {
        RewardedAd::Show = [outcome]() -> RoutineOf<RewardedAd::Outcome> {
            co_yield Seconds(0.5);
            co_return outcome;
        };
    }

    // Initialised before the constructor's body runs, hence before a test can call Answer.
    const decltype(RewardedAd::Show) noAds = RewardedAd::Show;
    Ref<CharacterSelect> list;
};

TEST_F(CharacterSelectTest, EachSingerShowsHowHeIsUnlocked) {
    struct {
        const char *id, *buttons, *preview;
    } const cases[] = {{"badger", "120", "Badger"},
                       {"heron", "FREE", "Heron"},
                       {"owl", "EVENT", "Owl"},
                       {"badger-gold", "", ""},
                       {"fox", "", "Fox"}};

    // The order counts: badger-gold follows the owl, so its empty strings prove that the owl's
    // button and preview are taken away and not left standing.
    for (auto& [id, buttons, preview] : cases) {
        Choose(id);
        EXPECT_EQ(Buttons(), buttons) << id;
        EXPECT_EQ(Preview(), preview) << id;
    }
    std::string signs; // signs on the cells: locked ones say how to get the singer
    // The scroller hands out just the cells in view, so the loop jumps to each item and skips
    // neighbours whose dataIndex differs. Every item then adds its signs once, such as " badger:"
    // and "120".
    for (std::size_t i = 0; i < list->items.size(); i++) {
        list->scroller->JumpTo(int(i));
        for (auto& cell : list->scroller->VisibleCells()) {
            if (cell->dataIndex != int(i)) continue;
            auto& shown = static_cast<CharacterSelectCell&>(*cell);
            signs += Join(i ? " " : "", shown.item.Id(), ":");
            if (shown.gPrice->IsActiveInScene()) signs += shown.txtPrice->text;
            if (shown.gAd->IsActiveInScene()) signs += "film";
            if (shown.gClosed->IsActiveInScene()) signs += "lock";
        }
    }
    EXPECT_EQ(signs, "fox: badger:120 heron:film Soloist:30 owl:lock badger-gold:lock");

    Choose("Soloist");
    auto* voice = list->gButtonVoice.Get();
    ASSERT_TRUE(voice->IsActive());
    Tap(*voice->object);
    EXPECT_FALSE(voice->voiceResource->IsVoiceEnabled());
    Choose("badger");
    EXPECT_FALSE(voice->IsActive());
}

// One coin decides: 119 against a price of 120 is refused and nothing is taken, while exactly 120
// is enough and leaves 0.
TEST_F(CharacterSelectTest, ABoughtSingerIsInUseAtOnce) {
    int changes = 0;
    list->onCharacterChange.Add(list.Get(), [&] { changes++; });
    PlayerDataKeys::SetPlayerCoin(119);
    Choose("badger");
    Press("Coins");
    EXPECT_EQ(Toasts(), "Not enough coins!");
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 119);
    PlayerDataKeys::SetPlayerCoin(120);
    Press("Coins");
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 0);
    EXPECT_EQ(InUse(), "badger");
    EXPECT_EQ(Buttons(), "");
    // The badger is in use already, so the purchase and this call together may report one change,
    // not two.
    list->OnPreviewUse();
    EXPECT_EQ(changes, 1);
    Choose("fox");
    EXPECT_EQ(Buttons(), "Use");
    Press("Use");
    EXPECT_EQ(InUse(), "fox");
    list->Reset();
    EXPECT_EQ(InUse(), "");
}

TEST_F(CharacterSelectTest, AnAdGivesWhatItPromisedAlsoWhenTheListHasGone) {
    struct {
        RewardedAd::Outcome outcome;
        const char* told;
    } const cases[] = {{RewardedAd::FAILED, "There's no ad right now, or no connection. Please try again later."},
                       {RewardedAd::SKIPPED, "The ad was skipped"},
                       {RewardedAd::EARNED, ""}};

    // EARNED has to come last, because the heron stays unlocked afterwards and the other two
    // outcomes expect it to be locked.
    for (auto& [outcome, told] : cases) {
        Answer(outcome);
        Choose("heron");
        for (auto phase : {Touch::BEGAN, Touch::ENDED}) Touched(phase, *list->object->Find("Ad"));
        Press("Ad"); // one ad is enough
        // The list goes away while the ad still has its half second to run, so reward and message
        // must not depend on it. The steps after the load let the ad finish.
        Scenes::Load("UiKit");
        Step(40);
        EXPECT_EQ(Toasts(), told);
        EXPECT_EQ(PlayerDataKeys::IsCharacterUnlocked("KIT-", "heron"), outcome == RewardedAd::EARNED);
        Reopen();
    }
}

TEST_F(CharacterSelectTest, IsSearchedAndComesBackAsItWasLeft) {
    // Capitals find lower case: "BADG" leaves badger and badger-gold. The search must be emptied
    // again, since Choose finds the owl only among the items listed.
    list->searchInputField->SetValue("BADG");
    EXPECT_EQ(list->items.size(), 2u);
    list->searchInputField->SetValue("");
    Choose("owl");
    Tap(*list->object->Find("../Close"));
    EXPECT_FALSE(list->IsActive());
    EXPECT_EQ(Preview(), "");
    Reopen();
    EXPECT_EQ(Preview(), "Owl");
    EXPECT_EQ(Buttons(), "EVENT");
}

// ---- the singers of the battle
TEST_F(CharacterSelectTest, ASingerIsSeenBeforeHeIsBought) {
    GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON = 1;
    Scenes::Load("ModeSelect5");
    Step(2);
    SceneLoading::Instance()->EndLoading(); // ends the loading screen of the game's start
    Tap(*Scenes::Root()->Find("Hud/Singers"));
    Step(50);
    // The battle's controller fits into the same Ref, so Choose, Buttons, Press and Preview work
    // on it unchanged. InUse does not, as it reads the key with the kit's prefix.
    list = Scenes::Root()->GetBelow<CharacterResourceCollectionController>();
    ASSERT_TRUE(list);
    EXPECT_EQ(list->selectedId, "default-bf");
    EXPECT_EQ(Buttons(), "");
    Choose("otter");
    EXPECT_EQ(Preview(), "Otter");
    Press("Coins");
    EXPECT_EQ(Toasts(), "Not enough coins!");
    // Exactly the price, so that the balance must end at 0.
    PlayerDataKeys::SetPlayerCoin(GameConfig::NUM_COIN_UNLOCK_CHARACTER_DEFAULT);
    Press("Coins");
    Step(5);
    EXPECT_EQ(Settings::GetText("InUseCharacter"), "otter");
    EXPECT_TRUE(PlayerDataKeys::IsCharacterUnlocked("", "otter"));
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 0);
    Follow("tap RewardReceivedPopup/Take"); // a feast for who has saved that long
    Step(40);
    Choose("default-bf");
    Press("Use");
    Step(5);
    EXPECT_EQ(Settings::GetText("InUseCharacter"), "default-bf");
}

TEST_F(CharacterSelectTest, NobodyPaysForAFileThatIsNoSinger) {
    // The file is valid JSON but holds nothing except a name. Unloading drops a singer loaded
    // earlier, which would otherwise hide the new file.
    content.Write("cast/otter.json", R"({ "name": "Otter" })");
    Resources::Open(content.path);
    Resources::Unload("cast/otter");
    Scenes::Load("ModeSelect5");
    Step(2);
    SceneLoading::Instance()->EndLoading();
    Tap(*Scenes::Root()->Find("Hud/Singers"));
    Step(50);
    list = Scenes::Root()->GetBelow<CharacterResourceCollectionController>();
    PlayerDataKeys::SetPlayerCoin(5000);
    Choose("otter");
    Press("Coins");
    EXPECT_EQ(Toasts(), "Download failed");
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 5000);
    EXPECT_FALSE(PlayerDataKeys::IsCharacterUnlocked("", "otter"));
    // Drops the broken singer again, so that a later test does not get him from memory.
    Resources::Unload("cast/otter");
}

TEST_F(CharacterSelectTest, ThingsOfAnEventCanBeHadWhileItIsOn) {
    CharacterResource thing;
    EXPECT_TRUE(thing.IsAvaiable());
    thing.avaiableInEventId = "fair";
    EXPECT_FALSE(thing.IsAvaiable());
    EventDataMaster fair;
    fair.eventId = "fair";
    fair.startTime = "05/01/2026 09:00:00AM";
    fair.endTime = "05/03/2026 09:00:00AM";
    Catalogue::ins->eventService.events = {fair};
    EXPECT_FALSE(thing.IsAvaiable()); // the event is over
    fair.repeatDays = 31;             // the event comes again every 31 days
    // Set again, because the list above was made from `fair` before it had its repeatDays.
    Catalogue::ins->eventService.events = {fair};
    EXPECT_TRUE(thing.IsAvaiable());
}

TEST(CharacterPrices, EveryFewSingersOneCostsCoins) {
    auto prices = [] {
        std::string all;
        for (int i = 0; i < 10; i++) all += Join(CharacterResourceCollectionController::PriceAt(i), " ");
        return all;
    };
    // Index 3 costs 180 and every third one after it 100 more, up to a limit of 250: 280 and 380
    // both become 250.
    EXPECT_EQ(prices(), "0 0 0 180 0 0 250 0 0 250 ");
    // A maximum of 0 means no limit, so the prices rise to 280 and 380.
    GameConfig::MAX_COIN_NEED_TO_UNLOCK_CHARACTER = 0;
    EXPECT_EQ(prices(), "0 0 0 180 0 0 280 0 0 380 ");
    // 180 plus this increase does not fit an int; the price has to stop at the largest int and not
    // turn negative.
    GameConfig::NUM_COIN_INCREASE_FOR_EACH_CHARACTER_NEED_UNLOCK = 2147483647;
    EXPECT_EQ(prices(), "0 0 0 180 0 0 2147483647 0 0 2147483647 ");
    GameConfig::NUM_CHARACTER_BEFORE_CHARACTER_MUST_UNLOCK_BY_COIN = 0;
    EXPECT_EQ(prices(), "0 0 0 0 0 0 0 0 0 0 ");
    ForgetRun();
}
