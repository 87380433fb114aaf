/*
 * Plays through the screens around a player's profile: the question for a name, the choice of a
 * face, points that wait for a name, and the figures of another player. Input goes in as scripts,
 * typed text and picked files, and the results are read from the stored profile and from the
 * objects in the scene. Where a backend is needed, a test puts its own function into
 * HttpRequest::builtIn. It stops the requests and clears that function at the end, because the
 * hook is static and would reach into the next test.
 */
#include "core/storage/ProfileStorage.h"
#include "core/ui/Sheet.h"
#include "engine/net/HttpRequest.h"
#include "engine/platform/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/video/SquarePicture.h"
#include "match/DataTransaction.h"
#include "menus/HomeTest.h"
#include "menus/boards/SongPPRankingController.h"
#include "menus/profile/PlayerFace.h"
#include "menus/profile/PlayerNamePopup.h"
#include "menus/profile/PlayerStatisticsUI.h"
#include "menus/profile/SelectPlayerAvatarPopup.h"
#include "online/profile/CustomAvatars.h"
#include "songs/SongSeries.h"
#include <atomic>

class ProfileScreensTest : public HomeTest {
protected:
    ProfileScreensTest() { Open("ModeSelect5"); }

    // MakePicture points this variable at the test's own folder, and the environment belongs to
    // the whole process, so it is unset even when a test fails.
    ~ProfileScreensTest() override { unsetenv("XDG_CONFIG_HOME"); }

    static PlayerNamePopup& Question() { return *Scenes::Find<PlayerNamePopup>(); }

    // Expects the question to be open or opening. After saving it waits half a second, so the
    // caller sees whether the question has closed or has stayed because of a refused name.
    static void Answer(const std::string& name) {
        Step(30);
        Question().nameField->SetValue(""); // clears the name that is already there
        Input::PutText(name);
        Step(2);
        Follow("tap PlayerNamePopup/Panel/Save");
        Step(30);
    }

    // A JPEG in the folder of pictures.
    std::string MakePicture(const char* name) {
        // 300 by 300 pixels of four bytes, each of them 200: an even, light picture.
        SquarePicture picture{300, Texture::Pixels(300 * 300 * 4, 200)};
        std::filesystem::create_directories(folder / "pictures");
        std::ofstream(folder / "user-dirs.dirs") << "XDG_PICTURES_DIR=\"" << (folder / "pictures") << "\"\n";
        setenv("XDG_CONFIG_HOME", folder.path.c_str(), 1);
        std::string file = folder / Join("pictures/", name);
        // The stream is a temporary and closes at the end of the statement, so the picture is
        // complete on disk before its path is returned.
        std::ofstream(file) << picture.ToJpeg(1 << 20);
        return file;
    }
};

TEST_F(ProfileScreensTest, APlayerNamesHimselfOnTheQuestion) {
    std::string answers;
    // The running routine reaches its captures through the lambda, so both the lambda and the
    // string have to be locals that outlive it. The string keeps the answers in their order.
    auto ask = [&]() -> Routine { answers += co_await PlayerNamePopup::AskName() ? "yes " : "no "; };
    level->StartRoutine(ask());
    // The exclamation mark doesn't count as a letter, which leaves two of the four that are
    // needed.
    Answer("Ab!");
    EXPECT_TRUE(Question().IsActive()) << "the name is too short";
    EXPECT_EQ(answers, "");
    // Leaving the question is an answer too: the waiting routine gets false instead of hanging.
    Question().Get<Sheet>()->GoBack();
    Step(30);
    EXPECT_EQ(answers, "no ");
    level->StartRoutine(ask());
    Answer("      ");
    EXPECT_TRUE(Question().IsActive()) << "nobody could read a name of spaces";
    Answer("anonymous");
    EXPECT_TRUE(Question().IsActive()) << "nobody would know the player by this name";
    // The underscore, the hyphen, the accented letter and the exclamation mark fall out, which
    // leaves "Maja the 1st of all". Cut to 15 characters, spaces included, it becomes "Maja the
    // 1st of".
    Answer("_Ma-ja\xc3\xa9 the 1st of all!");
    EXPECT_EQ(ProfileStorage::GetPlayerName(), "Maja the 1st of");
    EXPECT_NE(Toasts().find("4 to 15 letters (A to Z) or digits"), std::string::npos)
        << "the player is told which letters a name can have";
    // A name exists now, so the routine finishes inside StartRoutine and the check below needs no
    // frame in between.
    level->StartRoutine(ask());
    EXPECT_EQ(answers, "no yes yes ") << "nothing is asked any more";
}

