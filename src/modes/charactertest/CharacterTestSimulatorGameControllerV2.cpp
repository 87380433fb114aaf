/*
 * Plays a part of a song by turning the recorded voice on and off while the band stays mute.
 * LoadSongMap takes over the song's own map and puts its opponent in the player's place;
 * AdjustChartEventsForMode swaps the sides of the notes to match and settles the part. Each touch
 * sets the stretch from heardFrom to heardUntil in SingNote, and Update turns the voice up only
 * while the clock is inside it.
 */
#include "modes/charactertest/CharacterTestSimulatorGameControllerV2.h"
#include "audio/MusicPlayer.h"
#include "engine/Random.h"
#include "modes/charactertest/CharacterSimulatorMusicController.h"
#include "modes/charactertest/SongPart.h"
#include "songs/CurrentPlay.h"
#include "songs/delivery/AssetDeliveryDownload.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(CharacterTestSimulatorGameControllerV2, NextNoteBattle);

void CharacterTestSimulatorGameControllerV2::Start() {
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard, true);
    CurrentPlay::ins->ChooseSide(false); // AdjustChartEventsForMode gives the opponent's notes to the player
    NextNoteBattle::Start();
}

// ---- the song and its singer
Routine CharacterTestSimulatorGameControllerV2::LoadSongMap() {
    auto* delivery = AssetDeliveryDownload::Instance();
    co_await delivery->CheckAndDownloadMap(song);
    SceneObject* own = delivery->GetMap(*song);
    if (MapData* map = own ? own->Get<MapData>() : nullptr) {
        mapData->TakeSong(*map);
        mapData->noteMappingData.listNoteTemplate.clear();
        if (map->opPlayer) mapData->ChangeCharacterInfo(mapData->myPlayer, map->opPlayer, CharacterRole::Boyfriend);
    }
    co_await stage.LoadSongMap();
}

void CharacterTestSimulatorGameControllerV2::AdjustChartEventsForMode() {
    std::vector<BoxBaseData>& chart = musicController->levelData.boxes;
    // Must come before Choose and PlayPart, which both keep only notes with mustHitSection.
    for (BoxBaseData& note : chart) note.mustHitSection = !note.mustHitSection;
    const Song& asked = musicController->currentSong;
    SongPart part{asked.startTime, asked.endTime};
    if (part.to <= 0) part = SongPart::Choose(chart, GameConfig::TIME_CHARACTER_TEST_SONG, Random::Between(0, 1));
    PlayPart(part.from, part.to);
    musicController->musicPlayer->SetVolume(false, 0);
    // An empty stretch keeps the voice silent until the first touch.
    heardFrom = heardUntil = 0;
}

// ---- the voice
void CharacterTestSimulatorGameControllerV2::SingNote(const BoxBase& note) {
    NextNoteBattle::SingNote(note);
    // While the voice still sounds, the stretch only grows, so there is no gap: if it runs from 10
    // to 11, a touch at 10.6 on the note at 11 leaves heardFrom at 10.
    if (clock.songTime >= heardUntil) heardFrom = note.boxBaseData->start_time;
    heardUntil = VoiceEndAfter(*note.boxBaseData);
}

// The voice ends at the next note, which the player must hit first, or when the other singer begins.
double CharacterTestSimulatorGameControllerV2::VoiceEndAfter(const BoxBaseData& note) const {
    const BoxBaseData *next = NextInChart(note.start_time),
                      *answer = musicController->GetNoteByTime(note.EndTime() + GameConfig::OFFSET_TIME_TURN_OFF_BF_VOICE,
                                                               MusicController::OPPONENT);
    double end = next ? next->start_time : CharacterSimulatorMusicController::NEVER;
    // The other singer counts only at the end of a turn: if the player's next note starts at 16 in
    // a new turn and the answer at 13, the voice stops at 13.
    bool isTurnOver = !next || next->turnIndex != note.turnIndex;
    return isTurnOver && answer ? std::min(end, double(answer->start_time)) : end;
}

void CharacterTestSimulatorGameControllerV2::Update() {
    constexpr double EARLY = 0.03; // seconds until a change of volume is heard
    NextNoteBattle::Update();
    // A stretch from 10 to 11 is switched on at 9.97 and off at 10.97.
    double heard = clock.songTime + EARLY;
    musicController->musicPlayer->SetVolume(true, heard >= heardFrom && heard < heardUntil);
}
