/*
 * Shows one page at a time: a week of the catalogue or, past the last of them, a poster for a week
 * it lacks. Enabling, turning and the list all set LevelController's currentWeek and go through
 * ShowCurrentWeek, which picks ShowWeek or ShowPoster and then tells ModListUI. The week's item
 * and music come later, from two routines that are stopped when the page changes, so a slow load
 * can't land on another week. shownWeek and mapPreloadId tell what is held already, so that it
 * isn't loaded twice.
 */
#include "menus/weeks/WeekSelect.h"
#include "ads/promo/AdsBannerClient.h"
#include "ads/promo/GSHelper.h"
#include "audio/AudioManager2.h"
#include "core/LevelContext.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/HighScore.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Button.h"
#include "flow/RewardedAd.h"
#include "flow/SceneController.h"
#include "menus/banners/CloudAdsBannerItemController.h"
#include "menus/boards/LeaderboardButtonController.h"
#include "menus/home/BeatDancers.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/songs/SelectMode.h"
#include "menus/songs/SongDownload.h"
#include "menus/weeks/ModListUI.h"
#include "menus/weeks/WeekSelectItem.h"
#include "songs/LevelController.h"
#include "songs/SongDataLoaderController.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(WeekSelect, Component);

void WeekSelect::Describe(Fields& fields) {
    fields(FIELD(currentWeek))(FIELD(highScore))(FIELD(gLockWeek))(FIELD(unlockHint))(FIELD(unlockForAd))(FIELD(gStartGame))(
        FIELD(playButton));
    fields(FIELD(btnDownloadWeek))(FIELD(risingNotes))(FIELD(tWeekItemHolder))(FIELD(bPMTick));
    fields(FIELD(leaderboardButton));
    fields.Command("NextWeek", &WeekSelect::NextWeek).Command("PrevWeek", &WeekSelect::PrevWeek);
    fields.Command("DownloadWeekData", &WeekSelect::DownloadWeekData);
    fields.Command("OnBackButtonClick", &WeekSelect::OnBackButtonClick);
}

void WeekSelect::Wake() {
    ins = this;
    SongDownload::onChanged.Add(this, &WeekSelect::UpdateDownloadWeekButton);
    SelectMode::onChosen.Add(this, &WeekSelect::UpdateDownloadWeekButton);
    if (auto& loader = SongDataLoaderController::ins) loader->onDownloadedSongData.Add(this, &WeekSelect::OnSongDataDownloaded);
}

// Posters for weeks that this catalogue lacks. Their pages follow the last week.
static std::vector<CloudAdsBanner> PostersOfOtherWeeks() {
    std::vector<CloudAdsBanner> posters = AdsBannerClient::PostersFor(GSHelper::WEEK);
    const std::vector<WeekInfo>& weeks = LevelController::ins->weeksInfo;
    std::erase_if(posters, [&](auto& poster) { return std::ranges::count(weeks, poster.screenId, &WeekInfo::weekName) > 0; });
    return posters;
}

void WeekSelect::OnEnabled() {
    LevelController& level = *LevelController::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    // A linked song wins, then the week that is already current, then the one last shown in this
    // mode, then the furthest unlocked one.
    if (SongRef linked = Catalogue::ins->FindSongOf(ModeSelectController::TakeLink().screenId))
        level.currentWeek = linked->week;
    else if (level.currentWeek < 1) {
        auto last = level.shownWeeks.find(level.listMode());
        level.currentWeek = last == level.shownWeeks.end() ? Weeks::GetMaxWeekUnlocked(play.gameMode()) : last->second;
    }
    // Also catches a poster's page that was left open earlier: its number has no songs, so the
    // page starts at week 0.
    if (level.GetWeekSong(level.currentWeek).empty()) level.currentWeek = 0;
    SetShown(risingNotes, play.gameMode() == GameMode::StoryModeNoteUp);
    if (leaderboardButton) leaderboardButton->Offer(play.gameMode());
    ShowCurrentWeek();
}

void WeekSelect::StopMusic() {
    // Stopped first, or the routine could still start the week's music after the menu's is back.
    musicRoutine.Stop();
    AudioManager2::Instance()->EndBGMusicTemp();
}

void WeekSelect::OnBackButtonClick() {
    if (auto& list = ModListUI::ins; list && list->IsSearchOpen()) return list->CloseSearch();
    if (auto* scene = Scenes::Find<SceneController>()) scene->OnCloseSubScreen();
    object->GetAbove<Sheet>()->Close();
}

