#pragma once
#include "engine/Component.h"

class CharacterDetailUI;
class ListCharacterController;
class Text;

// The way into a song that is played note by note. Where a singer has it alone he is picked here as well.
class SelectCharacterController : public Component {
public:
    Ref<ListCharacterController> listCharacterController;
    Ref<CharacterDetailUI> detail;
    Ref<Text> title;
    Ref<SceneObject> singers, explanation; // one of them stands above the songs

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnBackButtonClick();
};
