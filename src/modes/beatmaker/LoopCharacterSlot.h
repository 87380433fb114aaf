#pragma once
#include "engine/Component.h"

class AudioSource;
class LoopCharacter;
class LoopCharacterIcon;

// A singer's place on the stage of the beat-maker. While it is free, a microphone stands there.
class LoopCharacterSlot : public Component {
public:
    Ref<SceneObject> defaultCharacter; // the microphone
    Ref<SceneObject> gSelected;        // marks the place that the next singer takes
    Ref<SceneObject> place;            // parent of the singer
    Ref<SceneObject> light, muteMark;
    Ref<LoopCharacter> character; // none: only the microphone
    Ref<LoopCharacterIcon> icon;  // the face that was touched
    Ref<AudioSource> audioSource; // plays the singer's loops; none until the next loop begins
    bool isMute = false, isSolo = false;

    void Describe(Fields& fields) override;

    void SetCharacter(const Ref<LoopCharacter>& singer); // a template
    void RemoveCharacter();
    bool IsDefaultCharacter() const { return !character; }

    void OnClick();
    void Select(bool isSelected) { gSelected->SetActive(isSelected); }

    void SetMute(bool flag);
    void ToggleMute() { SetMute(!isMute); }
    void ShowHeard(); // by the singer's light, as soon as the loops are heard

private:
    void TakeOff();
};
