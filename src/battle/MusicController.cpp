/*
 * Loads the chart and sound of a battle, keeps its song time and tempo, and turns that time into
 * beats and sung notes. Init has to come first, since it picks the player, reads the chart and
 * sets the tempo on which loading, seeking and Update rely. While the music runs, Update takes the
 * time from the player and derives the tempo, the beat and the voice notes from it, in that order.
 * The sampler and voiceData are filled in LoadVoices alone, so other methods test for them before
 * use.
 */
#include "battle/MusicController.h"
#include "audio/MusicPlayer.h"
#include "audio/PianoSoundController.h"
#include "battle/ground/StageVideos.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "engine/Time.h"
#include "songs/CurrentPlay.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include <algorithm>

COMPONENT(MusicController, BPMTick);

void MusicController::Describe(Fields& fields) { fields(FIELD(musicPlayer)); }

// ---- loading
// The path of a song's file. A file that came with a downloaded stage is preferred.
static std::string BesideMap(const Song& song, const std::string& name) {
    return AssetDeliveryDownload::Instance()->BesideMap(song, name);
}

bool MusicController::Init(const Song& song, const MapData& map) {
    const CurrentPlay& play = *CurrentPlay::ins;
    song.LogInfo();
    GameLog::Log("Reset music controller");
    currentSong = song;
    // Custom times below 1 count as not chosen. The end is compared with the start settled here,
    // so a custom start of 60 with a custom end of 45 keeps the song's own end.
    if (play.choices().startTimeCustom >= 1) currentSong.startTime = float(play.choices().startTimeCustom);
    if (play.choices().endTimeCustom >= 1 && float(play.choices().endTimeCustom) > currentSong.startTime)
        currentSong.endTime = float(play.choices().endTimeCustom);
    // The scene's player is remembered once and put back on each Init; otherwise the video player
    // of one stage would go on to serve the next song.
    if (!usualPlayer) usualPlayer = musicPlayer;
    musicPlayer = usualPlayer;
    if (map.videoPlayer) musicPlayer = StageVideos::MakeSongPlayer(map, *object);
    // IsSwapped reads currentSong, so the copy above must be made before this call.
    bool hasChart = levelData.Init(BesideMap(song, song.GetFileIdOrId() + GetDifficultyText(play.gameDifficultMode())),
                                   {play.gameDifficultMode(), play.gameMode(), IsSwapped()}, map.noteDatas, &map.noteMappingData);
    // Set before LoadVoices, which divides by it.
    bpm = levelData.tempo.BpmByTime(0);
    if (map.HasVoicePlayer()) LoadVoices(map);
    return hasChart;
}

// Two swaps cancel out: if the player chose to swap and the song's data is swapped already, the
// result is false.
bool MusicController::IsSwapped() const { return CurrentPlay::ins->choices().isSwapCharacter != currentSong.isDataSwap; }

// Sets mapData together with voiceData, so whoever finds voiceData present may use mapData without
// a test.
void MusicController::LoadVoices(const MapData& map) {
    mapData = &map;
    voiceData = std::make_unique<LevelData>();
    voiceData->Init(*map.voiceData, {.difficulty = DifficultMode::hell}); // the hardest difficulty has all notes
    voiceData->PrepareVoiceData(levelData, map.VoiceBpmBefore(), map.VoiceBpmAfter());
    InitVoices();
    sampler = PianoSoundController::Instance();
    // A beat lasts 60 / bpm seconds, so this is a third of a beat: about 0.17 at 120 bpm.
    sampler->minLength = 20 / float(bpm);
}

void MusicController::InitVoices() {
    if (!voiceData) return;
    for (auto& singer : {mapData->myPlayer, mapData->opPlayer})
        if (singer) singer->InitSoundFont(*voiceData, false);
}

void MusicController::LoadMusic(const MapData& map) {
    GameLog::Log("StartLoadMusic :: ", Time::real);
    musicPlayer->onLoadMusicError.Remove(this); // listeners from the song before
    musicPlayer->onLoadMusicCompleted.Remove(this);
    musicPlayer->onLoadMusicError.Add(this, &MusicController::OnMusicLoadError);
    musicPlayer->onLoadMusicCompleted.Add(this, &MusicController::OnMusicLoaded);
    // The recorded voice is left out only if both singers have their own. With one such singer it
    // is still loaded for the other, and SingVoiceNote silences it where needed.
    bool needsVoices = !map.HasBothVoicePlayer();
    if (map.musicInst)
        musicPlayer->LoadSongAudio(map.musicInst, needsVoices ? map.musicVoice : nullptr);
    else
        musicPlayer->LoadSongFiles(BesideMap(currentSong, currentSong.GetInstrumentalAudioName()),
                                   needsVoices && currentSong.hasVocal ? BesideMap(currentSong, currentSong.GetVoicesAudioName())
                                                                       : "");
}

void MusicController::OnMusicLoaded() {
    double length = musicPlayer->GetLength();
    // A track without length counts as a failed load, and isMusicLoaded isn't set for it.
    if (length <= 0) return OnMusicLoadError();
    isMusicLoaded = true;
    // The length is known only now. A start of 200 in a track of 180 seconds would leave nothing
    // to play, so the part then begins at 0.
    if (length <= currentSong.startTime) currentSong.startTime = 0;
    GameLog::Log("SongAudioLoadFinished");
    GameLog::Log("totalTime :: ", length, " -- startTime :: ", musicPlayer->GetTime());
    onLoaded.Raise();
}

