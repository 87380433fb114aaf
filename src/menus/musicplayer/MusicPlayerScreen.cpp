/*
 * Lets the player listen to songs in a panel that slides in and out. Play sets currentSong and
 * loads it, by stream or from files; then OnLoaded starts it or OnLoadError reports, and Update
 * watches for the end. From Play until GiveMusicBack, the background music is held back for
 * currentSong. isLoading must be up to date before ShowPlaying, which also uses it to pick the
 * buttons. Hiding the panel doesn't stop a song that plays or loads.
 */
#include "menus/musicplayer/MusicPlayerScreen.h"
#include "audio/AudioManager2.h"
#include "audio/MusicPlayer.h"
#include "core/GameLog.h"
#include "core/net/Download.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "core/util/TextUtility.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "flow/Interstitial.h"
#include "songs/Catalogue.h"
#include <algorithm>
#include <cmath>

COMPONENT(MusicPlayerScreen, Component, ISongPreview);

void MusicPlayerScreen::Describe(Fields& fields) {
    using M = MusicPlayerScreen;
    fields(FIELD(container))(FIELD(backKey))(FIELD(musicPlayer))(FIELD(btnPlay))(FIELD(btnPause))(FIELD(btnRandomImage))(FIELD(
        btnRepaeatImage))(FIELD(repeatTypeTxt))(FIELD(songNameTxt))(FIELD(songTimeTxt))(FIELD(songPlayProgress))(FIELD(offColor));
    fields.Command("OnClickButtonShow", &M::OnClickButtonShow).Command("OnClickButtonHide", &M::OnClickButtonHide);
    fields.Command("OnClickButtonPlay", &M::OnClickButtonPlay).Command("OnClickButtonPause", &M::OnClickButtonPause);
    fields.Command("OnClickButtonNext", &M::OnClickButtonNext).Command("OnClickButtonPrevious", &M::OnClickButtonPrevious);
    fields.Command("OnClickButtonRandomMusic", &M::OnClickButtonRandomMusic)
        .Command("OnClickButtonRepeatMusic", &M::OnClickButtonRepeatMusic)
        .Command("OnSongProgressChanged", &M::OnSongProgressChanged)
        .Command("Hide", &M::Hide);
}

void MusicPlayerScreen::Wake() {
    ins = this;
    ISongPreview::ins = this;
}

void MusicPlayerScreen::Start() {
    musicPlayer->onLoadMusicCompleted.Add(this, &MusicPlayerScreen::OnLoaded);
    musicPlayer->onLoadMusicError.Add(this, &MusicPlayerScreen::OnLoadError);
    ShowChoices();
    ShowNoSong();
    // A slide of zero seconds puts the panel outside at once: one that is 300 wide goes to -310.
    Slide(-10 - container->size.x, 0);
}

void MusicPlayerScreen::OnDestroyed() {
    // The flag belongs to the audio manager, so it would stay set after this screen has gone.
    if (currentSong) AudioManager2::Instance()->isHeldBack = false;
}

// ---- the panel
void MusicPlayerScreen::Slide(float x, float seconds) {
    // An earlier slide would pull the panel the other way if the player shows and hides it
    // quickly.
    KillTweens(container.Get());
    MoveX(container, x, seconds).InRealTime();
}

void MusicPlayerScreen::SetPanelShown(bool isOn) {
    isPanelShown = isOn;
    SetShown(backKey, isOn);
}

void MusicPlayerScreen::OnClickButtonShow() {
    SetPanelShown(true);
    container->SetActive(true);
    Slide(14, 0.3f);
}

void MusicPlayerScreen::OnClickButtonHide() {
    SetPanelShown(false);
    Slide(-10 - container->size.x, 0.3f);
    if (!isPlaying && !isLoading) GiveMusicBack();
}

void MusicPlayerScreen::HideAtTouchAside() {
    // Touches come in pixels: the right factor turns them into canvas positions, the left one into
    // positions on the panel.
    Matrix toPanel = container->World().Inverse() * Canvas::ToPixels().Inverse();
    for (auto& touch : Input::Touches())
        if (isPanelShown && touch.phase == Touch::BEGAN && !container->LocalRect().Contains(toPanel * touch.at))
            OnClickButtonHide();
}

void MusicPlayerScreen::Hide() {
    GiveMusicBack();
    container->SetActive(false);
}

