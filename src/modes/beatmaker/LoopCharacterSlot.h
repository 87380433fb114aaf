#pragma once
#include "engine/Component.h"

class AudioSource;
class LoopCharacter;
class LoopCharacterIcon;

// A place on the stage of the beat-maker, with a microphone for as long as nobody stands there.
class LoopCharacterSlot : public Component {
public:
    Ref<SceneObject> defaultCharacter; // the microphone
    Ref<SceneObject> gSelected;        // marks the place that the next singer takes
    Ref<SceneObject> place;            // singers stand below it
    Ref<SceneObject> light, muteMark;
    Ref<LoopCharacter> character; // none: only the microphone
    Ref<LoopCharacterIcon> icon;  // that brought him
    Ref<AudioSource> audioSource; // of his loops; none while he waits for the next one
    bool isMute = false, isSolo = false;

    void Describe(Fields& fields) override;

    void SetCharacter(const Ref<LoopCharacter>& singer); // a template
    void RemoveCharacter();
    bool IsDefaultCharacter() const { return !character; }

    void OnClick();
    void Select(bool isSelected) { gSelected->SetActive(isSelected); }

    void SetMute(bool flag);
    void ToggleMute() { SetMute(!isMute); }
    void ShowHeard(); // by his light, from his first note on

private:
    void TakeOff();
};
