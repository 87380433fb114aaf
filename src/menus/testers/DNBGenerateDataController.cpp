/*
 * Records the times at which the AudioProcessor reports a beat while a song plays, and stores them
 * as one list. Choose prepares a song, StartGenerateData starts it with an empty list, RecordBeat
 * adds a time for each beat, and FinishGenerateData stops and saves. isPlaying ties these
 * together: it decides whether beats count, whether the song may be changed and which button is
 * shown.
 */
#include "menus/testers/DNBGenerateDataController.h"
#include "audio/beats/AudioProcessor.h"
#include "core/storage/BinaryFileStore.h"
#include "engine/draw/Text.h"
#include "engine/sound/AudioSource.h"
#include "songs/LevelController.h"

COMPONENT(DNBGenerateDataController, Component);

void DNBGenerateDataController::Describe(Fields& fields) {
    fields(FIELD(songID))(FIELD(songName))(FIELD(singer))(FIELD(audioSource))(FIELD(audioProcessor));
    fields(FIELD(txtSong))(FIELD(txtBeats))(FIELD(buttonStart))(FIELD(buttonFinish));
    fields.Command("StartGenerateData", &DNBGenerateDataController::StartGenerateData);
    fields.Command("FinishGenerateData", &DNBGenerateDataController::FinishGenerateData);
    fields.Command("NextSong", &DNBGenerateDataController::NextSong);
}

void DNBGenerateDataController::Start() {
    audioProcessor->onBeat.Add(this, &DNBGenerateDataController::RecordBeat);
    // A songID that was set beforehand wins; otherwise the current song is taken.
    SongRef song = songID.empty() ? LevelController::ins->GetCurrentSong() : LevelController::ins->GetSong(songID);
    if (song) Choose(*song);
}

// Asked in each frame, since the processor may become ready at some time after Listen.
void DNBGenerateDataController::Update() { SetShown(buttonStart, !isPlaying && audioProcessor->IsReady()); }

void DNBGenerateDataController::Choose(const Song& song) {
    songID = song.id;
    songName = song.songName;
    singer = song.singer;
    listNotes.clear();
    audioProcessor->Listen("MusicData/" + song.GetInstrumentalAudioName());
    UpdateTexts();
}

void DNBGenerateDataController::NextSong() {
    // The list is saved under songID, so the song mustn't change during a recording.
    if (isPlaying) return;
    LevelController& level = *LevelController::ins;
    if (SongRef next = level.GetSongByIndex(level.GetCurrentSongIndex(songID) + 1)) Choose(*next);
}

void DNBGenerateDataController::UpdateTexts() {
    txtSong->text = Join(songName, "\n", singer);
    txtBeats->text = Join(listNotes.size());
    SetShown(buttonFinish, isPlaying);
}

void DNBGenerateDataController::StartGenerateData() {
    LogInfo("StartGenerateData :: songID :: ", songID, " -- songName :: ", songName, " -- singer :: ", singer);
    listNotes.clear();
    audioSource->Stop();
    audioSource->Play();
    isPlaying = true;
    UpdateTexts();
}

void DNBGenerateDataController::RecordBeat() {
    if (!isPlaying) return;
    // The time is read from the audio source at the moment of the report, not delivered with the
    // beat.
    listNotes.push_back(float(audioSource->GetTime()));
    LogInfo("Beat!!! --- currentTime :: ", listNotes.back());
    UpdateTexts();
}

void DNBGenerateDataController::FinishGenerateData() {
    // Without a running recording nothing is saved, so a second press can't store the list again.
    if (!isPlaying) return;
    isPlaying = false;
    audioSource->Stop();
    LogInfo("FinishGenerateData numNote :: ", listNotes.size());
    BinaryFileStore::Save(listNotes, songID);
    UpdateTexts();
}
