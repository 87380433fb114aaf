/*
 * Runs the display over the stage during a song. Start ties the events of the battle's flow and
 * scenes to the methods here, so that the count-in, the hiding and return of the bars and the
 * closing screens come when the battle calls for them. Update, in contrast, compares a few values
 * in each frame and rewrites the score line only when one has changed. The pause menu stops scaled
 * time, and its play button sets it going again before the song is resumed.
 */
#include "battle/display/GameUI.h"
#include "ads/Banner.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/display/FpsCounter.h"
#include "battle/display/HealthBar.h"
#include "battle/display/MusicTimeBar.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/Language.h"
#include "core/text/TextTranslator.h"
#include "core/ui/FadeAway.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/video/VideoPlayer.h"
#include "flow/Interstitial.h"
#include "songs/CurrentPlay.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include "stage/MapData.h"
#include "stage/cosmetics/IntroData.h"
#include <algorithm>

COMPONENT(GameUI, Component);

void GameUI::Describe(Fields& fields) {
    fields(FIELD(gStartGameCountDown))(FIELD(textInfo))(FIELD(buttonPause))(FIELD(listStartGame))(FIELD(gButtonSkip))(
        FIELD(gButtonSkipTutorial))(FIELD(gReplayScreen))(FIELD(gReplayAutoScreen))(FIELD(gGameOver))(FIELD(gGameResult));
    fields.Command("OnPauseButtonClick", &GameUI::OnPauseButtonClick)
        .Command("OnPauseScreenPlayButtonClick", &GameUI::OnPauseScreenPlayButtonClick)
        .Command("OnPauseScreenExitButtonClick", &GameUI::OnPauseScreenExitButtonClick)
        .Command("OnSkipTutorialClick", &GameUI::OnSkipTutorialClick)
        .Command("OnBtnHomeClick", &GameUI::OnBtnHomeClick)
        .Command("OnBtnReplayClick", &GameUI::OnBtnReplayClick);
}

static bool IsSkipOffered() { return PlayerDataKeys::isPlayingTutorial || GameController::THIS->IsLesson(); }

// The skip button stands at the place of the pause button, or beside it if both are shown. The health bar gives up the room.
void GameUI::MakeRoomForSkip() {
    // In a lesson with the pause button shown, `beside` is 120: the skip button moves 120 to the
    // left, and the bar gets 200 narrower and moves 100 to the left. Moving by half the loss keeps
    // the left end of a bar that is placed by its middle, so that all the room opens on the right.
    constexpr float ROOM = 80, PAUSE = 120;
    float beside = PlayerDataKeys::isPlayingTutorial ? 0 : PAUSE;
    gButtonSkipTutorial->at.x -= beside;
    SceneObject& bar = *GameController::THIS->healthBar->object;
    bar.size.x -= ROOM + beside;
    bar.at.x -= (ROOM + beside) / 2;
}

void GameUI::Start() {
    auto& battle = *GameController::THIS;
    battle.flow.onCountIn.Add(this, &GameUI::StartGameCount);
    battle.animations.onStarted.Add(this, &GameUI::StartAnimation);
    battle.animations.onEnded.Add(this, &GameUI::EndAnimation);
    if (battle.animations.IsPlaying()) StartAnimation(); // the stage's scenes began before this Start
    battle.flow.onSongEnded.Add(this, &GameUI::ShowResultScreen);
    battle.flow.onGameOver.Add(this, &GameUI::ShowGameOverScreen);
    // The offer is listened to only where there is a screen for it.
    if (gReplayScreen) battle.flow.onRevivalOffer.Add(this, &GameUI::ShowReplayScreen);
    if (gButtonSkipTutorial && IsSkipOffered()) MakeRoomForSkip();
}

// ---- the count-in
void GameUI::StartGameCount() {
    RefreshHudVisibility(); // a defeat has hidden the bars
    // A count-in that still runs would show its steps in between those of the new one.
    countdownRoutine.Stop();
    countdownRoutine = StartRoutine(Count());
}

