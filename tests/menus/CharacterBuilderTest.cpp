/*
 * Tries the builder in which players make their own singers out of GIFs, and the lists that show
 * these singers. The fixture opens the builder on the sample; the tests then fill in its fields or
 * its text page, save or use the singer, and read back the settings and the stored data. Several
 * of them lean on the singer being stored without a tap on save, when the player leaves or pastes
 * another one. The last tests look at the same singers from the custom list and the wardrobe,
 * where the slot in use decides who is shown.
 */
#include "core/storage/InUseSlot.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/Sheet.h"
#include "engine/draw/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "flow/SceneController.h"
#include "menus/HomeTest.h"
#include "menus/builder/BuilderField.h"
#include "menus/builder/CharacterBuilderView.h"
#include "menus/builder/CustomCharacterListController.h"
#include "menus/builder/SingerPlace.h"
#include "menus/hub/ModeSelectController.h"
#include "net/ContentServer.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomCharacters.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

class CharacterBuilderTest : public HomeTest {
protected:
    CharacterBuilderTest() {
        view = Resources::Spawn("builder/CharacterBuilder", Scenes::Root()->GetBelow<Canvas>()->object)
                   ->GetBelow<CharacterBuilderView>(true);
        view->Open("");
        // The sample needs some frames until its singer is on the floor.
        Step(40);
    }

    // Finds a field among those of the page that is shown and gives null for a label that isn't
    // there. The tests use the result at once, so the right page has to be opened with ShowPage
    // before.
    BuilderField* Field(const char* label) {
        for (auto* field : view->fields->object->GetAllBelow<BuilderField>())
            if (field->value.label == std::string(label)) return field;
        return nullptr;
    }

    // Goes through focus and blur like a player who types and leaves the field, and then gives the
    // view 30 frames to load what has changed.
    void Type(InputField& field, const std::string& text) {
        field.Focus();
        field.SetValue(text);
        field.Blur();
        Step(30);
    }

    void Type(const char* label, const std::string& text) { Type(*Field(label)->input, text); }

    // Null while the floor is empty, for example with a new singer who has no animation yet.
    Character* Singer() { return view->tFloor->GetBelow<Character>(); }

    Ref<CharacterBuilderView> view;
};

TEST_F(CharacterBuilderTest, ASingerIsBuiltFromTheSampleAndUsed) {
    ASSERT_TRUE(Singer());
    EXPECT_EQ(view->statusText->text, "0.Idle");
    view->OnRightButtonClick();
    EXPECT_EQ(view->statusText->text, "1.Sing0");
    Step(2);
    EXPECT_EQ(Singer()->animator->State(), "Sing0");
    // The ten animations form a ring: from number 1 two steps to the left lead over 0 to 9, and
    // one to the right leads back to 0. The fields below therefore change Idle.
    for (int i = 0; i < 2; i++) view->OnLeftButtonClick();
    EXPECT_EQ(view->statusText->text, "9.Hey");
    view->OnRightButtonClick();
    // One step of the scale is a tenth, so 1 becomes 1.1.
    Field("Scale")->Change(1);
    // A comma is read like a point, and a text that is no number leaves the offset at 0.
    Type("X Offset", "0,5");
    Type("Y Offset", "far");
    view->ShowPage(CharacterBuilderView::SINGER);
    Type("Id", "newt");
    // The sample has this switched on, so one change turns it off.
    Field("Is Boyfriend")->Change(1);
    Type("Red", "7");
    std::string seenInUse; // what the list behind sees in use
    // The listener reads the slot while the change is being reported, so the slot has to be
    // written before onChanged is called.
    view->onChanged.Add(view.Get(), [&seenInUse] { seenInUse = InUseSlot::BOYFRIEND.InUse(); });
    view->UseThisCharacter();
    EXPECT_EQ(seenInUse, "newt");
    EXPECT_EQ(Toasts(), "Saved: newtnewt is now on stage as Player");
    EXPECT_EQ(Settings::GetText("InUseCharacter"), "newt");
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "newt");
    auto saved = CharacterGifData::Load("newt");
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->animations.size(), 10u);
    EXPECT_FLOAT_EQ(saved->animations[0].scale, 1.1f);
    EXPECT_EQ(saved->animations[0].xOffset, 0.5f);
    EXPECT_EQ(saved->animations[0].yOffset, 0);
    EXPECT_FALSE(saved->is_boyfriend);
    EXPECT_EQ(saved->healthbar_colors, (std::vector{7, 159, 178}));
    view->ResetCharacter();
    // Taking the singer off the stage frees the slot, though he stays among the player's own.
    EXPECT_FALSE(InUseSlot::BOYFRIEND.IsCustom());
}

