/*
 * Keeps what was asked of a source apart from what its voice does. Play, Pause and SetTime only
 * change state, clock and flags; ApplyAll hands them to the voices, under the lock that
 * Sound::Step takes, and StepAll reads the positions back into the clocks. Only sources in the
 * busy list take part: Play adds them, and ApplyAll drops them once they no longer play. Stop and
 * disabling act on the voice at once.
 */
#include "engine/sound/AudioSource.h"
#include "engine/sound/OneShots.h"
#include "engine/sound/Sound.h"
#include <algorithm>
#include <cmath>

COMPONENT(AudioSource, Component);

static std::vector<Ref<AudioSource>> busy; // sources that play, or have played in the last frame

void AudioSource::Describe(Fields& fields) {
    fields(FIELD(clip))(FIELD(group))(FIELD(volume))(FIELD(pitch))(FIELD(isLooping))(FIELD(playsOnEnable));
    fields.Command("Play", &AudioSource::Play).Command("Stop", &AudioSource::Stop);
}

void AudioSource::OnEnabled() {
    if (playsOnEnable && state != PLAYING) Play();
}

void AudioSource::OnDisabled() { End(0); }

void AudioSource::Play() {
    if (!clip || !IsEnabled() || !object->IsActiveInScene()) return;
    bool isOther = voice.Clip() && voice.Clip() != clip;
    // A pending SetTime is respected. Otherwise a source that plays already, has another clip in
    // its voice or has reached the end starts over, while a paused one keeps its time.
    if (!mustJump && (state == PLAYING || isOther || clock.time >= clip->Length())) SetTime(0);
    if (!voice.Clip()) mustJump = true;
    state = PLAYING;
    if (std::ranges::find(busy, this) == busy.end()) busy.push_back(this);
}

void AudioSource::PlayIn(double seconds) {
    Play();
    if (state == PLAYING) lead = seconds;
}

void AudioSource::PlayWith(const AudioSource& other) {
    // SetTime comes first: its mustJump keeps Play from rewinding to 0. Apply later replaces this
    // time by the partner's exact position, if that one is running.
    SetTime(other.clock.time);
    Play();
    partner = &other;
}

void AudioSource::Pause() {
    if (state == PLAYING) state = PAUSED;
}

void AudioSource::Resume() {
    if (state == PAUSED) Play();
}

void AudioSource::Stop() {
    End(0);
    OneShots::StopAllFrom(this);
}

void AudioSource::End(double time) {
    voice.Stop();
    state = STOPPED;
    mustJump = false;
    clock.time = time;
    lead = 0;
}

bool AudioSource::IsPlaying() const {
    return (state == PLAYING && (mustJump || voice.Clip() == clip)) || OneShots::IsAnyFrom(this);
}

void AudioSource::SetTime(double seconds) {
    if (clip) seconds = isLooping ? std::fmod(seconds, clip->Length()) : std::min(seconds, clip->Length());
    clock.time = std::max(0., seconds);
    lead = 0;
    mustJump = true;
}

void AudioSource::PlayOneShot(Asset<AudioClip> what, float loudness) {
    OneShots::Play(std::move(what), volume * loudness, pitch, group, this);
}

// ---- each frame
Voice::Settings AudioSource::Settings() const { return {volume * Sound::GroupVolume(group), pitch, isLooping}; }

void AudioSource::Apply() {
    if (state == PLAYING && (!clip || (!mustJump && voice.Clip() != clip))) End(0);
    if (state == PAUSED) voice.Pause();
    if (state != PLAYING) return;
    if (lead > 0) {
        lead -= Sound::LastStep() * pitch;
        if (lead > 0 || Sound::IsSilent()) return voice.Pause(); // a silent run only plays whole frames
    }
    // With 0.010 seconds left and a step of 0.016, lead is now -0.006, so a clip due from its
    // beginning starts 0.006 seconds in and the overshoot isn't lost.
    if (lead < 0) SetTime(GetTime()); // the start was due within this frame
    if (partner && partner->voice.IsRunning() && !partner->mustJump) clock.time = partner->voice.Position();
    partner = nullptr;
    isFresh = mustJump || !voice.IsRunning();
    if (isFresh)
        voice.Play(clip, mustJump ? clock.time : voice.Position(), Settings());
    else
        voice.Set(Settings());
    mustJump = false;
}

void AudioSource::ApplyAll() {
    for (auto& source : busy)
        if (source) source->Apply();
    // A paused source leaves only here, after Apply has paused its voice; Resume adds it again
    // through Play.
    std::erase_if(busy, [](auto& source) { return !source || source->state != PLAYING; });
}

void AudioSource::Follow() {
    if (!voice.IsRunning()) return;
    double position = voice.Position(); // read first, since it is 0 after the end
    if (voice.HasEnded()) return End(voice.Clip()->Length());
    double loop = isLooping ? voice.Clip()->Length() : 0;
    // A voice that has just started has no earlier step to smooth, and a silent run renders exact
    // frames, so both take the position as it is, though without looping never backwards.
    if (!isFresh && !Sound::IsSilent())
        clock.Follow(position, Sound::LastStep() * pitch, loop);
    else if (loop > 0 || position > clock.time)
        clock.time = position;
    clock.time = std::min(clock.time, voice.Clip()->Length()); // or it would jump back at the end
}

void AudioSource::StepAll() {
    for (auto& source : busy)
        if (source) source->Follow();
}
