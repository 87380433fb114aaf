/*
 * Fills one row of the song list and handles its buttons. SetInfo stores the row's data, and the
 * other methods work from that copy and from gameMode, so gameMode must be set before the row is
 * filled. Many widgets are optional, which lets templates with different parts share this code.
 * Play on a locked row points to a way to unlock it, and both coins and ads lead back to
 * PlaySelectedSong. A row can get another song while a question or an ad is open, so those
 * callbacks compare the song before they touch the row.
 */
#include "menus/songs/SongUI.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/HighScore.h"
#include "core/ui/NumberSprite.h"
#include "core/ui/TabController.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/Interstitial.h"
#include "menus/songs/ISongPreview.h"
#include "menus/songs/LaunchSong.h"
#include "menus/songs/SelectGameNoteDirection.h"
#include "menus/songs/SelectMode.h"
#include "menus/songs/SongDownload.h"
#include "menus/songs/SongOptionPopup.h"
#include "menus/songs/SongUnlock.h"
#include "menus/songs/SwapCharacterSelect.h"
#include "songs/CurrentPlay.h"
#include "songs/delivery/DownloadButtonUI.h"

COMPONENT(SongUI, CellView);

SongCellInfo SongCellInfo::Of(const SongRef& song, GameMode mode) {
    // An online song brings its own number of ads; the others share the configured one.
    int adsInAll = song->IsOnline ? song->costAds : GameConfig::NUMBER_ADS_TO_UNLOCK_SONG;
    return {.song = song,
            .adsLeft = song->unlock ? 0 : adsInAll - PlayerDataKeys::GetSongAdsWatched(mode, song->id),
            .adsInAll = adsInAll,
            .isFavorite = PlayerDataKeys::IsFavoriteSong(mode, song->id),
            .isUnlocked = song->IsUnlocked(mode)};
}

void SongUI::Describe(Fields& fields) {
    fields(FIELD(indexTxt))(FIELD(songNameTxt))(FIELD(singerTxt))(FIELD(disc))(FIELD(plainDisc))(FIELD(plainFace));
    fields(FIELD(numberSpriteWeek))(FIELD(numberSpriteDifficulty))(FIELD(numberSpriteBPM))(FIELD(gNewIcon));
    fields(FIELD(favoriteStar))(FIELD(highScore))(FIELD(ratingImage))(FIELD(animRatingImage));
    fields(FIELD(ratingSprites))(FIELD(ratingSoundIn))(FIELD(ratingSoundOut));
    fields(FIELD(unlockGroup))(FIELD(iconLock))(FIELD(unlockButton))(FIELD(unlockByCoinObject));
    fields(FIELD(numAdsRemainText))(FIELD(numCoinNeedText))(FIELD(eventNote))(FIELD(mainBackground))(FIELD(backgroundColor));
    fields(FIELD(swapCharacterSelect))(FIELD(selectGameNoteDirection));
    fields(FIELD(songOption))(FIELD(btnPreviewMusic))(FIELD(songLeaderboardButton))(FIELD(downloadButton));
    fields.Command("Play", &SongUI::Play).Command("toggleLikeSong", &SongUI::toggleLikeSong);
    fields.Command("OnClickUnlockByCoin", &SongUI::OnClickUnlockByCoin).Command("viewAdsToUnlock", &SongUI::viewAdsToUnlock);
    fields.Command("OnClickCustomSongOptionPopup", &SongUI::OnClickCustomSongOptionPopup);
    fields.Command("OnClickLeaderboard", &SongUI::OnClickLeaderboard);
    fields.Command("OnClickPreviewSong", &SongUI::OnClickPreviewSong).Command("DownloadSong", &SongUI::DownloadSong);
}

void SongUI::Wake() {
    // The event is shared by all pickers, so a choice on any of them updates this row without
    // refilling it. It can come before the row has a song, which is why both methods check for
    // one.
    SelectMode::onChosen.Add(this, [this] {
        ShowRatingOfDifficulty();
        ShowDownload(); // each difficulty may have files of its own
    });
    if (downloadButton) SongDownload::onChanged.Add(this, &SongUI::ShowDownload);
}

// ---- filling the row
static void Write(const Ref<Text>& label, const std::string& text) {
    if (label) label->text = text;
}

static void Write(const Ref<NumberSprite>& digits, int number) {
    // Zero stands for an unknown or absent number, so the digits are hidden instead of showing 0.
    SetShown(digits, number > 0);
    if (digits && number > 0) digits->SetNumber(number);
}

static std::string Title(const SongCellInfo& info) {
    const Song& song = *info.song;
    if (PlayerDataKeys::isDebugMode) return Join(info.number, ".", song.songName);
    if (song.songType == SongType::ADS) return "<color=#00FF00>[ADS]</color>" + song.songName;
    return song.songName;
}

