/*
 * Drives four waiting screens through start, progress and end, and checks after a given number of
 * steps what a player would see. A canvas is written before its Instance is asked for, and the
 * JSON binds the screen's fields to child objects by their paths. Endings take several steps, so
 * the tests look during and after them, and start a new wait while the old one is still closing.
 * Some set Time::scale to 0, since a screen must also work while the game stands still.
 */
#include "core/ui/LoadingText.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/ui/MenuTest.h"
#include "flow/loading/AlphaLoading.h"
#include "flow/loading/SceneLoading.h"
#include "flow/loading/SceneLoadingIcon.h"
#include "flow/loading/SmallLoadingUI.h"
#include <set>

class LoadingTest : public MenuTest {};

class SceneLoadingTest : public LoadingTest {
protected:
    SceneLoadingTest() {
        Write("SceneLoadingCanvas.json",
              R"({ "SceneLoading": { "loadingText": "Content/Text", "waitText": "Content/Line", "bg": "Bg", "content": "Content",
            "btnSkip": "Content/Skip", "btnBack": "Content/Back", "loadingImage": "Content/Picture" }, "children": [
            { "name": "Bg" },
            { "name": "Content", "children": [{ "name": "Text", "Text": {} }, { "name": "Line", "Text": {} },
                { "name": "Picture", "Image": {} }, { "name": "Skip", "active": false }, { "name": "Back", "active": false }] }] })");
        loading = SceneLoading::Instance();
    }

    // Needs both parts, so a false result may still leave one of them on the screen; where both
    // must be gone, some tests ask for each of them.
    bool IsShown() const { return loading->bg->IsActive() && loading->content->IsActive(); }

    const std::string& Seen() const { return loading->loadingText->text; }

    const std::string& Said() const { return loading->waitText->text; }

    SceneLoading* loading;
};

TEST_F(SceneLoadingTest, ThePercentageCreepsUpAndWaitsForTheEnd) {
    EXPECT_TRUE(IsShown()) << "the game's start is the first wait";
    EXPECT_EQ(Seen(), "0%");
    int last = 0;
    for (int i = 0; i < 1000; i++) {
        Step();
        int percent = std::stoi(Seen());
        EXPECT_TRUE(percent >= last && percent <= last + 5) << last << " to " << percent;
        last = percent;
    }
    EXPECT_EQ(last, 99);
    // An ending that counted scaled time would now never finish.
    Time::scale = 0; // the scene before has left its time standing still
    loading->EndLoading();
    Step(2);
    EXPECT_EQ(Seen(), "100%");
    EXPECT_TRUE(IsShown());
    Step(12);
    EXPECT_FALSE(loading->bg->IsActive() || loading->content->IsActive());
}

TEST_F(SceneLoadingTest, AStartSoonAfterAnEndHolds) {
    loading->ShowCustomLoadingTextWithSkipButton("Loading Song Data", {}, false);
    loading->EndLoading();
    // The end is still running after six steps. The new start has to call it off, or the screen
    // would vanish during the next 30.
    Step(6);
    loading->StartLoading();
    EXPECT_FALSE(loading->btnSkip->IsActive());
    Step(30);
    EXPECT_TRUE(IsShown());
    loading->EndLoading();
    loading->EndLoading();
    Step(30);
    EXPECT_FALSE(IsShown());
}

TEST_F(SceneLoadingTest, ThePercentageNeverFalls) {
    int last = 0;
    auto step = [&] {
        Step(20);
        int percent = std::stoi(Seen());
        EXPECT_GE(percent, last);
        last = percent;
    };
    loading->StartLoading("the stage");
    step();
    // A download's part falls with another server, and when unpacking begins.
    for (float part : {0.f, 0.6f, 0.2f, 0.7f, 1.f, 0.1f}) {
        // A part that falls, such as from 0.6 to 0.2, must not lower the number. A part of 1 can't
        // show 100 either, since the number never falls and is still 99 at the end.
        LoadingText::onShow.Raise("a download", part);
        step();
        if (part == 0.7f) EXPECT_EQ(last, 70) << "what is measured doesn't creep on";
    }
    loading->StartLoading("the next stage"); // another loading begins while the screen is still there
    step();
    EXPECT_EQ(last, 99);
    loading->EndLoading();
    Step(2);
    EXPECT_EQ(Seen(), "100%");
}

