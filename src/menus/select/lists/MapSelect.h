#pragma once
#include "menus/select/CharacterSelect.h"
#include "songs/Song.h"

// Gives the next battle another stage or another song from the catalogue, for one play.
class MapSelect : public CharacterSelect {
public:
    bool isSong = false;     // true: for songs; false: for stages
    int coins = 0;           // price of every second thing; the others cost an ad
    std::string defaultName; // in English
    Asset<Sprite> defaultIcon;
    Ref<SceneObject> backdrop; // hidden while a stage is shown
    Ref<SceneObject> record;   // template for what is shown of a song

    void Describe(Fields& fields) override;

protected:
    std::vector<SelectItem> LoadItems() override;
    bool Matches(const SelectItem& item, const std::string& search) const override;
    bool IsPreviewed(const SelectItem& item) const override { return IsHere(item); }
    Routine ShowPreviewRoutine(SelectItem item) override;
    bool IsHere(const SelectItem& item) const override;
    DownloadManager::Work Fetching(const SelectItem& item) const override;
    RoutineOf<bool> MakeReady(SelectItem item) override;
    void ClearPreview() override;

private:
    SongRef SongOf(const std::string& id) const; // for the default thing, the first song
    Routine ShowStage(SongRef song);
    Routine PlaySong(SongRef song);

    void ShowScreen(bool isShown);

    std::vector<Ref<SceneObject>> hidden;
    Ref<SceneObject> theatre; // holds the stage; its own camera draws over the scene
    bool isHeard = false;
};
