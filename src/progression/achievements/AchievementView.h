#pragma once
#include "engine/Component.h"

class BaseAchievement;
class Graphic;
class Image;
class Text;

// Title, content and badge of an achievement, as every card and row shows them.
class AchievementView : public Component {
public:
    Ref<Text> txtTitle, txtContent;
    Ref<Graphic> badge;
    Ref<Image> icon, secondaryIcon; // secondaryIcon is hidden where the achievement has none

    void Show(const BaseAchievement& achievement);
    void Describe(Fields& fields) override;
};