TEST_F(SceneLoadingTest, ALongWaitSaysWhatItIsForAndHasAWayBack) {
    loading->StartLoading("the stage");
    // The line and the way back appear between step 170 and step 190 of a wait.
    Step(170);
    EXPECT_NE(Said(), "the stage");
    EXPECT_FALSE(loading->btnBack->IsActive());
    Step(20);
    EXPECT_EQ(Said(), "the stage");
    EXPECT_TRUE(loading->btnBack->IsActive());
    loading->ShowCustomLoadingTextWithSkipButton("the songs", {}, true);
    Step(200);
    EXPECT_EQ(Said(), "the songs");
    EXPECT_FALSE(loading->btnBack->IsActive()) << "the skip button already leads back";
    loading->GoBack();
    Step(30);
    EXPECT_FALSE(IsShown());
}

TEST_F(SceneLoadingTest, ATextStandsBesideThePercentageUntilTheNextStart) {
    int skipped = 0;
    auto skip = [&] { skipped++; };
    loading->ShowCustomLoadingTextWithSkipButton("Loading Song Data", skip, false);
    Step(5);
    EXPECT_EQ(Said(), "Loading Song Data");
    EXPECT_TRUE(loading->btnSkip->IsActive());
    // With false as the last argument a click calls skip but keeps the screen, and with true it
    // also closes it. Two clicks and one make the three calls counted below.
    for (int i = 0; i < 2; i++) loading->OnClickSkip(); // the player may have said no at first
    Step(30);
    EXPECT_TRUE(IsShown());
    loading->ShowCustomLoadingTextWithSkipButton("Loading Song Data", skip, true);
    loading->OnClickSkip();
    Step(30);
    EXPECT_EQ(skipped, 3);
    EXPECT_FALSE(IsShown() || loading->btnSkip->IsActive());
    // This start comes after the screen has gone, so it begins again at 0%, unlike one that comes
    // while the screen is still there.
    loading->StartLoading();
    EXPECT_EQ(Seen(), "0%");
    EXPECT_NE(Said(), "Loading Song Data");
    Step(100);
    EXPECT_GT(std::stoi(Seen()), 0);
}

TEST_F(SceneLoadingTest, TheLastPictureOnlyStandsBy) {
    auto picture = [] { return std::make_shared<Sprite>(); };
    loading->loadingSprites = {picture(), picture(), picture()};
    std::set<Asset<Sprite>> seen;
    // Fifty starts have to show both of the first two pictures and never the third. A lone picture
    // is also the last one, but is shown since there is no other.
    for (int i = 0; i < 50; i++) loading->StartLoading(), seen.insert(loading->loadingImage->sprite);
    EXPECT_EQ(seen, (std::set<Asset<Sprite>>{loading->loadingSprites[0], loading->loadingSprites[1]}));
    loading->loadingSprites = {picture()};
    loading->StartLoading();
    EXPECT_EQ(loading->loadingImage->sprite, loading->loadingSprites[0]);
}

