/*
 * Lets one chosen singer perform a song's whole melody, with a voice that comes either from the
 * character or from the shared piano sampler. OnMapDataReady puts the singer on the stage and
 * replaces the map's charts with the one for this mode. AdjustChartEventsForMode restores the full
 * chart, shortens the notes to be played, marks the part and then sets up the voice. Each touched
 * note arrives in SingNote, which sounds it at the length it had before the shortening.
 */
#include "modes/charactertest/CharacterTestSimulatorGameController.h"
#include "audio/PianoSoundController.h"
#include "battle/MusicController.h"
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(CharacterTestSimulatorGameController, NextNoteBattle);

void CharacterTestSimulatorGameController::Describe(Fields& fields) {
    NextNoteBattle::Describe(fields);
    fields(FIELD(defaultCharacter));
}

// ---- the singer and the notes
static SceneObject* TemplateOf(const std::string& singer) {
    std::string path = "cast/" + singer;
    if (Resources::Exists(path + ".json")) return Resources::Template(path);
    LogError("there is no singer \"", singer, '"');
    return nullptr;
}

void CharacterTestSimulatorGameController::OnMapDataReady(MapData& map) {
    NextNoteBattle::OnMapDataReady(map);
    defaultTextScoreBonusEffect = nullptr; // this mode doesn't judge hits
    comboTextEffectEachTurn = nullptr;
    CurrentPlay::ins->ChooseSide(false);
    const std::vector<CharacterData>& all = CharacterConfig::All();
    auto tried = std::ranges::find(all, LevelContext::triedSinger, &CharacterData::characterID);
    currentCharacter = tried == all.end() ? CharacterData() : *tried;
    SceneObject* singer = TemplateOf(LevelContext::triedSinger);
    // If neither singer has a template, the map keeps the character it already has.
    if (!singer) singer = TemplateOf(defaultCharacter);
    character = map.myPlayer;
    if (singer) map.ChangeCharacterInfo(character, singer->Get<Character>(), CharacterRole::Boyfriend);
    // The same chart for every difficulty.
    map.noteDatas = {Resources::Load<Chart>(PlayMode::Of(GameMode::CharacterTest).charts + song->GetFileIdOrId())};
}

void CharacterTestSimulatorGameController::AdjustChartEventsForMode() {
    constexpr float HOLD = 0.7f, RELEASE = 0.15f; // seconds: longer notes are held, until shortly before the next note
    LevelData& chart = musicController->levelData;
    if (chart.boxes.empty()) return;
    // AsSung pairs boxes with boxesOriginal by index, so both must hold the same notes in the same
    // order from here on.
    chart.boxes = chart.boxesOriginal; // includes the notes that the difficulty leaves out
    chart.CaculateMidi();
    for (std::size_t i = 0; i < chart.boxes.size(); i++) {
        BoxBaseData& note = chart.boxes[i];
        // If the next note starts 1 s later, a note of 2 s is cut to 1 - 0.15 = 0.85 s. A note of
        // 0.5 s is under HOLD and becomes a tap of length 0.
        float room = i + 1 < chart.boxes.size() ? chart.boxes[i + 1].start_time - note.start_time - RELEASE : note.length;
        note.length = note.length < HOLD ? 0 : std::min(note.length, room);
    }
    const Song& asked = musicController->currentSong;
    PlayPart(asked.startTime, asked.endTime > 0 ? asked.endTime : chart.boxes.back().start_time);
    speed.resetSpeed();
    UseVoice();
}

// ---- the singer's voice
void CharacterTestSimulatorGameController::UseVoice() {
    PianoSoundController& sampler = *PianoSoundController::Instance();
    sampler.StopSound();
    // 20 / bpm is a third of a beat in seconds, about 0.17 at 120 bpm.
    sampler.minLength = 20 / float(musicController->bpm);
    character->InitSoundFont(musicController->levelData, true);
    if (character->IsVoiceEnabled()) return;
    // Needed only without a character voice, because SingNote then plays the notes on the sampler.
    sampler.customInstruments = currentCharacter.voices;
    sampler.SetInstOffsets(currentCharacter.GetInstOffsets(song->id));
}

void CharacterTestSimulatorGameController::SingNote(const BoxBase& note) {
    NextNoteBattle::SingNote(note);
    BoxBaseData sung = AsSung(*note.boxBaseData);
    PianoSoundController::Instance()->LetGo(); // a singer sings one note at a time
    if (character->IsVoiceEnabled())
        character->Sing(sung);
    else
        PianoSoundController::Instance()->PlaySound(sung.midi, sung.length, note.lane);
}

void CharacterTestSimulatorGameController::PauseGame() {
    NextNoteBattle::PauseGame();
    PianoSoundController::Instance()->StopSound();
}

void CharacterTestSimulatorGameController::OnDestroyed() {
    NextNoteBattle::OnDestroyed();
    // The sampler is reached through Instance() and isn't owned by the battle, so a long note
    // could sound on after it.
    PianoSoundController::Instance()->StopSound();
}
