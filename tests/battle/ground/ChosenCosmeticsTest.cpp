/*
 * Stores the player's chosen cosmetics in the settings, opens songs on stages written by the test
 * and checks that the chosen things are drawn. What is drawn is told by the folder its picture
 * comes from: Drawing finds that folder, Seen gathers the folders over some seconds into one text,
 * and CHOSEN is the text that the choices of ChooseAll must give. Choices are read while a song is
 * opened, so they have to be stored before.
 */
#include "battle/display/GameUI.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/ground/StageLoaderTest.h"
#include "battle/notes/TapAreaController.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "stage/MapData.h"
#include "stage/cosmetics/CustomObjectCacheManager.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include "stage/cosmetics/TouchEffect.h"

class ChosenCosmeticsTest : public StageLoaderTest {
protected:
    static void Choose(CosmeticKind kind, const std::string& id) { Settings::SetText(SelectedCosmetics::SlotOf(kind).Key(), id); }

    // CHOSEN spells out what these five choices lead to, so the two have to be changed together.
    static void ChooseAll() {
        Choose(CosmeticKind::NoteTheme, "planes");
        Choose(CosmeticKind::HealthBar, "tug");
        Choose(CosmeticKind::TouchEffect, "ripples");
        Choose(CosmeticKind::ComboText, "neon");
        Choose(CosmeticKind::CountDown, "traffic");
    }

    static std::string Drawing(const Ref<Graphic>& part) { // the folder of its picture
        // A missing part, renderer or sprite gives "none", so a gap shows up in the compared text
        // and doesn't stop the test.
        auto* picture = part ? part->Get<SpriteRenderer>() : nullptr;
        if (!picture || !picture->sprite) return "none";
        std::string path = picture->sprite->path;
        // Cuts off the last two parts of the path: a/b/c/d gives a/b. With a single slash there is
        // no second one to cut at, and the path comes back whole.
        return path.substr(0, path.rfind('/', path.rfind('/') - 1));
    }

    // What is seen in so many seconds: receptors, notes of both sides, words, splashes, bar and count-in.
    static std::string Seen(double seconds = 6) {
        auto& game = *GameController::THIS;
        // Sets hold each folder once and in order, so the text doesn't depend on how many notes
        // came or when. A second folder in a group means that something is still drawn from
        // elsewhere.
        std::set<std::string> rows, notes, words, splashes;
        for (; seconds > 0 && !DirectPlay::IsOver(); seconds -= 0.05) {
            Engine::Step(0.05);
            for (auto& row : game.rows.All()) rows.insert(Drawing(row->sNotesLayer1[0].Get()));
            for (BoxBase* note : game.notes.live) notes.insert(Drawing(note->icon.Get()));
            for (auto* word : game.object->GetAllBelow<TextScoreBonusEffect>()) words.insert(Drawing(word->gTextPerfect.Get()));
            for (auto* splash : game.object->GetAllBelow<TouchEffect>()) splashes.insert(Drawing(splash->parts[0]));
        }
        std::string all;
        for (auto* group : {&rows, &notes, &words, &splashes}) {
            for (auto& drawing : *group) all += drawing + " ";
            all += "| ";
        }
        auto& intro = game.mapData->introAsset;
        // Without an intro asset the count-in reads "usual", which differs from CHOSEN and so
        // fails the comparison.
        return Join(all, game.healthBar->object->name, " ", intro ? Drawing(intro->goSprite) : "usual");
    }

    static constexpr const char* CHOSEN = "notethemes/planes | notethemes/planes | combotexts/neon | toucheffects/ripples | "
                                          "TugOfWar countdowns/traffic";
};

