/*
 * Checks how events and triggers of a stage go off: from listeners with their own times, from
 * charts and Lua scripts, from values entering a band, and from notes and beats. A
 * DataEventHandler is spawned from JSON, Step moves the clock of StandInBattle, and each event
 * that is due ends up in HandleEvent, which adds its tag to a shared text. Heard returns that text
 * and empties it, so every check covers only the time since the one before. At 60 beats a minute a
 * beat lasts 1 second and a step 0.25, and a frame is 0.1 seconds unless Step is given a length.
 */
#include "core/GameStatic.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/EngineTest.h"
#include "engine/data/Settings.h"
#include "engine/debug/Console.h"
#include "stage/BPMTick.h"
#include "stage/IStageBattle.h"
#include "stage/events/DataEventHandler.h"
#include "stage/events/EventHandler.h"
#include "stage/events/GameValueChangeEventHandler.h"
#include "stage/triggers/LogicTrigger.h"
#include "stage/triggers/TimeMusicTrigger.h"
#include <algorithm>

// A battle that plays at 60 beats a minute and notes what its stage hands to it.
class StandInBattle : public BPMTick, public IStageBattle {
public:
    bool IsPlaying() const override { return true; }

    const BPMTick& SongClock() const override { return *this; }

    void HandleEvent(NoteEventItem& event) override { heard += event.noteTag + " "; }

    // Static, so Heard can read it without the battle. It therefore outlives each test, and the
    // fixture has to clear it.
    static inline std::string heard;
};

COMPONENT(StandInBattle, BPMTick, IStageBattle);

class StageEventsTest : public EngineTest {
protected:
    StageEventsTest() {
        Settings::Open("");
        StandInBattle::heard.clear();
        // The managers of events, beat triggers and time triggers sit on the battle's object. They
        // must be there before a test spawns the stage that depends on them.
        GameStatic::gameController = Spawn(R"({ "EventHandler": {}, "BeatTriggerManager": {}, "TimeMusicTriggerManager": {},
                       "StandInBattle": { "bpm": 60 } })")
                                         ->Get<StandInBattle>();
    }

    static std::string Heard() { return std::exchange(StandInBattle::heard, ""); }

    static bool Tell(NoteEventType type, int id, const char* tag, bool isPlayers) {
        return EventHandler::Tell(type, id, tag, isPlayers);
    }
};

TEST_F(StageEventsTest, EventsOfTheSongComeOnceAtTheirTimeStepOrBeat) {
    // With flashing lights off, "Red Flash" must stay silent, although it shares step 5 with a
    // listener that is heard.
    SettingController::isFlashLightEnable.Set(false);
    Spawn(R"({ "DataEventHandler": { "listNoteEvents": [
        { "noteTag": "late", "eventType": "DATA_MUSIC_TRIGGER", "startTimes": [1.95, 3], "delayTime": 0.5 },
        { "noteTag": "beat", "eventType": "DATA_MUSIC_TRIGGER", "curBeats": [2] },
        { "noteTag": "step", "eventType": "DATA_MUSIC_TRIGGER", "curSteps": [2, 5] },
        { "noteTag": "light", "eventName": "Red Flash", "eventType": "DATA_MUSIC_TRIGGER", "curSteps": [5] }] } })");
    // The checks fall at 0.4, 0.6, 1.3, 2.1 and 5.1 seconds. Step 2 is due at 0.5, step 5 at 1.25
    // and beat 2 at 2.0, while delayTime moves the late ones from 1.95 and 3 to 2.45 and 3.5.
    Step(4);
    EXPECT_EQ(Heard(), "");
    Step(2);
    EXPECT_EQ(Heard(), "step ");
    Step(7);
    EXPECT_EQ(Heard(), "step ");
    Step(8);
    EXPECT_EQ(Heard(), "beat ");
    Step(30);
    EXPECT_EQ(Heard(), "late late ");
    EXPECT_EQ(errors, "");
}

