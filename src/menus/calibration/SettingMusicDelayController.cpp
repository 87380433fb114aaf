/*
 * Lets the base class measure the delay against the notes of the tutorial song. Wake subscribes to
 * the player's events, OnEnabled starts the loading, and OnTestSongLoaded hands over the note
 * times before playback begins. A missing song and a failed load both end in the same message.
 */
#include "menus/calibration/SettingMusicDelayController.h"
#include "audio/MusicPlayer.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/sound/AudioSource.h"
#include "songs/LevelController.h"
#include "songs/chart/LevelData.h"

COMPONENT(SettingMusicDelayController, DelayTest);

void SettingMusicDelayController::Describe(Fields& fields) { fields(FIELD(musicPlayer)); }

void SettingMusicDelayController::Wake() {
    musicPlayer->onLoadMusicCompleted.Add(this, &SettingMusicDelayController::OnTestSongLoaded);
    musicPlayer->onLoadMusicError.Add(this, &SettingMusicDelayController::OnLoadTestSongError);
}

void SettingMusicDelayController::OnEnabled() {
    DelayTest::OnEnabled();
    StartRoutine(LoadTestSong());
}

Routine SettingMusicDelayController::LoadTestSong() {
    co_yield NextFrame(); // musicPlayer needs this frame to wake up
    SongRef song = LevelController::ins->GetSong(Song::TutorialId);
    if (!song) co_return OnLoadTestSongError();
    musicPlayer->LoadSongFiles(song->GetInstrumentalAudioName(), song->hasVocal ? song->GetVoicesAudioName() : "");
}

void SettingMusicDelayController::OnTestSongLoaded() {
    LevelData chart;
    chart.Init(Song::TutorialId, {});
    std::vector<double> times;
    // The notes have to be in order of start_time, because PastNearest does a binary search on
    // these times.
    for (const BoxBaseData& note : chart.boxesOriginal) times.push_back(note.start_time);
    SetNotes(std::move(times));
    // Both sources loop, so that the test can last longer than the song without losing the
    // instruments or the voices.
    for (auto& source : {musicPlayer->instrumentalSource, musicPlayer->voiceSource}) source->isLooping = true;
    musicPlayer->Play();
}

void SettingMusicDelayController::OnLoadTestSongError() { ToastManager::Instance()->showToast(Translated("Failed")); }
double SettingMusicDelayController::SongTime() const { return musicPlayer->GetTime(); }
