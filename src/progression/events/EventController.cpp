/*
 * Runs the screen of the current event: a list of weeks with their rewards, a countdown and a
 * button that claims or plays. Start puts LevelController into event mode and then builds the
 * rows, using EventProgress to tell how far the player has come. Clicks on rows lead to Select or
 * Collect, and the main button to Collect or Play. Event mode stays on when a song is launched and
 * ends in OnClickQuit. Once isLeaving is set, the countdown and both buttons do nothing more.
 */
#include "progression/events/EventController.h"
#include "audio/AudioManager2.h"
#include "core/GameClock.h"
#include "core/LevelContext.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/ScrollView.h"
#include "flow/SongLaunch.h"
#include "progression/events/EventProgress.h"
#include "progression/events/WeekEventRegularItemUI.h"
#include "progression/events/WeekEventRewardRegularItemUI.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(EventController, SceneController);

void EventController::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(music))(FIELD(tListHolder))(FIELD(scroller))(FIELD(gWeekItem))(FIELD(gRewardItem))(FIELD(txtName))(
        FIELD(txtDescription))(FIELD(txtNext))(FIELD(countdown))(FIELD(days))(FIELD(hours))(FIELD(minutes))(FIELD(seconds));
    fields.Command("OnClickNext", &EventController::OnClickNext).Command("OnClickQuit", &EventController::OnClickQuit);
    fields.Command("SelectWeek", &EventController::SelectWeek).Command("CollectReward", &EventController::CollectReward);
}

// Needs a current event. Start leaves the scene if there is none, and isLeaving then keeps Update
// and the buttons from getting here.
static const EventDataMaster& CurrentEvent() { return *Catalogue::ins->eventService.currentEvent; }

void EventController::EnterEventMode() {
    LevelController& level = *LevelController::ins;
    // The mode comes before the song list is updated, so that the list is made for the event.
    level.SetGameMode(GameMode::EventMode);
    level.UpdateListSong(); // needed when one event follows another: the game mode stays the same
    LevelContext::eventId = CurrentEvent().eventId;
    level.currentWeek = ProfileStorage::GetCurrentWeekUnlock();
}

void EventController::QuitEventMode() {
    LevelContext::eventId.clear();
    LevelController::ins->SetGameMode(GameMode::StoryMode);
    LevelController::ins->currentWeek = 0;
}

void EventController::Start() {
    SceneController::Start();
    if (!Catalogue::ins->eventService.currentEvent) {
        LogError("Event data null error");
        isLeaving = true;
        return ChangeScene(SCENE_MODE_SELECT());
    }
    // Comes before BuildList, which asks the same LevelController for the songs of the weeks.
    EnterEventMode();
    AudioManager2::Instance()->PlayBGMusic(music, true);
    txtName->text = Translated(CurrentEvent().eventName);
    txtDescription->text = Translated(CurrentEvent().eventDescription);
    BuildList();
}

// Adds one entry to `weeks` for each week of the event, so an index means the same week in both. A
// week without rewards keeps an empty `reward`. With 2 of 4 weeks finished, weeks 0 and 1 are
// FINISHED, 2 is NEXT and 3 is LATER.
void EventController::BuildList() {
    EventProgress progress(CurrentEvent());
    int finished = progress.FinishedWeeks(), count = int(CurrentEvent().eventWeeksData.size());
    for (int i = 0; i < count; i++) {
        Week& week = weeks.emplace_back();
        week.item = gWeekItem->object->Clone(tListHolder.Get())->Get<WeekEventRegularItemUI>();
        week.item->SetData(CurrentEvent().eventWeeksData[i], LevelController::ins->GetWeekSong(i),
                           i < finished    ? WeekEventRegularItemUI::FINISHED
                           : i == finished ? WeekEventRegularItemUI::NEXT
                                           : WeekEventRegularItemUI::LATER);
        std::vector<RewardData> rewards = progress.RewardsOf(i);
        if (rewards.empty()) continue;
        if (!progress.IsReceived(i))
            for (RewardData& reward : rewards) reward = reward.Present();
        week.reward = gRewardItem->object->Clone(tListHolder.Get())->Get<WeekEventRewardRegularItemUI>();
        week.reward->SetData(rewards);
        week.reward->UpdateReceivedRewardStatus(i < finished, progress.IsReceived(i));
    }
    ShowNext();
    // When all weeks are finished there is no next one, and the first is selected instead.
    Select(finished < count ? finished : 0);
    if (!weeks.empty()) scroller->Reveal(*weeks[selectedWeek].item->object);
}

