#pragma once
#include "menus/select/CharacterSelect.h"
#include "songs/Song.h"

// Gives the next battle another stage or another song from the catalogue, for one play.
class MapSelect : public CharacterSelect {
public:
    bool isSong = false;     // true: this list offers songs; false: it offers stages
    int coins = 0;           // price of every second stage or song; the others cost an ad
    std::string defaultName; // English name of the first entry, which leaves each song its own stage or music
    Asset<Sprite> defaultIcon;
    Ref<SceneObject> backdrop; // hidden while a stage is shown
    Ref<SceneObject> record;   // template of the turning disc that is shown while a song is heard

    void Describe(Fields& fields) override;

protected:
    std::vector<SelectItem> LoadItems() override;
    bool Matches(const SelectItem& item, const std::string& search) const override;
    bool IsPreviewed(const SelectItem& item) const override { return IsHere(item); }
    Routine ShowPreviewRoutine(SelectItem item) override;
    bool IsHere(const SelectItem& item) const override;
    DownloadManager::Work DownloadOf(const SelectItem& item) const override;
    RoutineOf<bool> MakeReady(SelectItem item) override;
    void ClearPreview() override;

private:
    SongRef SongOf(const std::string& id) const; // for the list's first entry, the first song that is offered
    Routine ShowStage(SongRef song);
    Routine PreviewMusic(SongRef song);
    void HideScreensBehind(); // all that would cover the stage
    void ShowScreensBehind();

    std::vector<Ref<SceneObject>> hiddenScreens; // what HideScreensBehind has hidden
    Ref<SceneObject> theatre;                    // holds the stage; its own camera draws over the scene
    bool isSongPlaying = false;                  // the music player plays the selected song
};
