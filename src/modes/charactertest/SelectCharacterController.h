#pragma once
#include "engine/Component.h"

class CharacterDetailUI;
class ListCharacterController;
class Text;

// The menu that leads to songs that are played note by note. In some modes the singer is chosen here, too.
class SelectCharacterController : public Component {
public:
    Ref<ListCharacterController> listCharacterController;
    Ref<CharacterDetailUI> detail;
    Ref<Text> title;
    Ref<SceneObject> singers, explanation; // only one of these is shown above the songs

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnBackButtonClick();
};
