/*
 * Checks two things that happen while a song plays: beat ticks follow a changing tempo, and a
 * singer's own voice takes over from the recorded one. Both tests open a song with the fixture's
 * bot and step simulated frames. The first collects ticks in a component and compares them with a
 * computed list; the second puts voice data into the loaded map and then watches volumes and
 * playing sources.
 */
#include "audio/MusicPlayer.h"
#include "audio/PianoSoundController.h"
#include "audio/SoundFontData.h"
#include "battle/SongTest.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Recording.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CharacterResource.h"

namespace {
struct BeatCounter : Component, IBeatTickReceiver {
    std::vector<std::pair<double, int>> beats; // when, and at which tempo

    void Tick(int bpm) override { beats.emplace_back(GameController::THIS->musicController->GetCurrentTimePlay(), bpm); }
};

COMPONENT(BeatCounter, Component, IBeatTickReceiver);
} // namespace

// A song that slows down after 44.8 seconds, on a beat, and then picks up.
TEST_F(SongTest, BeatsStayWithASongThatChangesItsTempo) {
    Open(Bot(), "hard", 40, 56, "tin-roof-thunder");
    Play(40);
    auto* counter = (new SceneObject("Counter", Scenes::Root()))->Add<BeatCounter>();
    GameController::THIS->musicController->Add(counter->object);
    Play();
    std::vector<std::pair<double, int>> expected;
    // A beat lasts 60 / bpm seconds: 0.4 at 150, 0.6 at 100. That makes 11 beats from 40.4 to
    // 44.4, 16 from 44.8 to 53.8 and 3 from 54.4 on. The limits lie between beats, so rounding in
    // the sums can't add or drop one.
    for (double time = 40.4; time < 44.7; time += 0.4) expected.emplace_back(time, 150);
    for (double time = 44.8; time < 54.3; time += 0.6) expected.emplace_back(time, 100);
    for (double time = 54.4; time < 55.9; time += 60 / 112.) expected.emplace_back(time, 112);
    ASSERT_EQ(counter->beats.size(), expected.size());
    for (std::size_t i = 0; i < expected.size(); i++) {
        // A tick comes with the first frame after its beat, up to 1/60 s or 16.7 ms late. 9 ms
        // give or take 10 accept a delay from -1 to 19 ms.
        EXPECT_NEAR(counter->beats[i].first, expected[i].first + 0.009, 0.01) << i;
        EXPECT_EQ(counter->beats[i].second, expected[i].second) << i;
    }
}

// A real song, in which singers get a voice of their own. What is recorded of them falls silent meanwhile.
TEST_F(SongTest, ASingerWithAVoiceOfItsOwnTakesThePlaceOfTheRecordedOne) {
    Open(Bot(), "hard", 7, 36);
    auto& game = *GameController::THIS;
    MapData& map = *game.mapData;
    auto giveVoice = [](Character& singer) {
        singer.SoundFontClip = std::make_shared<Recording>(Recording{48000, 1, std::vector<std::int16_t>(48000, 9)});
        singer.SoundFontTextAsset = std::make_shared<SoundFontText>(SoundFontText::Read(R"([{ "key": 60, "end": 48000 }])"));
    };
    auto sources = [] { return PianoSoundController::Instance()->object->GetAllBelow<AudioSource>(); };
    auto isSung = [&] { return std::ranges::any_of(sources(), &AudioSource::IsPlaying); };
    auto turns = [&](double until) { // who sings up to this time, the recorded voices or the singer's own, once for each turn
        std::string seen;
        while (game.clock.songTime < until && !DirectPlay::IsOver()) {
            Play(game.clock.songTime + 0.01);
            // In silence this is the empty text, with which any string ends, so a gap adds nothing
            // and splits no turn.
            const char* now = game.musicController->musicPlayer->voiceSource->volume > 0 ? "recorded " : isSung() ? "own " : "";
            if (!seen.ends_with(now)) seen += now;
        }
        return seen;
    };
    map.voiceData = Resources::Load<Chart>("Level/rooftop-relay-hell");
    EXPECT_FALSE(map.HasVoicePlayer());
    giveVoice(*map.myPlayer);
    // Init comes again once the voice data and the singer's voice are in place, since the song was
    // loaded without them.
    game.musicController->Init(*game.song, map);
    for (bool isSinging = false; !isSinging; isSinging = isSung()) Play(game.clock.songTime + 0.01);
    game.PauseGame();
    Engine::Step(0.1);
    EXPECT_FALSE(isSung()) << "the voice waits with the music";
    game.ResumeGame();
    Play(game.clock.songTime + 0.01);
    EXPECT_TRUE(isSung()) << "the voice goes on with the music";
    EXPECT_EQ(turns(17), "own recorded ");
    game.flow.Rewind(4);
    // The rewind lands in the recorded stretch before the singer's own turn, so that turn is heard
    // once more.
    EXPECT_EQ(turns(17), "recorded own recorded ");
    game.SeekToTime(33);
    turns(34);
    EXPECT_LT(sources().size(), 8u) << "what was leapt over isn't sung";

    giveVoice(*map.opPlayer);
    EXPECT_TRUE(map.HasBothVoicePlayer());
    auto unwanted = std::make_shared<CharacterResource>();
    unwanted->SetVoiceEnabled(false);
    map.myPlayer->characterResource = unwanted;
    EXPECT_FALSE(map.HasBothVoicePlayer());
}
