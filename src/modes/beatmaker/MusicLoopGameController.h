#pragma once
#include "flow/SceneController.h"

class LoopCharacterIcon;
class LoopCharacterSlot;
class LoopMusicController;

// The beat-maker: a touch on a face brings its singer onto the stage, where he plays his loop with all others. No notes, no
// points, nothing to lose.
class MusicLoopGameController : public SceneController {
public:
    inline static Ref<MusicLoopGameController> instance;

    Ref<LoopMusicController> loopMusicController;
    std::vector<Ref<LoopCharacterSlot>> loopCharacterSlots; // in the order in which they are taken
    Ref<SceneObject> gOptionSlot;                           // what can be done with a singer on the stage
    Ref<SceneObject> hint;                                  // until somebody is there
    Event<> onHorror, onNormal;                             // the theme has changed

    std::vector<LoopCharacterIcon*> loopCharacterIcons;
    Ref<LoopCharacterSlot> selectedSlot; // the marked one
    bool isHorror = false;
    int addedSinceAd = 0;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void OnDestroyed() override;
    void GoBack() override { OnClickButtonBack(); }

    // ---- places
    void OnSelectSlot(LoopCharacterSlot* slot);
    void SelectNextSlot(); // the first one that is free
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
    void SwapCharacter(); // to the other theme

private:
    void Select(LoopCharacterSlot* slot);
    void ApplyTheme();
};