void EventController::Update() {
    if (isLeaving) return;
    auto end = DateTime::Parse(CurrentEvent().endTime);
    SetShown(countdown, end.has_value());
    if (!end) return;
    // Stays at zero after the end. 93784 seconds are split into 1 day, 2 hours, 3 minutes and 4
    // seconds: 93784 / 3600 is 26, and 26 % 24 leaves 2.
    int left = std::max(0, int(end->SecondsSince(GameClock::GetNow())));
    auto write = [](const Ref<Text>& text, int number) { text->text = Join(number < 10 ? "0" : "", number); };
    write(days, left / 86400);
    write(hours, left / 3600 % 24);
    write(minutes, left / 60 % 60);
    write(seconds, left % 60);
}

// ---- the list of weeks
void EventController::Select(int week) {
    selectedWeek = week;
    for (int i = 0; i < int(weeks.size()); i++) weeks[i].item->SetSelected(i == week);
}

// Accepts finished weeks and the one after them: with 2 finished, indices 0 to 2. Clicks on later
// rows have no effect.
void EventController::SelectWeek(Ref<SceneObject> row) {
    for (int i = 0; i < int(weeks.size()); i++)
        if (weeks[i].item->object == row.Get() && i <= EventProgress(CurrentEvent()).FinishedWeeks()) Select(i);
}

// Finds the week by its reward row, skipping weeks that have none. Whether it may be claimed is
// left to Collect.
void EventController::CollectReward(Ref<SceneObject> row) {
    for (int i = 0; i < int(weeks.size()); i++)
        if (auto& reward = weeks[i].reward; reward && reward->object == row.Get()) Collect(i);
}

void EventController::Collect(int week) {
    EventProgress progress(CurrentEvent());
    // Also protects the access to `reward` below: a week without rewards has no such row, so
    // CanClaim must be false for it.
    if (!progress.CanClaim(week)) return;
    progress.HandleReceiveReward(week);
    weeks[week].reward->UpdateReceivedRewardStatus(true, true);
    // Has to follow HandleReceiveReward, because it asks a new EventProgress whether anything is
    // left to claim.
    ShowNext();
    RewardSystem::Instance()->ShowReceived();
}

// ---- the buttons
void EventController::ShowNext() {
    // Must agree with OnClickNext, which collects as long as a week can be claimed and plays
    // otherwise.
    txtNext->text = Translated(EventProgress(CurrentEvent()).HasRewardToClaim() ? "Claim" : "Play");
}

void EventController::OnClickNext() {
    if (isLeaving) return;
    EventProgress progress(CurrentEvent());
    // Each press collects the reward of one week, the earliest first. With two open rewards, the
    // third press starts the selected week.
    for (int i = 0; i < int(weeks.size()); i++)
        if (progress.CanClaim(i)) return Collect(i);
    Play(selectedWeek);
}

void EventController::Play(int week) {
    LevelController& level = *LevelController::ins;
    SongList songs = level.GetWeekSong(week);
    // Checked before isLeaving is set, so that the screen remains usable if the week has no song.
    if (songs.empty()) return LogError("there is no song in week ", week, " of ", CurrentEvent().eventId);
    isLeaving = true;
    // Replaces the unlocked week set by EnterEventMode, since the player may have picked an
    // earlier one.
    level.currentWeek = week;
    AudioManager2::Instance()->StopBGM();
    Analytics::LogDesignEvent(Join("Event:", LevelContext::eventId, ":play_week_", week));
    StartRoutine(LoadSongGameScene({.song = songs[0],
                                    .choices = {.difficulty = CurrentEvent().eventWeeksData[week].gameDifficultMode},
                                    .isShowShortAds = true}));
}

void EventController::OnClickQuit() {
    // Sets the flag and reads its old value in one step, so a second press, or one after a song
    // has been launched, does nothing.
    if (std::exchange(isLeaving, true)) return;
    // Clears the event's id, mode and week before the scene changes, so that they don't carry over
    // into mode selection.
    QuitEventMode();
    LoadScene(SCENE_MODE_SELECT());
}
