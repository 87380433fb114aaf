#pragma once
#include "engine/ui/ListOf.h"

class GalleryPicker;
class InputField;
class PlayerFace;

enum class AvatarType : int {
    Normal,      // the picture of a singer
    Custom,      // a picture that the player has added
    SelectCustom // not an avatar, but the button that adds a picture
};
// An entry in the list of avatars.
struct AvatarOption {
    std::string id; // empty for SelectCustom
    AvatarType type = AvatarType::Normal;
};

// The avatars that the player can choose: their own pictures, and all who sing in a song. Belongs on a sheet.
class SelectPlayerAvatarPopup : public ListOf<AvatarOption> {
public:
    Ref<InputField> searchInputField; // finds singers by their names, songs and weeks
    Ref<GalleryPicker> galleryPicker;

    void Open();
    void OnChosen(const AvatarOption& option) override;
    void OnSearchValueChanged();
    void TakePicture(const std::string& file); // makes this file the avatar

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    void ShowAll();
    Routine OnSelectCustomAvatar();
    Routine TakePictureRoutine(std::string file);

    RoutineHandle picking; // the player chooses a picture, or the game reads one
};

// A cell in the list of avatars.
class PlayerAvatarItem : public CellOf<AvatarOption> {
public:
    Ref<PlayerFace> avatarImg;
    Ref<SceneObject> border;       // shown around the player's present avatar
    Ref<SceneObject> selectCustom; // button that adds a picture

    void Show() override;
    void Describe(Fields& fields) override;
};
