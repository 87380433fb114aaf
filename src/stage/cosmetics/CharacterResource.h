#pragma once
#include "engine/Asset.h"
#include "engine/Routine.h"
#include <string>

class SceneObject;
struct Sprite;

// Something that the player can choose for the stage: a singer, a look of the notes, a health bar. This one is built in; kinds
// that come from elsewhere say how they are had.
class CharacterResource {
public:
    std::string id;
    std::string Name; // for the player
    Asset<Sprite> Icon;
    std::string templateFolder = "chars"; // in the content, where the template has the name of the id

    virtual ~CharacterResource() = default;
    virtual bool IsResourceAvailable() const;              // without a download
    virtual RoutineOf<SceneObject*> LoadResourceRoutine(); // its template; none: it couldn't be had

    bool IsVoiceEnabled() const; // the player wants to hear it
    void SetVoiceEnabled(bool isOn) const;
};
