#pragma once
#include "flow/SceneController.h"

class LoopCharacterIcon;
class LoopCharacterSlot;
class LoopMusicController;

// The beat-maker: a touch on a face brings its singer onto the stage, where all singers play their loops together. There are no
// notes or points.
class MusicLoopGameController : public SceneController {
public:
    inline static Ref<MusicLoopGameController> instance;

    Ref<LoopMusicController> loopMusicController;
    std::vector<Ref<LoopCharacterSlot>> loopCharacterSlots; // places on the stage, in the order in which new singers take them
    Ref<SceneObject> gOptionSlot;                           // buttons for the singer at the selected place
    Ref<SceneObject> hint;                                  // shown until the first singer comes
    Event<> onHorror, onNormal;                             // the theme has changed to this one

    std::vector<LoopCharacterIcon*> loopCharacterIcons;
    Ref<LoopCharacterSlot> selectedSlot; // where the next singer will stand
    bool isHorror = false;
    int addedSinceAd = 0; // singers that came since the last ad

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void OnDestroyed() override;
    void GoBack() override { OnClickButtonBack(); }

    // ---- places
    void OnSelectSlot(LoopCharacterSlot* slot);
    void SelectNextSlot(); // selects the next free place if the selected one is taken
    LoopCharacterSlot* GetSelectedSlot() const { return selectedSlot.Get(); }
    LoopCharacterSlot* GetEmptySlot() const;

    void OnAddCharacter();
    void OnRemoveCharacter(LoopCharacterSlot& slot);

    // ---- buttons
    void OnButtonMuteClick();
    void OnButtonSoloClick();
    void OnButtonRemoveClick();
    void OnClickButtonRestart();
    void OnClickButtonBack() { LoadScene(SCENE_MODE_SELECT()); }
    void SwapCharacter(); // changes to the other theme

private:
    void Select(LoopCharacterSlot* slot);
    void ApplyTheme();
};