// ---- turning from week to week
void WeekSelect::SelectWeek(int week) {
    // Ends the round trip with ModListUI: each side calls the other, and the week is current by
    // then.
    if (LevelController::ins->currentWeek == week) return;
    LevelController::ins->currentWeek = week;
    ShowCurrentWeek();
}

void WeekSelect::TurnPage(int by) {
    LevelController& level = *LevelController::ins;
    // Weeks count from 0 to GetMaxWeekLocal, and posters follow. With 7 as the highest week and
    // two posters there are 10 pages; back from week 0 is (0 - 1 + 10) % 10 = 9, the second
    // poster. At most one round is tried, so the loop ends even if no page can be shown.
    int count = level.GetMaxWeekLocal() + int(PostersOfOtherWeeks().size()) + 1;
    for (int tries = 0; tries < count; tries++) { // skips weeks without songs
        level.currentWeek = (level.currentWeek + by + count) % count;
        if (ShowCurrentWeek()) return;
    }
}

// ---- the week
bool WeekSelect::ShowCurrentWeek() {
    LevelController& level = *LevelController::ins;
    level.shownWeeks[level.listMode()] = level.currentWeek;
    int poster = level.currentWeek - level.GetMaxWeekLocal() - 1; // below 0: the current week is in the catalogue
    bool isThere = poster < 0 ? ShowWeek() : ShowPoster(poster);
    if (!isThere) return false;
    // Told only on success, so the list doesn't follow TurnPage through the weeks that it skips.
    if (auto& list = ModListUI::ins) list->OnSelectWeekItem(level.currentWeek);
    return true;
}

bool WeekSelect::ShowWeek() {
    const LevelController& level = *LevelController::ins;
    const CurrentPlay& play = *CurrentPlay::ins;
    SongList songs = level.GetWeekSong(level.currentWeek);
    if (songs.empty()) return false;
    SetShown(highScore, true);
    const std::string& id = songs[0]->weekId;
    currentWeek->text = TextUtility::UpperCase(TranslatedIfKnown(songs[0]->singer));
    highScore->RefreshInfo(play.gameMode(), LevelContext::eventId + "week-" + id);
    // Comes before SetLocked, as the item takes its state from gLockWeek.
    ShowLock(!Weeks::IsWeekUnlocked(play.gameMode(), level.currentWeek));
    UpdateDownloadWeekButton();
    musicRoutine.Stop();
    musicRoutine = StartRoutine(PlayWeek(songs[0]));
    itemRoutine.Stop(); // an earlier week must not appear after this one
    // The item is there already, so only its lock may differ. Turning away and back before a load
    // has finished ends here too, as shownWeek changes only with the item.
    if (currentItem && shownWeek == id)
        currentItem->SetLocked(gLockWeek->IsActive());
    else
        itemRoutine = StartRoutine(LoadWeekItemRoutine(id));
    return true;
}

bool WeekSelect::ShowPoster(int number) {
    std::vector<CloudAdsBanner> posters = PostersOfOtherWeeks();
    if (number >= int(posters.size())) return false;
    const CloudAdsBanner& poster = posters[number];
    currentWeek->text = TextUtility::UpperCase(poster.screenId);
    for (auto& part : {gLockWeek, gStartGame, btnDownloadWeek}) SetShown(part, false);
    SetShown(highScore, false);
    StopMusic();
    itemRoutine.Stop();
    if (currentItem) currentItem->object->Destroy();
    currentItem = {};
    // Without this, a return to the week shown before would take the poster's item for that
    // week's.
    shownWeek.clear();
    SceneObject* made = Resources::Spawn("banners/Week", tWeekItemHolder.Get());
    currentItem = made->Get<WeekSelectItem>();
    made->Get<CloudAdsBannerItemController>()->Show({poster});
    LetSingerDance();
    return true;
}

// The singer of the week that unlocks the given one; empty: no week does.
static std::string SingerWhoUnlocks(const LevelController& level, const std::string& weekId) {
    // Goes on to the next relationship if the unlocking week isn't in the catalogue.
    for (const WeekRelationship& links : level.listWeekRelationships)
        if (std::ranges::count(links.nextWeeksIdCanUnlock, weekId))
            if (const WeekInfo* before = Weeks::Find(level.weeksInfo, links.weekId)) return TranslatedIfKnown(before->weekName);
    return {};
}

