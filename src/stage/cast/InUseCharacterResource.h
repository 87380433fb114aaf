#pragma once

// The singer whom the player has chosen for a place on the stage, as far as a play asks for him.
class InUseCharacterResource {
public:
    virtual ~InUseCharacterResource() = default;
    virtual bool IsVoiceEnabled() const = 0; // the player wants to hear his own voice
};
