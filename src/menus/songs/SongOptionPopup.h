#pragma once
#include "engine/Component.h"
#include "menus/songs/PlaySong.h"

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
    Ref<SceneObject> storyButton; // to the song's week; hidden if the story doesn't have it
    Ref<Image> character1Image, character2Image;
    Ref<TabHeader> character1, character2, noteDown, noteUp;
    Ref<SceneObject> sides;          // hidden if the opponent doesn't sing
    Ref<SceneObject> noteDirections; // hidden if notes can't rise
    Ref<CheckBoxAnimation> botPlay;
    Ref<InputField> startTime, endTime; // whole seconds
    Ref<SceneObject> buttonPlay, buttonPlayByAds;
    Ref<Text> guideText;

    void Show(const SongRef& song, GameMode mode); // opens with the usual options
    void OnResetAll();                             // except for the difficulty

    void Describe(Fields& fields) override;
    void Wake() override;

private:
    void OnSelectBotPlay();
    PlayChoices Choices() const;
    bool HasCustomOptions() const;
    void RefreshPlayButtons();
    void Play();
    void PlayWithAds();
    void OpenStoryMode();

    SongRef currentSong;
    GameMode currentGameMode = GameMode::FreePlay;
};
