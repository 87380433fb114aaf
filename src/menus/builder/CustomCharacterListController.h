#pragma once
#include "menus/select/lists/CharacterResourceCollectionController.h"

class CharacterBuilderView;
class SingerPlace;

// The singers made of GIFs: the player's own, and after them those of others. One list for all places on a stage; a button
// changes the place. Where there are none, the builder's sample is there to be tried.
class CustomCharacterListController : public CharacterResourceCollectionController {
public:
    Ref<SingerPlace> place; // for which a singer is chosen
    Ref<CharacterBuilderView> builder;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnSwitchCharacterType();
    void OpenBuilder(); // with the chosen one, if he is the player's own

protected:
    std::vector<SelectItem> LoadItems() override;
    bool IsItemUnlocked(const std::string& id) const override;
    bool CanUse(const SelectItem& item) const override;
    const char* GuideFor(const SelectItem& item) const override;
    bool IsPreviewed(const SelectItem&) const override { return true; } // a look costs no more than a download
    Routine ShowPreviewRoutine(SelectItem item) override;
    void OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) override;
    RoutineOf<bool> MakeReady(SelectItem item) override;

private:
    std::shared_ptr<CharacterResource> Find(const std::string& id) const;
    void LoadIcons(); // of those that have none yet
    Routine LoadIconsRoutine();

    std::vector<std::shared_ptr<CharacterResource>> shownCharacters;
    bool isSample = false; // he alone is shown
    RoutineHandle loadingIcons;
};
