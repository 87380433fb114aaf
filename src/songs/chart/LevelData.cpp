/*
 * Finds the chart for a play and prepares its notes. The first Init tries the sources in turn and
 * passes the chart, or an empty one, to the second, which fills `boxesOriginal` and `boxes` and
 * lets ProcessData apply the mapping and settings. Both lists are matched by index, so their notes
 * must keep their places. For voice charts, PrepareVoiceData assigns singers, and GetNextNote
 * hands out due notes by means of `playCursor`.
 */
#include "songs/chart/LevelData.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "engine/Bundle.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include "songs/chart/NoteMappingData.h"
#include "songs/chart/NoteRules.h"
#include <algorithm>

// ---- finding the chart
static Asset<Chart> ReadDownloaded(const std::string& file) {
    auto chart = std::make_shared<Chart>();
    std::string text;
    Result result = Files::Read(file, text);
    if (result) result = ReadChart(text, *chart);
    if (result) return chart;
    LogError("Chart \"", file, "\": ", result.error);
    return nullptr;
}

static Asset<Chart> ReadBuiltIn(const std::string& file, GameMode mode, bool mayBeTutorial) {
    std::string path = PlayMode::Of(mode).charts + file;
    if (Resources::Exists(path + ".json")) return Resources::Load<Chart>(path);
    LogError("Khong tim thay Level ", file);
    return mayBeTutorial && Resources::Exists("Level/tutorial.json") ? Resources::Load<Chart>("Level/tutorial") : nullptr;
}

static Asset<Chart> ReadBesideMap(const std::string& root, const std::string& path) {
    if (!Resources::Exists(root + path + ".json")) return nullptr;
    Asset<Chart> chart = Resources::Load<Chart>(root + path);
    // A chart that was read but has no notes counts as missing, so that the search goes on to the
    // next source.
    if (!chart || !chart->notes.empty()) return chart;
    LogError(root, path, ".json: it has no notes");
    return nullptr;
}

bool LevelData::Init(const std::string& name, const ChartPlay& played, const std::vector<Asset<Chart>>& noteDatas,
                     const NoteMappingData* noteMapping) {
    GameLog::Log("Load file name ", name);
    std::string root = BundlePath::RootOf(name), file = name.substr(root.size());
    Asset<Chart> chart;
    // A stage with fewer charts than difficulties uses its last one: with 2 charts, difficulty 2
    // takes index 1. The entry may be null, and then the search goes on.
    if (!noteDatas.empty()) chart = noteDatas[std::min(std::size_t(played.difficulty), noteDatas.size() - 1)];
    if (!chart && !root.empty()) chart = ReadBesideMap(root, "Level/" + file);
    bool mayBeTutorial = noteDatas.empty() && root.empty(); // otherwise the stage's own chart is missing or broken
    if (!chart && Files::Exists(file + ".json"))
        chart = ReadDownloaded(file + ".json");
    else if (!chart)
        chart = ReadBuiltIn(file, played.gameMode, mayBeTutorial);
    // Runs even without a chart, so that no notes of a previous song remain.
    Init(chart ? *chart : Chart(), played, noteMapping);
    return chart != nullptr;
}

// ---- preparing the notes
static void ChangeSides(std::vector<BoxBaseData>& notes, const NoteMappingData& mapping) {
    if (!mapping.isConvertBfToOpId4_7 && !mapping.isConvertOpToBfId4_7) return;
    // Only the second set of lanes changes sides. If both flags are set, the notes go to the
    // opponent.
    for (BoxBaseData& note : notes)
        if (note.note_id >= 4 && note.note_id <= 7) note.mustHitSection = !mapping.isConvertBfToOpId4_7;
}

void LevelData::Init(const Chart& chart, const ChartPlay& played, const NoteMappingData* noteMapping) {
    play = played;
    playCursor = 0;
    tempo = chart.tempo;
    offsetSpeed = chart.offsetSpeed;
    numNote = chart.numNote;
    boxesOriginal = chart.notes;
    // Done before the copy, so that the changed sides are also in `boxesOriginal`, which
    // ProcessData compares with the mapping.
    if (noteMapping) ChangeSides(boxesOriginal, *noteMapping);
    boxes = boxesOriginal;
    ProcessData(noteMapping);
}

