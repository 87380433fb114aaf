/*
 * Checks the real singers of the game's content rather than made-up ones. The fixture gathers
 * their paths from three collections, and each test goes through that set. One test spawns a
 * singer, plays its clips and compares where the parts are; the other works on the recorded voice
 * and measures pitch and loudness from the samples. SCOPED_TRACE names the singer in whatever
 * fails.
 */
#include "audio/SoundFontData.h"
#include "engine/EngineTest.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/Recording.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/ResourceManager.h"
#include <cmath>
#include <set>

// Whoever can be chosen, for any place.
class CastTest : public EngineTest {
protected:
    // A singer may be listed for several places; the set keeps its path once, so it is tested
    // once. The path made here is the one that Spawn and Template take.
    CastTest() {
        Resources::Open(CONTENT_FOLDER);
        for (const char* place : {"boyfriends", "girlfriends", "opponents"}) {
            auto collection = Resources::Load<CharacterResourceCollection>(Join("characters/collections/", place));
            for (auto& singer : collection->characterResources) cast.insert(Join(singer.templateFolder, "/", singer.id));
        }
    }

    std::set<std::string> cast;
};

// The places of all parts, a quarter of a second into a clip.
static std::map<std::string, Vec> PoseOf(Character& singer, const std::string& clip) {
    singer.animator->Play(clip);
    for (int i = 0; i < 25; i++) Engine::Step(0.01);
    std::map<std::string, Vec> pose;
    // Parts are known by the path of their sprite, so poses can be compared part by part even if a
    // clip shows other sprites. If two parts share a sprite, the later one counts.
    for (auto* part : singer.object->GetAllBelow<SpriteRenderer>())
        if (part->sprite) pose[part->sprite->path] = part->WorldBounds().Centre();
    return pose;
}

// Mean distance between the parts that both poses have.
static float Distance(const std::map<std::string, Vec>& one, const std::map<std::string, Vec>& other) {
    float sum = 0;
    int common = 0;
    for (auto& [part, at] : one)
        if (auto found = other.find(part); found != other.end()) sum += (found->second - at).Length(), common++;
    // Poses without a common part give 0 instead of a division by zero, and so count as alike.
    return sum / float(std::max(1, common));
}

TEST_F(CastTest, APoseTellsTheLaneOfANote) {
    for (const std::string& path : cast) {
        SCOPED_TRACE(path);
        Character* singer = Resources::Spawn(path)->Get<Character>();
        for (const char* clip : {"Idle", "Hey", "Scared", "Lose", "MissNote0", "MissNote1", "MissNote2", "MissNote3"})
            EXPECT_TRUE(singer->HasAnimation(clip)) << clip;
        for (auto& face : {singer->icon, singer->iconDie, singer->iconFull}) EXPECT_TRUE(face);
        std::vector<std::map<std::string, Vec>> poses;
        for (int lane = 0; lane < 4; lane++) {
            auto pose = PoseOf(*singer, Join("Sing", lane));
            // A new pose is compared with the earlier ones before it joins them, which makes six
            // pairs for four lanes. The held note must look nearly the same as the short one of
            // its lane.
            for (std::size_t other = 0; other < poses.size(); other++)
                EXPECT_GT(Distance(pose, poses[other]), 0.3f) << "lanes " << other << " and " << lane;
            EXPECT_LT(Distance(pose, PoseOf(*singer, Join("SingLongStart", lane))), 0.05f) << "held, lane " << lane;
            poses.push_back(pose);
        }
        singer->object->DestroyNow();
    }
    EXPECT_EQ(errors, "");
}

// How alike a sound is to itself so many frames later: 1 after one of its waves.
static double Likeness(const Recording& sound, std::size_t from, double frames) {
    // Samples of all channels lie interleaved, and the first channel is read.
    auto at = [&](std::size_t frame) { return double(sound.samples[frame * std::size_t(sound.channels)]); };
    // The sums start at 1 so that silence gives 0 and not a division by zero. A wave is rarely a
    // whole number of frames, so the later sample is blended from two: for 100.25 frames, 0.75 of
    // the hundredth and 0.25 of the next. The sound must reach 8192 frames plus the shift beyond
    // the start.
    double product = 0, one = 1, other = 1, part = frames - std::floor(frames);
    for (std::size_t i = from; i < from + 8192; i++) {
        std::size_t later = i + std::size_t(frames);
        double a = at(i), b = at(later) * (1 - part) + at(later + 1) * part;
        product += a * b, one += a * a, other += b * b;
    }
    return product / std::sqrt(one * other);
}

TEST_F(CastTest, VoicesAreInTuneAndEquallyLoud) {
    constexpr double STEP = 1.02930223664; // a quarter tone
    for (const std::string& path : cast) {
        const Character& singer = *Resources::Template(path)->Get<Character>();
        if (!singer.SoundFontClip) continue; // whoever the stage brings
        SCOPED_TRACE(path);
        const Recording& voice = *singer.SoundFontClip;
        for (const SFZItem& note : singer.SoundFontTextAsset->items) {
            // Offsets are counted at the font's own sample rate and must be scaled to that of the
            // recording. The wave is the length of one period in frames: key 69 is 440 Hz, so key
            // 57 is 220 Hz, or about 200.5 frames at a rate of 44100.
            SCOPED_TRACE(note.key);
            double scale = double(voice.rate) / singer.soundFontSampleRate,
                   wave = voice.rate / (440 * std::exp2((note.key - 69) / 12.0));
            // Measured 0.4 s into the note, past its onset.
            auto middle = std::size_t(note.offset * scale + 0.4 * voice.rate);
            double same = Likeness(voice, middle, wave);
            // A voice that is a quarter tone off would match one of the shifted waves better than
            // its own.
            EXPECT_GT(same, Likeness(voice, middle, wave * STEP));
            EXPECT_GT(same, Likeness(voice, middle, wave / STEP));
            // A voice an octave too high also repeats after the full wave and would pass the
            // checks above, but it repeats after half of it as well.
            EXPECT_LT(Likeness(voice, middle, wave / 2), 0.5) << "the voice is an octave too high";
            double energy = 0;
            for (std::size_t i = middle; i < middle + 16384; i++)
                energy += std::pow(voice.samples[i * std::size_t(voice.channels)] / 32768.0, 2);
            // This is the mean square of samples scaled to 1. At -18 dB it is about 0.016, an
            // effective level near 0.126.
            EXPECT_NEAR(10 * std::log10(energy / 16384), -18, 1) << "the loudness of the voice in decibels";
        }
    }
}
