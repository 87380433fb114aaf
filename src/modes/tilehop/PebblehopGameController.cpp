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
#include "songs/LevelController.h"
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

// Here the song begins at once, and the ball's way into the lights ends it.
void PebblehopGameController::OnMapDataReady(MapData& map) {
    map.listStartAnimation = map.listEndAnimation = map.listLoseAnimation = {};
}
void PebblehopGameController::AdjustChartEventsForMode() {
    LevelData& chart = musicController->levelData;
    std::vector<const BoxBaseData*> own;
    others.clear();
    for (BoxBaseData& note : chart.boxes) {
        if (note.isSkip || note.note_id < 0) continue;
        note.mustHitSection = notes.IsPlayerNote(note);
        note.isSideSet = true;
        if (!note.mustHitSection)
            others.push_back(&note);
        else if (notes.IsMustTouch(note))
            own.push_back(&note);
    }
    road->speed = (HopLevelConfig::baseSpeed + chart.offsetSpeed) *
                  song->GetSpeedMultiple(LevelController::ins->gameDifficultMode()) * ActiveBoostState::GetSpeedMultiplier();
    road->platforms = LevelGenerator().Lay(own);
    LoadNoteTheme();
    touchEffects.Prewarm(touchEffects.TextOf(nullptr), 2); // one comes while the last one goes
    constexpr double WAY_OUT = 10;                         // seconds after the song, in which the ball rolls on
    float end = chart.boxes.empty() ? 0 : chart.boxes.back().EndTime();
    road->path = HopPath(road->platforms, chart.tempo, end + WAY_OUT, road->speed);
}

// The notes that the player has chosen lie on the platforms.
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

// ---- how it runs
void PebblehopGameController::BeginAt(double time) {
    begin = time;
    auto isOver = [&](double start) { return start + clock.delay <= time; };
    auto firstAhead = [&](auto& list, auto startOf) {
        return std::size_t(std::ranges::find_if(list, [&](auto& one) { return !isOver(startOf(one)); }) - list.begin());
    };
    next = firstAhead(road->platforms, [](const Platform& platform) { return platform.time; });
    heard = firstAhead(others, [](const BoxBaseData* note) { return note->start_time; });
    held.clear();
}
void PebblehopGameController::PlayTo(double time) {
    clock.songTime = std::max(clock.songTime, time);
    if (!begin) return;
    SingOpponent();
    for (; next < road->platforms.size() && road->platforms[next].time + clock.delay <= clock.songTime; next++) {
        MoveBall(road->platforms[next].time + clock.delay);
        Land(road->platforms[next]);
    }
    MoveBall(clock.songTime);
}
void PebblehopGameController::SingOpponent() {
    double now = clock.songTime - clock.delay;
    std::erase_if(held, [&](const BoxBaseData* note) {
        if (note->EndTime() > now) return false;
        for (auto& singer : mapData->GetPlayers(*note)) singer->SingLongEnd(note->note_id);
        return true;
    });
    for (; heard < others.size() && others[heard]->start_time <= now; heard++) {
        const BoxBaseData& note = *others[heard];
        hits->TruePressButton(true);
        for (auto& singer : mapData->GetPlayers(note))
            note.IsLongNote() ? singer->SingLongStart(note.note_id) : singer->Sing(note.note_id);
        if (note.IsLongNote()) held.push_back(&note);
    }
}

// A bot has no notes to touch here: the ball finds its way alone.
bool PebblehopGameController::IsPlayingItself() const {
    return IsAutoPlaying() || dynamic_cast<const BotTouches*>(touchSource.get());
}
void PebblehopGameController::MoveBall(double time) {
    HopBall& ball = Ball();
    ball.MoveTo(time);
    if (!IsPlayingItself() || next >= road->platforms.size()) return;
    constexpr double WAY = 0.35; // seconds that it takes to the side
    const Platform& to = road->platforms[next];
    double chart = time - clock.delay, before = next ? road->platforms[next - 1].time : to.time - WAY;
    float from = next ? road->platforms[next - 1].XAt(before) : 0;
    float part = float(std::clamp(1 - (to.time - chart) / std::min(WAY, to.time - before), 0., 1.));
    ball.PutAt(from + (to.XAt(to.time) - from) * part * part * (3 - 2 * part));
}

// Only the platform that it aims at counts, and only how far from its middle the ball lands. What comes again after a revival has
// been counted.
void PebblehopGameController::Land(Platform& platform) {
    using Config = HopLevelConfig;
    float aside = std::abs(Ball().x - platform.XAt(platform.time));
    bool isHit = aside <= Config::hitDistance;
    if (isHit) SingPlatform(platform);
    if (std::exchange(platform.state, isHit ? Platform::HIT : Platform::MISSED) != Platform::AHEAD) return;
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
    if (aside <= Config::goodDistance && platform.isFirst) health.Increase(1); // who rests between two lanes lands on many
}
void PebblehopGameController::SingPlatform(const Platform& platform) {
    hits->TruePressButton(false);
    int lane = platform.note->note_id;
    for (auto& singer : mapData->GetPlayers(*platform.note)) {
        if (platform.isFirst) platform.isLast ? singer->Sing(lane) : singer->SingLongStart(lane);
        if (platform.isLast && !platform.isFirst) singer->SingLongEnd(lane);
    }
}

// The ball goes back to where it was on the ground, and the song with it.
void PebblehopGameController::PauseGame() {
    double now = clock.songTime;
    GameController::PauseGame();
    if (gameState != PAUSE || !begin) return;
    double back = std::max(*begin, road->path.LastContact(now - clock.delay) + clock.delay);
    StageVideos::Move(*mapData, back - now);
    flow.StartFrom(back);
    const Platform* under = next ? &road->platforms[next - 1] : nullptr;
    if (under && under->state == Platform::HIT && under->time + clock.delay >= back) Ball().PutAt(under->XAt(under->time));
}

// ---- what is seen
void PebblehopGameController::Update() {
    GameController::Update();
    if (!touchReader) return; // there is no ball: the song couldn't begin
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
    if (isWon) { // into the lights
        road->ballAt.x *= std::exp(-2 * sinceEnd);
        road->ballAt.z = 14 * sinceEnd * sinceEnd;
        road->light = std::min(1.f, sinceEnd / 2);
    } else if (gameState == GAME_OVER) // off the road
        road->ballAt.y += (9 - 14 * sinceEnd) * sinceEnd;
}
void PebblehopGameController::ShowFirstSteps() {
    constexpr int ENOUGH = 6; // hits
    static const StoredValue<bool> isKnown{"pebblehop_is_known", false};
    if (!firstSteps || isKnown()) return SetShown(firstSteps, false);
    firstSteps->SetActive(gameState == PLAYING);
    firstSteps->at.y = -4 * CameraScaleRatio(); // behind the ball
    if (Score().TotalNote() - Score().missCount >= ENOUGH && !IsPlayingItself()) isKnown.Set(true);
}
