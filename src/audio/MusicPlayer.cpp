/*
 * Loads the two tracks of a song and controls them as one. LoadSongAudio takes finished clips,
 * while LoadSongFiles reads them on worker threads; both first unload the old song and end in
 * Finish, which fills the sources or raises the error event. The playing methods pass each call on
 * to both sources, and the instrumental alone supplies time and length. A subclass can delay the
 * completion event by overriding IsSongAudioReady.
 */
#include "audio/MusicPlayer.h"
#include "core/GameLog.h"
#include "engine/Bundle.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Worker.h"
#include "engine/data/Files.h"
#include "engine/sound/AudioSource.h"
#include <future>

COMPONENT(MusicPlayer, Component);

void MusicPlayer::Wake() {
    instrumentalSource = (new SceneObject("Instrumental", object))->Add<AudioSource>();
    voiceSource = (new SceneObject("Voices", object))->Add<AudioSource>();
    GameLog::Log("Init audio source");
}

// ---- loading
static Asset<AudioClip> ReadTrack(const std::string& name) {
    std::string root = BundlePath::RootOf(name), path = "MusicData/" + name.substr(root.size()), file = path + ".mp3", error;
    // A name with a bundle's root is looked up in that bundle first. Resources are loaded by a
    // path without ".mp3", though the check for existence needs it.
    if (!root.empty() && Resources::Exists(root + file)) return Resources::Load<AudioClip>(root + path);
    std::optional<std::string> own = Files::PathOf(file);
    if (!own) return LogError("not the name of a song file: ", name), nullptr;
    bool isOwn = Files::Exists(file);
    GameLog::Log("load from directory :: path :: ", isOwn ? *own : path);
    if (isOwn) {
        // A file of the player's that can't be decoded is logged, and the content's track of the
        // same name is tried instead.
        if (Asset<AudioClip> clip = AudioClip::Read(*own, error)) return clip;
        LogError(*own, ": ", error);
    }
    return Resources::Load<AudioClip>(path);
}

Routine MusicPlayer::LoadClips(Asset<AudioClip> instrumental, Asset<AudioClip> voices) {
    // Waiting for a step lets LoadSongAudio return before Finish raises an event.
    co_yield NextFixedStep();
    Finish(instrumental, voices, instrumental != nullptr);
}

Routine MusicPlayer::LoadFiles(std::string instrumental, std::string voices) {
    struct Tracks : Worker::Work {
        Asset<AudioClip> instrumental, voices;
    };

    // Shared by the worker and this routine, so the worker can still write its results if Dispose
    // stops the routine during the load.
    auto tracks = std::make_shared<Tracks>();
    Worker::Add(tracks, [=] { // both at once, since the player is waiting
        std::future<Asset<AudioClip>> other;
        // The voices are read on a thread of their own while this one reads the instrumental.
        // get() then waits for them, so both results are complete when the work ends.
        if (!voices.empty()) other = std::async(std::launch::async, ReadTrack, voices);
        tracks->instrumental = ReadTrack(instrumental);
        if (other.valid()) tracks->voices = other.get();
    });
    co_yield tracks;
    // Missing voices are an error only if a name was given for them: a song without voices is
    // whole, but one whose voices fail to load is not.
    Finish(tracks->instrumental, tracks->voices, tracks->instrumental && (tracks->voices || voices.empty()));
}

void MusicPlayer::Finish(Asset<AudioClip> instrumental, Asset<AudioClip> voices, bool isWhole) {
    // Both sources stay without clips here, since Dispose emptied them before the load.
    if (!isWhole) return onLoadMusicError.Raise();
    instrumentalSource->clip = std::move(instrumental);
    voiceSource->clip = std::move(voices);
    OnSongAudioLoaded();
}

bool MusicPlayer::IsSongAudioReady() const { return instrumentalSource->clip != nullptr; }

void MusicPlayer::OnSongAudioLoaded() {
    GameLog::Log("Load song complete ", instrumentalSource->clip ? " audio 1 " : " ", voiceSource->clip ? " audio 2" : " ");
    if (IsSongAudioReady()) onLoadMusicCompleted.Raise();
}

void MusicPlayer::LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices) {
    // Dispose has to come first: it stops an earlier load, which could otherwise put its clips
    // into the sources later.
    Dispose();
    loading = StartRoutine(LoadClips(std::move(instrumental), std::move(voices)));
}

void MusicPlayer::LoadSongFiles(const std::string& instrumental, const std::string& voices) {
    Dispose();
    loading = StartRoutine(LoadFiles(instrumental, voices));
}

void MusicPlayer::Dispose() {
    loading.Stop();
    for (auto& source : {instrumentalSource, voiceSource}) {
        source->Stop();
        source->clip = nullptr;
    }
}

// ---- playing. Sources without a clip ignore these calls.
void MusicPlayer::Play() {
    instrumentalSource->Play();
    voiceSource->Play();
}

void MusicPlayer::PlayIn(double seconds) {
    // Both sources get the same delay, so that they start together.
    instrumentalSource->PlayIn(seconds);
    voiceSource->PlayIn(seconds);
}

void MusicPlayer::Pause() {
    instrumentalSource->Pause();
    voiceSource->Pause();
}

void MusicPlayer::ChangeTime(double seconds) {
    instrumentalSource->SetTime(seconds);
    voiceSource->SetTime(seconds);
}

void MusicPlayer::ChangePlaybackSpeed(float speed) { instrumentalSource->pitch = voiceSource->pitch = speed; }
void MusicPlayer::SetVolume(bool vocal, float volume) { (vocal ? voiceSource : instrumentalSource)->volume = volume; }

// Notes and video can be timed by this one clock, since the voices are started, paused and moved
// along with the instrumental.
double MusicPlayer::GetTime() const { return instrumentalSource->GetTime(); }
double MusicPlayer::GetLength() const { return instrumentalSource->clip ? instrumentalSource->clip->Length() : 0; }