// A stage brings events in up to three texts; each needs a listener of its tag.
TEST_F(StageEventsTest, AnEventOfAChartReachesTheListenerOfItsTag) {
    // Chart times are in milliseconds, so 300 is due at 0.3 seconds. Entries of the wrong kind,
    // such as 7, "no note" or a time of "soon", are passed over without an error, and the good
    // ones beside them still count.
    Write("V1.json", R"({ "song": { "notes": [{ "sectionNotes": [] }, 7,
        { "mustHitSection": false, "sectionNotes": [[300, 5, "Lyric", "a", "b"], "no note",
            ["soon", 5, "Lyric"], [100, 5, "Nobody"]] }] } })");
    Write("V2.json", R"({ "song": { "events": [[500, [["Set Cam Zoom", "1.2", 0.5, "x"], []]],
        ["soon", [["Set Cam Zoom", "1.2", 0.5]]], [], null] } })");
    Write("Script.lua", "if curBeat == 2 then\n  triggerEvent('Hey')\nend");
    // Tag, note ID and side must all fit: the listener with ID 4 misses the Lyric of note 5.
    // Events of the second chart and of the script have the ID -1 and mustHitSection set, so their
    // listeners ask for that side.
    Spawn(R"~({ "DataEventHandler": { "asset": "V1", "eventJsonV2": "V2", "eventLua": "Script", "listNoteEvents": [
        { "noteTag": "Nobody", "mustHitSection": true, "eventType": "DATA_MUSIC_TRIGGER" },
        { "noteTag": "Lyric", "noteID": 4, "eventType": "DATA_MUSIC_TRIGGER" },
        { "noteTag": "Lyric", "noteID": 5, "eventType": "DATA_MUSIC_TRIGGER" },
        { "noteTag": "Set Cam Zoom-1.2-0.5", "mustHitSection": true, "eventType": "DATA_MUSIC_TRIGGER" },
        { "noteTag": "triggerEvent('Hey')", "mustHitSection": true, "eventType": "DATA_MUSIC_TRIGGER", "noteID": -1 }] } })~");
    Step(4);
    EXPECT_EQ(Heard(), "Lyric ");
    Step(6);
    EXPECT_EQ(Heard(), "Set Cam Zoom-1.2-0.5 ");
    Step(12);
    EXPECT_EQ(Heard(), "triggerEvent('Hey') triggerEvent('Hey') ") << "the event itself, and the call";
    EXPECT_EQ(errors, "");

    // Debug mode is on for this one command and off again right after, as the flag is static and
    // would carry over into other tests.
    PlayerDataKeys::isDebugMode = true;
    Console::Run("MissingListeners");
    PlayerDataKeys::isDebugMode = false;
    std::string missing;
    // Cuts the tag out of each logged line, from "noteTag = " up to " - eventName". Joining all of
    // them makes the check fail if a second event is reported.
    for (const Log::Line& line : Log::LastLines())
        if (std::size_t at = line.text.find("noteTag = "); at != line.text.npos)
            missing += line.text.substr(at, line.text.find(" - eventName", at) - at);
    EXPECT_EQ(missing, "noteTag = Nobody") << "the only listener for Nobody hears the other side";
}

TEST_F(StageEventsTest, AListenerThatCanNeverActIsNamed) {
    // The first two listeners have the same tag, side and type, so the first takes whatever the
    // second could hear. The last one has a start time but not the event type that goes by time. A
    // single number is accepted here in place of a list.
    Spawn(R"({ "DataEventHandler": { "listNoteEvents": [
        { "eventType": "DATA_MUSIC_TRIGGER", "curBeats": 1 }, { "eventType": "DATA_MUSIC_TRIGGER", "curBeats": 2 },
        { "eventType": "DATA_MUSIC_TRIGGER", "mustHitSection": true, "curBeats": 3 },
        { "noteTag": "rain", "startTimes": 4 }] } })");
    Step();
    EXPECT_EQ(errors.find("listNoteEvents[0]"), errors.npos);
    EXPECT_NE(errors.find("listNoteEvents[1]: the listener before it with the tag"), errors.npos) << errors;
    EXPECT_EQ(errors.find("listNoteEvents[2]"), errors.npos) << "the third listener hears the other side";
    EXPECT_NE(errors.find("listNoteEvents[3]: only a DATA_MUSIC_TRIGGER"), errors.npos);
}

