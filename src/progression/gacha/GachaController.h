#pragma once
#include "engine/Component.h"
#include "progression/gacha/GachaMaster.h"
#include <map>

class GachaPopup;

// Opens the prize wheel in a menu, below this object in the scene.
class GachaController : public Component {
public:
    Asset<GachaMasterCollection> listGachasCollection;
    Ref<SceneObject> gachaButton; // shown while a wheel is open; may be missing
    Ref<SceneObject> drawMark;    // shown while the player has enough tickets for a round

    void OnClickGachaButton();

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    Routine AutoOpenFirstUnseen();
    void OpenGacha(const GachaMaster& gacha);

    std::vector<GachaMaster> openGachas;
    std::map<std::string, Ref<GachaPopup>> popups; // screens of the wheels that were opened, by GachaMaster::id
};