Routine GameUI::Count() {
    constexpr int STEPS = IntroData::STEPS;
    auto& battle = *GameController::THIS;
    BattleFlow& flow = battle.flow;
    float beat = battle.musicController->timePerBeat();
    IntroData* own = battle.mapData->introAsset.Get();
    IntroData& intro = own ? *own : *gStartGameCountDown;
    if (own) {
        // The stage's scale is divided out, so that the intro looks equally large on every stage:
        // on one scaled by 2, it gets half its originScale.
        intro.object->SetWorldAt({});
        intro.object->scale = intro.originScale * (1 / battle.mapData->object->scale.x);
    }
    // Each step comes on a beat before the music. The last one comes a beat ahead of it, or together with it if the beats are too
    // slow.
    double room = flow.UntilMusic() + 0.01, last = room >= STEPS * beat ? beat : 0;
    intro.object->SetActive(false); // the last count-in may have been interrupted
    for (int step = 0; step <= STEPS; step++) {
        // If STEPS were 4, with a beat of 0.5 s and 2.2 s left, `last` would be 0.5 and the steps
        // would come at 2.0, 1.5, 1.0 and 0.5 s before the music, and the closing one at 0.
        double moment = last + (STEPS - 1 - step) * beat;
        // A step whose moment has passed is left out. With only 1.2 s left in the same example,
        // `last` is 0 and the first step, due at 1.5 s, is dropped, while the next still comes at
        // 1.0.
        if (moment > room) continue;
        // The state is asked as well as the time, so no step comes on while the battle isn't on.
        co_yield Until([&battle, &flow, moment] { return battle.gameState.IsOn() && flow.UntilMusic() <= moment; });
        // The loop runs one round more than there are steps, and that round hides the intro.
        intro.object->SetActive(step < STEPS);
        intro.ShowStep(step, beat);
    }
}

// ---- before and after the song
static void Hide(const Ref<SceneObject>& thing) {
    // Once the battle is over things fade out; before that they vanish at once.
    if (thing) GameController::THIS->gameState.IsOver() ? FadeAway::Hide(*thing) : thing->SetActive(false);
}

void GameUI::ClearScreen() {
    for (auto& item : listStartGame) Hide(item);
    for (auto& row : GameController::THIS->rows.All()) Hide(row->object);
}

void GameUI::StartAnimation() {
    SetShown(gButtonSkip, true);
    ClearScreen();
    auto& map = GameController::THIS->mapData; // none: the stage isn't loaded yet
    // The video is moved far out of view instead of being switched off. EndAnimation has its
    // position reset.
    if (map && map->videoPlayer) map->videoPlayer->object->SetWorldAt({999, 999});
}

void GameUI::EndAnimation() {
    SetShown(gButtonSkip, false);
    auto& battle = *GameController::THIS;
    if (battle.mapData) battle.mapData->ResetVideoPlayerPositionToDefault();
    Banner::Hide();
    if (battle.gameState == GameController::PRE_GAME_OVER) return; // the result screen follows
    RefreshHudVisibility();
    battle.rows.Rise();
}

// ---- the line on how the song goes
void GameUI::Update() {
    auto& battle = *GameController::THIS;
    bool isOver = battle.gameState.IsOver();
    SetShown(buttonPause, !isOver && !PlayerDataKeys::isPlayingTutorial);
    SetShown(gButtonSkipTutorial, !isOver && !battle.animations.IsPlaying() && IsSkipOffered());
    if (!battle.mapData) return;
    // These values decide when the line is written anew. Another value that can change by itself
    // during a song has to join ShownScore, or the line would show it late. The count of -1 that
    // ShownScore starts with matches no real one, so the first comparison fails and the line gets
    // written.
    ShownScore now{battle.Score().points, battle.Score().TotalNote(), battle.clock.boxSpeed, battle.IsAutoPlaying(), IsLost()};
    if (now == shownScore) return;
    shownScore = now;
    UpdateScoreInfo();
}

static void Highlight(std::string& format, std::string_view part, const char* colour) {
    // Puts the tags around the place and leaves the place itself for FillIn: "{0}" becomes
    // "<color=amber>{0}</color>". A format without this part stays as it is.
    if (std::size_t at = format.find(part); at != format.npos)
        format.replace(at, part.size(), Join("<color=", colour, ">", part, "</color>"));
}

