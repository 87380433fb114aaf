/*
 * Plays eighteen songs from start to end with singers, cosmetics, stage, side, scene and
 * difficulty drawn at random. Each turn writes its choices to the settings, loads the song with a
 * bot at the controls and expects a win without misses or logged errors. The choices are gathered
 * in one text, which a failure shows.
 */
#include "battle/SongTest.h"
#include "core/storage/InUseSlot.h"
#include "engine/Random.h"
#include "songs/Catalogue.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"

class CombinationsTest : public SongTest {
protected:
    std::string drawn; // what has been chosen for this song

    // Notes the choice and hands the same one back, so it can be wrapped around a value where it
    // is used.
    const std::string& Take(const std::string& choice) { return drawn += choice + " ", choice; }

    void Choose(const InUseSlot& slot, const CharacterResourceCollection& all) {
        auto& items = all.characterResources;
        // The collection must not be empty, as the index is drawn below its size.
        Settings::SetText(slot.Key(), Take(items[Random::Below(int(items.size()))].id));
    }

    std::string AnySong() {
        auto& songs = Catalogue::ins->listAllSong;
        return songs[Random::Below(int(songs.size()))]->id;
    }
};

// Whoever sings, wherever and to whatever, with whichever notes, bars and words: it all goes together.
TEST_F(CombinationsTest, WhateverThePlayerChoosesPlaysASongThrough) {
    GameConfig::CUSTOM_MAP_OR_SONG_ENABLE = GameConfig::ENABLE_ALL;
    for (int song = 0; song < 18; song++) {
        drawn.clear();
        for (CharacterRole role : {CharacterRole::Boyfriend, CharacterRole::Opponent, CharacterRole::Girlfriend})
            Choose(SelectedCharacterResource::SlotOf(role), *SelectedCharacterResource::Instance()->GetCollection(role));
        for (CosmeticKind kind : COSMETIC_KINDS)
            Choose(SelectedCosmetics::SlotOf(kind), *SelectedCosmetics::Instance()->GetCollection(kind));
        // Half the turns leave the setting alone, so a stage chosen in an earlier turn stays in
        // force.
        if (Random::Below(2)) Settings::SetText(InUseSlot::MAP.Key(), Take(AnySong()));
        if (Random::Below(2)) Settings::SetText("SONG-InUseCharacter", Take(AnySong()));
        Change(&PlayChoices::isSwapCharacter, Random::Below(2));
        const char* scene = Random::Below(3) ? "" : "GameDownToUp";
        const char* difficulty = std::array{"easy", "normal", "hard", "hell"}[Random::Below(4)];
        std::string id = AnySong();
        SCOPED_TRACE(Take(Join(id, " ", difficulty, " ", scene, CurrentPlay::ins->choices().isSwapCharacter ? " swapped" : "")));

        // Set before loading, so that the battle finds its player when it starts.
        GameController::makeTouchSource = Bot();
        Load(id, difficulty, scene);
        // Frames of a twentieth of a second are three times as long as those at 60 a second, and
        // still no note may be missed.
        Play(1000, [] { return 1. / 20; });
        EXPECT_GT(GameController::THIS->Score().perfectCount, 15);
        EXPECT_EQ(GameController::THIS->Score().missCount, 0);
        EXPECT_EQ(GameController::THIS->gameState, GameController::PRE_GAME_OVER) << Counts();
        // Takes the errors out while comparing them, so the next song answers only for its own.
        EXPECT_EQ(std::exchange(errors, {}), "");
    }
}