void SongUI::SetInfo(const SongCellInfo& shown) {
    info = shown;
    const Song& song = *info.song;
    Write(indexTxt, info.number);
    Write(songNameTxt, Title(info));
    Write(singerTxt, TranslatedIfKnown(song.singer));
    if (disc) disc->sprite = song.disc;
    SetShown(disc, song.disc.sprite != nullptr);
    SetShown(plainDisc, !song.disc.sprite);
    if (plainFace) plainFace->sprite = song.opCharacterIcon;
    Write(numberSpriteWeek, song.week);
    // The fraction is lost on the way to an int: 57 shows 5, and a value below 10 gives 0, which
    // hides the digits.
    Write(numberSpriteDifficulty, song.maxPP / 10);
    Write(numberSpriteBPM, song.bpm);
    SetShown(gNewIcon, song.IsNew());

    if (highScore) highScore->RefreshInfo(gameMode, song.id);
    if (favoriteStar) favoriteStar->setActive(info.isFavorite);
    if (swapCharacterSelect) swapCharacterSelect->Init(info.song);
    // Given the same song again, the picker keeps its direction, so refreshing a row doesn't undo
    // the player's choice.
    if (selectGameNoteDirection) selectGameNoteDirection->Init(info.song, gameMode);
    bool hasPreview = GameConfig::SONG_MUSIC_PREVIEW_ENABLE >= 1 && ISongPreview::ins && !song.MusicPreviewAssetUrl().empty();
    SetShown(btnPreviewMusic, hasPreview);
    ShowDownload();
    // Comes last, because it also decides whether the star set above is visible at all.
    updateSongStatus(info.isUnlocked, info.adsLeft);
}

void SongUI::RefreshCellView() {
    // Just the favourite mark is read anew. The lock state and the ads left are those last stored,
    // so a row whose song was unlocked elsewhere needs a fresh SongCellInfo.
    info.isFavorite = PlayerDataKeys::IsFavoriteSong(gameMode, info.song->id);
    SetInfo(info);
}

void SongUI::updateSongStatus(bool isUnlocked, int adsLeft) {
    // Stored as well as shown, since Play decides by info.isUnlocked, and a later RefreshCellView
    // would otherwise bring back the old state.
    info.isUnlocked = isUnlocked;
    info.adsLeft = adsLeft;
    SongUnlock::Ways ways = isUnlocked ? SongUnlock::Ways() : SongUnlock::WaysFor(*info.song);
    SetShown(unlockGroup, isUnlocked);
    bool isOurs = info.song->songType != SongType::ADS;
    SetShown(favoriteStar, isUnlocked && isOurs);
    SetShown(songOption, isUnlocked && isOurs && SongOptionPopup::IsOffered());
    SetShown(iconLock, !isUnlocked);
    SetShown(unlockButton, ways.byAds);
    Write(numAdsRemainText, Join("x", adsLeft));
    SetShown(unlockByCoinObject, ways.byCoins);
    Write(numCoinNeedText, TextUtility::FormatThousands(info.song->GetNumCoinUnlock()));
    SetShown(eventNote, !isUnlocked && info.song->unlockType == UnlockType::BY_EVENT);
    // The flag serves as the index: colour 0 is for locked rows, colour 1 for unlocked ones. With
    // fewer than two colours the background stays as it is.
    if (mainBackground && backgroundColor.size() > 1) mainBackground->colour = backgroundColor[isUnlocked];
    ShowRatingOfDifficulty();
}

// ---- the rating
void SongUI::ShowRatingOfDifficulty() {
    if (info.song)
        SetRating(RatingLevel(PlayerDataKeys::GetSongRating(info.song->id, CurrentPlay::ins->gameDifficultMode(), gameMode)));
}

void SongUI::SetRating(RatingLevel level) {
    if (!ratingImage) return;
    // Sprites are indexed by level. The cast turns a negative level into a huge number, so one
    // comparison covers both ends; a level without a sprite hides the image.
    bool isShown = level != RatingLevel::None && std::size_t(level) < ratingSprites.size();
    if (isShown) ratingImage->sprite = ratingSprites[int(level)];
    ratingImage->object->SetActive(isShown);
}

static void PlayOf(const std::vector<Asset<AudioClip>>& sounds, RatingLevel level) {
    if (std::size_t(level) < sounds.size() && sounds[int(level)]) SoundEffects::Play(sounds[int(level)]);
}

void SongUI::DisplayRatingAnimation(Callback onEnd, RatingLevel level) {
    // onEnd is called even if there is nothing to animate, so that a caller waiting for it can go
    // on.
    if (!animRatingImage || std::size_t(level) >= ratingSprites.size()) return onEnd();
    StartRoutine(LandRating(std::move(onEnd), level));
}

