/*
 * Tests how a Character turns calls for notes, misses and beats into clips, colours and places.
 * Sing builds a small stage with a ticking beat and a singer of two parts, whose controller lacks
 * some poses on purpose; Pose and Light then tell what is seen. Later tests exchange the looks of
 * the real singers and use MapData, which chooses who sings a note and supplies the shadow for
 * notes struck together. Steps without a given length take 0.1 s, so ten of them make a beat at
 * the stage's tempo.
 */
#include "stage/cast/Character.h"
#include "engine/EngineTest.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "stage/BPMTick.h"
#include "stage/MapData.h"

class CharacterTest : public EngineTest {
protected:
    // A singer of two parts. It has a pose of its own for lane 5, but none for 6.
    Character* Sing(const std::string& character, const std::string& moreStates = "") {
        // Extra states are pasted into the list of states and extra fields into the Character, so
        // both texts have to begin with a comma. "Hey there" is the one clip here that names a
        // follower.
        Write("singer.anim", R"({ "start": "Idle", "states": { "Idle": { "length": 2, "loops": true, "speed": "IdleSpeed" },
            "Sing0": {}, "Sing1": {}, "Sing2": {}, "Sing3": {}, "Sing5": {}, "MissNote0": {}, "MissNote2": {},
            "SingLongStart0": { "length": 9 }, "SingLongStart3": {}, "Hey there": { "length": 0.5, "then": "Idle" })" +
                                 moreStates + "} }");
        stage = Spawn(
            R"({ "BPMTick": { "bpm": 60 }, "children": [{ "name": "Singer", "at": [3, 1], "Animator": { "controller": "singer" },
            "Character": { "animator": ".")" +
            character + R"( },
            "children": [{ "name": "Head", "SpriteRenderer": { "colour": "coral" } },
            { "name": "Body", "SpriteRenderer": {} }] }] })");
        singer = stage->Find("Singer")->Get<Character>();
        // The singer hears the beat because it is added here. The empty step after it lets the
        // components start before a test uses them.
        stage->Get<BPMTick>()->Add(singer->object);
        Step(1, 0);
        return singer;
    }

    // A step of no length lets a clip that was just asked for take over without any of it passing.
    const std::string& Pose() {
        Step(1, 0);
        return singer->animator->State();
    }

    Colour Light(const char* part) { return singer->object->Find(part)->Get<SpriteRenderer>()->colour; }

    // Both belong to the scene and point to the latest singer made by Sing. They are no longer
    // valid once the stage is destroyed.
    SceneObject* stage;
    Character* singer;
};

TEST_F(CharacterTest, LanesHavePosesAndAMirroredSingerTheOppositeOnes) {
    struct {
        bool isMirrored;
        void (Character::*act)(int);
        int lane;
        // Mirroring exchanges the outer lanes 0 and 3 and leaves 1 as it is. A lane without a pose
        // of its own falls back by four: 6 becomes 2, and 7 mirrored becomes 3 and then 0. A miss
        // has no such fallback, so lane 6 changes nothing.
        const char* pose;
    } const cases[] = {{false, &Character::Sing, 0, "Sing0"},
                       {true, &Character::Sing, 0, "Sing3"},
                       {true, &Character::Sing, 1, "Sing1"},
                       {false, &Character::Sing, 5, "Sing5"},
                       {false, &Character::Sing, 6, "Sing2"},
                       {true, &Character::Sing, 7, "Sing0"},
                       {true, &Character::SingLongStart, 3, "SingLongStart0"},
                       {false, &Character::MissNote, 2, "MissNote2"},
                       {false, &Character::MissNote, 6, "Idle"}};

    Sing("");
    for (auto& c : cases) {
        // Starting from "Idle" shows whether a call had any effect, which the last case needs.
        singer->animator->Play("Idle");
        singer->isSwapCharacter = c.isMirrored;
        (singer->*c.act)(c.lane);
        EXPECT_EQ(Pose(), c.pose) << c.lane;
    }
    singer->isBoyfriendTemplate = true;
    // A singer drawn for the player's side is mirrored on the opponent's side, but not in the
    // girlfriend's place.
    singer->SetSwapDirection(CharacterRole::Opponent);
    EXPECT_TRUE(singer->isSwapCharacter);
    singer->SetSwapDirection(CharacterRole::Girlfriend);
    EXPECT_FALSE(singer->isSwapCharacter);
    EXPECT_EQ(errors, "");
}

