/*
 * Plays songs with a bot and checks the notes on their way: which are shown, how they are layered,
 * what a hit brings, and how changes to chart, stage or boosts reach them. A test opens a song,
 * often alters its chart or stage, then lets the engine step and looks at live notes, triggers or
 * the score. Open makes a new battle, so changes to that battle's own data come after it, while
 * boosts and added content must be in place before it.
 */
#include "audio/MusicPlayer.h"
#include "battle/PreGameOverController.h"
#include "battle/SongTest.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include "match/ActiveBoostState.h"
#include "stage/MapData.h"
#include "stage/events/EventHandler.h"
#include "stage/triggers/DoTrigger.h"
#include "stage/triggers/TimeMusicTrigger.h"

class NotesTest : public SongTest {};

// A stage gives some notes a look of their own and has them hurt: they may pass, and touching one is what costs.
TEST_F(NotesTest, SomeNotesHurt) {
    Open(Bot());
    auto& game = *GameController::THIS;
    SceneObject* bomb = Resources::Template("notes/HurtNote");
    auto* noise = new SceneObject("Noise", Scenes::Root());
    noise->SetActive(false);
    NoteMappingTemplate look;
    look.tag = "bomb";
    look.shortNote = bomb;
    look.isShortNoteOnly = true;
    game.mapData->noteMappingData.listNoteTemplate = {look};
    NoteEventItem hurt;
    hurt.eventType = NoteEventType::TOUCHED_NOTE;
    hurt.noteTag = "bomb";
    hurt.mustHitSection = true;
    hurt.onTrigger.actions = {{noise, std::string(Action::SET_ACTIVE), true}};
    EventHandler::ins->AppendNoteEventListener({hurt});
    // Notes up to 24 stay ordinary and give the bot its hits by 25. The tag has to equal the
    // template's tag and the event's noteTag, or neither applies.
    for (auto& note : game.musicController->levelData.boxes)
        if (note.start_time > 24) note.note_tag = "bomb";

    Play(25);
    int hits = game.Score().perfectCount;
    EXPECT_GT(hits, 0);
    auto arriving = [&]() -> BoxBase* {
        for (BoxBase* note : game.notes.live)
            if (!note->isOpponent && !note->isTouched && std::abs(note->ahead) < 0.2f) return note;
        return nullptr;
    };
    // The search begins after song time 28, when bombs have had time to pass. The assignment
    // inside the condition ends the loop at the first note found; if the song ends before that,
    // touched stays null and the assertion fails.
    BoxBase* touched = nullptr;
    while (!DirectPlay::IsOver() && !(game.clock.songTime > 28 && (touched = arriving()))) Engine::Step(1. / 60);
    ASSERT_TRUE(touched);
    EXPECT_EQ(Counts(), Join(hits, " 0 0 0 0")) << "bombs that have passed untouched aren't missed";
    EXPECT_EQ(touched->original, bomb);
    float health = game.health.currentHealth;
    Vec at = game.touchReader->PlaceOn(0, touched->lane);
    // The bot leaves bombs alone, so a touch is handed in at the receptor of the bomb's lane. It
    // sets off the stage's event and records the blame, while health stays as it was.
    game.touchReader->Handle({game.clock.songTime, 7, BattleTouch::BEGAN, at});
    EXPECT_TRUE(noise->IsActive());
    EXPECT_EQ(game.health.currentHealth, health);
    EXPECT_EQ(PreGameOverController::Instance->gameOverReason, PreGameOverController::HURT_NOTE);
    EXPECT_EQ(PreGameOverController::Instance->blamedNote, touched);

    noise->SetActive(false);
    EventHandler::ins->DisableNoteHitEvents(); // as game modes without such notes do
    while (!DirectPlay::IsOver() && !(touched = arriving())) Engine::Step(1. / 60);
    ASSERT_TRUE(touched);
    // Goes straight to the hit handler. With the events off, the bomb counts as an ordinary hit:
    // no noise, and one more health.
    game.hits->touchedBox(*touched);
    EXPECT_FALSE(noise->IsActive());
    EXPECT_EQ(game.health.currentHealth, health + 1);
}