TEST_F(LoadingTest, AnAdsScreenFadesAndGoesWithItsEnd) {
    Write("AlphaLoadingCanvas.json", R"({ "AlphaLoading": { "loadingText": "Bg/Text", "bg": "Bg" }, "children": [
        { "name": "Bg", "Image": {}, "children": [{ "name": "Text", "Text": {} }] }] })");
    // A Ref turns false once the screen is destroyed, which later checks rely on.
    Ref<AlphaLoading> loading = AlphaLoading::Instance();
    auto alpha = [&] { return loading->bg->colour.a; };
    EXPECT_EQ(alpha(), 0);
    loading->StartLoading(0.5f);
    Step(40);
    EXPECT_EQ(alpha(), 1);
    EXPECT_EQ(loading->loadingText->colour.a, 1);
    loading->EndLoading(0.5f);
    Step(15);
    EXPECT_TRUE(alpha() > 0 && alpha() < 1);
    // This start has to call off the running end, or the screen would be gone before the 60 steps
    // below are over.
    loading->StartLoading(0.1f); // the next ad begins before the screen has gone
    EXPECT_EQ(loading->loadingPercent.value, 0);
    Step(60);
    EXPECT_EQ(alpha(), 1);

    Time::scale = 0;
    // While time stands still the screen goes at once, without a fade, and the next Instance is a
    // new one that starts at 0%.
    loading->EndLoading(0.5f);
    EXPECT_FALSE(loading);
    loading = AlphaLoading::Instance();
    EXPECT_EQ(loading->loadingText->text, "0%");
    // Without an EndLoading the screen removes itself, here between step 58 and step 93.
    loading->maxTimeDestroy = 1;
    Time::scale = 1;
    loading->StartLoading(0);
    Step(58);
    EXPECT_TRUE(loading);
    Step(35);
    EXPECT_FALSE(loading);
}

TEST_F(LoadingTest, IconsCoverTheScreenAndGoAgain) {
    Write("SceneLoadingCanvasIcon.json", R"({ "SceneLoadingIcon": { "bg": "Bg", "content": "Content", "scaleTo": 2,
        "loadingImage": ["Content/A", "Content/B", "Content/C", "Content/D"] }, "children": [
        { "name": "Bg", "active": false },
        { "name": "Content", "active": false, "children": [{ "name": "A", "Image": {} }, { "name": "B", "Image": {} },
            { "name": "C", "Image": {} }, { "name": "D", "Image": {} }] }] })");
    SceneLoadingIcon* loading = SceneLoadingIcon::Instance();
    loading->loadingSprites = {std::make_shared<Sprite>(), std::make_shared<Sprite>()};
    auto count = [&](float scale) {
        int icons = 0;
        // Counts the icons that have reached exactly this scale; those still growing or shrinking
        // are left out.
        for (auto& icon : loading->loadingImage) icons += icon->IsActive() && icon->object->scale.x == scale;
        return icons;
    };
    loading->EndLoading(); // a scene's start ends it in any case
    EXPECT_FALSE(loading->bg->IsActive());
    Time::scale = 0;
    loading->StartLoading();
    Step(7);
    EXPECT_EQ(count(2), 2) << "the icons come one after another";
    Step(12);
    EXPECT_EQ(count(2), 4);
    EXPECT_EQ(loading->loadingImage[0]->sprite, loading->loadingSprites[0]);
    // A click takes one icon away from its full size, which leaves three of the four five steps
    // later.
    loading->OnClick();
    Step(5);
    EXPECT_EQ(count(2), 3);
    loading->EndLoading();
    Step(6);
    EXPECT_TRUE(loading->bg->IsActive());
    Step(12);
    EXPECT_FALSE(loading->bg->IsActive() || loading->content->IsActive());
    EXPECT_EQ(errors, "");
}

TEST_F(LoadingTest, TheSmallSignMayHaveABackground) {
    Write("SmallLoadingCanvas.json", R"({ "SmallLoadingUI": { "bg": "Bg" }, "children": [{ "name": "Bg" }] })");
    SmallLoadingUI* loading = SmallLoadingUI::Instance();
    loading->ShowLoading();
    EXPECT_TRUE(loading->bg->IsActive());
    loading->ShowLoading(false);
    EXPECT_FALSE(loading->bg->IsActive());
    // Hiding switches the object off without destroying it, so Instance gives the same one again.
    loading->HideLoading();
    EXPECT_EQ(SmallLoadingUI::Instance(), loading);
    EXPECT_FALSE(loading->IsActive());
}
