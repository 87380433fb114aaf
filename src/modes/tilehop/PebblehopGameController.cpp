#include "modes/tilehop/PebblehopGameController.h"
#include "battle/MusicController.h"
#include "battle/ground/StageVideos.h"
#include "battle/touch/BotTouches.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/StoredValue.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "match/ActiveBoostState.h"
#include "modes/tilehop/HopBall.h"
#include "modes/tilehop/HopLevelConfig.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(PebblehopGameController, GameController);

void PebblehopGameController::Describe(Fields& fields) {
    GameController::Describe(fields);
    fields(FIELD(road))(FIELD(firstSteps));
}

// ---- the road of a song
std::unique_ptr<TouchReader> PebblehopGameController::MakeTouchReader() {
    begin = {};
    sinceEnd = 0;
    road->platforms.clear();
    HopRoad::theme = (HopRoad::theme + 1 + Random::Below(HopLevelConfig::THEMES - 1)) % HopLevelConfig::THEMES;
    return std::make_unique<HopBall>(*this);
}

HopBall& PebblehopGameController::Ball() const { return static_cast<HopBall&>(*touchReader); }

// This mode shows no opening or closing scenes: the song begins at once, and ends when the ball rolls into the lights.
void PebblehopGameController::OnMapDataReady(MapData& map) {
    map.listStartAnimation = map.listEndAnimation = map.listLoseAnimation = {};
}

void PebblehopGameController::AdjustChartEventsForMode() {
    LevelData& chart = musicController->levelData;
    std::vector<const BoxBaseData*> own;
    opponentNotes.clear();
    for (BoxBaseData& note : chart.boxes) {
        if (note.isSkip || note.note_id < 0) continue;
        note.mustHitSection = notes.IsPlayerNote(note);
        note.isSideSet = true;
        if (!note.mustHitSection)
            opponentNotes.push_back(&note);
        else if (notes.IsMustTouch(note))
            own.push_back(&note);
    }
    road->speed = (HopLevelConfig::baseSpeed + chart.offsetSpeed) *
                  song->GetSpeedMultiple(CurrentPlay::ins->gameDifficultMode()) * ActiveBoostState::GetSpeedMultiplier();
    road->platforms = LevelGenerator().Lay(own);
    LoadNoteTheme();
    touchEffects.Prewarm(touchEffects.TextOf(nullptr), 2); // one word appears while the last one disappears
    constexpr double WAY_OUT = 10;                         // seconds after the song in which the ball rolls on
    float end = chart.boxes.empty() ? 0 : chart.boxes.back().EndTime();
    road->path = HopPath(road->platforms, chart.tempo, end + WAY_OUT, road->speed);
}

// The notes that the player has chosen are shown on the platforms.
void PebblehopGameController::LoadNoteTheme() {
    road->notes.clear();
    if (!InUseSlot::NOTE.IsCustom()) return;
    auto* note = boxSquarePrefab->Clone(object)->Get<BoxBase>();
    for (int lane = 0; lane < 4; lane++) {
        note->ShowBesideBattle(*boxSquarePrefab, lane);
        road->notes.push_back({note->icon->sprite, note->icon->colour});
    }
    note->object->Destroy();
}

// ---- playing
void PebblehopGameController::BeginAt(double time) {
    begin = time;
    auto isOver = [&](double start) { return start + clock.delay <= time; };
    auto firstAhead = [&](auto& list, auto startOf) {
        return std::size_t(std::ranges::find_if(list, [&](auto& one) { return !isOver(startOf(one)); }) - list.begin());
    };
    nextPlatform = firstAhead(road->platforms, [](const Platform& platform) { return platform.time; });
    nextOpponentNote = firstAhead(opponentNotes, [](const BoxBaseData* note) { return note->start_time; });
    heldOpponentNotes.clear();
}

void PebblehopGameController::PlayTo(double time) {
    clock.songTime = std::max(clock.songTime, time);
    if (!begin) return;
    SingOpponent();
    for (; nextPlatform < road->platforms.size() && road->platforms[nextPlatform].time + clock.delay <= clock.songTime;
         nextPlatform++) {
        MoveBall(road->platforms[nextPlatform].time + clock.delay);
        Land(road->platforms[nextPlatform]);
    }
    MoveBall(clock.songTime);
}

void PebblehopGameController::SingOpponent() {
    double now = clock.songTime - clock.delay;
    std::erase_if(heldOpponentNotes, [&](const BoxBaseData* note) {
        if (note->EndTime() > now) return false;
        for (auto& singer : mapData->GetPlayers(*note)) singer->SingLongEnd(note->note_id);
        return true;
    });
    for (; nextOpponentNote < opponentNotes.size() && opponentNotes[nextOpponentNote]->start_time <= now; nextOpponentNote++) {
        const BoxBaseData& note = *opponentNotes[nextOpponentNote];
        hits->TruePressButton(true);
        for (auto& singer : mapData->GetPlayers(note))
            note.IsLongNote() ? singer->SingLongStart(note.note_id) : singer->Sing(note.note_id);
        if (note.IsLongNote()) heldOpponentNotes.push_back(&note);
    }
}