void LevelData::ProcessData(const NoteMappingData* noteMapping) {
    // Notes that were played or are on their way are saved with their index and put back at the
    // end, which undoes whatever the steps between did to them.
    std::vector<std::pair<std::size_t, BoxBaseData>> kept;
    for (std::size_t i = 0; i < boxes.size(); i++)
        if (boxes[i].isGenerate || boxes[i].isUnderWay) kept.emplace_back(i, boxes[i]);
    for (std::size_t i = 0; noteMapping && i < boxes.size(); i++) {
        // Looks up the mapping by the note as the chart has it, because an earlier call may
        // already have changed the one in `boxes`.
        const BoxBaseData& note = boxesOriginal[i];
        if (auto* item = noteMapping->FindMappingItem(note.note_id, note.note_tag, note.mustHitSection)) item->ApplyTo(boxes[i]);
    }
    if (play.difficulty <= DifficultMode::normal && SettingController::IsCombineNote()) {
        CombineNotes(boxes, !play.isSwapCharacter, tempo);
        if (play.gameMode == GameMode::TwoBopster) CombineNotes(boxes, play.isSwapCharacter, tempo); // for the second player
    }
    SetupNoteMainOrSub();
    SetupTurnInfo(boxes);
    for (auto& [place, note] : kept) boxes[place] = note;
}

void LevelData::SetupNoteMainOrSub() {
    if (GameConfig::MULTI_NOTE_HIT_FADE_EFFECT_ENABLE > 0 && PlayMode::Of(play.gameMode).hasNoteShadows)
        ::SetupNoteMainOrSub(boxes, SettingController::MultiNoteHitEffectEnable());
}

// ---- voices
static int MeanMidi(const std::vector<BoxBaseData>& notes, bool BoxBaseData::*flag, bool wanted = true) {
    long long sum = 0, count = 0;
    for (const BoxBaseData& note : notes) {
        if (note.*flag != wanted) continue;
        sum += note.midi;
        count++;
    }
    // Without matching notes the mean is 0; otherwise its decimals are dropped.
    return count > 0 ? int(sum / count) : 0;
}

void LevelData::PrepareVoiceData(const LevelData& song, float beatsBefore, float beatsAfter) {
    // At 120 bpm a beat lasts 0.5 seconds. With 2 beats before and 4 after, a voice note at 10 s
    // looks at the song's notes that start later than 8 s and earlier than 11 s.
    const float before = beatsBefore * song.TimePerBeat(), after = beatsAfter * song.TimePerBeat();
    std::size_t first = 0, end = 0; // range of the song's notes around the voice note
    int around[2] = {};             // how many notes in that range are the opponent's, and the player's
    bool isBf = true, isOp = false; // who sings; without notes around, whoever sang last goes on
    // When the player has swapped sides, the notes of the opponent count as the player's.
    auto isPlayers = [&song](std::size_t i) { return song.boxes[i].mustHitSection != song.play.isSwapCharacter; };
    for (BoxBaseData& note : boxes) {
        // Both ends of the range only move forward, so each of the song's notes is counted in once
        // and out at most once. This needs both charts to be ordered by start time.
        for (; end < song.boxes.size() && song.boxes[end].start_time < note.start_time + before; end++) around[isPlayers(end)]++;
        for (; first < end && song.boxes[first].start_time <= note.start_time - after; first++) around[isPlayers(first)]--;
        if (first < end) {
            // Both can be true, and then the two characters sing the note together.
            isBf = around[1] > 0;
            isOp = around[0] > 0;
        }
        note.isBfVoice = isBf;
        note.isOpVoice = isOp;
    }
    averageBfMidi = MeanMidi(boxes, &BoxBaseData::isBfVoice);
    averageOpMidi = MeanMidi(boxes, &BoxBaseData::isOpVoice);
}

std::span<BoxBaseData> LevelData::GetNextNote(float time) {
    std::size_t first = playCursor;
    while (playCursor < boxes.size() && boxes[playCursor].start_time <= time) playCursor++;
    // Covers all notes passed since the last call, or none. The span points into `boxes`, so it
    // must not be used after that list is replaced.
    return std::span(boxes).subspan(first, playCursor - first);
}

void LevelData::SkipNoteToTime(float time) {
    // Can also move back, after which notes that were returned before come again.
    playCursor = std::size_t(std::ranges::lower_bound(boxes, time, {}, &BoxBaseData::start_time) - boxes.begin());
}

void LevelData::CaculateMidi() {
    // A pitch of 62 gives lane 62 % 4 = 2. The old note_id is overwritten.
    for (BoxBaseData& note : boxes) note.note_id = note.midi % 4;
    averageBfMidi = MeanMidi(boxes, &BoxBaseData::mustHitSection);
    averageOpMidi = MeanMidi(boxes, &BoxBaseData::mustHitSection, false);
}
