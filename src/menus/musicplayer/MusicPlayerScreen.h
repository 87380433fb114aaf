#pragma once
#include "engine/Colour.h"
#include "engine/Component.h"
#include "menus/songs/ISongPreview.h"
#include "songs/Song.h"

class Image;
class MusicPlayer;
class Slider;
class Text;

// The small music player of the menus: songs to listen to, on a panel that slides in from the left. While a song is chosen, the
// menus' own music is silent. Songs are heard even if the player has switched that music off.
class MusicPlayerScreen : public Component, public ISongPreview {
public:
    inline static Ref<MusicPlayerScreen> ins; // the instance that was loaded last

    Ref<SceneObject> container; // the panel
    Ref<SceneObject> backKey;   // active while the panel is shown
    Ref<MusicPlayer> musicPlayer;
    Ref<SceneObject> btnPlay, btnPause; // one of the two is shown
    Ref<Image> btnRandomImage, btnRepaeatImage;
    Ref<Text> repeatTypeTxt, songNameTxt, songTimeTxt;
    Ref<Slider> songPlayProgress; // value in seconds
    Colour offColor{0.5f, 0.5f, 0.5f, 1};
    SongRef currentSong;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

    void Preview(const SongRef& song) override; // also opens the panel
    void Play(SongRef song);
    bool IsPlaying() const { return isPlaying; }
    void OnClickButtonShow();
    void OnClickButtonHide(); // the song plays on
    void Hide();              // also ends the song
    void OnClickButtonPlay();
    void OnClickButtonPause();
    void OnClickButtonNext(bool isShowAds);
    void OnClickButtonPrevious();
    void OnClickButtonRandomMusic();
    void OnClickButtonRepeatMusic();
    void OnSongProgressChanged();

    static bool CanPlay(const Song& song);                          // the song has a preview, or its music is on this device
    static SongRef Choose(SongRef from, int step, bool isShuffled); // the playable song after or before `from`; null: no other

private:
    enum Repeat : int { PLAY_REPEAT_NONE, PLAY_REPEAT_ONE, PLAY_REPEAT_ALL };
    void SetPanelShown(bool isOn);
    void Slide(float x, float seconds);
    void HideAtTouchAside();
    void GiveMusicBack(); // resumes the menus' music
    void ShowNoSong();
    void ShowTime(double time);
    void PlayAnother(int step, bool isShowAds);
    Routine StreamAudio(std::string address);
    void OnLoaded();
    void OnLoadError();
    void OnSongEnded();
    void ShowPlaying(bool isOn);
    void ShowChoices();

    RoutineHandle streamRoutine;
    bool isPlaying = false, isLoading = false, isShown = false;
};
