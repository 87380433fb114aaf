#include "menus/story/Dialog.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

namespace {
// On the fox of a conversation: the player's singer stands beside the fox, unless that singer has lines in the conversation.
class ChosenFriend : public Component {
public:
    Ref<SceneObject> place; // for the singer's feet
    Ref<Dialog> dialog;

    void Describe(Fields& fields) override { fields(FIELD(place))(FIELD(dialog)); }

    void Start() override {
        place->SetSiblingIndex(0); // behind the fox
        StartRoutine(Come());
    }

private:
    Routine Come() {
        auto resource = co_await SelectedCharacterResource::Instance()->InUseRoutine(CharacterRole::Boyfriend);
        if (!resource || dialog->HasSpeaker(resource->id)) co_return;
        look = co_await resource->LoadAs<Character>();
        if (!look) co_return;
        SceneObject* made = look.object->Clone(place.Get());
        made->SetActive(true);
        made->Get<Character>()->StandAmongOthers(place->WorldAt());
    }

    LoadedObjectResult look; // template of the singer
};

COMPONENT(ChosenFriend, Component);
} // namespace
