#include "engine/ui/Image.h"
#include "menus/HomeTest.h"
#include "menus/select/CharacterSelect.h"
#include "menus/select/SelectCharacterViewUI.h"

// The customisation view in the hub, as it is touched.
class SelectCharacterViewTest : public HomeTest {
protected:
    SelectCharacterViewTest() { Open("ModeSelect5"); }

    void OpenView(const char* screenName = "") {
        level->screenName = screenName;
        Scenes::FindObject("character")->SetActive(true);
        Step(40);
    }
    static CharacterSelect* Shown() { return Scenes::Root()->GetBelow<CharacterSelect>(); }
    static std::string ShownName() { return Shown() ? Shown()->object->name : ""; }
};

TEST_F(SelectCharacterViewTest, ALinkLeadsToItsList) {
    struct {
        const char *screenName, *list;
    } const cases[] = {{"Character", "ListIconCharacter"}, {"Note", "ListNote"},
                       {"HealthBar", "ListIconHealthBar"}, {"CountDownStartGame", "ListIconCountDownStartGame"},
                       {"Song", "ListSong"},               {"CustomCharacter", "ListIconCharacter"},
                       {"", "ListIconCharacter"}};
    for (auto& [screenName, list] : cases) {
        OpenView(screenName);
        EXPECT_EQ(ShownName(), list) << screenName;
        EXPECT_EQ(level->screenName, "");
        Tap(*Scenes::FindObject("character")->Find("Panel/Head/Back"));
        EXPECT_FALSE(Shown());
    }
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
        EXPECT_FALSE(list.imgCharacterAvatar->object->IsActive()) << entry.screenName << ": it is seen itself";
    }
}
