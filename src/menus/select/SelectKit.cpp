/*
 * Supplies a select list with six fixed singers built in code, and leaves selecting, unlocking and
 * using them to the base class.
 */
#include "engine/Log.h"
#include "engine/Resources.h"
#include "menus/select/CharacterSelect.h"
#include "stage/cast/Character.h"

// A select list of built-in singers, for the scene that shows the interface kit. Each is unlocked in another way.
class SelectKit : public CharacterSelect {
protected:
    std::vector<SelectItem> LoadItems() override {
        // The first and third entries carry the same default Unlock, so nothing but the
        // description tells them apart here.
        return {Singer("fox", "chars", "Always ready", {}),
                Singer("badger", "chars", "For 120 coins", {.coins = 120}),
                Singer("heron", "chars", "For an ad", {}),
                Singer("Soloist", "ui/kit", "With a voice of its own", {.coins = 30}),
                Singer("owl", "chars", "Won in an event", {.eventId = "Home"}),
                Singer("badger-gold", "chars", "Not for sale", {.canUnlockByAds = false})};
    }

    void OnPreviewObjectCreated(SceneObject& made, const SelectItem&) override {
        // Moves the singer to the world position of the preview's parent. Each template in this
        // list must have a Character, as the result is not checked.
        made.Get<Character>()->SetPosition(tCharacterShow->WorldAt());
    }

private:
    static SelectItem Singer(const std::string& id, const char* folder, const char* description, Unlock unlock) {
        auto resource = std::make_shared<CharacterResource>();
        resource->id = id;
        // Makes "Badger-gold" of "badger-gold". The id must not be empty, or substr(1) throws.
        resource->Name = std::string(1, char(std::toupper(id[0]))) + id.substr(1);
        resource->templateFolder = folder;
        // Variants share an icon, since the id is cut at its first hyphen: "badger-gold" loads
        // icons/badger/Normal. An id without a hyphen is used whole, and "Soloist" borrows the
        // heron's.
        resource->Icon =
            Resources::Load<Sprite>(Join("icons/", id == "Soloist" ? "heron" : id.substr(0, id.find('-')), "/Normal"));
        return {resource, description, unlock};
    }
};

COMPONENT(SelectKit, CharacterSelect);
