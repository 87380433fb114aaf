#pragma once
#include "songs/Song.h"
#include "songs/chart/LevelData.h"
#include "stage/BPMTick.h"

class Character;
class MapData;
class MusicPlayer;
class PianoSoundController;

// The song of a battle: its music, its chart, and where in it the battle is.
class MusicController : public BPMTick {
public:
    Ref<MusicPlayer> musicPlayer;

    Event<> onLoaded, onLoadError; // one of the two follows

    // Its chart, and the part of it that is played. False: it can't be played, since the chart can't be read.
    bool Init(const Song& song, const MapData& map);
    void LoadMusic(const MapData& map);
    void InitVoices(); // of the singers on stage; again when others have come in the middle of the song
    void Dispose();    // lets go of the song
    bool CanStartGame() const { return isMusicLoaded; }

    void PlayMusic(double wait = 0); // seconds until it is heard; the song's time runs meanwhile
    void PauseMusic();
    void SetTimePlayMusic(double seconds);
    bool CheckEndSong() const;

    double GetCurrentTimePlay() const override; // seconds of the song; below 0 before it is heard
    int GetStepAtTime(double time) const override { return levelData.tempo.GetStepAtTime(time); }
    void Update() override;
    void Describe(Fields& fields) override;
    void OnDestroyed() override { Dispose(); }

    Song currentSong; // with the part of it that is played
    LevelData levelData;
    bool IsSwapped() const; // the player sings what the chart gives to the opponent
    double EndTime() const;
    double Length() const { return EndTime() - currentSong.startTime; }            // seconds of that part
    double Played() const { return GetCurrentTimePlay() - currentSong.startTime; } // of them
    double LastNoteTime() const { return EndTime() - 1.1; }                        // from there on none sets out any more

    // For modes that play a part of a song: the next note after this time, and the first one after it of the other side.
    enum Side : int { ANY, OPPONENT, PLAYER };
    const BoxBaseData* GetNoteByTime(float seconds, Side side) const;
    const BoxBaseData* GetNextNoteSwap(float seconds, Side side) const;

protected:
    virtual void OnMusicLoaded();

private:
    void LoadVoices(const MapData& map);
    void SingVoiceNote(BoxBaseData& note);
    void OnMusicLoadError();
    void ChangeBPM(int to);

    Ref<MusicPlayer> usualPlayer; // a stage may have the song played by its video
    Ref<const MapData> mapData;
    std::unique_ptr<LevelData> voiceData; // what singers with a voice of their own sing; none: there's no such singer
    Ref<PianoSoundController> sampler;    // with which they sing
    bool isMusicLoaded = false;
};
