#pragma once
#include "engine/Component.h"

class GunController;
class Text;

// Shows the toys one at a time. Players keep their toy until they choose another one, which costs an ad.
class SelectGunController : public Component {
public:
    std::vector<Ref<GunController>> gunsConfig; // templates of all toys
    Ref<SceneObject> container, btnSelectGun;
    Ref<Text> guideText;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void NextGun() { Page(1); }
    void PrevGun() { Page(-1); }
    void SelectGun();
    void TryGun(); // shoots, so that players hear the toy

private:
    void Page(int by);
    void ShowGun();

    int shownIndex = 0; // index in gunsConfig
    Ref<SceneObject> shownToy;
};