void MusicPlayerScreen::GiveMusicBack() {
    if (!currentSong) return;
    currentSong = {};
    // The stream is stopped first, so that a finished download can't load a song into the emptied
    // player.
    streamRoutine.Stop();
    musicPlayer->Dispose();
    isLoading = false;
    ShowNoSong();
    AudioManager2::Instance()->isHeldBack = false;
    AudioManager2::Instance()->PlayBGM();
}

void MusicPlayerScreen::ShowNoSong() {
    songNameTxt->text = Translated("Music");
    ShowTime(0);
    ShowPlaying(false);
}

void MusicPlayerScreen::ShowTime(double time) {
    int seconds = int(time);
    songPlayProgress->value = float(time);
    songTimeTxt->text = Join(seconds < 60 ? "00:" : "", TextUtility::FormatDuration(seconds));
}

void MusicPlayerScreen::ShowPlaying(bool isOn) {
    isPlaying = isOn;
    btnPlay->SetActive(!isOn && !isLoading);
    // Pause also shows while loading, where a tap on it cancels.
    btnPause->SetActive(isOn || isLoading);
}

void MusicPlayerScreen::ShowChoices() {
    int repeat = PlayerDataKeys::GetRepeatMusicType();
    btnRandomImage->colour = PlayerDataKeys::IsPlayRandomMusic() ? Colour() : offColor;
    btnRepaeatImage->colour = repeat == PLAY_REPEAT_NONE ? offColor : Colour();
    repeatTypeTxt->text = repeat == PLAY_REPEAT_NONE ? "" : Translated(repeat == PLAY_REPEAT_ONE ? "ONE" : "ALL");
}

// ---- choosing a song
bool MusicPlayerScreen::CanPlay(const Song& song) {
    // These are the two sources that Play loads from, a stream or a file in the resources; both
    // methods must agree on them.
    return !song.MusicPreviewAssetUrl().empty() || Resources::Exists("MusicData/" + song.GetInstrumentalAudioName() + ".mp3");
}

SongRef MusicPlayerScreen::Choose(SongRef from, int step, bool isShuffled) {
    SongList songs;
    for (auto& song : Catalogue::ins->listAllSong)
        if (CanPlay(*song)) songs.push_back(song);
    auto current = std::ranges::find(songs, from);
    if (isShuffled) {
        // Shuffling doesn't pick the current song again; if no other can be played, there is no
        // next song.
        if (current != songs.end()) songs.erase(current);
        return songs.empty() ? SongRef() : songs[Random::Below(int(songs.size()))];
    }
    if (songs.empty()) return {};
    // From no song, or from one that isn't in the list, forward begins at the first and backward
    // at the last.
    if (current == songs.end()) return step > 0 ? songs.front() : songs.back();
    int count = int(songs.size()), place = int(current - songs.begin());
    // count is added so that the remainder isn't negative: of 5 songs, one back from place 0 gives
    // (0 - 1 + 5) % 5 = 4.
    return songs[(place + step + count) % count];
}

void MusicPlayerScreen::PlayAnother(int step, bool isShowAds) {
    if (SongRef song = Choose(currentSong, step, PlayerDataKeys::IsPlayRandomMusic())) Play(song);
    if (isShowAds) Interstitial::ShowUnawaited(true);
}

void MusicPlayerScreen::OnClickButtonNext(bool isShowAds) { PlayAnother(1, isShowAds); }
void MusicPlayerScreen::OnClickButtonPrevious() { PlayAnother(-1, true); }

void MusicPlayerScreen::Preview(const SongRef& song) {
    OnClickButtonShow();
    Play(song);
}

void MusicPlayerScreen::Play(SongRef song) {
    // Asking for the current song again must not restart it; a caller that wants it reloaded
    // clears currentSong first.
    if (!song || song == currentSong) return;
    currentSong = song;
    AudioManager2::Instance()->PauseBGM();
    AudioManager2::Instance()->isHeldBack = true;
    songNameTxt->text = Translated("Loading...");
    ShowTime(0);
    isLoading = true;
    ShowPlaying(false);
    // Both ways of loading end in the same handlers, so the old song's loading has to stop before
    // the new one's begins.
    streamRoutine.Stop();
    musicPlayer->Dispose();
    if (std::string address = song->MusicPreviewAssetUrl(); !address.empty())
        streamRoutine = StartRoutine(StreamAudio(address));
    else
        musicPlayer->LoadSongFiles(song->GetInstrumentalAudioName(), song->hasVocal ? song->GetVoicesAudioName() : "");
}