TEST_F(CharacterBuilderTest, ASingerInUseIsRemovedOnceThePlayerSaysYes) {
    view->ShowPage(CharacterBuilderView::SINGER);
    Type("Id", "newt");
    view->UseThisCharacter();
    EXPECT_TRUE(InUseSlot::BOYFRIEND.IsCustom());
    view->OnRemoveButtonClick();
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "newt") << "the player is asked first";
    Step(2);
    CommonPopup::ins()->buttons[1]->Click(); // the first one is the yellow one
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "");
    // Removing the singer also has to empty the slot he was used in, or it would name somebody who
    // is gone.
    EXPECT_FALSE(InUseSlot::BOYFRIEND.IsCustom());
}

TEST_F(CharacterBuilderTest, AMistakeIsNamedWhereItIs) {
    auto problemOf = [this](const char* label) { return Field(label)->problem->text; };
    Ref<Character> before = Singer();
    Type("Address of the GIF", "gifs/Snail/None.gif");
    EXPECT_EQ(problemOf("Address of the GIF"), "Nothing can be loaded from this address");
    view->OnRightButtonClick();
    // The message belongs to the address of one animation and must not follow the player to the
    // next one.
    EXPECT_EQ(problemOf("Address of the GIF"), "");
    view->ShowPage(CharacterBuilderView::SINGER);
    // The problem has to be told twice, in a toast and at the field itself, and nothing may be
    // stored under such a name.
    for (auto& [id, problem] : {std::pair("", "Please give it a name"),
                                {"a/b", "No singer can be called that"},
                                {"badger", "Another singer is called that"}}) {
        Type("Id", id);
        view->OnSaveButtonClick();
        EXPECT_EQ(Toasts(), problem);
        EXPECT_EQ(problemOf("Id"), problem);
        EXPECT_EQ(Settings::GetText("GifBoyfriends"), "") << id;
    }
}

TEST_F(CharacterBuilderTest, ASingerCanBeWrittenAsAText) {
    view->ShowPage(CharacterBuilderView::SINGER);
    Type("Id", "newt");
    view->ShowPage(CharacterBuilderView::TEXT);
    std::string good = view->inputFieldData->value;
    Type(*view->inputFieldData, good.substr(0, good.size() / 2));
    // The text breaks off in the middle. Only the start of the message is compared, as the place
    // of the error depends on the sample.
    EXPECT_TRUE(view->problemText->text.starts_with("This text can't be read: parse error at line ")) << view->problemText->text;
    view->OnSaveButtonClick();
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "") << "half a text isn't saved";
    std::string many;
    for (int i = 0; i < 1000; i++) many += Join(i ? "," : "", R"({ "name": "A", "url": "a" })");
    // Each entry is fine by itself, so it is the amount that is refused: 1000 entries of 27
    // characters with their commas make 27999. In the doubled text a comma is lacking in the
    // middle, and still the length is named, not a parse error.
    for (const std::string& more : {many, many + many}) {
        Type(*view->inputFieldData, Join(R"({ "id": "many", "animations": [)", more, "] }"));
        EXPECT_EQ(view->problemText->text, "This text can't be read: it is too long");
    }
    Type(*view->inputFieldData, R"({ "id": "eft", "animations": [{ "name": "Idle", "url": "gifs/Snail/Up.gif" }] })");
    EXPECT_EQ(view->problemText->text, "");
    view->OnSaveButtonClick();
    // newt was never saved by a tap. He is stored when the text puts another singer in his place,
    // and the latest singer comes first in the list.
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "eft,newt");
    view->UseThisCharacter();
    EXPECT_EQ(Settings::GetText("InUseCharacter"), "") << "a singer who can't sing can't be used";
}