// True for bots, too: there are no notes to touch, so the ball finds its way by itself.
bool PebblehopGameController::IsPlayingItself() const {
    return IsAutoPlaying() || dynamic_cast<const BotTouches*>(touchSource.get());
}

void PebblehopGameController::MoveBall(double time) {
    HopBall& ball = Ball();
    ball.MoveTo(time);
    if (!IsPlayingItself() || nextPlatform >= road->platforms.size()) return;
    constexpr double WAY = 0.35; // seconds of a movement to the side
    const Platform& to = road->platforms[nextPlatform];
    double chart = time - clock.delay, before = nextPlatform ? road->platforms[nextPlatform - 1].time : to.time - WAY;
    float from = nextPlatform ? road->platforms[nextPlatform - 1].XAt(before) : 0;
    float part = float(std::clamp(1 - (to.time - chart) / std::min(WAY, to.time - before), 0., 1.));
    ball.PutAt(from + (to.XAt(to.time) - from) * part * part * (3 - 2 * part));
}

// Only the distance between the ball and the middle of this platform counts. Platforms that come again after a revival aren't
// counted twice.
void PebblehopGameController::Land(Platform& platform) {
    using Config = HopLevelConfig;
    float aside = std::abs(Ball().x - platform.XAt(platform.time));
    bool isHit = aside <= Config::hitDistance;
    if (isHit) SingPlatform(platform);
    bool isCounted = platform.state != Platform::AHEAD;
    platform.state = isHit ? Platform::HIT : Platform::MISSED;
    if (isCounted) return;
    Score().passedNotes++;
    if (!isHit) {
        road->ball->SetTrigger("Miss");
        return hits->ApplyMiss(0, platform.note->Lane(), Config::missDamage * GameConfig::HEALTH_DESCREASE_AMOUNT, platform.note);
    }
    Judgement judgement = aside <= Config::perfectDistance ? Judgement::PERFECT
                          : aside <= Config::goodDistance  ? Judgement::GOOD
                          : aside <= Config::coolDistance  ? Judgement::COOL
                                                           : Judgement::BAD;
    road->ball->SetTrigger(judgement == Judgement::PERFECT ? "Perfect" : "Land");
    hits->AddScore(hits->GetScoreTouchedBonus(judgement));
    hits->CountHit(judgement);
    // Only once for each note, since a ball that rests between two lanes lands on many platforms.
    if (aside <= Config::goodDistance && platform.isFirst) health.Increase(1);
}

void PebblehopGameController::SingPlatform(const Platform& platform) {
    hits->TruePressButton(false);
    int lane = platform.note->note_id;
    for (auto& singer : mapData->GetPlayers(*platform.note)) {
        if (platform.isFirst) platform.isLast ? singer->Sing(lane) : singer->SingLongStart(lane);
        if (platform.isLast && !platform.isFirst) singer->SingLongEnd(lane);
    }
}

// The song goes back to where the ball last touched the ground.
void PebblehopGameController::PauseGame() {
    double now = clock.songTime;
    GameController::PauseGame();
    if (gameState != PAUSE || !begin) return;
    double back = std::max(*begin, road->path.LastContact(now - clock.delay) + clock.delay);
    StageVideos::Move(*mapData, back - now);
    flow.StartFrom(back);
    const Platform* under = nextPlatform ? &road->platforms[nextPlatform - 1] : nullptr;
    if (under && under->state == Platform::HIT && under->time + clock.delay >= back) Ball().PutAt(under->XAt(under->time));
}

// ---- the display
void PebblehopGameController::Update() {
    GameController::Update();
    if (!touchReader) return; // the song couldn't be loaded, so there is no ball
    bool isOver = gameState == PRE_GAME_OVER || gameState == GAME_OVER;
    sinceEnd = isOver ? sinceEnd + Time::dt : 0;
    ShowBall();
    ShowFirstSteps();
}

void PebblehopGameController::ShowBall() {
    bool isWon = gameState == PRE_GAME_OVER && !flow.IsLeft();
    road->screen = CameraScaleRatio();
    double since = begin.value_or(0) - clock.delay;
    road->now = std::max(clock.songTime - clock.delay, since) + (isWon ? sinceEnd : 0);
    road->ballAt = {Ball().x, road->path.HeightAt(road->now, since), 0};
    road->light = 0;
    if (isWon) { // the ball rolls into the lights
        road->ballAt.x *= std::exp(-2 * sinceEnd);
        road->ballAt.z = 14 * sinceEnd * sinceEnd;
        road->light = std::min(1.f, sinceEnd / 2);
    } else if (gameState == GAME_OVER) // the ball falls off the road
        road->ballAt.y += (9 - 14 * sinceEnd) * sinceEnd;
}

void PebblehopGameController::ShowFirstSteps() {
    constexpr int ENOUGH = 6; // hits after which the instructions don't return
    static const StoredValue<bool> isKnown{"pebblehop_is_known", false};
    if (!firstSteps || isKnown()) return SetShown(firstSteps, false);
    firstSteps->SetActive(gameState == PLAYING);
    firstSteps->at.y = -4 * CameraScaleRatio(); // behind the ball, as the player sees it
    if (Score().TotalNote() - Score().missCount >= ENOUGH && !IsPlayingItself()) isKnown.Set(true);
}