// address is a copy, since the caller's string is gone before the download ends.
Routine MusicPlayerScreen::StreamAudio(std::string address) {
    GameLog::Log("Start play streaming audio: ", address);
    // Shared with the check below, which fills it, so that it outlives this routine if that is
    // stopped during the download.
    auto clip = std::make_shared<Asset<AudioClip>>();
    Downloaded preview = co_await Fetch({.address = address, .check = [clip](std::string& bytes) {
                                             std::string error;
                                             *clip = AudioClip::Decode(bytes, error);
                                             return *clip ? Result() : Result::Failed(error);
                                         }});
    if (preview) co_return musicPlayer->LoadSongAudio(*clip);
    LogError(preview.error);
    OnLoadError();
}

void MusicPlayerScreen::OnLoaded() {
    isLoading = false;
    songNameTxt->text = currentSong->songName;
    songPlayProgress->max = float(musicPlayer->GetLength());
    musicPlayer->Play();
    ShowPlaying(true);
}

void MusicPlayerScreen::OnLoadError() {
    isLoading = false;
    ShowPlaying(false);
    ToastManager::Instance()->showToast(Translated("No ads or network is not available, please try again later"));
    // currentSong stays set, so that the play button can try again; with the panel hidden that
    // button is out of reach, and the background music returns.
    if (!isPanelShown) GiveMusicBack();
}

// ---- playing
void MusicPlayerScreen::OnClickButtonPlay() {
    if (isPlaying || isLoading) return;
    if (!currentSong) return Play(Choose({}, 1, true));
    if (musicPlayer->GetLength() <= 0) { // loading has failed before: try again
        SongRef song = currentSong;
        // Play would ignore the song if it were still the current one.
        currentSong = {};
        return Play(song);
    }
    musicPlayer->Play();
    ShowPlaying(true);
}

void MusicPlayerScreen::OnClickButtonPause() {
    if (isLoading) {
        // Cancels the loading but keeps currentSong; the play button then finds no length and
        // loads the song anew.
        isLoading = false;
        streamRoutine.Stop();
        musicPlayer->Dispose();
        songNameTxt->text = currentSong->songName;
    }
    musicPlayer->Pause();
    ShowPlaying(false);
}

void MusicPlayerScreen::OnSongProgressChanged() {
    double length = musicPlayer->GetLength();
    // Differences of up to a second are no seek, as ShowTime moves the slider along with the song.
    // In a song of 100 seconds, a drag to the end goes to 99.6, just before 99.8, where Update
    // takes the song as ended.
    if (length > 0 && std::abs(musicPlayer->GetTime() - songPlayProgress->value) > 1)
        musicPlayer->ChangeTime(std::clamp<double>(songPlayProgress->value, 0, length - 0.4));
}

void MusicPlayerScreen::Update() {
    HideAtTouchAside();
    if (!isPlaying) return;
    double time = musicPlayer->GetTime();
    ShowTime(time);
    if (time >= musicPlayer->GetLength() - 0.2) OnSongEnded();
}

void MusicPlayerScreen::OnSongEnded() {
    int repeat = PlayerDataKeys::GetRepeatMusicType();
    SongRef next = repeat == PLAY_REPEAT_ALL ? Choose(currentSong, 1, PlayerDataKeys::IsPlayRandomMusic()) : SongRef();
    // If the only playable song comes up again, Play would ignore it, so it is rewound and played
    // below instead.
    if (next && next != currentSong) return Play(next);
    musicPlayer->ChangeTime(0);
    if (repeat != PLAY_REPEAT_NONE) return musicPlayer->Play();
    ShowTime(0);
    OnClickButtonPause();
    if (!isPanelShown) GiveMusicBack();
}

// ---- shuffle and repeat
void MusicPlayerScreen::OnClickButtonRandomMusic() {
    PlayerDataKeys::SetPlayRandomMusic(!PlayerDataKeys::IsPlayRandomMusic());
    ShowChoices();
}

void MusicPlayerScreen::OnClickButtonRepeatMusic() {
    // Relies on the three types being 0, 1 and 2: from 2, (2 + 1) % 3 leads back to 0.
    PlayerDataKeys::SetRepeatMusicType((PlayerDataKeys::GetRepeatMusicType() + 1) % 3);
    ShowChoices();
}
