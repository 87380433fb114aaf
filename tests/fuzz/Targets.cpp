/*
 * Feeds any bytes to one reader at a time for libFuzzer. LLVMFuzzerInitialize picks the target
 * named on the command line, and LLVMFuzzerTestOneInput then calls it for each input. Refused
 * input is a normal result; __builtin_trap ends the process where a reader breaks a rule that its
 * callers count on, which the fuzzer reports as a crash. Targets that spawn objects or read
 * characters call StartEngine first, and the engine lives on from one input to the next.
 */
#include "engine/Bundle.h"
#include "engine/Document.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Worker.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Zip.h"
#include "engine/draw/Texture.h"
#include "engine/video/GifClip.h"
#include "engine/video/VideoPictures.h"
#include "import/Beatmap.h"
#include "menus/story/DialogScript.h"
#include "songs/SongData.h"
#include "songs/chart/ChartValue.h"
#include "songs/chart/LevelData.h"
#include "stage/atlas/AtlasAnimation.h"
#include "stage/cosmetics/CustomCharacters.h"
#include "stage/events/LuaScriptEventConverter.h"
#include <cstdint>
#include <cstdio>
#include <map>

// The readers of texts that come from outside, to be tried with any bytes. Each has a folder beside this file with texts to begin
// from; ./test runs them all.

static void PlayChart(std::string_view text) {
    // The tempo is asked for even when the chart is refused, so an untouched LevelData must answer
    // as well.
    Chart chart;
    LevelData level;
    if (ReadChart(text, chart)) level.Init(chart, {DifficultMode::easy});
    (void)level.tempo.GetStepAtTime(60);
}

static void ReadValues(std::string_view text) {
    std::string error;
    Document document = Document::Parse(text, error);
    Value list = document.Root();
    for (std::size_t i = 0; i < list.Size(); i++) {
        double number = ChartValue::Number(list[i]), whole = ChartValue::Integer(list[i]);
        // Making a number whole may change it by less than one, as 2.7 to 2. Numbers from 1e9 on
        // aren't compared, nor is NaN, for which the first comparison is false.
        if (std::abs(number) < 1e9 && std::abs(number - whole) >= 1) __builtin_trap();
        if (ChartValue::Text(list[i]).empty() && ChartValue::Flag(list[i])) __builtin_trap();
    }
}

static void ReadStageEvents(std::string_view text) {
    std::string error;
    Document document = Document::Parse(text, error);
    ReadEventsV1(document.Root(), true);
    ReadEventsV2(document.Root());
    for (const NoteEventData& event : LuaScriptEventConverter::Convert(text))
        if (event.curStep < 0 && event.curBeat < 0) __builtin_trap();
}

static void ReadBundle(std::string_view bytes) {
    ZipFiles files;
    if (!ReadZip(bytes, files)) return;
    for (auto& [name, text] : files)
        if (!Files::StaysInside(name)) __builtin_trap();
}

static void ReadCatalogue(std::string_view text) {
    std::string error;
    Asset<SongData> catalogue = SongData::Parse(text, error);
    // Either there is a catalogue with at least one song and no error, or no catalogue and an
    // error; other mixtures trap.
    if (bool(catalogue) != error.empty() || (catalogue && catalogue->listSong.empty())) __builtin_trap();
}

static void ReadDialogue(std::string_view text) {
    DialogScript script;
    if (DialogScript::Parse(text, script) && script.dialogue.empty()) __builtin_trap();
}

static void ImportBeatmap(std::string_view text) {
    Beatmap beatmap;
    if (!ReadBeatmap(text, beatmap)) return;
    // The negated comparisons also catch NaN, for which time < 0 would be false.
    for (auto& note : beatmap.notes)
        if (note.lane < 0 || note.lane > 3 || !(note.time >= 0) || !(note.length >= 0)) __builtin_trap();
}

static void PlayAtlas(std::string_view text) {
    AtlasAnimation animation;
    if (!ReadAtlasAnimation(text, animation)) return;
    for (int frame : {0, 1, 7, 1000000})
        for (auto& shown : animation.At(frame))
            if (shown.sprite == nullptr) __builtin_trap();
}

static void ReadVideo(std::string_view bytes) {
    std::string error;
    Asset<VideoClip> clip = VideoClip::Decode("video", std::string(bytes), error);
    if (bool(clip) != error.empty()) __builtin_trap();
    if (!clip) return;
    VideoPictures pictures(clip);
    // Goes forward to the middle and the end, then back to the start. Worker::Finish lets the
    // background reading complete, and the raised frame number makes the next try count as a new
    // frame. After five rounds the picture must be there or the video known as broken.
    for (double time : {0., clip->Length() / 2, clip->Length(), 0.})
        for (int tries = 0; !pictures.Has(time) && !pictures.IsBroken(); tries++) {
            if (tries > 4) __builtin_trap(); // whoever waits for this picture would wait for ever
            Worker::Finish();
            Time::frame++;
        }
}