// A beat lasts a second here, and idling three of them.
TEST_F(CharacterTest, IdlesOnTheBeatButLetsASongLineEnd) {
    Sing(R"(, "danceEveryNumBeats": 3)");
    singer->animator->Play("MissNote0");
    // Turns seconds into steps of 0.1 s, and the added half rounds to the nearest step.
    auto Wait = [&](double seconds) { Step(int(seconds * 10 + 0.5)); };
    Wait(2.5);
    EXPECT_EQ(Pose(), "MissNote0") << "the first beat came before the miss";
    Wait(1);
    EXPECT_EQ(Pose(), "Idle");
    // Three beats last 3 s, and the clip is fitted into 95 percent of that. Its 2 s are played at
    // 2 / 2.85, about 0.7 of its speed, so it ends just before the next round is due.
    EXPECT_NEAR(singer->animator->GetFloat("IdleSpeed"), 2 / 2.85f, 0.001f);
    singer->Sing(1);
    // A beat for idling falls into these three seconds, yet the singer's pose isn't cut off by it.
    Wait(3);
    EXPECT_EQ(Pose(), "Sing1");
}

TEST_F(CharacterTest, DancersSwayFromSideToSide) {
    // Swaying has two sides, so each gets half of the beats, but at least one. With 4 beats a side
    // lasts 2, which makes 6 changes in twelve; with 2 or 1 the side changes on every beat.
    for (auto& [every, steps] : {std::pair(1, 12), {2, 12}, {4, 6}}) { // steps: how often the singer sways in twelve beats
        Sing(Join(R"(, "danceEveryNumBeats": )", every), R"(, "danceLeft": { "speed": "IdleSpeed" }, "danceRight": {})");
        singer->animator->Play("danceLeft");
        // After 4.5 s the poses are looked at halfway between two beats, so each round of ten
        // steps holds exactly one beat.
        Step(45); // by now the clip has found its pace
        int seen = 0;
        for (int beat = 0; beat < 12; beat++) {
            std::string before = Pose();
            Step(10);
            seen += Pose() != before;
        }
        EXPECT_EQ(seen, steps) << every;
        EXPECT_GT(singer->animator->GetFloat("IdleSpeed"), 0);
        // The next round builds a stage of its own, and the old one must not go on beside it.
        stage->DestroyNow();
    }
}

TEST_F(CharacterTest, AHeldNoteIsSungAnewUntilItEnds) {
    Sing(R"(, "danceEveryNumBeats": 0)"); // a singer who never dances sings held notes, too
    // The singer needs a tempo to know how long a step is, and here it is given by hand: 60 / 120
    // / 4 s.
    singer->Tick(120);                    // a step lasts 0.125 s
    singer->SingLongStart(0);
    float longest = 0;
    for (int i = 0; i < 100; i++) {
        Step(1, 0.01);
        // StateTime is a fraction of the clip, which lasts 9 s, so the product is in seconds. If
        // the clip weren't started again and again, the longest time would come close to 1 s.
        longest = std::max(longest, singer->animator->StateTime() * 9);
    }
    EXPECT_NEAR(longest, 0.165f, 0.02f);
    singer->SingLongEnd(0);
    // Once the note has ended nothing starts the clip anew, so in 0.4 s it gets further than it
    // could before.
    Step(40, 0.01);
    EXPECT_GT(singer->animator->StateTime() * 9, 0.3f);
}

