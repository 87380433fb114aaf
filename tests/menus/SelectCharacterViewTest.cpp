/*
 * Opens the hub and uses the customisation view as a player does: follow a link into a list,
 * choose an item, see or hear its preview, fetch it, pay for it, go back. OpenView leaves a link
 * and switches the view on; Shown then gives the list on screen, through which a test chooses
 * items and presses buttons. Tests of downloads run a ContentServer, point an address at it before
 * the view or the item asks for it, and step the game until the loading screen or the download has
 * ended.
 */
#include "MakeZip.h"
#include "audio/MusicPlayer.h"
#include "audio/PianoSoundController.h"
#include "battle/notes/BoxBase.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/TabController.h"
#include "core/ui/ToastManager.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "flow/RewardedAd.h"
#include "flow/loading/SceneLoading.h"
#include "menus/HomeTest.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/musicplayer/MusicPlayerScreen.h"
#include "menus/select/CharacterSelect.h"
#include "menus/select/CharacterVoiceButton.h"
#include "menus/select/SelectCharacterViewUI.h"
#include "menus/select/preview/NotePlay.h"
#include "net/ContentServer.h"
#include "songs/Catalogue.h"
#include "stage/AllModLoader.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <set>
#include <thread>

// The customisation view in the hub, as it is touched.
class SelectCharacterViewTest : public HomeTest {
protected:
    SelectCharacterViewTest() {
        Open("ModeSelect5");
        SceneLoading::Instance()->EndLoading(); // ends the loading screen of the game's start
        Step(30);
    }

    // The link is left before the view is switched on, because the view takes it while opening. An
    // empty name leads to the list of characters.
    void OpenView(const char* screenName = "") {
        ModeSelectController::link = {screenName, ""};
        Scenes::FindObject("character")->SetActive(true);
        Step(40);
    }

    // Null while no list is open, so it may be used unchecked only after a list has appeared.
    static CharacterSelect* Shown() { return Scenes::Root()->GetBelow<CharacterSelect>(); }

    static std::string ShownName() { return Shown() ? Shown()->object->name : ""; }
};

TEST_F(SelectCharacterViewTest, ALinkLeadsToItsList) {
    struct {
        const char *screenName, *list;
    } const cases[] = {{"Character", "ListIconCharacter"},
                       {"Note", "ListNote"},
                       {"HealthBar", "ListIconHealthBar"},
                       {"CountDownStartGame", "ListIconCountDownStartGame"},
                       {"Song", "ListSong"},
                       {"CustomCharacter", "ListIconCharacter"},
                       {"", "ListIconCharacter"}};

    for (auto& [screenName, list] : cases) {
        OpenView(screenName);
        EXPECT_EQ(ShownName(), list) << screenName;
        // Opening has used up the link. If it stayed, the next visit would be led to the same list
        // again.
        EXPECT_EQ(ModeSelectController::TakeLink().screenName, "");
        Tap(*Scenes::FindObject("character")->Find("Panel/Head/Back"));
        EXPECT_FALSE(Shown());
    }
}

TEST_F(SelectCharacterViewTest, AListThatIsSwitchedOffHasNoTab) {
    for (const char* key : {"CUSTOMMOS", "CHEALTHBARE", "CTOUCHEFFE", "CCOMBOTE", "COUNTDOWNSGE"}) Settings::SetText(key, "0");
    OpenView();
    std::string offered;
    // A list that is switched off stays in lists and only loses its tab. The names are joined as
    // they come, so their order is checked as well.
    for (auto& entry : Scenes::Root()->GetBelow<SelectCharacterViewUI>()->lists)
        if (entry.list->tabCharacter->object->IsActive()) offered += entry.screenName + " ";
    EXPECT_EQ(offered, "Character Companion Opponent Custom Note ");
}

TEST_F(SelectCharacterViewTest, EachListBeginsWithItsDefaultAndShowsIt) {
    OpenView();
    for (auto& entry : Scenes::Root()->GetBelow<SelectCharacterViewUI>()->lists) {
        entry.list->Open();
        Step(60);
        ASSERT_EQ(Shown(), entry.list.Get());
        const CharacterSelect& list = *entry.list;
        if (list.listSpriteDefault.empty()) continue; // the player's own singers: he has none yet
        EXPECT_EQ(list.selectedId, list.listSpriteDefault.at(0)) << entry.screenName;
        EXPECT_EQ(list.items.at(0).Id(), list.selectedId) << entry.screenName;
        EXPECT_TRUE(list.items[0].resource->Icon) << entry.screenName;
        EXPECT_FALSE(list.imgCharacterAvatar->object->IsActive())
            << entry.screenName << ": the thing itself is seen, and no picture of it";
    }
}