TEST_F(ProfileScreensTest, AFaceIsChosenFromTheCastOrFromHisPictures) {
    // Made before the page opens, so that the gallery has a picture to show.
    std::string file = MakePicture("me.jpg");
    Tap("Player");
    Follow("tap Page/Panel/Face/Change\ntap List/Cell\nwait Gallery/Panel/List/Cell\n+0.5 tap Gallery/Panel/List/Cell\n+1 wait "
           "Faces");
    std::string own = ProfileStorage::GetAvatarId();
    EXPECT_TRUE(CustomAvatars::IsOne(own)) << own;
    auto& faces = *Scenes::Find<SelectPlayerAvatarPopup>();
    // The picture just taken stands at index 1, ahead of the face chosen at index 3 below.
    EXPECT_EQ(faces.items[1].id, own);
    // Each word must single out one face, whether it matches a name or something else known about
    // the face.
    for (const char* fact : {"KASIMIR", "lanterns", "market-1"}) { // the last one is a week of a mod
        faces.searchInputField->SetValue(fact);
        EXPECT_EQ(faces.items.size(), 1u) << fact;
    }
    faces.searchInputField->SetValue("");
    faces.OnChosen(faces.items[3]);
    EXPECT_EQ(ProfileStorage::GetAvatarId(), faces.items[3].id);
    Step(30);

    // A path without a file must neither change the face nor get in the way of the pick that
    // follows.
    Input::PutFile("/no/such/file.png");
    Step(30);
    Input::PutFile(file);
    Follow("+1 wait Faces");
    // The same picture leads to the same id as before, so picking it twice replaces nothing and
    // adds no second copy.
    EXPECT_EQ(ProfileStorage::GetAvatarId(), own);
    EXPECT_EQ(CustomAvatars::All().size(), 1u) << "the same picture is kept once";

    // The row is copied into the function, as requests come long after this statement. It answers
    // every request alike with one entry under this device's id.
    HttpRequest::builtIn = [row = Join(Device::Id(), "_Maja_")](const BuiltInRequest&) {
        return BuiltInAnswer{200, Join(R"({"success": true, "board": [{"playerId": ")", row, R"(", "score": 9}]})")};
    };
    ProfileStorage::SetPlayerName("Maja");
    Open("ModeSelect5");
    Follow("tap Ranking\ntap \"Maja\"\nwait PlayerSongs/Panel/Head/Face");
    Step(30);
    EXPECT_TRUE(Scenes::Root()->GetBelow<SongPPRankingController>()->avatar->photo->IsActive())
        << "the list of the player's songs shows the player's face";
    HttpRequest::Stop();
    HttpRequest::builtIn = nullptr;
}

TEST_F(ProfileScreensTest, PointsWaitForAName) {
    SongSeries::ins->StartGame(GameMode::FreePlay, "rooftop-relay");
    DataTransaction::Instance()->InitDataForTestCase();
    // Set after the initialisation, which fills the transaction with its test values.
    DataTransaction::Instance()->offeredPP = 43;
    Open("GameResult");
    Follow("wait PlayerNamePopup");
    Answer("Maja");
    // The offered points reach the player's total only after the result has asked for a name and
    // got one.
    EXPECT_EQ(DataTransaction::Instance()->playerPP, 43);
}

TEST_F(ProfileScreensTest, AnotherPlayersFiguresComeOnceTheyCanBeHad) {
    auto open = [] {
        PlayerStatisticsUI::Open("mina", "Mina", "");
        Step(30);
        return Scenes::Find<PlayerStatisticsUI>();
    };
    PlayerStatisticsUI& shown = *open(); // without a backend
    EXPECT_TRUE(shown.offline->IsActive());
    EXPECT_EQ(shown.totalPPTxt->text, "???");

    HttpRequest::builtIn = [](const BuiltInRequest&) { return BuiltInAnswer{401}; };
    // Six seconds are enough for the open panel to ask again by itself; nobody touches it here.
    Step(6 * 60);
    EXPECT_TRUE(shown.refused->IsActive() && !shown.offline->IsActive());

    // Atomic, since the answering function may run on another thread than the one that reads the
    // count.
    std::atomic<int> asked = 0;
    HttpRequest::builtIn = [&asked](const BuiltInRequest&) {
        asked++;
        // Only the total is in this answer, so the best song's figure must keep its question marks
        // instead of turning into zero.
        return BuiltInAnswer{200, R"({ "board": [{ "playerId": "TotalPP_", "score": 520 }] })"};
    };
    Step(6 * 60);
    EXPECT_FALSE(shown.refused->IsActive() || shown.offline->IsActive());
    EXPECT_EQ(shown.totalPPTxt->text, "520");
    EXPECT_EQ(shown.maxPPOfSongTxt->text, "???");
    shown.Get<Sheet>()->Close();
    Step(30);
    open();
    // Opening the same player again is served from the figures already fetched, so the count stays
    // at one.
    EXPECT_EQ(asked, 1) << "the figures are kept";
    // The answering function refers to a local counter, so requests are stopped and the function
    // removed before that counter goes out of scope.
    HttpRequest::Stop();
    HttpRequest::builtIn = nullptr;
}