TEST_F(CharacterBuilderTest, NoSingerIsLost) {
    ContentServer server;
    // Three addresses give the same picture, so the stored singers can be told apart by their
    // addresses alone.
    for (const char* path : {"/up.gif", "/down.gif", "/shared.gif"})
        server.Serve(path, {.body = Resources::ReadText("gifs/Snail/Up.gif")});
    auto picture = [](const char* id) { // address of the stored singer's only GIF
        auto data = CharacterGifData::Load(id);
        // A singer with no or several animations gives words that can't equal an address, so the
        // comparison fails with a readable text.
        return data && data->animations.size() == 1 ? data->animations[0].url : "none, or of others";
    };
    // Leaves the builder and comes back without naming a singer, which brings up the one that was
    // being worked on.
    auto reopen = [this] {
        view->object->GetAbove<Sheet>()->GoBack();
        Step(30);
        view->Open("");
        Step(30);
    };
    // Replaces the whole text by that of another singer, as a player does who was sent one. The
    // singer before has to be kept.
    auto paste = [&](const char* id, const char* path) {
        view->ShowPage(CharacterBuilderView::TEXT);
        Type(*view->inputFieldData,
             Join(R"({ "id": ")", id, R"(", "animations": [{ "name": "Idle", "url": ")", server.Address(path), R"(" }] })"));
    };
    reopen();
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "") << "the sample is none of the player's own";
    Type("Address of the GIF", server.Address("/up.gif")); // a first own address replaces all GIFs of the sample
    reopen();
    EXPECT_EQ(picture("Singer"), server.Address("/up.gif"));
    EXPECT_NE(Singer()->icon, nullptr);
    view->BeginAnew();
    Step(30);
    EXPECT_FALSE(Singer());
    reopen();
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "Singer") << "an empty singer isn't kept";

    paste("Singer", "/down.gif"); // a friend's singer has the same name
    paste("eft", "/shared.gif");
    paste("toad", "/shared.gif");
    Scenes::Load("Home"); // the player leaves at once
    Step(10);
    // The latest comes first. The pasted Singer got a number, as the name was taken by one with
    // another GIF, and toad was stored while the scene was being left.
    EXPECT_EQ(Settings::GetText("GifBoyfriends"), "toad,eft,Singer 2,Singer");
    EXPECT_EQ(picture("Singer"), server.Address("/up.gif"));
    EXPECT_EQ(picture("Singer 2"), server.Address("/down.gif"));
    // Both removed singers have a GIF of their own list, but one address is shared: it may be
    // dropped only when no other singer needs it.
    for (const char* id : {"toad", "Singer 2"}) OwnCharacters::RemoveCharacter(id);
    EXPECT_TRUE(GifAddress::IsKept(server.Address("/shared.gif"))) << "eft has this GIF, too";
    EXPECT_FALSE(GifAddress::IsKept(server.Address("/down.gif")));
}

// The player changes whatever he sees, while it loads and while he types, and leaves at any moment.
TEST_F(CharacterBuilderTest, APlayerInAHurryLosesAndBreaksNothing) {
    for (int i = 0; i < 40; i++) {
        // The page turns every third round and the actions below come at intervals of 5, 7, 11, 13
        // and 17, so they meet in ever new combinations. In round 0 all of them happen at once.
        view->ShowPage(i % 3);
        for (Ref<BuilderField> field : view->fields->object->GetAllBelow<BuilderField>()) {
            if (i % 4 == 0 && field->input) field->input->Focus();
            // The kinds from NUMBER on are changed by steps; the ones before it are typed.
            if (field->value.kind >= BuilderValue::NUMBER) field->Change(i % 2 ? 1 : -1);
        }
        if (i % 5 == 0) view->place->Next();
        if (i % 7 == 0) view->OnRightButtonClick();
        if (i % 11 == 0) view->OnSaveButtonClick();
        if (i % 13 == 0) view->OnLoadButtonClick();
        if (i % 17 == 0) Ref<Sheet>(view->object->GetAbove<Sheet>())->Close();
        // Waits 0, 10 or 20 frames, so the next round finds the loading at different stages.
        Step(i % 3 * 10);
        view->Open("snail");
    }
    Step(60);
    EXPECT_TRUE(Singer());
    // A load that was overtaken by a later one must not leave its singer on the floor beside the
    // last one.
    EXPECT_EQ(view->tFloor->Children().size(), 1u);
    Scenes::Load("Home");
    Step(10);
}