TEST_F(StageEventsTest, ChartsOfBothVersionsAreRead) {
    std::string error;
    // Runs either reader on a JSON text and writes an event a line. The document stays alive until
    // all events are written, and the extra arguments go on to the reader, as only ReadEventsV1
    // takes a flag.
    auto read = [&](auto reader, const char* json, auto... more) {
        Document document = Document::Parse(json, error);
        std::string text;
        for (const NoteEventData& event : reader(document.Root(), more...))
            text += Join(event.id, '|', event.name(), '|', event.eventName, '|', event.eventData1, '|', event.eventData2, '|',
                         event.eventData3, '|', int(event.mustHitSection), '\n');
        return text;
    };
    const char* first = R"({ "song": { "notes": [{ "mustHitSection": true, "sectionNotes": [[3000, 5, "Lyric", "a", 7]] }] } })";
    EXPECT_EQ(read(ReadEventsV1, first, false), "5|3 - Lyric|Lyric|a|7||1\n");
    // The flag of ReadEventsV1 decides whether the values become part of the tag: "Lyric" or
    // "Lyric-a-7".
    EXPECT_EQ(read(ReadEventsV1, first, true), "5|3 - Lyric-a-7|Lyric|a|7||1\n");
    // The second version joins the first two values to the tag even when one is empty, which gives
    // "Lyric--Hey". The third value stays out of the tag and keeps its quotes, and the 12500
    // milliseconds read as 12.5 seconds.
    EXPECT_EQ(read(ReadEventsV2,
                   R"({ "song": { "events": [[12500, [["Set Cam Zoom", "1.2", "0.5"], ["Lyric", "", "Hey", "f00"]]]] } })"),
              "-1|12.5 - Set Cam Zoom-1.2-0.5|Set Cam Zoom|1.2|0.5||1\n-1|12.5 - Lyric--Hey|Lyric||Hey|\"f00\"|1\n");
}

// A song that begins in its middle finds its stage as it would be by then.
TEST_F(StageEventsTest, PastEventsComeInTheirOrderOrAreSkipped) {
    auto* handler = Spawn(R"({ "DataEventHandler": { "listNoteEvents": [
        { "noteTag": "close", "eventName": "Zoom", "eventType": "DATA_MUSIC_TRIGGER", "curBeats": [1, 5] },
        { "noteTag": "far", "eventName": "Zoom", "eventType": "DATA_MUSIC_TRIGGER", "curSteps": [12] },
        { "noteTag": "late", "eventName": "Shout", "eventType": "DATA_MUSIC_TRIGGER", "startTimes": [8, 9] }] } })")
                        ->Get<DataEventHandler>();
    // One frame of six seconds passes three events at once. They come by time and not by place in
    // the list: beat 1 at 1 second, step 12 at 3 and beat 5 at 5.
    Step(1, 6);
    EXPECT_EQ(Heard(), "close far close ");
    // The names given are the ones to leave out. Only the two Shout events are still to come, so
    // without them nothing is left, while leaving out Zoom finds the one at 8.
    EXPECT_EQ(handler->GetNextEvent({"Shout"}), nullptr);
    const NoteEventData* next = handler->GetNextEvent({"Zoom"});
    ASSERT_TRUE(next);
    EXPECT_EQ(next->name(), "8 - late");
    // The pointer leads to the handler's own event, so its name shows the change. The event at 8
    // is marked as done without being heard, and only the one at 9 follows in the next frame.
    handler->SkipEventToTime(8.5);
    EXPECT_EQ(next->name(), "8 - late - Done");
    Step(1, 4);
    EXPECT_EQ(Heard(), "late ");
}

