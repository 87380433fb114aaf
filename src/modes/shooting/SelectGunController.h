#pragma once
#include "engine/Component.h"
#include <string>

class GunController;
class Text;

// The toys, one at a time. Each is the player's for as long as he takes no other one, and changing it is worth an ad.
class SelectGunController : public Component {
public:
    std::vector<Ref<GunController>> gunsConfig; // templates
    Ref<SceneObject> container, btnSelectGun;
    Ref<Text> guideText;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void NextGun() { Page(1); }
    void PrevGun() { Page(-1); }
    void SelectGun();
    void TryGun(); // shoots, so that it is heard

private:
    void Page(int by);
    void ShowGun();

    int shownIndex = 0;
    Ref<SceneObject> shown;
};