TEST_F(CharacterBuilderTest, TheListHasThePlayersOwnSingersAndThoseOfOthers) {
    // toad starts as a copy of newt and gets a singing animation as well. newt has none, which
    // limits him to being a companion.
    CharacterGifData newt{.id = "newt", .animations = {{"Idle", "gifs/Snail/Idle.gif"}}}, toad = newt;
    toad.id = "toad";
    toad.animations.push_back({"Sing0", "gifs/Snail/Up.gif"});
    ASSERT_TRUE(newt.Save());
    OwnCharacters::AddNewCharacter("newt");
    // newt is offered here, too, but the player has him already, so the list shows him once: two
    // items, his own singers first.
    SelectedCharacterResource::Instance()->customCharacters = {CharacterResource::FromGifData(toad),
                                                               CharacterResource::FromGifData(newt)};
    Open("ModeSelect5");
    ModeSelectController::link = {"Custom", ""};
    Scenes::Find<SceneController>()->OpenSubScreen("character");
    Step(60);
    Ref<CustomCharacterListController> list = Scenes::Root()->GetBelow<CustomCharacterListController>();
    ASSERT_TRUE(list);
    ASSERT_EQ(list->items.size(), 2u);
    // Chooses an item and puts the visible buttons and the hint into one text, so that a single
    // comparison shows what the player may do.
    auto choose = [&](std::size_t i) {
        list->OnChosen(SelectItem(list->items[i]));
        Step(30);
        return Join(list->gButtonUse->IsActive() ? "use " : "", list->gButtonUnlockAds->IsActive() ? "ad " : "",
                    list->guideText->text);
    };
    EXPECT_EQ(choose(0), "This one can only be a companion");
    EXPECT_TRUE(list->items[0].resource->Icon) << "the singer has been seen by now";
    EXPECT_EQ(choose(1), "ad ");
    // The next place on stage is the companion's, for which newt will do without singing.
    list->place->Next();
    EXPECT_EQ(choose(0), "use ");
    list->OnPreviewUse();
    Step(5);
    EXPECT_EQ(Settings::GetText("GF-InUseCharacter"), "newt");
    // The singer was put in one slot, and the player's own slot has to stay as it was.
    EXPECT_EQ(Settings::GetText("InUseCharacter"), "");

    list->OpenBuilder();
    Step(60);
    // Field and Type work on view, so it is pointed at the builder that belongs to the list.
    view = list->builder;
    view->ShowPage(CharacterBuilderView::SINGER);
    Type("Id", "eft");
    view->OnSaveButtonClick();
    Step(5);
    // The list behind has to take up the new singer by itself, ahead of the older ones.
    EXPECT_EQ(list->items.size(), 3u);
    EXPECT_EQ(list->items[0].Id(), "eft");
}

TEST_F(CharacterBuilderTest, TheWardrobeShowsAnOwnSingerWhoIsInUseAndWhoeverComesAfterHim) {
    CharacterGifData newt{.id = "newt", .animations = {{"Idle", "gifs/Snail/Idle.gif"}, {"Sing0", "gifs/Snail/Up.gif"}}};
    ASSERT_TRUE(newt.Save());
    OwnCharacters::AddNewCharacter("newt");
    // He is in use in two slots, so that the removal below has two places to clear.
    for (const InUseSlot& slot : {InUseSlot::BOYFRIEND, InUseSlot::OPPONENT}) Settings::SetText(slot.Key(), "newt");
    Open("ModeSelect5");
    auto shown = [] {
        auto* list = Scenes::Root()->GetBelow<CharacterSelect>();
        auto* singer = list->tCharacterShow->GetBelow<Character>();
        // Names the list that is open, the chosen singer and the hint, as the wardrobe has a list
        // for each kind of singer.
        return Join(list->object->name, ": ", singer ? list->selectedId : "nobody", ", ", list->guideText->text);
    };
    Follow(R"(tap Hud/Singers
              +1 wait Head/Back)");
    EXPECT_EQ(shown(), "ListCustomCharacter: newt, In use");
    Follow(R"(tap Row/Opponent
              +1 wait Row/Opponent)");
    EXPECT_EQ(shown(), "ListIconOP: default-op, ") << "newt isn't in this list";
    // Goes on to the custom list, opens the builder, removes newt there and returns to the hub,
    // then opens the wardrobe anew.
    Follow(R"(tap Row/Custom
              tap "Build a singer"
              tap Tabs/Singer
              drag Panel/Fields by 0 900 for 0.2
              +1 tap Actions/Remove
              tap "Yes"
              tap Head/Back
              +1 tap Hud/Singers
              +1 wait Head/Back)");
    EXPECT_EQ(shown(), "ListIconCharacter: default-bf, In use");
    // The removal was made from the builder, yet the opponent's slot has to be free as well.
    EXPECT_FALSE(InUseSlot::OPPONENT.IsCustom());
}

TEST_F(CharacterBuilderTest, APlayerWithoutSingersCanTryTheSample) {
    Open("ModeSelect5");
    ModeSelectController::link = {"Custom", ""};
    Scenes::Find<SceneController>()->OpenSubScreen("character");
    Step(60);
    Ref<CustomCharacterListController> list = Scenes::Root()->GetBelow<CustomCharacterListController>();
    // The one item is the sample, as the player has made no singer of his own.
    ASSERT_EQ(list->items.size(), 1u);
    EXPECT_TRUE(list->gButtonUse->IsActive());
    list->OnPreviewUse();
    Step(5);
    EXPECT_EQ(InUseSlot::BOYFRIEND.InUse(), "snail");
    // The slot holds just a name, so the sample has to be found by it even though it isn't stored
    // among the player's singers.
    EXPECT_TRUE(SelectedCharacterResource::Instance()->FindCustom("snail")) << "the battle finds the sample";
}