static void ReadGif(std::string_view bytes) {
    constexpr std::size_t MOST = 1 << 20;
    GifClip::Problem problem;
    Asset<GifClip> clip = GifClip::Decode(
        bytes, [](Vec size) { return 200 / size.y; }, MOST, problem);
    if (bool(clip) != (problem == GifClip::NONE)) __builtin_trap();
    // The clip may take up to twice the limit given to Decode. Its length must lie beyond the
    // beginning of the last picture, so that this one is shown for some time too.
    if (clip && (clip->pictures.empty() || clip->bytes > 2 * MOST || !(clip->length > clip->pictures.back().begin)))
        __builtin_trap();
}

static void StartEngine() {
    // The static makes this run once, however many inputs follow in the process.
    [[maybe_unused]] static bool isStarted = [] {
        Log::Listen([](Log::Level, std::string_view) {});
        Resources::Open("/dev/null"); // nothing is built in
        Engine::Start(Engine::SIMULATED);
        return true;
    }();
}

static void ReadCharacters(std::string_view text) {
    StartEngine();
    for (auto& character : CustomCharacters::Read(text)) {
        CharacterGifData again;
        // What was read must survive being written as JSON and read again.
        if (!CharacterGifData::IsId(character->id) || !FromJson(character->gifCharacterData.ToJson(), again)) __builtin_trap();
    }
}

// A download's template, or its animation on a puppet, as it would be shown.
static void Show(const ZipFiles& files) {
    StartEngine();
    Bundle bundle("download", std::make_shared<const ZipFiles>(files));
    if (SceneObject* shown = Resources::Spawn(bundle.At("Shown"))) {
        Engine::Step(0.1);
        // Inputs share one engine, so what one has spawned must not remain for the next.
        shown->Destroy();
    }
    Engine::Step(0.1);
}

static void ReadTemplate(std::string_view text) {
    Show(
        {{"Shown.json", std::string(text)}, {"Part.json", R"({"name": "Part", "at": [1, 2], "children": [{"name": "Inner"}]})"}});
}

static void ReadAnimation(std::string_view text) {
    Show({{"Clips.anim", std::string(text)},
          {"Shown.json", R"({"Animator": {"controller": "Clips"}, "children": [{"name": "Head"}, {"name": "Arm"}]})"}});
}

static void ReadPicture(std::string_view bytes) {
    std::string error;
    auto picture = Texture::Decode(bytes, error);
    if (bool(picture) != error.empty()) __builtin_trap();
    if (picture && picture->Width() * picture->Height() > 4096 * 4096) __builtin_trap();
    auto later = Texture::DecodeLater(std::string(bytes), error);
    // What Decode can read, DecodeLater must accept. The reverse isn't asked, so bytes that Decode
    // refuses may still get as far as Prepare.
    if (picture && !later) __builtin_trap();
    if (later) later->Prepare();
}

static const std::map<std::string_view, void (*)(std::string_view text)> TARGETS = {
    {"animation", ReadAnimation},
    {"bundle", ReadBundle},
    {"chart-v1", PlayChart},
    {"chart-v2", PlayChart},
    {"chart-values", ReadValues},
    {"atlas", PlayAtlas},
    {"beatmap", ImportBeatmap},
    {"dialogue", ReadDialogue},
    {"picture", ReadPicture},
    {"song-data", ReadCatalogue},
    {"stage-events", ReadStageEvents},
    {"template", ReadTemplate},
    {"characters", ReadCharacters},
    {"gif", ReadGif},
    {"video", ReadVideo},
};

// The first argument names the target.
static void (*target)(std::string_view);

extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    auto found = *count > 1 ? TARGETS.find((*arguments)[1]) : TARGETS.end();
    if (found == TARGETS.end()) return std::fprintf(stderr, "expected one of the targets in tests/fuzz\n"), std::exit(1), 0;
    // The target's name is then taken out, or libFuzzer would take it for a folder or file of
    // inputs: program, gif, folder becomes program, folder, and the count goes from 3 to 2.
    target = found->second;
    (*arguments)[1] = (*arguments)[0];
    ++*arguments, --*count;
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    // The bytes don't end in a zero and there may be none at all, so the target gets them with
    // their size.
    target({reinterpret_cast<const char*>(bytes), size});
    return 0;
}
