#pragma once
#include "engine/Component.h"

class BaseSkill;
class IActiveSkill;
class Image;
class Text;

// The button of one skill. In a battle it sets the skill off, counts the seconds for which that works, and fills up again. All of
// them are seconds of the song: it waits in a pause, and what is heard a second time after a revival doesn't count.
class SkillItemController : public Component {
public:
    using Listener = std::function<void(const BaseSkill&)>;

    Ref<Image> icon;
    Ref<Image> imgRefill; // covers what is still to be refilled
    Ref<Text> countDown, extraInfo;

    void Describe(Fields& fields) override;
    void Update() override;

    void Show(Asset<BaseSkill> skill, bool canActivate, Listener onClickSkill);
    void OnClick();

private:
    void SetOff();
    void ShowState() const;
    float Refilled() const; // seconds; not above 0 it still works

    Asset<BaseSkill> skill;
    Asset<IActiveSkill> active; // the same, if the player can set it off here
    Listener onClickSkill;
    bool isSkillRunning = false; // works or refills
    bool isWorking = false;
    double reached = -1000; // how far the song has come
    double setOffAt = 0;
};