TEST_F(CharacterTest, WincesInItsOwnColoursUntilItSingsAgain) {
    Sing(R"(, "colorChangeWhenMiss": "#808080")");
    Colour head = Light("Head");
    singer->MissNote(0);
    // The colour of a miss is multiplied with each part's own and doesn't replace it: the head
    // keeps its hue at half the brightness, and the white body turns grey.
    EXPECT_NEAR(Light("Head").r, head.r / 2, 0.01f);
    EXPECT_NEAR(Light("Body").g, 0.5f, 0.01f);
    Action{singer->object, "SetColor", std::string("#ffff00:1")}.Do(); // as a stage colours its singers
    Step(11);
    singer->Sing(0);
    // The colour that the stage gave during the wince must outlast it. Yellow has no blue, so the
    // head keeps its red and green and loses its blue.
    EXPECT_EQ(Light("Head"), (Colour{head.r, head.g, 0, 1}));
}

TEST_F(CharacterTest, ACalledAnimationPlaysToItsEnd) {
    Sing("");
    // An unknown name must not leave the singer busy, or the note after it would be lost.
    singer->PlayAnimationByName("Nothing of that name");
    singer->Sing(1);
    EXPECT_EQ(Pose(), "Sing1");
    // The beginning of a clip's name is enough to find "Hey there".
    singer->PlayAnimationByName("Hey");
    singer->Sing(2);
    singer->MissNote(0);
    // After 0.3 of its 0.5 s the clip still holds off notes and misses. Three steps later it is
    // over, and singing works again.
    Step(3);
    EXPECT_EQ(Pose(), "Hey there");
    Step(3);
    singer->Sing(2);
    EXPECT_EQ(Pose(), "Sing2");
    singer->PlayAnimationByName("Hey");
    // Switching the singer off in the middle of a called clip must clear the busy state, as the
    // clip's end won't come to do it.
    singer->object->SetActive(false);
    singer->object->SetActive(true);
    singer->Sing(1);
    EXPECT_EQ(Pose(), "Sing1") << "who was away isn't busy any more";
}

TEST_F(CharacterTest, StandsOnItsFootAndKeepsTheOrderOfItsParts) {
    Sing(R"(, "footTranform": "Body")");
    // The foot lies one unit below the singer's origin. SetPosition places the foot, so for (5, 5)
    // the origin goes to (5, 6).
    singer->object->Find("Body")->at = {0, -1};
    singer->SetPosition({5, 5});
    EXPECT_EQ(singer->object->WorldAt(), (Vec{5, 6}));
    // The mark's place on the stage is taken as the foot's distance from the singer: (5, 6) + (0,
    // -2) = (5, 4).
    SceneObject* mark = new SceneObject("Mark", stage);
    mark->SetLocalAt({0, -2});
    singer->SetFootTransform(mark);
    EXPECT_EQ(singer->GetFootPosition(), (Vec{5, 4})) << "the foot that it has moves along with a mark on the stage";
    singer->SetFootTransform(singer->object->Find("Head"));
    EXPECT_EQ(singer->footTranform->name, "foot") << "for a mark that isn't beside the singer, a new foot is made";
    singer->object->Find("Head")->Get<SpriteRenderer>()->order = 3;
    // The singer's order is added to that of each part, so 3 becomes 1503 and the parts keep their
    // order among themselves. Asked for its order, the singer answers in whole thousands, hence
    // 1000.
    singer->SetSortingOrder(1500);
    EXPECT_EQ(singer->object->Find("Head")->Get<SpriteRenderer>()->order, 1503);
    EXPECT_EQ(singer->GetSortingOrder(), 1000);
    // Names are read without regard to case or to spaces around them, and a number stands for
    // itself.
    for (auto& [text, type] : {std::pair(" GF ", 2), {"Dad", 1}, {"3", 3}, {"bf", 0}})
        EXPECT_EQ(Character::GetCharacterType(text), type) << text;
}

TEST_F(CharacterTest, CanMoveInAnotherManner) {
    Write("dancer.anim", R"({ "states": { "danceLeft": { "speed": "IdleSpeed" }, "danceRight": {} } })");
    Sing("");
    EXPECT_FALSE(singer->HasAnimation("danceLeft"));
    // The new controller is a dancing one, so the singer has to notice the new clips and change
    // its way of idling, not just its pictures.
    singer->ChangeAnimator(Resources::Load<AnimatorController>("dancer"));
    EXPECT_TRUE(singer->HasAnimation("danceLeft"));
    Step(20);
    std::string before = Pose();
    Step(10);
    EXPECT_NE(Pose(), before) << "the singer dances from side to side now";
    EXPECT_EQ(errors, "");
}

// ---- looks
struct SeenPicture {
    std::string path;
    Vec low, high;
};

static std::vector<SeenPicture> PicturesOf(SceneObject& singer) { // the singer's pictures, in the order in which they are drawn
    std::vector<SeenPicture> seen;
    // Parts without a picture and things hung on the singer, such as the medal, are left out, or a
    // singer wouldn't compare equal to a fresh model.
    for (auto* shown : singer.GetAllBelow<SpriteRenderer>())
        if (shown->sprite && shown->sprite->path.starts_with("chars/"))
            seen.push_back({shown->sprite->path, shown->WorldBounds().low, shown->WorldBounds().high});
    return seen;
}

// The new singer looks and moves as elsewhere, whoever stood there before. What the stage has hung on the earlier one stays.
TEST_F(CharacterTest, AnySingerCanTakeThePlaceOfAnyOther) {
    Resources::Open(CONTENT_FOLDER);
    constexpr const char* CAST[] = {"chars/fox",     "chars/badger",   "chars/heron", "chars/owl",
                                    "chars/raccoon", "chars/hedgehog", "chars/otter", "chars/hare"};
    constexpr std::size_t COUNT = std::size(CAST);
    // Everyone gets the same place and scale, so the bounds of two singers can be compared
    // directly.
    auto spawn = [](const char* who) {
        SceneObject* made = Resources::Spawn(who);
        made->at = {1, 2};
        made->scale = {0.5f, 0.5f};
        return made->Get<Character>();
    };
    for (std::size_t change = 0; change < COUNT * COUNT; change++) { // everybody after everybody else
        // The two digits of the counter in base eight choose the second and the third singer, so
        // all 64 pairs occur, a singer after itself included. For 10 these are 1 and 2, the badger
        // and the heron, and the first is number 1 + 2 = 3, the owl.
        std::size_t before = change / COUNT, last = change % COUNT;
        const char *first = CAST[(before + last) % COUNT], *second = CAST[before], *third = CAST[last];
        SCOPED_TRACE(Join(first, " ", second, " ", third));
        singer = spawn(first);
        singer->tag = "solo";
        bool isPlayers = singer->isBoyfriendTemplate;
        Ref<Animator> animator = singer->animator;
        // The medal hangs on a bone that the change of looks has to carry over. It must survive
        // two changes and still hang two levels below the hips.
        Ref<SceneObject> medal = Resources::Spawn("ui/Button", singer->object->Find("Hips/Chest"));
        for (const char* next : {second, third}) {
            // The earlier look runs for a moment, so that whatever it leaves behind would show
            // after the next change.
            Step(2);
            singer->TakeLook(*Resources::Template(next)->Get<Character>());
        }
        Character* model = spawn(third);
        // The stage's singer keeps facing as the first one did. A model drawn for the other side
        // therefore has to be turned before the two can match.
        if (model->isBoyfriendTemplate != isPlayers) model->object->scale.x *= -1;
        // Both start the same clip at the same moment, as parts that are out of step would lie in
        // different places.
        for (Character* who : {singer, model}) who->Sing(2);
        Step(2);

        auto seen = PicturesOf(*singer->object), expected = PicturesOf(*model->object);
        // The loop below reads both lists by one index, so a difference in length has to stop the
        // test here.
        ASSERT_EQ(seen.size(), expected.size());
        for (std::size_t i = 0; i < seen.size(); i++) {
            EXPECT_EQ(seen[i].path, expected[i].path);
            EXPECT_LT((seen[i].low - expected[i].low).Length() + (seen[i].high - expected[i].high).Length(), 0.01f)
                << seen[i].path;
        }
        EXPECT_TRUE(medal && medal->IsActiveInScene());
        EXPECT_EQ(medal->Parent()->Parent()->name, "Hips");
        EXPECT_EQ(singer->animator, animator);
        EXPECT_EQ(singer->icon, model->icon);
        // Looks and icon come from the new singer, while the tag belongs to the place on the stage
        // and stays.
        EXPECT_EQ(singer->tag, "solo");
        EXPECT_LT((singer->GetFootPosition() - model->GetFootPosition()).Length(), 0.001f);
        singer->object->DestroyNow();
        model->object->DestroyNow();
    }
    EXPECT_EQ(errors, "");
}

// ---- shadows
TEST_F(CharacterTest, NotesStruckTogetherAreSungByASingerAndItsShadow) {
    Sing(R"(, "color": { "g": 0.5 })");
    MapData& map = *stage->Add<MapData>();
    map.myPlayer = singer;
    singer->object->Find("Head")->graphic->order = 3;
    // Asks the map who sings a note of the player's side. A note that isn't the main one of those
    // struck together goes to the shadow.
    auto singerOf = [&](bool isMain) {
        return map.GetPlayers({.mustHitSection = true, .note_tag = "", .isMainNote = isMain}).at(0);
    };
    EXPECT_EQ(singerOf(true), singer);
    singer->MissNote(0); // the shadow doesn't take over the colour of a miss
    // A component for the beat is added before the shadow exists, to see that it isn't copied
    // along.
    singer->object->Add<BPMTick>();
    Ref<Character> shadow = singerOf(false);
    ASSERT_NE(shadow, singer);
    EXPECT_LT(shadow->object->SiblingIndex(), singer->object->SiblingIndex()) << "the shadow stands behind its singer";
    EXPECT_EQ(shadow->object->Find("Head")->graphic->order, 0) << "the shadow's head lies behind its singer, too";
    EXPECT_FALSE(shadow->Get<BPMTick>()) << "the shadow is only a picture";

    auto seen = [&] { return shadow->object->Find("Body")->Get<SpriteRenderer>()->colour; };
    singer->Sing(0);
    shadow->SingLongStart(0);
    Step(2);
    // The shadow has the singer's own colour at half its opacity. Parts that the colour doesn't
    // name count as 1.
    EXPECT_EQ(seen(), (Colour{1, 0.5f, 1, 0.5f}));
    EXPECT_EQ(singer->animator->State(), "Sing0");
    EXPECT_EQ(shadow->animator->State(), "SingLongStart0");
    shadow->animator->Play("Idle");
    Step(1);
    EXPECT_EQ(seen().a, 0) << "the shadow is only seen while it sings";

    // Asking again must return the same shadow, not a second one. It is moved to where the singer
    // stands now and can be seen at once.
    singer->object->at = {-2, 0};
    EXPECT_EQ(singerOf(false), shadow);
    EXPECT_EQ(shadow->object->WorldAt(), singer->object->WorldAt());
    EXPECT_EQ(seen().a, 0.5f);

    // Either switch is enough to do without a shadow, the singer's own or the map's, and then the
    // singer takes these notes himself.
    singer->hasShadow = false;
    EXPECT_EQ(singerOf(false), singer);
    singer->hasShadow = true, map.hasCharacterShadow = false;
    EXPECT_EQ(singerOf(false), singer);
    EXPECT_EQ(errors, "");
}

TEST_F(CharacterTest, ASingerWhoIsSwappedOutHasEndedHisNoteWhenHeReturns) {
    Sing("");
    MapData& map = *stage->Add<MapData>();
    map.myPlayer = singer;
    Ref<Character> shadow = map.GetPlayers({.mustHitSection = true, .note_tag = "", .isMainNote = false}).at(0);
    // Both hold a note when the singer leaves, and SingLongEnd is never called. After the return
    // it has to end without that call, or the two would sing on forever.
    for (Character* who : {singer, shadow.Get()}) who->SingLongStart(0);
    Step(2);
    singer->object->SetActive(false);
    Step(2);
    EXPECT_FALSE(shadow->object->IsActive()) << "the shadow goes with its singer";
    singer->object->SetActive(true);
    EXPECT_EQ(map.GetPlayers({.mustHitSection = true, .note_tag = "", .isMainNote = false}).at(0), shadow);
    Step(20);
    EXPECT_EQ(singer->animator->State(), "Idle");
    EXPECT_EQ(shadow->animator->State(), "Idle");
}

// ---- who sings which note
TEST_F(CharacterTest, NotesOfATagHaveTheirSingers) {
    // Singers may have one tag or a list of them. "Gone" has a fitting tag but is switched off, so
    // it must not be chosen.
    SceneObject* map =
        Spawn(R"({ "MapData": { "myPlayer": "Fox", "opPlayer": "Badger", "girlFriendPlayer": "Owl", "isUseGfSection": true,
            "myPlayers": ["Fox", "Cub"], "opPlayers": ["Badger", "Mole", "Gone"] }, "children": [
        { "name": "Fox", "Character": { "tag": "duet" } }, { "name": "Cub", "Character": { "tags": ["solo", "duet"] } },
        { "name": "Badger", "Character": {} }, { "name": "Mole", "Character": { "tag": "solo" } },
        { "name": "Gone", "Character": { "tag": "solo" }, "active": false }, { "name": "Owl", "Character": {} }] })");
    MapData& data = *map->Get<MapData>();
    auto Names = [](const MapData::Characters& singers) {
        std::string names;
        for (auto& singer : singers) names += singer->object->name + " ";
        return names;
    };
    auto Singers = [&](bool isMine, const char* tag, bool isCompanion = false) {
        return Names(data.GetPlayers({.mustHitSection = isMine, .gfSection = isCompanion, .note_tag = tag}));
    };
    // Without a tag the side's main singer takes the note, and so he does when nobody has the tag.
    // Otherwise all active singers of that side with the tag sing.
    EXPECT_EQ(Singers(true, ""), "Fox ");
    EXPECT_EQ(Singers(true, "duet"), "Fox Cub ");
    EXPECT_EQ(Singers(true, "solo"), "Cub ");
    // The current singer is whoever took the side's last note, which was Cub's "solo".
    EXPECT_EQ(data.CurrentMyPlayer()->object->name, "Cub");
    EXPECT_EQ(Singers(false, "solo"), "Mole ");
    EXPECT_EQ(Singers(false, "nobody's"), "Badger ");
    // The companion's section comes before any tag.
    EXPECT_EQ(Singers(true, "solo", true), "Owl ");

    // Swapping exchanges the whole sides, lists included: notes the player must hit now go to
    // Badger, and the duet is sung on the other side.
    data.SwapCharacter();
    EXPECT_EQ(Singers(true, ""), "Badger ");
    EXPECT_EQ(Singers(false, "duet"), "Fox Cub ");
    data.ChangeMyPlayerInMap(map->Find("Cub"));
    EXPECT_EQ(Singers(false, ""), "Cub ") << "the sides stay swapped";
    // The map object itself has no Character. As the sides are swapped, the player's own singer is
    // found in opPlayer, still the Cub chosen before.
    data.ChangeMyPlayerInMap(map);
    EXPECT_EQ(data.opPlayer->object->name, "Cub") << "what doesn't sing changes nothing";
    EXPECT_EQ(errors, "");
}