TEST_F(SelectCharacterViewTest, NotesAreInTheirLanesFromTheFirstFrameAndLetGoAfterAHold) {
    OpenView();
    for (auto& entry : Scenes::Root()->GetBelow<SelectCharacterViewUI>()->lists)
        if (entry.screenName == "Note") entry.list->Open();
    NotePlay* play = nullptr;
    // Stops at the first frame that has the preview, so the lanes are checked before the notes
    // could have moved into place later.
    for (int frame = 0; frame < 120 && !play; frame++) {
        Step(1);
        play = Scenes::Root()->GetBelow<NotePlay>();
    }
    ASSERT_TRUE(play);
    // Four different x values mean four lanes. Notes that all began in one spot would leave a
    // single value.
    std::set<float> lanes;
    std::vector<BoxBase*> notes = play->object->GetAllBelow<BoxBase>();
    for (auto* note : notes) lanes.insert(note->object->at.x);
    EXPECT_EQ(lanes.size(), 4u);
    auto waitFor = [&notes](bool isHeld) {
        // Counts frames until some note is held, or until none is. A result of 600 means that it
        // never happened, hence the checks for less.
        int frames = 0;
        while (std::ranges::any_of(notes, &BoxBase::isTouched) != isHeld && frames < 600) Step(1), frames++;
        return frames;
    };
    EXPECT_LT(waitFor(true), 600);
    EXPECT_LT(waitFor(false), 600);
}

TEST_F(SelectCharacterViewTest, ASingerIsHeardUnlessHisVoiceIsOff) {
    GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON = 1; // now singers are previewed before they are unlocked
    OpenView();
    CharacterSelect& list = *Shown();
    auto notes = [] { // counts the notes that the singer begins within five seconds
        int begun = 0;
        // Holds the sources that were sounding in the last step. insert reports true only for a
        // new one, so a source that sounds in steps 10 to 40 and again from 60 on counts as two
        // notes, not as one for each step.
        std::set<const AudioSource*> playing;
        for (int i = 0; i < 300; i++) {
            Step(1);
            for (auto* source : PianoSoundController::Instance()->object->GetAllBelow<AudioSource>())
                if (!source->IsPlaying())
                    playing.erase(source);
                else if (playing.insert(source).second)
                    begun++;
        }
        return begun;
    };
    list.OnChosen(list.items.at(1));
    EXPECT_GT(notes(), 4);
    Tap(*list.gButtonVoice->object);
    // Lets notes that have already begun run out before the silence is measured.
    Step(60);
    EXPECT_EQ(notes(), 0);
}

