#pragma once
#include "menus/songs/PlaySong.h"

class CheckBoxAnimation;
class Image;
class InputField;
class Sheet;
class TabHeader;
class Text;

// The sheet on which the player has a song in his own way: as either singer, with notes that rise, only a part of it, or playing
// itself. What he chooses there holds for one play.
class SongOptionPopup : public Component {
public:
    inline static Ref<SongOptionPopup> ins; // the one of the scene
    static bool IsOffered();                // by the scene and the configuration

    Ref<Sheet> container;
    Ref<Text> songName;
    Ref<SceneObject> storyButton; // to the song's week, where the story has it
    Ref<Image> character1Image, character2Image;
    Ref<TabHeader> character1, character2, noteDown, noteUp;
    Ref<SceneObject> sides;          // are there where the opponent sings, too
    Ref<SceneObject> noteDirections; // is there where notes can rise
    Ref<CheckBoxAnimation> botPlay;
    Ref<InputField> startTime, endTime; // whole seconds
    Ref<SceneObject> buttonPlay, buttonPlayByAds;
    Ref<Text> guideText;

    void Show(const SongRef& song, GameMode mode); // as it is
    void OnResetAll();                             // but for the difficulty, which is the player's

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
