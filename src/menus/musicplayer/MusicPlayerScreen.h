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
    Ref<SceneObject> btnPlay;  // shown while no song plays
    Ref<SceneObject> btnPause; // shown while a song plays or loads
    Ref<Image> btnRandomImage, btnRepaeatImage;
    Ref<Text> repeatTypeTxt, songNameTxt, songTimeTxt;
    Ref<Slider> songPlayProgress;         // place in the song, in seconds
    Colour offColor{0.5f, 0.5f, 0.5f, 1}; // colour of buttons for choices that are switched off
    SongRef currentSong;                  // none: the menus' own music is heard

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;
    void OnDestroyed() override;

    void Preview(const SongRef& song) override; // opens the panel and plays the song
    void Play(SongRef song);
    bool IsPlaying() const { return isPlaying; }
    void OnClickButtonShow();
    void OnClickButtonHide(); // closes the panel, while the song plays on
    void Hide();              // closes the panel and ends the song
    void OnClickButtonPlay();
    void OnClickButtonPause();
    void OnClickButtonNext(bool isShowAds);
    void OnClickButtonPrevious();
    void OnClickButtonRandomMusic();
    void OnClickButtonRepeatMusic();
    void OnSongProgressChanged(); // the player has moved the slider

    static bool CanPlay(const Song& song);                          // the song has a preview, or its music is on this device
    static SongRef Choose(SongRef from, int step, bool isShuffled); // the playable song after or before `from`; null: no other

private:
    enum Repeat : int { PLAY_REPEAT_NONE, PLAY_REPEAT_ONE, PLAY_REPEAT_ALL };
    void SetPanelShown(bool isOn);
    void Slide(float x, float seconds);
    void HideAtTouchAside(); // closes the panel when the player touches something else
    void GiveMusicBack();    // resumes the menus' music
    void ShowNoSong();
    void ShowTime(double time);
    void PlayAnother(int step, bool isShowAds);
    Routine StreamAudio(std::string address);
    void OnLoaded();
    void OnLoadError();
    void OnSongEnded();
    void ShowPlaying(bool isOn);
    void ShowChoices(); // brings the buttons for random order and repetition up to date

    RoutineHandle streamRoutine;
    bool isPlaying = false, isLoading = false;
    bool isPanelShown = false;
};