TEST_F(StageEventsTest, StepsAndBeatsHaveTheirTimeWhereTheStageKnowsItsTempo) {
    auto* unknown = Spawn(R"({ "DataEventHandler": {} })")->Get<DataEventHandler>();
    // Without any stretch of tempo there is no time to give, and the answer is -1.
    EXPECT_EQ(unknown->GetTimeByCurStep(16), -1);
    auto* handler = Spawn(R"({ "DataEventHandler": { "listBPMChanged": [
        { "startTime": 0, "toBpm": 120, "curStepAtEndTime": 64, "curBeatAtEndTime": 16 },
        { "startTime": 8, "toBpm": 60, "curStepAtStartTime": 64, "curStepAtEndTime": 80,
          "curBeatAtStartTime": 16, "curBeatAtEndTime": 20 }] } })")
                        ->Get<DataEventHandler>();
    // At 120 beats a minute a step lasts 0.125 seconds, so 16 steps take 2 and 64 take 8. Beat 18
    // is two beats into the second stretch, 8 + 2 * 1 = 10. Beat 40 lies behind both and counts
    // from the start, 40 * 0.5 = 20.
    EXPECT_EQ(handler->GetTimeByCurStep(16), 2);
    EXPECT_EQ(handler->GetTimeByCurStep(64), 8);
    EXPECT_EQ(handler->GetTimeByCurBeat(18), 10);
    EXPECT_EQ(handler->GetTimeByCurBeat(40), 20) << "beyond all stretches the first tempo counts";
}

TEST_F(StageEventsTest, AListenerIsMadeFromAnEvent) {
    // Spaces around a name are dropped and those inside it match the underscores of the type, but
    // case has to fit. An unknown name gives None instead of an error.
    auto typeOf = [](const char* name) {
        NoteEventData event;
        event.eventName = name;
        return NoteEventItem(event, NoteEventType::DATA_MUSIC_TRIGGER).triggerType;
    };
    EXPECT_EQ(typeOf(" Set Cam Zoom "), NoteEventTriggerType::Set_Cam_Zoom);
    EXPECT_EQ(typeOf("set cam zoom"), NoteEventTriggerType::None);
    EXPECT_EQ(typeOf("5"), NoteEventTriggerType::Screen_Shake);
    EXPECT_EQ(typeOf(""), NoteEventTriggerType::None);

    NoteEventItem item({5, "hey", "Play Animation", " Hey ", "bf", "", 3, 0, 0, true}, NoteEventType::DATA_MUSIC_TRIGGER);
    // The item already has the 3 of its event. The list stays sorted and takes each time once, so
    // 1, 2 and 0 find their places, the second 3 changes nothing and -1 is refused.
    for (float time : {1.f, 2.f, 3.f, 0.f, -1.f}) item.AddStartTime(time);
    EXPECT_TRUE(item.curSteps.empty() && item.curBeats.empty());
    EXPECT_EQ(item.Text(), "name = hey - eventType = DATA_MUSIC_TRIGGER - noteID = 5 - noteTag = hey - eventName = Play Animation"
                           " - mappingEventData1 = Hey - mappingEventData2 = bf - mappingEventData3 =  - mustHitSection = True"
                           " - triggerType = Play_Animation - ignoreGenerateNote = False - startTimes = 0,1,2,3");
}

TEST_F(StageEventsTest, BandsGoOffWhenTheValueEntersThem) {
    auto* handler = Spawn(R"({ "GameAccuracyHandler": { "listEvents": [{ "min": 0, "max": 50 }, { "min": 50, "max": 100 }] } })")
                        ->Get<GameAccuracyHandler>();
    std::string heard;
    for (int i = 0; i < 2; i++) handler->listEvents[i].trigger.Add(handler, [&heard, i] { heard += Join(i); });
    Step(); // a play begins at 100
    // A band holds its min but not its max, and goes off only on entry. 10 enters the first and 60
    // the second; 100 is in neither, so 50 enters the second again, and 40 the first. The opening
    // 100 sets off nothing for the same reason.
    for (float value : {10.f, 20.f, 60.f, 70.f, 100.f, 50.f, 40.f}) handler->OnGameValueChange(value);
    EXPECT_EQ(heard, "0110");
}

