#pragma once
#include "engine/Component.h"

class AudioSource;
class LoopCharacter;
class LoopCharacterIcon;

// A singer's place on the stage of the beat-maker. While it is free, a microphone stands there.
class LoopCharacterSlot : public Component {
public:
    Ref<SceneObject> defaultCharacter; // the microphone, shown while the place is free
    Ref<SceneObject> gSelected;        // shown while the next singer would come to this place
    Ref<SceneObject> place;            // parent of the singer
    Ref<SceneObject> light, muteMark;
    Ref<LoopCharacter> character; // the singer on this place; none: the place is free
    Ref<LoopCharacterIcon> icon;  // the singer's face below the stage; none: the place is free
    Ref<AudioSource> audioSource; // plays the singer's loops; none until the next loop begins
    bool isMute = false, isSolo = false;

    void Describe(Fields& fields) override;

    void SetCharacter(const Ref<LoopCharacter>& singerTemplate);
    void RemoveCharacter();
    bool IsDefaultCharacter() const { return !character; }

    void OnClick();
    void Select(bool isSelected) { gSelected->SetActive(isSelected); }

    void SetMute(bool flag);
    void ToggleMute() { SetMute(!isMute); }
    void ShowHeard(); // shows by light, mark and shade whether the singer is heard

private:
    void TakeOff();
};
