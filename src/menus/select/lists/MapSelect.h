#pragma once
#include "menus/select/CharacterSelect.h"
#include "songs/Song.h"

// Gives the next battle another stage, or another song: one of the catalogue, for one play. The stage is seen, the song is heard.
class MapSelect : public CharacterSelect {
public:
    bool isSong = false;     // else it is a stage
    int coins = 0;           // price of every second one; the others cost an ad
    std::string defaultName; // in English
    Asset<Sprite> defaultIcon;
    Ref<SceneObject> backdrop; // gives way to a stage
    Ref<SceneObject> record;   // a template: what is seen of a song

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
    SongRef SongOf(const std::string& id) const; // the default's is the first one
    Routine ShowStage(SongRef song);
    Routine PlaySong(SongRef song);

    void ShowScreen(bool isShown);

    std::vector<Ref<SceneObject>> hidden;
    Ref<SceneObject> theatre; // with a camera of its own, above what the scene shows
    bool isHeard = false;
};
