#include "engine/Resources.h"
#include "songs/SongData.h"
#include <gtest/gtest.h>
#include <set>

TEST(OurSongs, HaveAllThatMenusAndBattlesNeed) {
    Resources::Open(CONTENT_FOLDER);
    Asset<SongData> catalogue = Resources::Load<SongData>("SongData");
    ASSERT_TRUE(catalogue);
    for (auto& mistake : catalogue->mistakes) ADD_FAILURE() << mistake;
    std::set<std::string> known;
    for (auto& song : catalogue->listSong) {
        known.insert(song->id);
        SCOPED_TRACE(song->id);
        for (auto& file : {"MusicData/" + song->GetInstrumentalAudioName() + ".mp3",
                           "MusicData/" + song->GetVoicesAudioName() + ".mp3", "Level/" + song->GetFileIdOrId() + ".json"})
            EXPECT_TRUE(Resources::Exists(file)) << file;
        for (const SongPicture& icon : {song->myCharacterIcon, song->opCharacterIcon}) EXPECT_TRUE(icon.sprite) << icon.name;
        for (const std::string& text : {song->songName, song->singer, song->weekId}) EXPECT_NE(text, "");
        EXPECT_GT(song->bpm, 0);
        EXPECT_NE(song->CreatedDate(), DateTime());
    }
    EXPECT_TRUE(known.contains(Song::TutorialId));
    for (auto& ids : {catalogue->listNewSongsID, catalogue->listHotSongsID})
        for (auto& id : ids) EXPECT_TRUE(known.contains(id)) << id;
}
