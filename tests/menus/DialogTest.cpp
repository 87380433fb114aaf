/*
 * Checks how a conversation is read from text and how it is played in its box. The parser is
 * tested on bare strings; the fixture spawns a conversation, keeps the newest in `dialog` and
 * counts in `ends` how often one has reported its end. Time passes through Wait, and Shown tells
 * who is speaking and how much of the line is written. The last test walks through the
 * conversations in the content folder and looks for missing speakers, faces, sounds, box states
 * and translations.
 */
#include "menus/story/Dialog.h"
#include "core/storage/InUseSlot.h"
#include "core/text/Language.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "core/util/SoundPool.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/sound/Sound.h"
#include "menus/HomeTest.h"
#include <algorithm>

TEST(DialogScript, IsJsonOrALineForEachThingThatIsSaid) {
    // Colons part speaker, face and text, and later ones stay in the text, as in "Hi: there". The
    // first character is dropped whatever it is, so "Hello" becomes a speaker "ello" who says
    // nothing.
    struct {
        const char* text;
        const char* said; // speaker, expression and text of each line
        bool isWhole = true;
    } const cases[] = {
        {":bf:happy:Hello\n:rival:angry:Hi: there", "bf/happy/Hello rival/angry/Hi: there"},
        {":bf:Hello\r\n\n  \n:rival:angry:Hi", "bf//Hello rival//angry:Hi"}, // one without room for a face: none has one
        {"::\n:a:", "a//"},
        {"Hello", "ello//"},
        {"\n \n", "", false},
        {"", "", false},
        {R"({ "dialogue": [{ "portrait": "owl", "expression": "Calm", "text": "Hu: hu" }, {}] })", "owl/Calm/Hu: hu //"},
        {R"({ "dialogue": [{ "portrait": ["owl"], "text": "Hu" }] })", "//Hu", false}, // the rest counts
        {R"({ "dialogue": )", "", false},
        {"{}", "", false},
    };

    // Lines and result are checked apart, since a script may fail and still give lines: a portrait
    // that is a list stays empty, yet its text "Hu" is kept.
    for (auto& c : cases) {
        DialogScript script;
        Result result = DialogScript::Parse(c.text, script);
        std::string said;
        for (auto& line : script.dialogue)
            said += Join(said.empty() ? "" : " ", line.portrait, "/", line.expression, "/", line.text);
        EXPECT_EQ(said, c.said) << c.text;
        EXPECT_EQ(bool(result), c.isWhole) << c.text << ": " << result.error;
    }
}

class DialogTest : public HomeTest {
protected:
    // The callback given to Load holds `this`, so it must not be called once `ends` is gone. The
    // destructor's body still runs before the members are destroyed.
    ~DialogTest() override {
        Open("Home"); // conversations end while this can still be counted
    }

    // An empty path leaves the conversation unloaded, so that a test can set its scripts first and
    // then call Load itself. Earlier conversations are not removed; `dialog` just moves on to the
    // newest.
    Dialog& Make(const std::string& path = "maps/bin-lid-shuffleDialogue") {
        SceneObject* made = Resources::Spawn("maps/Conversation");
        made->Get<Canvas>()->sortingOrder = 1; // above the start screen
        dialog = made->Get<Dialog>();
        if (!path.empty()) dialog->Load(path, [this] { ends++; });
        return *dialog;
    }

    // The limit of 0.01 swallows rounding errors: 0.2 seconds are four steps, even if a tiny
    // remainder is left after the fourth.
    static void Wait(double seconds) {
        for (; seconds > 0.01; seconds -= 0.05) Engine::Step(0.05);
    }

    // A negative shownCharacters stands for the whole text. The names of active speakers run
    // together, so a second one left standing would show.
    std::string Shown() const {
        std::string speakers;
        for (auto& speaker : dialog->listCustomPlayer)
            if (speaker->IsActive()) speakers += speaker->name;
        const Text& text = *dialog->dialogText;
        return Join(speakers, ": ",
                    text.shownCharacters < 0 ? text.text : text.text.substr(0, std::size_t(text.shownCharacters)));
    }

    static bool IsHeard() {
        return std::ranges::any_of(SoundEffects::Pool().object->GetAllBelow<AudioSource>(), &AudioSource::IsPlaying);
    }

    Ref<Dialog> dialog;
    int ends = 0;
};

TEST_F(DialogTest, ATouchHurriesALineAndTheNextOneLeadsOn) {
    std::string error;
    Sound::Open(true, error);
    Dialog& talk = Make();
    // Eleven steps of 0.05 seconds write eleven characters, "Are those d".
    Wait(0.55);
    EXPECT_EQ(Shown(), "bf: Are those d");
    const Animator& face = *talk.GetCurrentPlayer()->Get<Animator>();
    EXPECT_EQ(face.State(), "Amazed");
    EXPECT_TRUE(face.IsActive());
    EXPECT_TRUE(IsHeard());
    EXPECT_FALSE(talk.more->IsActive());
    // The first touch completes the line and stops the face; it takes another to lead on.
    Tap(*talk.dialogText->object);
    EXPECT_EQ(Shown(), "bf: Are those dustbins?");
    EXPECT_TRUE(talk.more->IsActive());
    EXPECT_FALSE(face.IsActive());
    Wait(5);
    EXPECT_EQ(Shown(), "bf: Are those dustbins?") << "the conversation leaves time to read";
    EXPECT_FALSE(IsHeard());
    Tap(*talk.more->Find("Arrow"));
    Wait(5);
    EXPECT_EQ(Shown(), "badger: Instruments! The left one is a B flat.");
    // The second line is complete by now, so touches one and three lead on while two and four
    // complete what has begun. That ends on the last line, written out but not yet left.
    for (int touches = 0; touches < 4; touches++) Tap(*talk.animBoxState->object);
    EXPECT_EQ(Shown(), "badger: Is full of fish.") << "the last line can be read too";
    EXPECT_EQ(ends, 0);
    Tap(*talk.GetCurrentPlayer());
    EXPECT_FALSE(talk.object->IsActive());
    // A click that comes after the end must not report it a second time.
    talk.OnBoxClick();
    EXPECT_EQ(ends, 1);
    Sound::Close();
}

