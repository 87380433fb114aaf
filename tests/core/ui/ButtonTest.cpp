/*
 * Clicks buttons built from templates and checks what follows: sound, vibration, the action, the
 * page, the sinking label and the blinking. ButtonController does this on top of the plain Button,
 * while OneTimeClick remembers that a hint has been pressed. The sounds and pages asked for can't
 * be opened, so the errors tell which one was tried. Blinking sets a flag in GameStatic that
 * buttons share.
 */
#include "engine/ui/Button.h"
#include "core/GameStatic.h"
#include "core/config/GameConfig.h"
#include "core/ui/ButtonController.h"
#include "core/ui/OneTimeClick.h"
#include "engine/data/Settings.h"
#include "engine/platform/Haptics.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/MenuTest.h"

class ButtonTest : public MenuTest {
protected:
    ~ButtonTest() override {
        // The callback set by a test refers to a local counter of that test, which is gone by now.
        Haptics::lightImpact = nullptr;
        Settings::DeleteAll();
    }

    ButtonController* Add(std::string_view fields, Vec at = {}) { // shows its name in `acted` when its action runs
        SceneObject* made = Spawn(Join(R"({ "name": "Button", "size": [100, 100], "Button": {}, "ButtonController": )", fields,
                                       R"(, "children": [{ "name": "Label" }, { "name": "Badge", "active": false }] })"));
        made->SetParent(canvas);
        made->at = at;
        auto* controller = made->Get<ButtonController>();
        controller->onClickEvent.Add(controller, [this] { acted++; });
        Step();
        return controller;
    }

    int acted = 0;
};

// What can't be played or opened is named in the errors.
TEST_F(ButtonTest, SoundsKnocksActsAndOpensAnAddress) {
    // The addresses are plain words, so nothing opens and the error names the one chosen. A
    // configured text goes before "url"; a name that yields no address, as "MAX_HEALTH" or "NONE",
    // leaves "url" in place.
    struct {
        const char *fields, *errors;
    } const cases[] = {
        {R"({ "soundName": "" })", ""},
        {R"({ "soundName": "pling" })", "AudioClip \"Audio/pling\": there is no such sound\n"},
        {R"({ "soundName": "", "url": "own" })", "not the address of a page: own\n"},
        {R"({ "soundName": "", "url": "own", "gameConfigNameUrl": "SONG_DATA_URL" })", "not the address of a page: configured\n"},
        {R"({ "soundName": "", "url": "own", "gameConfigNameUrl": "MAX_HEALTH" })", "not the address of a page: own\n"},
        {R"({ "soundName": "", "url": "own", "remoteConfigNameUrl": "SHOP" })", "not the address of a page: remote\n"},
        {R"({ "soundName": "", "url": "own", "remoteConfigNameUrl": "NONE" })", "not the address of a page: own\n"},
    };

    int knocks = 0;
    Haptics::lightImpact = [&] { knocks++; };
    GameConfig::SONG_DATA_URL = "configured";
    Settings::SetText("SHOP", "remote");
    for (auto& c : cases) {
        errors.clear();
        acted = 0;
        ButtonController* button = Add(c.fields);
        Tap({});
        EXPECT_EQ(acted, 1) << c.fields;
        EXPECT_EQ(errors, c.errors) << c.fields;
        button->object->DestroyNow();
        Step(30); // so long that the next tap makes no double tap
    }
    EXPECT_EQ(knocks, 0);
    Add(R"({ "soundName": "", "isVibrate": true })")->HandleClick();
    EXPECT_EQ(knocks, 1);
}

TEST_F(ButtonTest, SinksUnderTheFinger) {
    ButtonController* button = Add(R"({ "soundName": "", "pressDepth": 6 })");
    SceneObject* label = button->object->Find("Label");
    Press({});
    EXPECT_EQ(label->at.y, -6);
    // The button is 100 wide, so 300 is off it: the label rises, and sinks again when the finger
    // comes back.
    Touched(Touch::MOVED, {300, 0});
    Step();
    EXPECT_EQ(label->at.y, 0);
    Touched(Touch::MOVED, {});
    Step();
    EXPECT_EQ(label->at.y, -6);
    // Switched off under the finger, the button must not come back sunk.
    button->object->SetActive(false);
    EXPECT_EQ(label->at.y, 0);
}

TEST_F(ButtonTest, BlinksBeforeItActs) {
    static constexpr char BLINKING[] = R"({ "soundName": "", "isBlinking": true })";
    auto step = [](double seconds) { Step(int(seconds * 100 + 0.5), 100); };
    ButtonController *first = Add(BLINKING), *second = Add(BLINKING, {200, 0});
    SceneObject *label = first->object->Find("Label"), *badge = first->object->Find("Badge");
    first->HandleClick();
    std::string shown; // what is shown in the middle of each tenth of a second
    // Half a tenth first, so that the looks fall between the changes, at 0.05, 0.15 and so on.
    step(0.05);
    for (int i = 0; i < 7; i++) {
        shown += label->IsActive() ? '+' : '-';
        EXPECT_FALSE(badge->IsActive());
        if (i == 2) second->HandleClick(); // dropped: one at a time
        if (i == 3) first->object->SetActive(false);
        step(0.1);
    }
    // Hidden and shown take turns until the button is switched off after the fourth look; then its
    // label is hidden with it. The action still runs, between 0.75 and 0.8 seconds after the
    // click, and the button is active again by then.
    EXPECT_EQ(shown, "-+-+---");
    EXPECT_EQ(acted, 0);
    step(0.05);
    EXPECT_EQ(acted, 1);
    EXPECT_TRUE(label->IsActive() && !badge->IsActive());

    second->HandleClick(); // the button is destroyed after the click, as with its scene
    second->object->DestroyNow();
    step(0.2);
    // The flag has to fall even though the button is gone, or the clicks of other blinking buttons
    // would be dropped.
    EXPECT_FALSE(GameStatic::IsButtonBlinking);
    step(1);
    EXPECT_EQ(acted, 1);
}

TEST_F(ButtonTest, PlainButtonsHaveTheirSounds) {
    Spawn(R"({ "name": "s", "Button": {}, "ButtonSound": { "buttonType": "se_bt_cancel" } })")->SetParent(canvas);
    Step();
    AudioClip::Forget(); // another test may have loaded the game's own sound
    canvas->GetBelow<Button>()->Click();
    EXPECT_EQ(errors, "AudioClip \"Audio/se_bt_cancel\": there is no such sound\n");
}

TEST_F(ButtonTest, AHintIsGoneForGoodOnceItHasBeenPressed) {
    auto add = [this] {
        SceneObject* hint = Spawn(R"({ "name": "NewMode", "OneTimeClick": {} })");
        Step();
        return hint;
    };
    SceneObject *hint = add(), *twin = add(); // without a key, the object's name is used
    // The press is remembered under the name, so a hint made later hides at its first step, while
    // the twin that was there already stays.
    hint->Get<OneTimeClick>()->Click();
    EXPECT_FALSE(hint->IsActive());
    EXPECT_TRUE(twin->IsActive());
    EXPECT_FALSE(add()->IsActive());
}
