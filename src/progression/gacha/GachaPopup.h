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
    Ref<Text> numItemPerRoundText, numPlayerItemText; // tickets that a round costs, and that the player has
    Ref<Image> iconItemInButton, iconItemInfo;
    Ref<Graphic> buttonDrawImg;
    Ref<SceneObject> buttonDrawEffect; // shown while the player can pay for a round
    Asset<AudioClip> drawSoundEff;

    void Open(const GachaMaster& gacha); // opens the screen, always for the same wheel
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
    int shownTickets = -1; // number of tickets on the screen; -1: none yet
};
