#include "menus/story/Dialog.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

namespace {
// On the fox of a conversation: whoever sings for the player stands beside him, unless he has something to say himself.
class ChosenFriend : public Component {
public:
    Ref<SceneObject> place; // of his feet
    Ref<Dialog> dialog;

    void Describe(Fields& fields) override { fields(FIELD(place))(FIELD(dialog)); }
    void Start() override {
        place->SetSiblingIndex(0); // behind him
        Run(Come());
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
    LoadedObjectResult look; // his template
};
COMPONENT(ChosenFriend, Component);
} // namespace
