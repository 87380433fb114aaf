#pragma once
#include "engine/Component.h"
#include "progression/gacha/GachaMaster.h"
#include <map>

class GachaPopup;

// Brings the prize wheel to a menu. It opens below this object.
class GachaController : public Component {
public:
    Asset<GachaMasterCollection> listGachasCollection;
    Ref<SceneObject> gachaButton; // is there while a wheel is open; may be missing
    Ref<SceneObject> drawMark;    // on it, while the player has the tickets for a round

    void OnClickGachaButton();

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    Routine AutoOpenFirstUnseen();
    void OpenGacha(const GachaMaster& gacha);

    std::vector<GachaMaster> openGachas;
    std::map<std::string, Ref<GachaPopup>> popups; // by the gacha's id
};
