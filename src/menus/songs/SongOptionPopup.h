#pragma once
#include "engine/Component.h"
#include "menus/songs/LaunchSong.h"

class CheckBoxAnimation;
class Image;
class InputField;
class Sheet;
class TabHeader;
class Text;

// The sheet that changes how a song is played: as which singer, with rising notes, only a part of it, or by itself. The choices
// hold for one play.
class SongOptionPopup : public Component {
public:
    inline static Ref<SongOptionPopup> ins; // the sheet of the current scene
    static bool IsOffered();                // the scene has this sheet, and the configuration allows it

    Ref<Sheet> container;
    Ref<Text> songName;
    Ref<SceneObject> storyButton; // leads to the song's week; hidden if the story lacks the song
    Ref<Image> character1Image, character2Image;
    Ref<TabHeader> character1; // on: the player sings as the song's own singer
    Ref<TabHeader> character2; // on: the player sings as the opponent
    Ref<TabHeader> noteDown, noteUp;
    Ref<SceneObject> sides;             // holds character1 and character2; hidden if the opponent doesn't sing
    Ref<SceneObject> noteDirections;    // holds noteDown and noteUp; hidden if notes can't rise
    Ref<CheckBoxAnimation> botPlay;     // on: the song plays itself
    Ref<InputField> startTime, endTime; // whole seconds of the song; empty: its beginning, its end
    Ref<SceneObject> buttonPlay, buttonPlayByAds;
    Ref<Text> guideText;

    void Show(const SongRef& song, GameMode mode); // opens with the usual options
    void OnResetAll();                             // sets all options back, except for the difficulty

    void Describe(Fields& fields) override;
    void Wake() override;

private:
    void OnSelectBotPlay();
    PlayChoices Choices() const;
    bool HasCustomOptions() const; // the player has changed an option, which may cost an ad
    void RefreshPlayButtons();
    void Play();
    void PlayWithAds();
    void OpenStoryMode();

    SongRef currentSong;
    GameMode currentGameMode = GameMode::FreePlay;
};
