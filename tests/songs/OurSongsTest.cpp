/*
 * Checks the content that the game itself brings, not a catalogue made up for a test. It loads
 * SongData and looks up the files, pictures and fields of each song in it. Nearly all checks go on
 * after a failure, so one run names the gaps of all songs; only a catalogue that can't be loaded
 * ends it.
 */
#include "TestContent.h"
#include "engine/Resources.h"
#include "songs/SongData.h"
#include <gtest/gtest.h>
#include <set>

TEST(OurSongs, HaveAllThatMenusAndBattlesNeed) {
    TestContent content;
    Resources::Open(content.path);
    Asset<SongData> catalogue = Resources::Load<SongData>("SongData");
    ASSERT_TRUE(catalogue);
    // Parsing leaves a wrong entry out and goes on, so without this a dropped song would go
    // unnoticed.
    for (auto& mistake : catalogue->mistakes) ADD_FAILURE() << mistake;
    std::set<std::string> known;
    for (auto& song : catalogue->listSong) {
        known.insert(song->id);
        SCOPED_TRACE(song->id);
        for (auto& file : {"MusicData/" + song->GetInstrumentalAudioName() + ".mp3",
                           "MusicData/" + song->GetVoicesAudioName() + ".mp3", "Level/" + song->GetFileIdOrId() + ".json"})
            EXPECT_TRUE(Resources::Exists(file)) << file << " is missing";
        for (const SongPicture& icon : {song->myCharacterIcon, song->opCharacterIcon})
            EXPECT_TRUE(icon.sprite) << "a singer's picture is missing: \"" << icon.name << '"';
        EXPECT_FALSE(song->songName.empty() || song->singer.empty() || song->weekId.empty())
            << "songName, singer or weekId is missing";
        EXPECT_GT(song->bpm, 0) << "bpm is missing";
        EXPECT_NE(song->CreatedDate(), DateTime()) << "createdDate is missing";
    }
    EXPECT_TRUE(known.contains(Song::TutorialId));
    for (auto& ids : {catalogue->listNewSongsID, catalogue->listHotSongsID})
        for (auto& id : ids) EXPECT_TRUE(known.contains(id)) << id;
}
