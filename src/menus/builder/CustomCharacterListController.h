#pragma once
#include "menus/select/lists/CharacterResourceCollectionController.h"

class CharacterBuilderView;
class SingerPlace;

// The singers made of GIFs: the player's own, then those of others. One list serves all places on a stage; a button changes the
// place. Without any singers, the builder's sample can be tried.
class CustomCharacterListController : public CharacterResourceCollectionController {
public:
    Ref<SingerPlace> place; // the place on a stage for which a singer is chosen
    Ref<CharacterBuilderView> builder;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnSwitchCharacterType();
    void OpenBuilder(); // opens the builder, with the chosen singer if the player has built it

protected:
    std::vector<SelectItem> LoadItems() override;
    bool IsItemUnlocked(const std::string& id) const override;
    bool CanUse(const SelectItem& item) const override;
    const char* GuideFor(const SelectItem& item) const override;
    bool IsPreviewed(const SelectItem&) const override { return true; } // a preview costs no more than a download
    Routine ShowPreviewRoutine(SelectItem item) override;
    void OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) override;
    RoutineOf<bool> MakeReady(SelectItem item) override;

private:
    std::shared_ptr<CharacterResource> Find(const std::string& id) const;
    void LoadIcons(); // loads the icons that are still missing
    Routine LoadIconsRoutine();

    std::vector<std::shared_ptr<CharacterResource>> shownCharacters;
    bool isSample = false; // there are no singers yet, so the list has the builder's sample
    RoutineHandle loadingIcons;
};