// Takes one second in all. The flying image shrinks from ten times its size to normal in the first
// half; then the still image replaces it at the moment of landing, and the row shakes for the
// second half before onEnd is called.
Routine SongUI::LandRating(Callback onEnd, RatingLevel level) {
    constexpr float SECONDS = 0.5f;
    SceneObject& flying = *animRatingImage->object;
    animRatingImage->sprite = ratingSprites[int(level)];
    flying.scale = {10, 10};
    flying.SetActive(true);
    ScaleTo(&flying, {1, 1}, SECONDS).With(Ease::IN_SINE);
    co_yield Seconds(SECONDS);
    flying.SetActive(false);
    SetRating(level);
    PlayOf(ratingSoundIn, level);
    Shake(object, object->at, {16, 16}, SECONDS, 20);
    co_yield Seconds(SECONDS);
    PlayOf(ratingSoundOut, level);
    onEnd();
}

// ---- other buttons
void SongUI::toggleLikeSong() {
    // Toggles the stored state and not the row's copy, which may be out of date if the song was
    // marked elsewhere.
    info.isFavorite = !PlayerDataKeys::IsFavoriteSong(gameMode, info.song->id);
    PlayerDataKeys::SetFavoriteSong(gameMode, info.song->id, info.isFavorite);
    if (favoriteStar) favoriteStar->setActive(info.isFavorite);
}

void SongUI::AllowSongLeaderboard(std::function<void(const SongRef&)> show) {
    showLeaderboard = std::move(show);
    // Read at the time of the call, so the score's visibility must be settled before. A template
    // without a score doesn't hide the button, but an empty `show` does.
    bool isScoreHidden = highScore && !highScore->object->IsActive(); // the button stands beside the score
    SetShown(songLeaderboardButton, showLeaderboard && !isScoreHidden);
}

void SongUI::OnClickLeaderboard() {
    if (showLeaderboard) showLeaderboard(info.song);
}

void SongUI::OnClickPreviewSong() {
    Interstitial::ShowUnawaited(true);
    if (auto& player = ISongPreview::ins) player->Preview(info.song);
}

void SongUI::DownloadSong() { SongDownload::Ask(info.song); }

void SongUI::ShowDownload() {
    // Download events and changes of difficulty can arrive before the row has been given a song.
    if (!downloadButton || !info.song) return;
    SetShown(downloadButton, SongDownload::IsOffered(*info.song));
    SetShown(downloadButton->iconLoading, SongDownload::IsDownloadingSong(*info.song));
}

void SongUI::OnClickCustomSongOptionPopup() {
    if (auto& popup = SongOptionPopup::ins) popup->Show(info.song, gameMode);
}

// ---- playing
void SongUI::Play() {
    if (!info.isUnlocked) return PointOutUnlock();
    onClickSong.Raise();
    PlaySelectedSong();
}

void SongUI::PlaySelectedSong(std::function<void()> onReady) {
    // Options whose widget is missing from this template keep the defaults of PlayChoices. The
    // lock state isn't checked here; that is up to the callers.
    PlayChoices choices;
    if (swapCharacterSelect) choices.isSwapCharacter = swapCharacterSelect->isSwapCharacter;
    if (selectGameNoteDirection && selectGameNoteDirection->noteDirection == SelectGameNoteDirection::NoteDirection::DOWN_TO_UP)
        choices.mode = PlayMode::Of(gameMode).rising;
    LaunchSong(info.song, gameMode, choices, onReady);
}

// ---- unlocking
void SongUI::PointOutUnlock() {
    // Coins go first: if that button is visible, the press opens the purchase at once. Otherwise
    // the ad button is made to jump, or the event note if there is no ad button to be seen.
    if (unlockByCoinObject && unlockByCoinObject->IsActive()) return OnClickUnlockByCoin();
    const Ref<SceneObject>& way = unlockButton && unlockButton->IsActive() ? unlockButton : eventNote;
    if (!way) return;
    // Running tweens are finished before the scale is read below. A second press during a punch
    // would otherwise take a half-grown size as the resting one.
    KillTweens(way.Get(), true);
    Punch(way, way->scale, {0.15f, 0.15f}, 0.5f, 3);
}

void SongUI::OnClickUnlockByCoin() {
    SongUnlock::AskToBuy(info.song, [row = Ref<SongUI>(this), song = info.song, mode = gameMode] {
        if (!row || !row->IsActive() || row->info.song != song) return;
        row->onClickSong.Raise();
        // The purchase is handed on as onReady instead of being made here, so that coins are spent
        // once the song can really be played. The inner callback copies song and mode, as it may
        // run after this one has ended.
        row->PlaySelectedSong([=] { SongUnlock::Buy(*song, mode); });
    });
}

void SongUI::viewAdsToUnlock() {
    onClickSong.Raise();
    SongUnlock::WatchAd(info.song, gameMode, info.adsInAll, [row = Ref<SongUI>(this), song = info.song](int adsLeft) {
        // If the row was reused or hidden during the ad, neither its lock nor the play is touched.
        if (!row || !row->IsActive() || row->info.song != song) return;
        // The row unlocks when no ads are left, but the song starts below in either case: with 2
        // left, the row stays locked and the song is still played this once.
        row->updateSongStatus(adsLeft <= 0, adsLeft);
        row->PlaySelectedSong();
    });
}