void MusicController::OnMusicLoadError() {
    LogError("SongAudioLoadError");
    onLoadError.Raise();
}

// ---- playing
void MusicController::PlayMusic(double wait) {
    wait > 0 ? musicPlayer->PlayIn(wait) : musicPlayer->Play();
    if (sampler) sampler->Resume();
}

void MusicController::PauseMusic() {
    musicPlayer->Pause();
    if (sampler) sampler->Pause();
}

void MusicController::SetTimePlayMusic(double seconds) {
    musicPlayer->ChangeTime(seconds);
    ChangeBPM(levelData.tempo.BpmByTime(seconds)); // the count-in follows this tempo
    // A jump cuts off what the sampler still sounds and moves the voice notes along, so that
    // Update goes on from the new position.
    if (sampler) sampler->StopSound();
    if (voiceData) voiceData->SkipNoteToTime(float(seconds));
}

double MusicController::GetCurrentTimePlay() const { return musicPlayer ? musicPlayer->GetTime() : 0; }

double MusicController::EndTime() const {
    double length = musicPlayer->GetLength();
    // An endTime of 0 or less means that none is set. A set one can't reach past the track: 90 in
    // a track of 80 seconds gives 80.
    return currentSong.endTime > 0 ? std::min(length, double(currentSong.endTime)) : length;
}

// The margin ends a song of 120 seconds at 119.9, even if the player's clock stops just short of
// the full length.
bool MusicController::CheckEndSong() const { return GetCurrentTimePlay() >= EndTime() - 0.1; }

// Searches in chart order, so the result is the earliest note only while the boxes are sorted by
// start_time. A note that starts exactly at `seconds` is passed over. The pointer leads into
// levelData and lasts no longer than its boxes.
const BoxBaseData* MusicController::GetNoteByTime(float seconds, Side side) const {
    auto found = std::ranges::find_if(levelData.boxes, [&](const BoxBaseData& note) {
        return note.start_time > seconds && (side == BOTH || note.mustHitSection == (side == PLAYER));
    });
    return found == levelData.boxes.end() ? nullptr : &*found;
}

const BoxBaseData* MusicController::GetNextNoteSwap(float seconds, Side side) const {
    const BoxBaseData* note = GetNoteByTime(seconds, side);
    return note ? GetNoteByTime(note->start_time, note->mustHitSection ? OPPONENT : PLAYER) : nullptr;
}

// Before and after the song, dancers follow the time since the scene began.
void MusicController::Update() {
    double time = GetCurrentTimePlay(), delay = GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT;
    bool isOn = isMusicLoaded && time > 0 && time < musicPlayer->GetLength();
    ChangeBPM(levelData.tempo.BpmByTime(time));
    double heard = (isOn ? time : Time::game - Time::sceneStart) - delay;
    // A step lasts 15 / bpm seconds. At 120 bpm there are 8 steps a second, so 1 second gives step
    // 8 and beat 3.
    int step = isOn ? GetStepAtTime(heard) : int(heard * bpm / 15); // a quarter of a beat
    int beat = heard < 0 ? 0 : step / 4 + 1;                        // 0: before the first beat
    // The new beat is stored even if it is 0. A frame that jumps over several beats gives a single
    // tick.
    bool isNewBeat = std::exchange(beatIndex, beat) != beat;
    if (isNewBeat && beat > 0) NotifyTick();
    UpdateStepBeatSection();
    // Voice notes go by the undelayed song time, unlike the beats above.
    if (isOn && voiceData)
        for (BoxBaseData& note : voiceData->GetNextNote(float(time))) SingVoiceNote(note);
}

void MusicController::ChangeBPM(int to) {
    // Refusing tempos below 1 keeps bpm fit to divide by.
    if (to < 1 || to == bpm) return;
    GameLog::Log(">>>> Change BPM from ", bpm, " to ", to, " at time ", GetCurrentTimePlay());
    bpm = to;
}

// A singer's own voice replaces the recorded one.
void MusicController::SingVoiceNote(BoxBaseData& note) {
    // The limit is counted in beats: with 0.5 seconds per beat and a voiceBpmMaxTime of 4, no note
    // is sung for longer than 2 seconds.
    note.length = std::clamp(note.length, 0.f, timePerBeat() * mapData->voiceBpmMaxTime);
    auto sing = [&](const Ref<Character>& singer, bool isMeant, bool isOtherMeant) {
        if (!isMeant || !mapData->SingsItself(singer)) return;
        // If the note is meant for both singers, the recording is left as it is, since it may
        // carry the other one's part.
        if (!isOtherMeant) musicPlayer->SetVolume(true, 0);
        singer->Sing(note);
    };
    sing(mapData->myPlayer, note.isBfVoice, note.isOpVoice);
    sing(mapData->opPlayer, note.isOpVoice, note.isBfVoice);
}

// Also runs when the component is destroyed, so it must bear a second call.
void MusicController::Dispose() {
    isMusicLoaded = false;
    voiceData.reset();
    if (musicPlayer) musicPlayer->Dispose();
    if (sampler) sampler->StopSound(); // the sampler outlives the scene
}
