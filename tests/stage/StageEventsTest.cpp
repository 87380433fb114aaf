#include "audio/SettingController.h"
#include "core/GameStatic.h"
#include "engine/EngineTest.h"
#include "engine/data/Settings.h"
#include "stage/BPMTick.h"
#include "stage/DataEventHandler.h"
#include "stage/EventHandler.h"
#include "stage/IStageBattle.h"
#include "stage/LogicTrigger.h"
#include <algorithm>

// A battle that plays at 60 beats a minute and notes what its stage hands to it.
class StandInBattle : public BPMTick, public IStageBattle {
public:
    bool IsPlaying() const override { return true; }
    const BPMTick& SongClock() const override { return *this; }
    void HandleEvent(NoteEventItem& event) override { heard += event.noteTag + " "; }
    static inline std::string heard;
};
COMPONENT(StandInBattle, BPMTick, IStageBattle);

class StageEventsTest : public EngineTest {
protected:
    StageEventsTest() {
        Settings::Open("");
        StandInBattle::heard.clear();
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
    SettingController::isFlashLightEnable.Set(false);
    Spawn(R"({ "DataEventHandler": { "listNoteEvents": [
        { "noteTag": "late", "eventType": "DATA_MUSIC_TRIGGER", "startTimes": [1.95, 3], "delayTime": 0.5 },
        { "noteTag": "beat", "eventType": "DATA_MUSIC_TRIGGER", "curBeats": [2] },
        { "noteTag": "step", "eventType": "DATA_MUSIC_TRIGGER", "curSteps": [2, 5] },
        { "noteTag": "light", "eventName": "Red Flash", "eventType": "DATA_MUSIC_TRIGGER", "curSteps": [5] }] } })");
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

TEST_F(StageEventsTest, AnEventOfAChartReachesTheListenerOfItsTag) {
    Write("V1.json", R"({ "song": { "notes": [{ "sectionNotes": [] }, 7,
        { "mustHitSection": false, "sectionNotes": [[300, 5, "Lyric", "a", "b"], "no note", [100, 5, "Nobody"]] }] } })");
    Write("V2.json", R"({ "song": { "events": [[500, [["Set Cam Zoom", "1.2", 0.5, "x"], []]], [], null] } })");
    Spawn(R"({ "DataEventHandler": { "asset": "V1", "eventJsonV2": "V2", "listNoteEvents": [
        { "noteTag": "Lyric", "noteID": 4, "eventType": "DATA_MUSIC_TRIGGER" },
        { "noteTag": "Lyric", "noteID": 5, "eventType": "DATA_MUSIC_TRIGGER" },
        { "noteTag": "Set Cam Zoom-1.2-0.5", "mustHitSection": true, "eventType": "DATA_MUSIC_TRIGGER" }] } })");
    Step(4);
    EXPECT_EQ(Heard(), "Lyric ");
    Step(6);
    EXPECT_EQ(Heard(), "Set Cam Zoom-1.2-0.5 ");
    EXPECT_EQ(errors, "");
}

TEST_F(StageEventsTest, TheFirstListenerThatFitsANoteDecidesWhetherItComes) {
    SceneObject* stage = Spawn(R"({ "DataEventHandler": { "listNoteEvents": [
        { "noteTag": "bomb", "eventType": "GENERATE_NOTE", "noteID": 2, "onTrigger": { "target": "Lamp", "command": "SetActive", "value": true } },
        { "noteTag": "bomb", "eventType": "GENERATE_NOTE", "ignoreGenerateNote": true },
        { "noteTag": "bomb", "eventType": "MISS_NOTE", "mustHitSection": true }] },
        "children": [{ "name": "Lamp", "active": false }] })");
    Step();
    EXPECT_FALSE(Tell(NoteEventType::GENERATE_NOTE, 2, "bomb", false)) << "it comes, but the stage acts";
    EXPECT_TRUE(stage->Find("Lamp")->IsActive());
    EXPECT_TRUE(Tell(NoteEventType::GENERATE_NOTE, 1, "bomb", false));
    EXPECT_FALSE(Tell(NoteEventType::GENERATE_NOTE, 1, "Bomb", false));
    EXPECT_FALSE(Tell(NoteEventType::GENERATE_NOTE, 1, "bomb", true));
    EXPECT_TRUE(Tell(NoteEventType::MISS_NOTE, 1, "bomb", true));
    EXPECT_FALSE(Tell(NoteEventType::TOUCHED_NOTE, 1, "bomb", true));
}

TEST_F(StageEventsTest, TriggersGoOffByBeatAndTime) {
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
    Step(19);
    EXPECT_EQ(heard, "");
    Step(3);
    EXPECT_EQ(std::exchange(heard, ""), "A");
    Step(9);
    EXPECT_EQ(std::exchange(heard, ""), "B") << "half a second later";
    Step(3);
    std::ranges::sort(heard);
    EXPECT_EQ(std::exchange(heard, ""), "AC");
    stage->Find("B")->SetActive(false); // before its time
    Step(9);
    EXPECT_EQ(heard, "A");
    EXPECT_EQ(errors, "");
}
