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
struct AvatarOption {
    std::string id;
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
    RoutineHandle picking;
};

class PlayerAvatarItem : public CellOf<AvatarOption> {
public:
    Ref<PlayerFace> avatarImg;
    Ref<SceneObject> border, selectCustom; // border: around the present avatar; selectCustom: button that adds a picture

    void Show() override;
    void Describe(Fields& fields) override;
};
