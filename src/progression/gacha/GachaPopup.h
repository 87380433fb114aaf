#pragma once
#include "engine/Component.h"
#include "progression/gacha/GachaMaster.h"

class AudioClip;
class GachaRewardItemUI;
class Graphic;
class Image;
class Sheet;
class Text;

// The prize wheel. The player owns the prize as soon as the round is paid for; the running highlight only delays the news.
class GachaPopup : public Component {
public:
    Ref<Sheet> sheet;
    Ref<GachaRewardItemUI> slotTemplate; // stands at the top of the wheel; each prize gets a copy, clockwise from there
    Ref<Text> descriptionText;
    Ref<Text> numItemPerRoundText, numPlayerItemText; // tickets: for a round; of the player
    Ref<Image> iconItemInButton, iconItemInfo;
    Ref<Graphic> buttonDrawImg;
    Ref<SceneObject> buttonDrawEffect; // shown while the player can pay for a round
    Asset<AudioClip> drawSoundEff;

    void Open(const GachaMaster& gacha); // expects the same gacha at each call
    void DrawGacha();                    // starts a round, or speeds up the one that is running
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