TEST_F(ChosenCosmeticsTest, AreSeenOnWhateverStageThereIs) {
    ChooseAll();
    // This stage brings a thing of its own for each kind that can be chosen, so each has to be
    // replaced. The Lamp is an extra child of its receptors and has to outlive the change.
    const char* own = R"({ "MapData": { "tapArea": "Row", "shortNote": "@notes/HurtNote", "longNote": "@notes/LongNote",
        "healthBarCustom": "Bar", "textScoreBonusEffect": "Word", "introAsset": "Count",
            "tapEffect": "@notes/TouchEffect" }, "children": [
        { "name": "Row", "use": "notes/Receptors",
          "children": [{ "name": "Lamp", "SpriteRenderer": { "sprite": "notes/Hurt" } }] },
        { "name": "Bar", "use": "HealthBar" }, { "name": "Word", "use": "notes/JudgementText" },
        { "name": "Count", "use": "notes/CountIn" }] })";
    for (const char* stage : {R"({ "MapData": {} })", own}) {
        SCOPED_TRACE(stage);
        OpenOn(stage);
        Play(20);
        EXPECT_EQ(Seen(), CHOSEN);
        auto& game = *GameController::THIS;
        // Compares pointers, not text. That works because the list holds own itself.
        EXPECT_EQ(game.rows.All()[0]->object->Find("Lamp") != nullptr, stage == own) << "what stands around the receptors stays";
        EXPECT_FALSE(game.mapData->object->GetBelow<TapAreaController>(true));
        // The chosen bar must take the place of the usual one and of the stage's own, not stand
        // beside them.
        EXPECT_EQ(Scenes::Find<GameUI>()->object->GetAllBelow<HealthBar>(true).size(), 1);
        EXPECT_EQ(game.Score().missCount, 0);
        if (stage != own) continue;
        game.StartSong(game.song); // another song on a stage of the same kind
        // Loading goes on over several frames. The limit of 200 frames, 10 s of game time, keeps a
        // failed start from hanging the test.
        for (int frame = 0; frame < 200 && !(game.isLevelLoaded && game.IsPlaying()); frame++) Engine::Step(0.05);
        Play(20);
        EXPECT_EQ(Seen(), CHOSEN);
    }
}

TEST_F(ChosenCosmeticsTest, StayWhenTheSongChangesItsStageAndWithRisingNotes) {
    ChooseAll();
    // The fixture's folder has only stages that the test writes. This song needs the real ones, so
    // the real content is opened and the stage of the same name read before is dropped.
    Resources::Open(CONTENT_FOLDER);
    Resources::Unload("maps/rooftop-relay");
    Open(Bot(), "hard", 20, 50, "power-line-flight");
    // Another singer for the player is the sign that the song has changed its stage; only then is
    // it worth looking at what is seen.
    Ref<Character> first = GameController::THIS->mapData->myPlayer;
    while (first && GameController::THIS->mapData->myPlayer == first && !DirectPlay::IsOver()) Engine::Step(1. / 60);
    EXPECT_EQ(Seen(), CHOSEN);

    Load("rooftop-relay", "hard", "GameDownToUp");
    Play(20);
    EXPECT_EQ(GameController::THIS->rows.All().size(), 2);
    EXPECT_EQ(Seen(), CHOSEN);
}

// With rising notes there are two rows of receptors.
TEST_F(ChosenCosmeticsTest, AStageHasASecondRowOfItsOwnOrTwoAlikeAndThePlayersThemeWins) {
    struct {
        // The rows that the stage names, the chosen theme, and the folders of the first and second
        // row. One tapArea serves for both rows, a lone perfectArea leaves the first row as usual,
        // and a chosen theme overrides both.
        const char *rows, *chosen, *seen;
    } const cases[] = {{R"("tapArea": "Drums/Row")", "default-note", "notethemes/drums notethemes/drums"},
                       {R"("tapArea": "Drums/Row", "perfectArea": "Koi/Row")", "default-note", "notethemes/drums notethemes/koi"},
                       {R"("perfectArea": "Koi/Row")", "default-note", "notes notethemes/koi"},
                       {R"("tapArea": "Drums/Row", "perfectArea": "Koi/Row")", "planes", "notethemes/planes notethemes/planes"}};

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.rows, ", ", c.chosen));
        Choose(CosmeticKind::NoteTheme, c.chosen);
        AddContent("maps/rooftop-relay.json", Join(R"({ "MapData": { )", c.rows, R"( }, "children": [
            { "name": "Drums", "use": "notethemes/drums" }, { "name": "Koi", "use": "notethemes/koi" } ] })"));
        Resources::Unload("maps/rooftop-relay");
        // Load takes no touch source as Open does, so the bot is set by hand.
        GameController::makeTouchSource = Bot();
        Load("rooftop-relay", "hard", "GameDownToUp");
        Play(1);
        auto& game = *GameController::THIS;
        EXPECT_EQ(Join(Drawing(game.tTapArea->sNotesLayer1[0].Get()), " ", Drawing(game.tTapArea2->sNotesLayer1[0].Get())),
                  c.seen);
    }
}