void GameUI::UpdateScoreInfo() {
    const auto& battle = *GameController::THIS;
    const CurrentPlay& play = *CurrentPlay::ins;
    if (!textInfo || !battle.song) return;
    const PlayScore& score = battle.Score();
    const char* format = IsLost() ? "Score:{0} | Misses:{1} | Accuracy:{2}%" : battle.rules.infoLine.c_str();
    textInfo->text = battle.IsAutoPlaying() ? "<color=#00ff00>" + Translated("AUTO PLAY") + "</color>\n" : "";
    // Goes before both formats above, even after a defeat, and takes away the heading for auto
    // play too.
    if (!play.IsPlayScored()) {
        format = play.choices().isBotPlay ? "BOT PLAY\n{3} | {4} | Speed:x{5:0.#}" : "PRACTICE MODE\n{3} | {4} | Speed:x{5:0.#}";
        textInfo->text.clear();
    }
    // Translating and colouring are done only for a new format or language; otherwise just the
    // values are filled in again.
    if (format != shownFormat || Language::Current() != shownLanguage) {
        infoFormat = Translated(format);
        Highlight(infoFormat, "{0}", "amber"); // the score stands out most, then the accuracy
        Highlight(infoFormat, "{2}%", "white");
        shownFormat = format;
        shownLanguage = Language::Current();
    }
    // The values go by position, from {0} for the score to {7} for the rating. Translated lines
    // rely on these numbers too, so a new value belongs at the end.
    TextUtility::FillIn(textInfo->text, infoFormat,
                        {TextUtility::FormatThousands(battle.flow.handOver.SeriesScore()), Join(score.missCount),
                         TextUtility::FormatDecimal(score.GetAccuracy()), TranslatedIfKnown(battle.song->singer),
                         battle.song->songName, TextUtility::FormatDecimal(battle.speed.GetSpeedRate()), battle.rules.infoBreak,
                         score.GetRatingFC()});
}

// ---- the player's settings
static void ShowOrHide(SceneObject& thing, bool isShown) { isShown ? FadeAway::Show(thing) : thing.SetActive(false); }

void GameUI::RefreshHudVisibility() {
    // Each setting counts only for the bar it is about: an item without a time bar passes the
    // first test whatever the setting says, and one without a health bar passes the second.
    for (auto& item : listStartGame)
        ShowOrHide(*item, (!item->GetBelow<MusicTimeBar>(true) || SettingController::IsShowSongLengthStatus()) &&
                              (!item->GetBelow<HealthBar>(true) || SettingController::IsShowHUD()));
    // Wake calls this too, so the battle is tested for null before its rules are read.
    auto battle = GameController::THIS;
    if (textInfo) ShowOrHide(*textInfo->object, SettingController::IsShowHUD() && !(battle && battle->rules.infoLine.empty()));
}

void GameUI::ApplySetting() {
    if (!GameController::THIS->animations.IsPlaying()) RefreshHudVisibility(); // otherwise EndAnimation does this
    if (auto counter = FpsCounter::ins) counter->ShowFPS(SettingController::IsShowFPSStatus());
    UpdateScoreInfo(); // the language may have changed
    SettingController::ApplyVolume();
}

// ---- the pause menu
void GameUI::OnPauseButtonClick(Ref<SceneObject> pauseScreen) {
    Ref<Sheet>(pauseScreen->Get<Sheet>())->Open();
    GameController::THIS->PauseGame();
    Banner::Show();
    // Scaled time stands still from here until something sets it back to 1, as the play button
    // does.
    Time::scale = 0;
}

void GameUI::OnPauseScreenPlayButtonClick(Ref<SceneObject> pauseScreen) {
    // Comes first, since whatever waits for scaled time can't get on while the scale is 0.
    Time::scale = 1;
    Ref<Sheet>(pauseScreen->Get<Sheet>())->Close();
    AudioManager2::Instance()->StopBGM();
    StartRoutine(GoOn());
}

Routine GameUI::GoOn() {
    // The song stays paused for as long as this is awaited; ResumeGame therefore comes last.
    co_await Interstitial::Show(true);
    Banner::Hide();
    GameController::THIS->ResumeGame();
}

void GameUI::OnPauseScreenExitButtonClick() { GameController::THIS->flow.GoToHome(); }

void GameUI::OnSkipTutorialClick() {
    std::vector<int> opened = Weeks::PassWeek(GameController::THIS->song->week, GameMode::StoryMode);
    // The first week in the list is taken, or index 0 if the list is empty.
    LevelController::ins->currentWeek = opened.empty() ? 0 : opened[0]; // the story menu opens at this week
    GameController::THIS->flow.GoToHome();
}
