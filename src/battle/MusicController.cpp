#include "battle/MusicController.h"
#include "audio/MusicPlayer.h"
#include "battle/StageVideos.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "engine/Time.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"
#include <algorithm>

COMPONENT(MusicController, BPMTick);

void MusicController::Describe(Fields& fields) { fields(FIELD(musicPlayer)); }

void MusicController::Init(const Song& song, const MapData& map) {
    LevelController& level = *LevelController::ins;
    song.LogInfo();
    currentSong = song;
    if (level.startTimeCustom >= 1) currentSong.startTime = float(level.startTimeCustom);
    if (level.endTimeCustom >= 1 && float(level.endTimeCustom) > currentSong.startTime)
        currentSong.endTime = float(level.endTimeCustom);
    if (map.videoPlayer) musicPlayer = StageVideos::MakeSongPlayer(map, *object);
    levelData.Init(song.GetFileIdOrId() + level.gameDifficultyText(),
                   {level.gameDifficultMode, level.gameMode, level.isSwapCharacter}, map.noteDatas, &map.noteMappingData);
    bpm = levelData.tempo.BpmByTime(0);
}

void MusicController::LoadMusic(const MapData& map) {
    auto fail = [this] {
        LogError("SongAudioLoadError");
        onLoadError.Raise();
    };
    musicPlayer->onLoadMusicError.Add(this, fail);
    musicPlayer->onLoadMusicCompleted.Add(this, [this, fail] {
        if (musicPlayer->GetLength() <= 0) return fail();
        isMusicLoaded = true;
        if (musicPlayer->GetLength() <= currentSong.startTime) currentSong.startTime = 0;
        onLoaded.Raise();
    });
    if (LevelController::ins->customAudioClip)
        musicPlayer->LoadSongAudio(LevelController::ins->customAudioClip);
    else if (map.musicInst)
        musicPlayer->LoadSongAudio(map.musicInst, map.musicVoice);
    else
        musicPlayer->LoadSongFiles(currentSong.GetInstrumentalAudioName(),
                                   currentSong.hasVocal ? currentSong.GetVoicesAudioName() : "");
}

void MusicController::PlayMusic(double wait) { wait > 0 ? musicPlayer->PlayIn(wait) : musicPlayer->Play(); }
void MusicController::PauseMusic() { musicPlayer->Pause(); }
void MusicController::SetTimePlayMusic(double seconds) { musicPlayer->ChangeTime(seconds); }
double MusicController::GetCurrentTimePlay() const { return musicPlayer ? musicPlayer->GetTime() : 0; }

double MusicController::EndTime() const {
    double length = musicPlayer->GetLength();
    return currentSong.endTime > 0 ? std::min(length, double(currentSong.endTime)) : length;
}
bool MusicController::CheckEndSong() const { return GetCurrentTimePlay() >= EndTime() - 0.1; }

const BoxBaseData* MusicController::GetNoteByTime(float seconds, Side side) const {
    auto found = std::ranges::find_if(levelData.boxes, [&](const BoxBaseData& note) {
        return note.start_time > seconds && (side == ANY || note.mustHitSection == (side == PLAYER));
    });
    return found == levelData.boxes.end() ? nullptr : &*found;
}
const BoxBaseData* MusicController::GetNextNoteSwap(float seconds, Side side) const {
    const BoxBaseData* note = GetNoteByTime(seconds, side);
    return note ? GetNoteByTime(note->start_time, note->mustHitSection ? OPPONENT : PLAYER) : nullptr;
}

// Before the song and after it, what dances goes on by the scene's own time.
void MusicController::Update() {
    double time = GetCurrentTimePlay(), delay = GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT;
    bool isOn = isMusicLoaded && time > 0 && time < musicPlayer->GetLength();
    bpm = levelData.tempo.BpmByTime(time);
    double heard = (isOn ? time : Time::game - Time::sceneStart) - delay;
    int beat = heard < 0 ? 0 : (isOn ? GetStepAtTime(heard) : int(heard * bpm / 15)) / 4 + 1;
    if (beat != beatIndex) {
        beatIndex = beat;
        NotifyTick();
    }
    UpdateStepBeatSection();
}

void MusicController::OnDestroyed() {
    if (musicPlayer) musicPlayer->Dispose();
}
