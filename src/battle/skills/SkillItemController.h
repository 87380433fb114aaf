#pragma once
#include "engine/Component.h"

class BaseSkill;
class IActiveSkill;
class Image;
class Text;

// The button of one skill. In a battle it sets the skill off, counts down while the skill works, and then fills up again. All
// this follows the song time: it waits in a pause, and repeated parts of a song don't count.
class SkillItemController : public Component {
public:
    using Listener = std::function<void(const BaseSkill&)>;

    Ref<Image> icon;
    Ref<Image> imgRefill; // covers the part that isn't refilled yet
    Ref<Text> countDown;  // seconds for which the skill still works
    Ref<Text> extraInfo;  // what the skill says of itself, such as a number

    void Describe(Fields& fields) override;
    void Update() override;

    void Show(Asset<BaseSkill> skill, bool canActivate, Listener onClickSkill);
    void OnClick();

private:
    void SetOff();
    void ShowState() const;
    float Refilled() const; // seconds since the skill stopped working; negative while it works

    Asset<BaseSkill> skill;
    Asset<IActiveSkill> active; // `skill`, if the player can set it off here
    Listener onClickSkill;
    bool isSkillRunning = false;   // the skill works or refills
    bool isWorking = false;        // the skill was set off, and its effect hasn't ended
    double latestSongTime = -1000; // the furthest point that the song has reached, in seconds
    double setOffAt = 0;           // latestSongTime when the skill was set off
};
