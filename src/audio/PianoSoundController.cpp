/*
 * Plays single notes, either from a sound font or from custom instrument clips, by changing a
 * clip's pitch. Both ways end in Play, which takes a free source from `notes`; Update then counts
 * down each note's time, fades it out and stops it, so it has to run every frame.
 */
#include "audio/PianoSoundController.h"
#include "audio/SoundFontData.h"
#include "core/GameStatic.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"
#include <algorithm>
#include <cmath>

COMPONENT(PianoSoundController, Component);

// Twelve steps are an octave: 12 doubles the pitch, -12 halves it, and 7 gives about 1.5.
static float PitchBy(int steps) { return std::exp2(float(steps) / 12); }

void PianoSoundController::SetInstOffsets(const std::vector<int>& notes) {
    InstOffsets = notes.size() == 4 ? notes : std::vector{60, 62, 64, 66};
}

// ---- what can be played
void PianoSoundController::PlaySoundFont(const SoundFontData& font, int midi, float length) {
    int note = midi + font.offsetKey;
    // A note that no region of the font covers stays silent.
    if (const SFZItem* item = font.FindRegion(note))
        Play(item->sound, SoundFontData::PitchOf(note, item->GetCenterKey()), length <= 0.01f ? minLength : length, 1,
             item->HasLoop());
}

void PianoSoundController::PlaySound(int midi, float length, int instrument) {
    // A negative instrument becomes a huge unsigned number, so the check below rejects it too.
    std::size_t number = std::size_t(instrument);
    if (number < customInstruments.size() && number < InstOffsets.size())
        Play(customInstruments[number], PitchBy(midi - InstOffsets[number]), length);
}

// ---- how it sounds
void PianoSoundController::Play(const Asset<AudioClip>& clip, float pitch, float length, float volume, bool isLooping) {
    if (!clip) return;
    auto free = std::ranges::find_if(notes, [](auto& note) { return !note.source->IsPlaying(); });
    // The list grows only while all its sources are busy. insert invalidates the old iterator, so
    // its result is kept.
    if (free == notes.end()) free = notes.insert(free, {object->Add<AudioSource>()});
    free->left = length;
    free->volume = volume;
    AudioSource& source = *free->source;
    source.clip = clip;
    source.group = GameStatic::gameController ? "" : "music"; // in a battle, voices are as loud as the song
    source.pitch = pitch;
    source.volume = volume;
    source.isLooping = isLooping;
    source.Play();
}

void PianoSoundController::Update() {
    constexpr float UNHEARD = 0.05f; // seconds; the mixer has to fade to silence before the source stops, or it clicks
    if (isPaused) return;
    // The lower limit prevents a division by 0 when minLength is 0.
    float fade = std::max(minLength, 0.01f);
    for (Note& note : notes) {
        if (!note.source->IsPlaying()) continue;
        note.left -= Time::dt;
        // The volume stays full until `left` reaches 0, then falls: with a fade of 0.2 seconds, it
        // is half at -0.1 and zero at -0.2. The source stops after -0.25.
        note.source->volume = note.volume * std::clamp(1 + note.left / fade, 0.f, 1.f);
        if (note.left < -fade - UNHEARD) note.source->Stop();
    }
}

void PianoSoundController::Pause() {
    isPaused = true;
    for (Note& note : notes) note.source->Pause();
}

void PianoSoundController::Resume() {
    isPaused = false;
    for (Note& note : notes) note.source->Resume();
}

void PianoSoundController::LetGo() {
    // Starts the fade at once. Notes that are already fading are below 0 and keep their progress.
    for (Note& note : notes) note.left = std::min(note.left, 0.f);
}

void PianoSoundController::StopSound() {
    // Without this, Update would keep returning early after a stop during a pause, and new notes
    // would never fade.
    isPaused = false;
    for (Note& note : notes) note.source->Stop();
}
