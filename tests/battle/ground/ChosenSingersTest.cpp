/*
 * Stores chosen singers in their slots, plays songs with them and checks who is seen and heard.
 * Singers are told apart by the folders of their pictures, and singing by the audio sources below
 * the PianoSoundController. The choice has to be stored before Open, which builds the cast.
 * Besides drawn singers there are some made of gifs, the same one on both sides, pictures that
 * don't arrive and choices that can't be used.
 */
#include "audio/MusicPlayer.h"
#include "audio/PianoSoundController.h"
#include "battle/SongTest.h"
#include "core/storage/InUseSlot.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "net/ContentServer.h"
#include "songs/Catalogue.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomCharacters.h"
#include <set>

class ChosenSingersTest : public SongTest {
protected:
    static void Choose(const InUseSlot& slot, const char* id) { Settings::SetText(slot.Key(), id); }

    // The drawing that all parts of a singer in sight are of; else several.
    static std::string Look(const Ref<Character>& singer) {
        std::string seen;
        for (auto* part : singer->object->GetAllBelow<SpriteRenderer>())
            if (part->sprite && part->sprite->path.starts_with("chars/")) {
                // Takes what stands between "chars/" and the last slash: chars/fox/Head gives fox.
                std::string drawing = part->sprite->path.substr(6, part->sprite->path.rfind('/') - 6);
                // Names are joined without a gap, so a singer put together from two drawings
                // equals no single expected name.
                if (seen.find(drawing) == std::string::npos) seen += drawing;
            }
        return seen;
    }

    static std::string Cast() {
        MapData& map = *GameController::THIS->mapData;
        std::string cast = Look(map.myPlayer) + " " + Look(map.opPlayer);
        // Some stages have no third singer, so the text has two names or three.
        return map.girlFriendPlayer ? cast + " " + Look(map.girlFriendPlayer) : cast;
    }

    static std::set<std::string> Clothes(const Ref<Character>& singer) { // all parts of him with their colours
        std::set<std::string> parts;
        // Takes in hidden parts too, unlike Look, so that the result doesn't depend on the pose of
        // the moment. As the colour is in the text, the same picture in another tint counts as
        // other clothes.
        for (auto* part : singer->object->GetAllBelow<SpriteRenderer>(true))
            if (part->sprite)
                parts.insert(Join(part->sprite->path, " ", part->colour.r, " ", part->colour.g, " ", part->colour.b));
        return parts;
    }

    static bool IsSung() {
        return std::ranges::any_of(PianoSoundController::Instance()->object->GetAllBelow<AudioSource>(), &AudioSource::IsPlaying);
    }
};

TEST_F(ChosenSingersTest, AreSeenAndHeardOnEveryStage) {
    constexpr const char* CAST[] = {"heron", "badger", "raccoon", "hedgehog", "otter", "hare"};
    std::size_t first = 0; // index of the first singer to try, so that each song gets others
    for (const SongRef& song : Catalogue::ins->listAllSong) {
        SCOPED_TRACE(song->id);
        // Goes round the list: with first at 5 the places 0, 1 and 2 give hare, heron and badger.
        auto next = [&](std::size_t place) { return CAST[(first + place) % std::size(CAST)]; };
        Choose(InUseSlot::BOYFRIEND, next(0));
        Choose(InUseSlot::OPPONENT, next(1));
        Choose(InUseSlot::GIRLFRIEND, next(2));
        Open(Bot(), "normal", 10, 40, song->id);
        std::string cast = Join(next(0), " ", next(1));
        if (GameController::THIS->mapData->girlFriendPlayer) cast += Join(" ", next(2));
        first++;
        EXPECT_EQ(Cast(), cast);
        double lastSung = 0;
        // Goes on in steps of 0.05 s, as singing is only noticed if a source is playing at the
        // moment of asking. It ends at 39, short of the 40 given to Open.
        while (GameController::THIS->clock.songTime < 39 && !DirectPlay::IsOver()) {
            Play(GameController::THIS->clock.songTime + 0.05);
            if (IsSung()) lastSung = GameController::THIS->clock.songTime;
        }
        EXPECT_GT(lastSung, 33) << "the singers are heard also after the song has changed its stage";
        EXPECT_EQ(Cast(), cast);
        EXPECT_EQ(GameController::THIS->musicController->musicPlayer->voiceSource->clip, nullptr)
            << "recorded voices aren't needed";
    }
}

