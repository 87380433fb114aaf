#pragma once
#include "songs/Song.h"
#include "songs/chart/LevelData.h"
#include "stage/BPMTick.h"

class Character;
class MapData;
class MusicPlayer;
class PianoSoundController;

// The song of a battle: its music, its chart and the present time in it.
class MusicController : public BPMTick {
public:
    Ref<MusicPlayer> musicPlayer;

    Event<> onLoaded, onLoadError; // LoadMusic leads to one of these

    // Reads the chart and decides which part of the song is played. False: the chart can't be read.
    bool Init(const Song& song, const MapData& map);
    void LoadMusic(const MapData& map);
    void InitVoices(); // gives the singers on stage their own voices; called again when others take over during the song
    void Dispose();
    bool CanStartGame() const { return isMusicLoaded; }

    void PlayMusic(double wait = 0); // wait: seconds until the music sets in; the song time runs meanwhile
    void PauseMusic();
    void SetTimePlayMusic(double seconds);
    bool CheckEndSong() const;

    double GetCurrentTimePlay() const override; // seconds of the song; negative before the music sets in
    int GetStepAtTime(double time) const override { return levelData.tempo.GetStepAtTime(time); }
    void Update() override;
    void Describe(Fields& fields) override;
    void OnDestroyed() override { Dispose(); }

    Song currentSong; // startTime and endTime are those of the part that is played
    LevelData levelData;
    bool IsSwapped() const;                                             // the player sings what the chart gives to the opponent
    double EndTime() const;                                             // song time at which the play ends, in seconds
    double Length() const { return EndTime() - currentSong.startTime; } // seconds of the part that is played
    double SecondsPlayed() const { return GetCurrentTimePlay() - currentSong.startTime; } // seconds since the played part began
    double LastNoteTime() const { return EndTime() - 1.1; } // song time after which no more notes appear

    // ---- for modes that play parts of a song
    enum Side : int { BOTH, OPPONENT, PLAYER };
    const BoxBaseData* GetNoteByTime(float seconds, Side side) const; // the side's first note after this song time, or none
    // The first note of the other side that follows the note of GetNoteByTime, or none.
    const BoxBaseData* GetNextNoteSwap(float seconds, Side side) const;

protected:
    virtual void OnMusicLoaded();

private:
    void LoadVoices(const MapData& map);
    void SingVoiceNote(BoxBaseData& note);
    void OnMusicLoadError();
    void ChangeBPM(int to);

    Ref<MusicPlayer> usualPlayer; // the scene's musicPlayer, which a stage may replace by its video
    Ref<const MapData> mapData;
    std::unique_ptr<LevelData> voiceData; // notes for singers with their own voices; none: there is no such singer
    Ref<PianoSoundController> sampler;    // plays singers' own voices; none: no singer has had one
    bool isMusicLoaded = false;
};
