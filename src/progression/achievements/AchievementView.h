#pragma once
#include "engine/Component.h"

class BaseAchievement;
class Graphic;
class Image;
class Text;

// What every card of an achievement shows: its words, and its picture on a badge.
class AchievementView : public Component {
public:
    Ref<Text> txtTitle, txtContent;
    Ref<Graphic> badge;
    Ref<Image> icon, secondaryIcon; // the second one only for those that have it

    void Show(const BaseAchievement& achievement);
    void Describe(Fields& fields) override;
};