// White pictures take the colour; a lane without one stays as it is drawn. Whoever has no theme of his own has no colours.
TEST_F(ChosenCosmeticsTest, LanesTakeThePlayersColours) {
    const Colour blue{0, 0, 1, 1};
    // The key is the theme's id and the lane, so only lane 1 is blue. The colour stored for
    // default-note must have no effect.
    PlayerDataKeys::SetNoteColor("planes_1", blue);
    PlayerDataKeys::SetNoteColor("default-note_1", blue);
    for (std::string theme : {"planes", "default-note"}) {
        SCOPED_TRACE(theme);
        Choose(CosmeticKind::NoteTheme, theme);
        OpenOn(R"({ "MapData": {} })");
        bool isPainted = theme == "planes";
        // Lanes and sides that were looked at. Four lanes on two sides make 8, which proves that
        // the checks in the loop met notes of each kind.
        std::set<std::pair<int, bool>> seen;
        for (double time = 20; time < 35; time += 0.2) {
            Play(time);
            for (BoxBase* note : GameController::THIS->notes.live) {
                if (note->isTriggerMissed) continue;
                bool isBlue = isPainted && note->lane == 1;
                EXPECT_EQ(note->icon->colour, isBlue ? blue : Colour());
                EXPECT_EQ(note->icon->sprite->path.find("/White") != std::string::npos, isBlue) << note->icon->sprite->path;
                seen.insert({note->lane, note->isOpponent});
            }
        }
        EXPECT_EQ(seen.size(), 8);
        auto& row = *GameController::THIS->rows.All()[0];
        // Red tells the two apart: it is 0 in the blue and 1 in an unpainted receptor.
        EXPECT_EQ(row.sNotesLayer1[1]->colour.r, isPainted ? 0 : 1);
        EXPECT_EQ(row.sNotesLayer1[2]->colour.r, 1);
        EXPECT_EQ(Resources::Template("notethemes/planes")->Find("Short")->Get<BoxBase>()->customColors.size(), 0)
            << "other battles use it too";
    }
}

TEST_F(ChosenCosmeticsTest, AreThereAtOnceWhenReadAhead) {
    ChooseAll();
    Settings::SetText(InUseSlot::OPPONENT.Key(), "heron");
    auto* cache = CustomObjectCacheManager::Instance();
    cache->PreloadAll();
    // Counts the kinds that give something when loaded. It writes through a pointer to a local of
    // the test, so it must not outlive that.
    auto read = [](int* count) -> Routine {
        for (CosmeticKind kind : COSMETIC_KINDS) *count += bool(co_await SelectedCosmetics::Instance()->LoadInUse(kind));
    };
    int count = 0;
    for (int frame = 0; frame < 1000 && count < 5; frame++) {
        Engine::Step(0.01);
        count = 0;
        // Stopped as soon as it is started, so only loads that needn't wait are counted. The count
        // reaches 5 in the first frame in which everything has been read ahead.
        cache->StartRoutine(read(&count)).Stop();
    }
    EXPECT_EQ(count, 5);
}

TEST_F(ChosenCosmeticsTest, AMissingOrWrongHealthBarLeavesTheBattleItsOwn) {
    AddContent("healthbars/Collection.json", R"({ "characterResources": [{ "id": "default-health-bar" },
        { "id": "planes", "templateFolder": "notethemes" }, { "id": "gone", "templateFolder": "healthbars" }] })");
    // Three ways to fail: "planes" leads to a template that is no health bar, "gone" is listed
    // without a template to be found, and "nobody" isn't listed.
    for (const char* id : {"planes", "gone", "nobody"}) {
        Choose(CosmeticKind::HealthBar, id);
        OpenOn(R"({ "MapData": {} })");
        EXPECT_EQ(GameController::THIS->healthBar->object->name, "HealthBar") << id;
    }
    EXPECT_NE(TakeErrors().find("expected a HealthBar"), std::string::npos);
}
