#include "progression/achievements/AchievementNotificationController.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/util/SoundEffects.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "match/DataTransaction.h"
#include "progression/achievements/AchievementView.h"
#include "progression/login/LoginBonusPopup.h"
#include "progression/rewards/RewardReceivedPopup.h"
#include "songs/CurrentPlay.h"
#include <cmath>

COMPONENT(AchievementNotificationController, Component);

void AchievementNotificationController::Show(const std::vector<AchievementRef>& achievements) {
    waiting.insert(waiting.end(), achievements.begin(), achievements.end());
}

// The result of two players has its buttons where the cards would be.
static bool HasRoom(const std::string& scene) {
    return !PlayMode::IsScene(scene) && scene != SceneNames::SCENE_TWO_BOPSTER_GAME_RESULT;
}

static bool IsPresentShown() { return Scenes::Find<LoginBonusPopup>() || Scenes::Find<RewardReceivedPopup>(); }

void AchievementNotificationController::Update() {
    constexpr double MOMENT = 0.8; // seconds in which a newly opened menu may show a present
    bool hasRoom = HasRoom(Scenes::ActiveName());
    if (!hasRoom || (!waiting.empty() && IsPresentShown())) nextCardAt = Time::real + MOMENT;
    if (!hasRoom) return TakeBack();
    if (!waiting.empty() && int(cards.size()) < places && Time::real >= nextCardAt) {
        Add(waiting[0]);
        waiting.erase(waiting.begin());
    }
    double stay = waiting.empty() ? 4 : 2; // seconds for which a card is shown
    if (!cards.empty() && Time::real - cards[0].since >= stay) RemoveOldest();
}

void AchievementNotificationController::RemoveOldest() {
    SceneObject* leaving = cards[0].object.Get();
    cards.erase(cards.begin());
    constexpr float LEAVES_IN = 0.25f;
    nextCardAt = Time::real + LEAVES_IN;
    ScaleTo(leaving, {0, 0}, LEAVES_IN).With(Ease::IN_BACK).InRealTime().OnEnd([leaving = Ref<SceneObject>(leaving)] {
        if (leaving) leaving->Destroy();
    });
}

// After a song the cards stand opposite the winner. The player's singer is on the right, unless the player has swapped sides.
static void PlaceBesideWinner(SceneObject& cards) {
    bool isWinnerRight = DataTransaction::Instance()->IsWin() != CurrentPlay::ins->choices().isSwapCharacter;
    cards.at.x = isWinnerRight ? -std::abs(cards.at.x) : std::abs(cards.at.x);
}

void AchievementNotificationController::Add(const AchievementRef& achievement) {
    SceneObject* all = card->object->Parent();
    PlaceBesideWinner(*all);
    SceneObject* made = card->object->Clone(all);
    made->Get<AchievementView>()->Show(*achievement);
    made->SetActive(true);
    made->scale = {0, 0};
    ScaleTo(made, {1, 1}, 0.3f).With(Ease::OUT_BACK).InRealTime();
    cards.push_back({achievement, made, Time::real});
    SoundEffects::Play("achievement");
}

void AchievementNotificationController::TakeBack() {
    constexpr double READING_TIME = 1.5; // seconds after which a card counts as read
    for (; !cards.empty(); cards.pop_back()) {
        if (Time::real - cards.back().since < READING_TIME) waiting.insert(waiting.begin(), cards.back().achievement);
        cards.back().object->Destroy();
    }
}