TEST_F(DialogTest, ThePlayersSingerStandsBesideTheFox) {
    // The singer is stored before Make, so that the conversation finds him when it begins. Each
    // pass looks at its own new conversation.
    for (auto [singer, friends] : {std::pair("default-bf", 0u), {"otter", 1u}, {"badger", 0u}}) { // the badger speaks himself
        Settings::SetText(InUseSlot::BOYFRIEND.Key(), singer);
        Make();
        Wait(1);
        EXPECT_EQ(dialog->object->Find("SafeArea/Speakers/bf/Friend")->Children().size(), friends) << singer;
    }
}

TEST_F(DialogTest, EndsOnceHoweverItIsLeft) {
    // Skipping, hiding and destroying must each report the end. After the last of them `dialog` no
    // longer exists, so the loop reads nothing but `ends`.
    for (auto leave :
         std::vector<std::function<void(Dialog&)>>{[](Dialog& d) { d.OnSkip(); }, [](Dialog& d) { d.object->SetActive(false); },
                                                   [](Dialog& d) { d.object->DestroyNow(); }}) {
        ends = 0;
        leave(Make());
        Wait(0.2);
        EXPECT_EQ(ends, 1);
    }
    // `ends` is still 1 from the last pass. A conversation without lines closes inside Load and
    // reports its end as well, which makes 2.
    EXPECT_FALSE(Make("maps/nobody-says-anything").object->IsActive());
    EXPECT_EQ(ends, 2);
}

TEST_F(DialogTest, TheScriptFollowsTheLanguage) {
    auto script = [](const char* text) {
        auto made = std::make_shared<DialogScript>();
        EXPECT_TRUE(DialogScript::Parse(text, *made));
        return made;
    };
    Language::SetCurrent(0);
    // The comma makes sure that Make has run before Shown reads the new conversation.
    EXPECT_EQ((Make(), Shown().substr(0, 4)), "bf: ");
    EXPECT_EQ(dialog->dialogText->text, "Sind das Mülltonnen?");
    // With both set, the script from the language list wins over dialogTextAsset: "Hallo", not
    // "Hello".
    Make("").listDialogTextAsset = {script(":owl:Hallo")};
    dialog->dialogTextAsset = script(":owl:Hello\n:owl:Bye");
    dialog->Load("", {});
    EXPECT_EQ(dialog->dialogText->text, "Hallo");

    Make("").dialogTextAsset = script(":owl:Hello\n:owl:Bye");
    dialog->isRandomText = true;
    dialog->Load("", {});
    // The first click completes the line and the second leads on. With two lines in the script,
    // the box would still be open if it went through them in order.
    dialog->OnBoxClick();
    dialog->OnBoxClick();
    EXPECT_FALSE(dialog->object->IsActive()) << "a random dialogue says only one of its lines";
    // The language is shared by all tests, so it is put back.
    Language::SetCurrent(Language::ENGLISH);
}

// Our own conversations, in all languages: each line has somebody who says it, with his face and voice, and room in the box.
TEST_F(DialogTest, EveryLineOfTheGameCanBeSaid) {
    int lines = 0;
    // This conversation gets no script; it only lends its speakers, sounds and text box for
    // measuring.
    Text& box = *Make("").dialogText;
    dialog->object->SetActive(true);
    for (auto& entry : std::filesystem::directory_iterator(CONTENT_FOLDER "/maps")) {
        std::string path = "maps/" + entry.path().stem().string();
        if (!path.ends_with("Dialogue") && !path.ends_with("Farewell")) continue;
        auto script = Resources::Load<DialogScript>(path);
        for (const DialogLine& line : script->dialogue) {
            SCOPED_TRACE(Join(path, ": ", line.text));
            lines++;
            SceneObject* speaker = dialog->object->Find("SafeArea/Speakers/" + line.portrait);
            // Must stop the test here, because the next line uses the speaker.
            ASSERT_TRUE(speaker);
            EXPECT_GE(speaker->Get<Animator>()->controller->Find(line.expression), 0);
            EXPECT_TRUE(dialog->GetSound(line.sound));
            EXPECT_TRUE(dialog->animBoxState->HasParameter(line.boxState + "-open"));
            EXPECT_TRUE(dialog->animBoxState->HasParameter(line.boxState));
            for (auto& language : GameConfig::LANGUAGES_CODE) {
                box.text = TextTranslator::Instance()->GetText(line.text, language);
                EXPECT_NE(box.text, "") << language;
                // The text is set in the real box, so its height after wrapping is compared with
                // the room there is.
                EXPECT_LE(box.WrittenSize().y, box.object->RectSize().y) << box.text;
            }
        }
    }
    // Without this the test would pass unnoticed if the folder or the endings of the names changed
    // and no line were checked.
    EXPECT_GT(lines, 30);
}
