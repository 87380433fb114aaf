/*
 * Compares the beats that FindBeats hears in the songs of the catalogue with those the songs were
 * composed with. BeatsOf works out the composed beats from a tempo list, and PartNear gives the
 * share of one list that has a partner in the other. Songs without a recording or a beat file are
 * passed over.
 */
#include "audio/beats/BeatTracker.h"
#include "TestContent.h"
#include "engine/Document.h"
#include "engine/EngineTest.h"
#include "engine/sound/Recording.h"
#include "songs/SongData.h"
#include <algorithm>

class BeatTrackerTest : public EngineTest {};

static std::vector<float> BeatsOf(const std::string& song) { // the beats as the song was composed
    Document music = Document::Read("MusicData/" + song + ".beats.json");
    Value tempo = music.Root()["tempo"];
    std::vector<float> beats;
    double time = tempo[0][0].Number();
    // Each tempo entry holds a time and the beats per minute from then on, so 120 puts the beats
    // 0.5 seconds apart. A change takes effect at the first beat on or after its time. The loop
    // includes its upper bound and so gives one beat more than the number in the file.
    for (std::size_t i = 0, change = 0; i <= std::size_t(music.Root()["beats"].Number()); i++) {
        beats.push_back(float(time));
        while (change + 1 < tempo.Size() && tempo[change + 1][0].Number() <= time + 1e-6) change++;
        time += 60 / tempo[change][1].Number();
    }
    return beats;
}

// The order of the arguments matters: composed against found shows the beats that were missed,
// found against composed shows the invented ones. An empty first list gives 0 instead of a
// division by zero.
static double PartNear(const std::vector<float>& these, const std::vector<float>& those) {
    auto isNear = [&](float beat) {
        return std::ranges::any_of(those, [=](float other) { return std::abs(other - beat) <= 0.02f; });
    };
    return double(std::ranges::count_if(these, isNear)) / double(std::max<std::size_t>(these.size(), 1));
}

TEST_F(BeatTrackerTest, NineOfTenBeatsOfEachSongAreFoundAndAreBeats) {
    TestContent content;
    Resources::Open(content.path);
    std::string error;
    Asset<SongData> catalogue = SongData::Parse(Resources::ReadText("SongData.json"), error);
    ASSERT_TRUE(catalogue) << error;
    for (auto& song : catalogue->listSong) {
        auto recording = Resources::Load<Recording>("MusicData/" + song->GetInstrumentalAudioName());
        if (!recording || !Resources::Exists("MusicData/" + song->id + ".beats.json")) continue;
        // This is a copy, because adding the voices must not change the recording that is tested
        // alone.
        Recording all = *recording; // the song with its voices, which may hide the beat
        auto voices = Resources::Load<Recording>("MusicData/" + song->GetVoicesAudioName());
        for (std::size_t i = 0; voices && i < std::min(all.samples.size(), voices->samples.size()); i++)
            all.samples[i] = std::int16_t(std::clamp(all.samples[i] + voices->samples[i], -32768, 32767));
        std::vector<float> beats = BeatsOf(song->id);
        for (const Recording& heard : {*recording, all}) {
            std::vector<float> found = FindBeats(heard);
            EXPECT_GE(PartNear(beats, found), 0.9) << song->id;
            EXPECT_GE(PartNear(found, beats), 0.9) << song->id;
        }
    }
}

TEST_F(BeatTrackerTest, SilenceHasNoBeats) {
    // 100 frames last about two milliseconds, far less than one beat, and must be handled like no
    // frames at all.
    for (int frames : {0, 100, 44100 * 10})
        EXPECT_TRUE(FindBeats({44100, 1, std::vector<std::int16_t>(std::size_t(frames))}).empty()) << frames;
}
