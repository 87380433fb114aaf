/*
 * Copies an achievement's texts, badge colour and pictures into the widgets of a view; the view
 * keeps no link to the achievement, so later changes appear only after another Show.
 */
#include "progression/achievements/AchievementView.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/achievements/BaseAchievement.h"

COMPONENT(AchievementView, Component);

void AchievementView::Describe(Fields& fields) {
    fields(FIELD(txtTitle))(FIELD(txtContent))(FIELD(badge))(FIELD(icon))(FIELD(secondaryIcon));
}

void AchievementView::Show(const BaseAchievement& achievement) {
    txtTitle->text = achievement.Title();
    txtContent->text = achievement.Content();
    badge->colour = achievement.colour;
    icon->sprite = achievement.icon;
    secondaryIcon->sprite = achievement.SecondaryIcon();
    // Set in both cases, so a view reused for another achievement gets its second icon back.
    SetShown(secondaryIcon, secondaryIcon->sprite != nullptr);
}
