#pragma once
#include "engine/Component.h"
#include "progression/gacha/GachaMaster.h"

class AudioClip;
class GachaRewardItemUI;
class Graphic;
class Image;
class Sheet;
class Text;

// The prize wheel. The player owns his prize as soon as he has paid for the round; the highlight that runs around only keeps it
// from him for some seconds.
class GachaPopup : public Component {
public:
    Ref<Sheet> sheet;
    Ref<GachaRewardItemUI> slotTemplate; // stands at the top of the wheel; each prize gets one, clockwise from there
    Ref<Text> descriptionText;
    Ref<Text> numItemPerRoundText, numPlayerItemText; // tickets: what a round costs, and the player's
    Ref<Image> iconItemInButton, iconItemInfo;
    Ref<Graphic> buttonDrawImg;
    Ref<SceneObject> buttonDrawEffect; // shines while he can pay for a round
    Asset<AudioClip> drawSoundEff;

    void Open(const GachaMaster& gacha); // always the same one
    void DrawGacha();                    // while the wheel turns, it hurries
    bool IsSpinning() const { return isSpinning; }

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override { EndSpin(); }

private:
    void Setup(const GachaMaster& gacha);
    void ShowPrizes();
    Routine Spin(int target);
    void Highlight(int slot);
    void EndSpin();

    GachaMaster gachaMaster;
    std::vector<Ref<GachaRewardItemUI>> listRewardUI;
    int currentSlot = 0;
    bool isSpinning = false, isHurried = false;
    int shownTickets = -1;
};