void WeekSelect::ShowLock(bool isLocked) {
    const LevelController& level = *LevelController::ins;
    SetShown(gLockWeek, isLocked);
    SetShown(gStartGame, !isLocked);
    SetShown(unlockForAd, RewardedAd::IsAvailable());
    std::string singer = isLocked ? SingerWhoUnlocks(level, level.GetWeekIdByWeek(level.currentWeek)) : "";
    unlockHint->text = singer.empty() ? "" : TextUtility::FillIn(Translated("First clear the week of {0}"), {singer});
}

// weekId is a copy because the routine runs on after ShowWeek, which passes a mere reference, has
// returned.
Routine WeekSelect::LoadWeekItemRoutine(std::string weekId) {
    std::string path = "weekselect/" + weekId;
    if (!Resources::Exists(path + ".json")) path = "weekselect/Default";
    auto assets = Resources::PrepareTemplate(path);
    co_yield assets;
    SceneObject* made = Resources::Spawn(path, tWeekItemHolder.Get());
    if (!made) co_return; // the previous item stays
    // Destroyed only now, so the page isn't empty during the load.
    if (currentItem) currentItem->object->Destroy();
    currentItem = made->Get<WeekSelectItem>();
    currentItem->Show(LevelController::ins->GetWeekSong(weekId));
    currentItem->SetLocked(gLockWeek->IsActive());
    for (auto& track : currentItem->listTrack)
        if (auto* button = track->Get<Button>()) button->onClick.Add(playButton.Get(), &Button::Click);
    // A load that is stopped or fails doesn't get here, so shownWeek still matches the item on the
    // page.
    shownWeek = weekId;
    LetSingerDance();
}

void WeekSelect::LetSingerDance() {
    // Lets go of the earlier singer, whose item was destroyed, even if the new item has none.
    bPMTick->dancers.clear();
    if (auto& dancer = currentItem->character) bPMTick->dancers = {dancer->animator};
}

Routine WeekSelect::PlayWeek(SongRef first) {
    // Runs before any exit, so mapPreload never holds the stage of another song than mapPreloadId.
    // A stage that is held already is kept, and the pause below is skipped.
    if (mapPreloadId != first->id) mapPreload = nullptr;
    mapPreloadId = first->id;
    if (!first->isIncludeInBuild) co_return;
    if (!mapPreload) {
        // Turning on within this second stops the routine, so pages that are passed quickly load
        // no stage.
        co_yield Seconds(1);
        mapPreload = Resources::PrepareTemplate("maps/" + first->id);
    }
    co_yield mapPreload;
    std::string file = "MusicData/" + first->GetInstrumentalAudioName();
    if (!Resources::Exists(file + ".mp3")) co_return;
    auto music = Resources::Prepare({{TYPE_ID<AudioClip>, file}});
    co_yield music;
    // Asked after the waits, as the player may have started the song during them.
    if (Scenes::Find<SceneController>()->IsLeaving()) co_return; // the player is entering the song
    AudioManager2::Instance()->PlayBGMusicTemp(Resources::Load<AudioClip>(file), true);
}

// ---- downloading the week, to play it without a network
void WeekSelect::UpdateDownloadWeekButton() {
    const LevelController& level = *LevelController::ins;
    // all_of is true for an empty list, so a poster's page gets no button even when a download
    // event calls this.
    bool isHere = std::ranges::all_of(level.GetWeekSong(level.currentWeek), [](auto& song) { return song->IsOnDevice(); });
    SetShown(btnDownloadWeek, GameConfig::DOWNLOAD_WEEK_ENABLE >= 1 && !isHere);
}

void WeekSelect::DownloadWeekData() {
    const LevelController& level = *LevelController::ins;
    SongDownload::AskForWeek(level.GetWeekSong(level.currentWeek));
}

// ---- new weeks
void WeekSelect::OnSongDataDownloaded() {
    if (!IsActive() || Scenes::Find<SceneController>()->IsLeaving()) return;
    auto refresh = [page = Ref<WeekSelect>(this)] {
        // The answer may come after the page or the list has gone, so both are checked. The list
        // goes first, so that it has rows for the new weeks when OnEnabled tells it the current
        // one.
        if (page && ModListUI::ins) ModListUI::ins->ReloadData();
        if (page) page->OnEnabled();
        CommonPopup::ins()->Hide();
    };
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("", Translated("New song data is downloaded, do you want to refresh list song now?"),
                {{Translated("Yes"), refresh}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}