// Whether they are seen or not, they are sung.
TEST_F(NotesTest, TheOpponentsNotesAreSeenAsThePlayerAndTheStageWant) {
    struct {
        const char* name;
        bool isWanted, isOfStage;
        std::string song;
    } const cases[] = {{"usually", true, true, "rooftop-relay"},
                       {"the player doesn't want them", false, true, "rooftop-relay"},
                       {"the stage doesn't show them", true, false, "rooftop-relay"},
                       {"the first song of all keeps them away", true, true, "tutorial"}};

    GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 0;
    for (auto& c : cases) {
        SCOPED_TRACE(c.name);
        SettingController::isDisplayOpNote.Set(c.isWanted);
        Open(Bot(), "hard", 20, 36, c.song);
        auto& game = *GameController::THIS;
        game.mapData->isShowOpNote = c.isOfStage;
        int seen = 0, sung = 0;
        float lastEnd = -10; // end of the player's latest note
        std::set<const BoxBaseData*> known;
        while (!DirectPlay::IsOver()) {
            for (const BoxBase* note : game.notes.live) {
                // A note stays live for many frames. Keyed by its chart data, it is judged once,
                // in the frame in which it is first met.
                if (!known.insert(note->boxBaseData).second) continue;
                if (!note->isOpponent)
                    lastEnd = note->boxBaseData->EndTime();
                else if (note->icon->object->IsActive()) {
                    seen++;
                    // Opponent's notes may be seen where the player has a gap: after a player's
                    // note that ends at 24, one at 24.5 has to be hidden, one at 24.6 may be
                    // shown.
                    EXPECT_GT(note->boxBaseData->start_time, lastEnd + 0.5f);
                }
            }
            // Adds up over the frames, so a note can count more than once; hidden notes count as
            // well.
            for (const BoxBase* note : game.notes.live) sung += note->isOpponent && note->isTouched && note->ahead > -0.11f;
            Engine::Step(1. / 60);
        }
        EXPECT_EQ(seen > 0, c.isWanted && c.isOfStage && c.song != Song::TutorialId);
        EXPECT_GT(sung, 5);
    }
}

TEST_F(NotesTest, ThePlayersNotesLieOnTopAndEachAboveTheNext) {
    GameConfig::DEFAULT_BOX_SPEED = 1; // so that they overlap
    Open(Bot(), "hell", 12, 24, "neon-canal");
    auto& game = *GameController::THIS;
    int pairs = 0, held = 0;
    while (!DirectPlay::IsOver()) {
        for (const BoxBase* note : game.notes.live) {
            if (note->line && note->IsHeld()) {
                EXPECT_LT(note->line->order, game.tTapArea->sNotesLayer1[0]->order);
                held++;
            }
            // Comparing ahead with < counts a pair once and keeps a note from being paired with
            // itself. The nearer note needs the higher order, or the one behind would cover it.
            for (const BoxBase* other : game.notes.live)
                if (!note->isTouched && !other->isTouched && note->lane == other->lane && note->isOpponent == other->isOpponent &&
                    note->ahead < other->ahead && other->ahead - note->ahead < GameConfig::DEFAULT_BOX_SIZE) {
                    EXPECT_GT(note->icon->order, other->icon->order);
                    pairs++;
                }
        }
        Engine::Step(1. / 60);
    }
    EXPECT_GT(held, 0);
    EXPECT_GT(pairs, 0);
}

TEST_F(NotesTest, BoostsMakeNotesFasterAndHealthLonger) {
    Open(Bot());
    Play(21);
    auto& game = *GameController::THIS;
    float speed = game.clock.boxSpeed, health = game.health.MAX_HEALTH;
    int score = game.Score().points;
    EXPECT_GT(score, 0);
    // The boosts are static and must be set before the second Open, so that the new battle begins
    // with them. The points are expected to double along with the speed.
    ActiveBoostState::isInUse[ActiveBoostState::Speed] = ActiveBoostState::isInUse[ActiveBoostState::Health] = true;
    ActiveBoostState::speedMultiplier = 2;
    Open(Bot());
    Play(21);
    auto& boosted = *GameController::THIS;
    EXPECT_EQ(boosted.clock.boxSpeed, speed * 2);
    EXPECT_EQ(boosted.health.MAX_HEALTH, health * GameConfig::BOOST_HEALTH_RATE);
    EXPECT_EQ(boosted.Score().points, score * 2);
}

namespace {
std::string told;

// Adds its object's name to told, which so records both what has fired and in which order.
struct Teller : DoTrigger {
    void Trigger() override { told += object->name; }
};

COMPONENT(Teller, DoTrigger);
} // namespace

// What a stage does in the course of its song comes in its order, also where the song leaps over it; after a leap back it comes
// again.
TEST_F(NotesTest, AStageKeepsUpWithLeaps) {
    Open(Bot(), "hard", 20, 60);
    Play(20.5);
    // The latest trigger is created first, so the expected order can't come from the order of
    // creation.
    for (auto& [name, time] : {std::pair("c", 40.f), {"a", 26.f}, {"b", 27.f}}) {
        auto* object = new SceneObject(name, Scenes::Root());
        auto* at = object->Add<TimeMusicTrigger>();
        at->timeTrigger = time;
        at->listTrigger = {object->Add<Teller>()};
    }
    auto leap = [](double time) {
        GameController::THIS->SeekToTime(time);
        Engine::Step(1. / 60);
        return std::exchange(told, "");
    };
    // The leap from 20.5 to 30 passes a at 26 and b at 27. Going back to 26.5 fires nothing but
    // makes b due again, while a stays done; the leap to 45 therefore tells b and c.
    EXPECT_EQ(leap(30), "ab");
    EXPECT_EQ(leap(26.5), "");
    EXPECT_EQ(leap(45), "bc");
}

