#pragma once
#include "engine/ui/ListOf.h"

class GalleryPicker;
class InputField;
class PlayerFace;

enum class AvatarType : int {
    Normal,
    Custom,
    SelectCustom
}; // one of the cast, a picture of the player's own, and the way to a new one
struct AvatarOption {
    std::string id;
    AvatarType type = AvatarType::Normal;
};

// The faces that the player can have: his own pictures, and all who sing in a song. Lies on a sheet.
class SelectPlayerAvatarPopup : public ListOf<AvatarOption> {
public:
    Ref<InputField> searchInputField; // by singers, songs and weeks
    Ref<GalleryPicker> galleryPicker;

    void Open();
    void OnChosen(const AvatarOption& option) override;
    void OnSearchValueChanged();
    void TakePicture(const std::string& file); // of any path; others see it once it has reached the backend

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
    Ref<SceneObject> border, selectCustom; // around the present one; in place of a face

    void Show() override;
    void Describe(Fields& fields) override;
};