TEST_F(StageEventsTest, TheFirstListenerThatFitsANoteDecidesWhetherItComes) {
    // Listeners are tried in order. Note 2 fits the first two, and the first decides, so the
    // second cannot hold the note back.
    SceneObject* stage = Spawn(R"({ "DataEventHandler": { "listNoteEvents": [
        { "noteTag": "bomb", "eventType": "GENERATE_NOTE", "noteID": 2,
          "onTrigger": { "target": "Lamp", "command": "SetActive", "value": true } },
        { "noteTag": "bomb", "eventType": "GENERATE_NOTE", "ignoreGenerateNote": true },
        { "noteTag": "bomb", "eventType": "MISS_NOTE", "mustHitSection": true }] },
        "children": [{ "name": "Lamp", "active": false }] })");
    Step();
    EXPECT_FALSE(Tell(NoteEventType::GENERATE_NOTE, 2, "bomb", false)) << "the note comes, but the stage acts";
    EXPECT_TRUE(stage->Find("Lamp")->IsActive());
    // For GENERATE_NOTE true means that the note is left out, which takes a fitting listener with
    // ignoreGenerateNote. The next two calls fail on the case of the tag and on the side.
    EXPECT_TRUE(Tell(NoteEventType::GENERATE_NOTE, 1, "bomb", false));
    EXPECT_FALSE(Tell(NoteEventType::GENERATE_NOTE, 1, "Bomb", false));
    EXPECT_FALSE(Tell(NoteEventType::GENERATE_NOTE, 1, "bomb", true));
    // For a missed note a fitting listener is enough for true, even without ignoreGenerateNote.
    EXPECT_TRUE(Tell(NoteEventType::MISS_NOTE, 1, "bomb", true));
    EXPECT_FALSE(Tell(NoteEventType::TOUCHED_NOTE, 1, "bomb", true));
}

TEST_F(StageEventsTest, TriggersGoOffByBeatAndTime) {
    // numStep is 0, so the step list never goes off; an A from it would show up in the first
    // check. The 7 random triggers are more than the list has.
    SceneObject* stage = Spawn(R"({
        "BeatTrigger": { "numBeat": 2, "numStep": 0, "OnBeatTrigger": ["A", "B"], "OnStepTrigger": ["A"] },
        "TimeMusicTrigger": { "timeTrigger": 3.2, "listTrigger": ["A", "B", "C"], "numTriggerRandom": 7 }, "children": [
        { "name": "A", "LogicTrigger": {} }, { "name": "B", "LogicTrigger": { "delayTime_5_3": 0.5 } },
        { "name": "C", "LogicTrigger": {} }] })");
    std::string heard;
    for (const char* name : {"A", "B", "C"}) {
        auto* trigger = stage->Find(name)->Get<LogicTrigger>();
        trigger->OnTrigger.Add(trigger, [&heard, name] { heard += name; });
    }
    // Beat 2 comes at 2.0 seconds and sets off A, with B half a second later. At 3.2 the timed
    // trigger sets off all three, and by 3.4 only A and C are heard.
    Step(19);
    EXPECT_EQ(heard, "");
    Step(3);
    EXPECT_EQ(std::exchange(heard, ""), "A");
    Step(9);
    EXPECT_EQ(std::exchange(heard, ""), "B") << "B waits for half a second";
    Step(3);
    // The timed trigger picks at random, so the order of A and C is not fixed.
    std::ranges::sort(heard);
    EXPECT_EQ(std::exchange(heard, ""), "AC");
    // B still waits for its turn at 3.7. Switching it off drops that call and also the one of beat
    // 4, so only A is heard.
    stage->Find("B")->SetActive(false); // switched off before its time has come
    Step(9);
    EXPECT_EQ(std::exchange(heard, ""), "A");

    auto* trigger = stage->Get<TimeMusicTrigger>();
    EXPECT_EQ(trigger->numTriggerRandom, 3) << "no more triggers can go off at random than there are";
    // With 0 nothing is picked at random and the whole list goes off in its order, as the unsorted
    // "AC" shows at the end; B is still switched off.
    trigger->numTriggerRandom = 0;
    // At 10 the trigger has already gone off, going back to 2 makes it ready again, and at 3.2
    // itself it is not yet due.
    for (double time : {10., 2., 3.2}) trigger->DebugCheckAndTrigger(time); // testers may go back
    EXPECT_EQ(heard, "");
    // Skipping to 4 marks the trigger as done without setting it off, so 5 brings nothing until
    // the clock has been put back to 2.
    trigger->SkipAll(4);
    trigger->CheckAndTrigger(5);
    EXPECT_EQ(heard, "");
    trigger->DebugCheckAndTrigger(2);
    trigger->CheckAndTrigger(5);
    EXPECT_EQ(heard, "AC");
    EXPECT_EQ(errors, "");
}