// Notes that are on their way stay as they are, whatever becomes of those behind them.
TEST_F(NotesTest, AStageMapsNotesAnewInTheMiddleOfTheSong) {
    Open(Bot());
    Play(25);
    auto& game = *GameController::THIS;
    std::map<const BoxBaseData*, std::string> seen;
    // The tag is copied but the chart data is kept by pointer and read again after ProcessData, so
    // that call must leave the data of live notes where it lies.
    for (const BoxBase* note : game.notes.live) seen[note->boxBaseData] = note->boxBaseData->note_tag;
    ASSERT_FALSE(seen.empty());
    NoteMappingData mapping;
    for (int id = 0; id < 8; id++) {
        mapping.listRuntime.emplace_back().id = id;
        mapping.listRuntime.back().mappingTag = "bomb";
        mapping.listRuntime.back().mappingNoteType = 1;
    }
    game.musicController->levelData.ProcessData(&mapping);
    for (auto& [note, tag] : seen) EXPECT_EQ(note->note_tag, tag);
    EXPECT_EQ(game.musicController->levelData.boxes.back().note_tag, "bomb");
}

TEST_F(NotesTest, ThePlayersCrowdsAreThinnedAlsoWhereTheChartHasTheSidesSwapped) {
    AddContent("Level/rooftop-relay.json", R"({ "song": { "bpm": 120, "speed": 1, "notes": [
        { "mustHitSection": true, "sectionNotes": [[24000, 0, 0], [24050, 1, 0], [24100, 2, 0]] },
        { "mustHitSection": false, "sectionNotes": [[26000, 0, 0], [26050, 1, 0], [26100, 2, 0]] }] } })");
    // The swap must be set before Open. The player's group has three notes 50 apart; two of them
    // remain to be hit, and the one taken out doesn't count as missed.
    LevelController::ins->GetSong("rooftop-relay")->isDataSwap = true;
    Open(Bot(), "normal");
    Play();
    EXPECT_EQ(Counts(), "2 0 0 0 0");
}

TEST_F(NotesTest, ChordsThatAreHitALittleLateAreSungToTheEnd) {
    Open(Bot(0.03), "hell", 20, 50, "power-line-flight");
    auto& game = *GameController::THIS;
    auto& chart = game.musicController->levelData.boxes;
    // Notes 0 and 1 become a chord, then 2 and 3, and so on. Neighbours in the same lane are left
    // as they are, since a chord needs two lanes.
    for (std::size_t i = 1; i < chart.size(); i++) // each second one falls together with the one before
        if (i % 2 && chart[i].Lane() != chart[i - 1].Lane()) chart[i].start_time = chart[i - 1].start_time;
    while (!DirectPlay::IsOver()) {
        Engine::Step(1. / 60);
        // Checked after each step, because a voice that is turned down between two hits could be
        // back at 1 by the end.
        ASSERT_EQ(game.musicController->musicPlayer->voiceSource->volume, 1) << game.clock.songTime;
    }
    EXPECT_GT(game.Score().perfectCount, 30);
}

TEST_F(NotesTest, AHeldNoteEndsWhereTheNextOneOfItsLaneBegins) {
    Open(Bot());
    auto& game = *GameController::THIS;
    float last = 24;
    for (auto& note : game.musicController->levelData.boxes)
        if (note.mustHitSection && note.start_time > 24) {
            // With starts at 24.6, 24.8 and 25.2 the first is held, the second is short because it
            // isn't past 25.1, and the third is held again. A length of 3 reaches beyond the next
            // held note, so the game has to cut it.
            bool isHeld = note.start_time > last + 0.5f;
            note.note_id = isHeld ? 0 : 2;
            note.length = isHeld ? 3 : 0;
            if (isHeld) last = note.start_time;
        }
    int pairs = 0;
    while (!DirectPlay::IsOver()) {
        Engine::Step(1. / 60);
        // Relies on live notes standing in order of arrival: before is the player's previous held
        // note, whose end must not reach past the head of this one.
        const BoxBase* before = nullptr;
        for (const BoxBase* note : game.notes.live) {
            if (note->isOpponent || !note->IsLongNote() || note->boxBaseData->start_time <= 24) continue;
            if (before) EXPECT_LT(before->ahead + before->sizeY, note->ahead + 0.01f);
            pairs += before != nullptr;
            before = note;
        }
    }
    EXPECT_GT(pairs, 0);
    EXPECT_EQ(game.Score().missCount, 0);
}
