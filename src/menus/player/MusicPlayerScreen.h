#pragma once
#include "engine/Colour.h"
#include "engine/Component.h"
#include "menus/songs/ISongPreview.h"
#include "songs/Song.h"

class Image;
class MusicPlayer;
class Slider;
class Text;

// The small music player of the menus: songs to listen to, on a panel that slides in from the left. While one is chosen, the
// menus' own music is silent. Who has switched that off hears the songs all the same: he has asked for them.
class MusicPlayerScreen : public Component, public ISongPreview {
public:
    inline static Ref<MusicPlayerScreen> ins; // the one that came last

    Ref<SceneObject> container; // the panel
    Ref<SceneObject> backKey;   // there while the panel is
    Ref<MusicPlayer> musicPlayer;
    Ref<SceneObject> btnPlay, btnPause; // one of the two is seen
    Ref<Image> btnRandomImage, btnRepaeatImage;
    Ref<Text> repeatTypeTxt, songNameTxt, songTimeTxt;
    Ref<Slider> songPlayProgress; // in seconds
    Colour offColor{0.5f, 0.5f, 0.5f, 1};
    SongRef currentSong;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

    void Preview(const SongRef& song) override; // on the panel, which comes by itself
    void Play(SongRef song);
    bool IsPlaying() const { return isPlaying; }
    void OnClickButtonShow();
    void OnClickButtonHide(); // the panel, as a touch beside it does; what plays plays on
    void Hide();              // and ends the music
    void OnClickButtonPlay();
    void OnClickButtonPause();
    void OnClickButtonNext(bool isShowAds);
    void OnClickButtonPrevious();
    void OnClickButtonRandomMusic();
    void OnClickButtonRepeatMusic();
    void OnSongProgressChanged();

    static bool CanPlay(const Song& song);                          // it has a preview, or its own music is here
    static SongRef Choose(SongRef from, int step, bool isShuffled); // the next one, or the one before; none: there's no other

private:
    enum Repeat : int { PLAY_REPEAT_NONE, PLAY_REPEAT_ONE, PLAY_REPEAT_ALL };
    void SetPanelShown(bool isOn);
    void Slide(float x, float seconds);
    void HideAtTouchAside();
    void GiveMusicBack(); // to the menus
    void ShowNothing();   // no song has been chosen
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
