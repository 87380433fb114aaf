#pragma once
#include "engine/ui/ListOf.h"
#include "flow/Unlock.h"
#include "stage/cosmetics/CharacterResource.h"

class Image;
class Text;

// A thing in a select list, with a description and the ways to unlock it.
struct SelectItem {
    Asset<CharacterResource> resource;
    std::string characterDescription; // in the player's language
    Unlock unlock;

    bool isNameTranslated = false; // false: the name is the same in all languages, like that of a song

    const std::string& Id() const { return resource->id; }
    std::string Name() const; // in the player's language
};

// A cell of a select list: a thing, and whether it is locked, selected or in use.
class CharacterSelectCell : public CellOf<SelectItem> {
public:
    Ref<Image> image;
    Ref<Text> txtName;
    Ref<SceneObject> gLock, gSelect, gInUse;
    Ref<SceneObject> gPrice;  // shown on gLock if the thing costs coins
    Ref<SceneObject> gAd;     // shown on gLock if the thing costs an ad
    Ref<SceneObject> gClosed; // shown on gLock if the thing can only be won
    Ref<Text> txtPrice;
    Ref<SceneObject> downloadButton, iconLoading; // may be missing

    void Describe(Fields& fields) override;
    void Show() override;
    virtual void UpdateStatus(bool isLocked, bool isSelected, bool isInUse);
    void OnClickDownloadButton();
};
