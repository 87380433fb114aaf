/*
 * Bakes a score into sound and data files, and reads the sung notes of a song. Both public
 * functions go through Try, which reads and arranges the score before it hands the music on, so a
 * mistake in the score stops the work before anything is written. The kind of music then decides
 * the output: a folder with a recording and steps for each player, band and voices apart, or one
 * WAV, with beats or sample places beside it where they apply.
 */
#include "bake/Score.h"
#include "bake/score/Arranger.h"
#include "bake/score/SoundFile.h"
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Mixer.h"
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

using namespace score;

// Runs `work` with the score, and turns exceptions into an error text with file and line.
template <class Work> static bool Try(const std::string& scoreFile, std::string& error, Work work) {
    try {
        std::ifstream file(scoreFile);
        if (!file) throw std::runtime_error(scoreFile + ": can't be read; expected a score");
        work(Arrange(ReadScoreText(file)));
        return true;
    } catch (const ScoreError& wrong) {
        // ScoreError is also a std::exception, so its handler has to come first, or the line
        // number would be lost.
        error = scoreFile + ":" + std::to_string(wrong.line) + ": " + wrong.text;
    } catch (const std::exception& wrong) {
        error = wrong.what();
    }
    return false;
}

static void WriteJson(const nlohmann::ordered_json& json, const std::string& fileName) {
    std::ofstream file(fileName);
    file << json.dump() << "\n";
    // Flushing brings out errors that the destructor would swallow. A file that couldn't be opened
    // is noticed here too, as its stream has already failed.
    if (!file.flush()) throw std::runtime_error(fileName + ": couldn't be written");
}

// Writes what gives the time of each beat: tempos, and the number of beats, after which a loop begins again.
static void WriteBeats(const Music& music, const std::string& fileName) {
    nlohmann::ordered_json tempos = nlohmann::json::array();
    for (auto& change : music.tempo.changes) tempos.push_back({change.seconds, change.bpm});
    WriteJson({{"tempo", tempos}, {"beats", music.beats}, {"beatsPerBar", music.beatsPerBar}}, fileName);
}

// Writes where each note of a voice lies in the recording, and for which others it stands. The game's SFZItem reads this.
static void WriteSamples(const Music& music, const std::string& fileName) {
    constexpr double PLACES = 48000; // positions per second
    nlohmann::ordered_json samples = nlohmann::json::array();
    for (const Player& singer : music.players)
        for (std::size_t i = 0; i < singer.notes.size(); i++) {
            const Note &note = singer.notes[i], *next = i + 1 < singer.notes.size() ? &note + 1 : nullptr;
            // A sample runs until the next note starts, or to the end of the music for the last
            // one, so the note's fading is included.
            double end = next ? next->time : music.tempo.SecondsAt(music.beats);
            // Halfway to the next pitch: 60 and 64 give 62, so the next sample begins at key 63.
            // This needs notes that rise in pitch; the last one reaches up to 127.
            int highest = next ? int(note.pitch + next->pitch) / 2 : 127;
            samples.push_back({{"key", std::lround(note.pitch)},
                               {"lokey", i == 0 ? 0 : samples.back()["hikey"].get<int>() + 1},
                               {"hikey", highest},
                               {"offset", std::lround(note.time * PLACES)},
                               {"end", std::lround(end * PLACES)}});
        }
    WriteJson(samples, fileName);
}

// Writes a player's dance steps, with ROOM between them: up to a higher note, down to a lower one. The game reads this as
// MusicLoopData.
static void WriteSteps(const Player& player, const std::string& fileName) {
    constexpr double ROOM = 0.25; // least seconds between two steps
    auto steps = nlohmann::ordered_json::array();
    std::pair<std::string, float> before;
    double free = 0;
    for (const Note& note : player.notes) {
        if (note.time < free) continue;
        // Pairs compare the drum's name first and the pitch second, so pitch decides just between
        // notes with the same drum name.
        std::pair height{note.drum, note.pitch};
        // A repeated height alternates between 0 and 3 by the number of steps so far: with one
        // step written it gives 3, with two 0.
        int lane = height > before ? 2 : height < before ? 1 : steps.size() % 2 * 3;
        steps.push_back({{"animationName", "Sing" + std::to_string(lane)}, {"time", std::round(note.time * 1000) / 1000}});
        before = height;
        free = note.time + ROOM;
    }
    WriteJson({{"animationDatas", steps}}, fileName);
}

static void WriteParts(const Music& music, const std::string& folder) {
    std::filesystem::create_directories(folder);
    for (const Player& player : music.players) {
        // The copy keeps the tempo and the number of beats of the whole music, with this player as
        // its single member.
        Music alone = music;
        alone.players = {player};
        WriteSound(Play(alone).Sum(), folder + "/" + player.name + ".ogg");
        WriteSteps(player, folder + "/" + player.name + ".json");
    }
}

bool BakeScore(const std::string& scoreFile, const std::string& outputStem, std::string& error) {
    return Try(scoreFile, error, [&](const Music& music) {
        // For parts the stem names a folder rather than the start of file names.
        if (music.kind == Music::PARTS) return WriteParts(music, outputStem);
        Mix mix = Play(music);
        if (music.kind == Music::SONG) {
            WriteSound(mix.band, outputStem + "_Inst.mp3");
            WriteSound(mix.voices, outputStem + "_Voices.mp3");
        } else {
            WriteSound(mix.Sum(), outputStem + ".wav");
        }
        if (music.HasBeats()) WriteBeats(music, outputStem + ".beats.json");
        if (music.kind == Music::VOICE) WriteSamples(music, outputStem + ".json");
    });
}

bool ReadSungSong(const std::string& scoreFile, SungSong& song, std::string& error) {
    return Try(scoreFile, error, [&](const Music& music) {
        // This runs after the score was read, so a mistake in the score leaves the caller's song
        // as it was. Music that is no song gives its tempo and length, but no notes.
        song = {{}, music.tempo, music.beats, music.beatsPerBar, music.ease};
        for (auto& player : music.players)
            if (music.kind == Music::SONG && player.instrument->kind == Instrument::SINGER)
                for (auto& n : player.notes)
                    song.notes.push_back({player.name, n.time, n.length, n.beat, int(std::lround(n.pitch))});
        // Notes were gathered singer by singer, so several singers have to be merged by time.
        std::ranges::sort(song.notes, {}, &SungNote::time);
    });
}