TEST_F(ChosenSingersTest, TwoSingersMadeOfGifsSingAndLookDifferent) {
    CharacterGifData snail{.id = "snail", .animations = {{"Idle", "gifs/Snail/Idle.gif"}, {"Sing0", "gifs/Snail/Left.gif"}}};
    CharacterGifData worm{.id = "worm", .animations = {{"Idle", "gifs/Snail/Hey.gif"}, {"Sing0", "gifs/Snail/Up.gif"}}};
    // Both have to be saved and made known before their ids can be chosen.
    for (auto& data : {snail, worm}) {
        ASSERT_TRUE(data.Save());
        OwnCharacters::AddNewCharacter(data.id);
    }
    Choose(InUseSlot::BOYFRIEND, "snail");
    Choose(InUseSlot::OPPONENT, "worm");
    Open(Bot(), "normal", 10, 30);
    std::set<std::string> poses[2];
    std::set<const Sprite*> pictures[2];
    while (!DirectPlay::IsOver()) {
        MapData& map = *GameController::THIS->mapData;
        Character* const singers[] = {map.myPlayer.Get(), map.opPlayer.Get()};
        for (int i = 0; i < 2; i++) {
            poses[i].insert(singers[i]->animator->State());
            // Pictures are compared by address. More than 8 of them show that the gifs move, and
            // none in common shows that the two singers don't share their frames.
            pictures[i].insert(singers[i]->object->Find("Look/Picture")->Get<SpriteRenderer>()->sprite.get());
        }
        Play(GameController::THIS->clock.songTime + 0.05);
    }
    for (int i = 0; i < 2; i++) {
        EXPECT_TRUE(poses[i].contains("Sing0") && poses[i].contains("Idle")) << i;
        EXPECT_GT(pictures[i].size(), 8u);
    }
    for (auto* picture : pictures[0]) EXPECT_FALSE(pictures[1].contains(picture));
}

TEST_F(ChosenSingersTest, TheSameSingerOnBothSidesWearsOtherClothesAsOpponent) {
    // In the first three pairs both sides come to the same singer, in two of them through a
    // default: the opponent's is the badger and the player's the fox. Only frog and heron differ.
    for (auto [mine, theirs] :
         {std::pair("badger", "default-op"), {"default-bf", "fox"}, {"heron", "heron"}, {"frog", "heron"}}) {
        SCOPED_TRACE(Join(mine, " and ", theirs));
        Choose(InUseSlot::BOYFRIEND, mine);
        Choose(InUseSlot::OPPONENT, theirs);
        Open(Bot(), "normal", 10, 16);
        MapData& map = *GameController::THIS->mapData;
        bool isSame = std::string(mine) != "frog";
        EXPECT_EQ(Look(map.myPlayer) == Look(map.opPlayer), isSame);
        // The template shows the singer as drawn, before any battle changes him. This needs Look
        // to give one name that is also the name in the cast folder.
        auto usual = Clothes(Resources::Template("cast/" + Look(map.opPlayer))->Get<Character>());
        EXPECT_EQ(Clothes(map.opPlayer) != usual, isSame);
        // With the same singer on both sides the player keeps the usual clothes and only the
        // opponent changes. For the frog this is false simply because he is compared with the
        // heron.
        EXPECT_EQ(Clothes(map.myPlayer) == usual, isSame);
        const HealthBar& bar = *GameController::THIS->healthBar;
        auto face = [](const Ref<Image>& icon) { return std::pair(icon->sprite, icon->colour); };
        // The icons on the health bar must differ in picture or in colour, also when the singer is
        // the same.
        EXPECT_NE(face(bar.myIcon), face(bar.opIcon));
    }
}

TEST_F(ChosenSingersTest, NobodyWaitsForPicturesThatDoNotCome) {
    ContentServer server;
    server.Serve("/a.gif", {.isSilent = true});
    ASSERT_TRUE(CharacterGifData({.id = "guest", .animations = {{"Idle", server.Address("/a.gif")}}}).Save());
    OwnCharacters::AddNewCharacter("guest");
    for (auto& slot : {InUseSlot::BOYFRIEND, InUseSlot::OPPONENT}) Choose(slot, "guest");
    // Counted in real time, because the wait for a picture from the server isn't a matter of the
    // song's clock. After 9 s the test gives up and the next check fails.
    double start = Time::real;
    Open(Bot(), "normal", 10, 16);
    while (!GameController::THIS->isLevelLoaded && Time::real - start < 9) Wait(0.02);
    EXPECT_TRUE(GameController::THIS->isLevelLoaded);
    // The guest has no picture to show, so the stage's own singers stand in on both sides.
    EXPECT_EQ(Cast(), "fox badger owl");
    EXPECT_EQ(server.CountOf("/a.gif"), 1) << "both singers have the same picture";
}

// The stage's own singers keep the voices that were recorded of them.
TEST_F(ChosenSingersTest, AMissingSingerLeavesTheStageItsOwn) {
    AddContent("characters/collections/boyfriends.json", R"({ "characterResources": [{ "id": "default-bf" },
        { "id": "lynx", "templateFolder": "cast" }, { "id": "../cast/heron" }] })");
    // In turn the default, a listed singer without a template, one that isn't listed, and an id
    // with a path in it. Each must leave the fox in place.
    for (const char* id : {"default-bf", "lynx", "nobody", "../cast/heron"}) {
        SCOPED_TRACE(id);
        Choose(InUseSlot::BOYFRIEND, id);
        Open(Bot(), "normal", 10, 16);
        EXPECT_EQ(Cast(), "fox badger owl");
        Play();
        EXPECT_FALSE(IsSung());
    }
    // There is a heron in the cast folder, but an id that leads there by a path must be refused,
    // and the error must name it.
    EXPECT_NE(errors.find("\"../cast/heron\" is left out"), std::string::npos) << errors;
    errors.clear();
}
