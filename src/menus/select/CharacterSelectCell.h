#pragma once
#include "engine/ui/ListOf.h"
#include "flow/Unlock.h"
#include "stage/cosmetics/CharacterResource.h"

class Image;
class Text;

// What a select list offers: a thing, what is said about it, and how it is had.
struct SelectItem {
    Asset<CharacterResource> resource;
    std::string characterDescription; // in the player's language
    Unlock unlock;

    bool isNameWord = false; // and is translated; songs and singers made of GIFs keep their names

    const std::string& Id() const { return resource->id; }
    std::string Name() const; // for the player
};

// One thing of a select list, and how the player stands to it.
class CharacterSelectCell : public CellOf<SelectItem> {
public:
    Ref<Image> image;
    Ref<Text> txtName;
    Ref<SceneObject> gLock, gSelect, gInUse;
    Ref<SceneObject> gPrice, gAd, gClosed; // on the lock: what it costs, that it takes an ad, that it is only won
    Ref<Text> txtPrice;
    Ref<SceneObject> downloadButton, iconLoading; // need not be there

    void Describe(Fields& fields) override;
    void Show() override;
    virtual void UpdateStatus(bool isLocked, bool isSelected, bool isInUse);
    void OnClickDownloadButton();
};