// ---- what the content server has
TEST_F(SelectCharacterViewTest, NewerThingsAreFetchedOnceAndTakenOverWhole) {
    ContentServer server;
    // The list in this bundle has the default and one more thing, so the last id tells which list
    // is in use.
    auto collection = [](const char* id) {
        return MakeZip(
            {{"TouchEffectResourceCollection.json", Join(R"({ "characterResources": [
            { "id": "default-touch-effect", "Name": "Songs", "templateFolder": "toucheffects" },
            { "id": ")",
                                                         id, R"(", "Name": "Songs", "templateFolder": "toucheffects" }] })")}});
    };
    auto last = [] { return Shown() ? Shown()->items.back().Id() : ""; };
    auto isLoading = [] { return SceneLoading::Instance()->content->IsActive(); };
    std::string before = SelectedCosmetics::Instance()->GetCollection(CosmeticKind::TouchEffect)->characterResources.back().id;

    // The good answer comes last, so that both failures are compared with the built-in list. An
    // answer that breaks off and one that is no bundle must both leave that list as it was.
    struct {
        const char* path;
        ContentServer::Answer answer;
        std::string last;
    } const cases[] = {{"/cut", {.body = collection("sparks"), .cutAfter = 60}, before},
                       {"/junk", {.body = "no bundle"}, before},
                       {"/new", {.body = collection("sparks")}, "sparks"}};

    for (auto& [path, answer, expected] : cases) {
        server.Serve(path, answer);
        GameConfig::TOUCH_EFFECT_CLOUD_URL = server.Address(path);
        Open("ModeSelect5");
        Step(30);
        // The first visit fetches; the second finds the matter settled, even after a failure. The
        // count of 1 below shows that a bad answer isn't asked for again.
        for (int visit = 0; visit < 2; visit++) {
            ModeSelectController::link = {"TouchEffect", ""};
            Scenes::FindObject("character")->SetActive(true);
            EXPECT_EQ(isLoading(), visit == 0) << path;
            for (int i = 0; i < 600 && isLoading(); i++) Step(1);
            Step(30);
            EXPECT_EQ(last(), expected) << path;
            Tap(*Scenes::FindObject("character")->Find("Panel/Head/Back"));
        }
        EXPECT_EQ(server.CountOf(path), 1);
    }
}

TEST_F(SelectCharacterViewTest, WhatAPreviewHasFetchedIsNoLongerOfferedForDownload) {
    GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON = 1;
    ContentServer server;
    // This bundle brings only the list, in which sparks names an address of its own. The thing
    // itself comes in a second bundle, and only when it is previewed.
    server.Serve("/all", {.body = MakeZip({{"TouchEffectResourceCollection.json", Join(R"({ "characterResources": [
        { "id": "default-touch-effect", "Name": "Songs", "templateFolder": "toucheffects" },
        { "id": "sparks", "templateFolder": "toucheffects", "cloudAssetUrl": ")",
                                                                                       server.Address("/sparks"), "\" }] }")}})});
    server.Serve("/sparks", {.body = MakeZip({{"toucheffects/sparks.json", R"({ "TouchEffect": {} })"}}), .seconds = 0.1});
    SelectedCosmetics& looks = *SelectedCosmetics::Instance();
    // The collection is handed out as const and is shared, so the address written into it has to
    // be cleared at the end of the test.
    auto builtIn = std::const_pointer_cast<CharacterResourceCollection>(looks.GetCollection(CosmeticKind::TouchEffect));
    builtIn->cloudAssetUrl = server.Address("/all");
    OpenView("TouchEffect");
    for (int i = 0; i < 600 && SceneLoading::Instance()->content->IsActive(); i++) Step(1);
    Step(30);
    CharacterSelectCell& cell = *Scenes::Root()->GetAllBelow<CharacterSelectCell>().at(1);
    ASSERT_EQ(cell.item.Id(), "sparks");
    EXPECT_TRUE(cell.downloadButton->IsActive());
    Shown()->OnChosen(cell.item);
    // The download takes real time while steps run as fast as they can, so each step sleeps a
    // millisecond. 5000 steps give it at least five seconds.
    for (int i = 0; i < 5000 && cell.downloadButton->IsActive(); i++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Step(1);
    }
    EXPECT_FALSE(cell.downloadButton->IsActive());
    EXPECT_TRUE(looks.IsServed()) << "the newer list doesn't name its server";
    builtIn->cloudAssetUrl.clear();
}

TEST_F(SelectCharacterViewTest, APlayerWhoSkipsTheDownloadGetsTheBuiltInList) {
    ContentServer server;
    // Without an answer the loading screen stays open until the player skips it.
    server.Serve("/slow", {.isSilent = true});
    GameConfig::TOUCH_EFFECT_CLOUD_URL = server.Address("/slow");
    ModeSelectController::link = {"TouchEffect", ""};
    Scenes::FindObject("character")->SetActive(true);
    Step(10);
    EXPECT_EQ(ShownName(), "");
    SceneLoading::Instance()->OnClickSkip();
    Step(10);
    EXPECT_EQ(ShownName(), "") << "the player is asked first";
    // Skipping only opens a question; the list appears after its first button is pressed.
    CommonPopup::ins()->buttons[0]->Click();
    Step(60);
    EXPECT_EQ(ShownName(), "ListIconTouchEffect");
}

TEST_F(SelectCharacterViewTest, WithoutAddressesNothingIsAskedFor) {
    Scenes::FindObject("character")->SetActive(true);
    // There is no Step before these checks: without an address the list is there at once, with no
    // loading screen.
    EXPECT_FALSE(SceneLoading::Instance()->content->IsActive());
    EXPECT_EQ(ShownName(), "ListIconCharacter");
}

// ---- from a list of songs
TEST_F(SelectCharacterViewTest, AShortcutOfFreePlayLeadsBackThere) {
    SceneObject* songs = Scenes::Root()->Find("Hud/FreePlay");
    level->SetGameMode(GameMode::FreePlay);
    songs->SetActive(true);
    Step(40);
    Tap(*songs->Find("Panel/Choices/Looks"));
    Step(40);
    EXPECT_EQ(ShownName(), "ListIconCharacter");
    // The list of songs is hidden while the view is open, and Back has to show it again.
    EXPECT_FALSE(songs->IsActive());
    Tap(*Scenes::FindObject("character")->Find("Panel/Head/Back"));
    EXPECT_TRUE(songs->IsActive());
}

// ---- stages and songs
TEST_F(SelectCharacterViewTest, AStageOrASongIsSeenOrHeardAndThenUsed) {
    level->listSong.clear(); // stages and music to choose don't depend on the list of songs
    for (const char* screenName : {"Map", "Song"}) {
        OpenView(screenName);
        CharacterSelect& list = *Shown();
        SelectItem wanted = list.items.at(2);
        EXPECT_EQ(wanted.unlock.OnlyWay(), Unlock::COINS);
        list.OnChosen(wanted);
        Step(30);
        bool isSong = screenName == std::string("Song");
        // A stage appears as MapData in the scene, a song as sound from the music player, and
        // neither may bring the other with it.
        EXPECT_EQ(bool(Scenes::Root()->GetBelow<MapData>()), !isSong);
        EXPECT_EQ(MusicPlayerScreen::ins->IsPlaying(), isSong);
        EXPECT_EQ(list.tDescription->text.find("doesn't count for the ranking") != std::string::npos, isSong);
        // Exactly the price, so asking for more would fail. Buying also puts the item in use,
        // stored under the list's selectId followed by InUseCharacter.
        PlayerDataKeys::SetPlayerCoin(wanted.unlock.coins);
        Tap(*list.gButtonUnlockCoin);
        EXPECT_EQ(Settings::GetText(list.selectId + "InUseCharacter"), wanted.Id());
        Tap(*Scenes::FindObject("character")->Find("Panel/Head/Back"));
        EXPECT_FALSE(Scenes::Root()->GetBelow<MapData>());
        EXPECT_FALSE(MusicPlayerScreen::ins->IsPlaying());
        EXPECT_TRUE(Scenes::FindObject("Modes")->IsActive()) << "the hub is back";
    }
}

TEST_F(SelectCharacterViewTest, AStageIsSeenWithoutItsSingers) {
    OpenView("Map");
    CharacterSelect& list = *Shown();
    // Goes through a copy, so that the loop stays valid even if choosing an item changes
    // list.items.
    for (const SelectItem& item : std::vector(list.items)) {
        list.OnChosen(item);
        Step(30);
        SceneObject* theatre = Scenes::Root()->Find("Theatre");
        ASSERT_TRUE(theatre->GetBelow<MapData>()) << item.Id();
        auto* several = theatre->GetBelow<AllModLoader>();
        // A stage with an AllModLoader is complete only when that says so, and singers could still
        // come with its last part. For other stages several is null and the loop is passed over.
        for (int i = 0; i < 5000 && several && !several->isLoadMapDone; i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step(1);
        }
        EXPECT_FALSE(theatre->GetBelow<Character>()) << item.Id();
    }
}

TEST_F(SelectCharacterViewTest, ThePlayersMusicGoesOnWhileHeLooksAtStages) {
    MusicPlayerScreen& player = *MusicPlayerScreen::ins;
    player.OnClickButtonPlay();
    // The music must be playing before the view opens, or the times compared below would prove
    // nothing.
    for (int frame = 0; frame < 2000 && !player.IsPlaying(); frame++) Step(1);
    OpenView("Map");
    double time = player.musicPlayer->GetTime();
    Step(30);
    EXPECT_GT(player.musicPlayer->GetTime(), time);
    EXPECT_FALSE(player.object->Find("Open")->IsActive()) << "the button would float over the stage";
}

TEST_F(SelectCharacterViewTest, NobodyPaysForAStageThatANewCatalogueLacks) {
    OpenView("Map");
    CharacterSelect& list = *Shown();
    PlayerDataKeys::SetPlayerCoin(500);
    list.OnChosen(list.items.at(2));
    // The catalogue changes between choosing and paying, so the payment itself has to notice. A
    // message appears and the 500 coins stay.
    Catalogue::ins->listAllSong.clear();
    Tap(*list.gButtonUnlockCoin);
    EXPECT_TRUE(Scenes::KeptRoot()->GetBelow<Toast>());
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 500);
}

TEST_F(SelectCharacterViewTest, AStageThatIsNotHereCanBeSeenBeforeItIsPaidFor) {
    GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON = 1;
    ContentServer server;
    server.Serve("/map", {.body = MakeZip({{"maps/bin-lid-shuffle.json", R"({ "MapData": {} })"}})});
    SongRef song = level->GetSong("bin-lid-shuffle");
    // Marked as not in the build, the stage has to be fetched from the addresses set below.
    song->isIncludeInBuild = false;
    OpenView("Map");
    CharacterSelect& list = *Shown();
    // The failure comes first, because after a success the stage would be here and nothing would
    // be left to fetch.
    for (const char* path : {"/nothing", "/map"}) {
        song->songUrlCollection.songUrls = {{DifficultMode::normal, server.Address(path), ""}};
        list.OnChosen(list.items.at(2));
        Step(10);
        ASSERT_EQ(list.selectedId, song->id);
        EXPECT_TRUE(list.imgCharacterAvatar->IsActive());
        EXPECT_FALSE(Scenes::Root()->GetBelow<MapData>());
        Tap(*list.gButtonPreview);
        // The button must be gone while its download runs, so that it can't start a second one.
        EXPECT_FALSE(list.gButtonPreview->IsActive() && list.IsDownloading(list.items[2]));
        for (int i = 0; i < 5000 && list.IsDownloading(list.items[2]); i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step(1);
        }
        Step(10);
        bool isHere = path == std::string("/map");
        EXPECT_EQ(bool(Scenes::Root()->GetBelow<MapData>()), isHere);
        EXPECT_EQ(list.gButtonPreview->IsActive(), !isHere) << "a stage that didn't come can be tried once more";
    }
    // Seeing a stage, even one that was fetched for it, doesn't unlock it.
    EXPECT_FALSE(PlayerDataKeys::IsCharacterUnlocked("MAP-", song->id));
}

TEST_F(SelectCharacterViewTest, NobodyPaysForWhatCannotBeHad) {
    ContentServer server;
    auto network = RewardedAd::Show;
    int ads = 0;
    // The fake counts in a local variable held by reference, so the former call has to be put back
    // before the test returns.
    RewardedAd::Show = [&ads]() -> RoutineOf<RewardedAd::Outcome> {
        ads++;
        co_return RewardedAd::EARNED;
    };
    OpenView("Map");
    CharacterSelect& list = *Shown();
    for (bool isForAd : {false, true}) {
        SelectItem item = list.items.at(isForAd ? 3 : 2);
        SongRef song = level->GetSong(item.Id());
        song->isIncludeInBuild = false;
        server.Serve("/" + song->id, {.body = MakeZip({{Join("maps/", song->id, ".json"), R"({ "MapData": {} })"}})});
        // Only the song's own path is served. It comes second because a success unlocks the stage,
        // and the failure has to be tried while it is still locked.
        for (const std::string& path : {std::string("/nothing"), "/" + song->id}) {
            SCOPED_TRACE(path);
            song->songUrlCollection.songUrls = {{DifficultMode::normal, server.Address(path), ""}};
            PlayerDataKeys::SetPlayerCoin(500);
            list.OnChosen(item);
            Step(10);
            Tap(isForAd ? *list.gButtonUnlockAds : *list.gButtonUnlockCoin);
            auto isUnlocked = [&] { return PlayerDataKeys::IsCharacterUnlocked("MAP-", song->id); };
            for (int i = 0; i < 5000 && !isUnlocked() && !Scenes::KeptRoot()->GetBelow<Toast>(); i++) {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                Step(1);
            }
            bool canBeHad = path != "/nothing";
            EXPECT_EQ(isUnlocked(), canBeHad);
            // With a price of 100, for instance, 400 coins are left after a purchase that worked,
            // and 500 after a failed one or one for an ad. ads stays 0 until the last round, so no
            // ad is shown for a stage that can't be fetched.
            EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), canBeHad && !isForAd ? 500 - item.unlock.coins : 500);
            EXPECT_EQ(ads, canBeHad && isForAd);
            // A message still on screen would end the next round's wait at once.
            Step(160); // until the message has gone
        }
    }
    RewardedAd::Show = network;
}
