#pragma once
#include "engine/Component.h"
#include "progression/challenges/BaseChallenge.h"

class Image;
class TabHeader;
class Text;

// A game mode in which a challenge can be played, with its tab.
struct ChallengeModeTab {
    GameMode gameMode = GameMode::FreePlay;
    Ref<TabHeader> tab;

    void Describe(Fields& fields) { fields(FIELD(gameMode))(FIELD(tab)); }
};

// What a challenge asks for, in which modes it can be played, and what it brings.
class ChallengeAchievementDetail : public Component {
public:
    Ref<Text> txtTitle, txtContent, txtSong;
    Ref<Text> txtDescription; // the conditions
    Ref<Text> txtCoins;
    Ref<SceneObject> rewardIcon; // shown if the first victory brings more than coins
    Ref<Image> imgIcon;          // the opponent
    Ref<SceneObject> adsIcon;    // shown if playing costs an ad
    Ref<SceneObject> btnPlay;
    std::vector<ChallengeModeTab> modes;
    std::vector<Ref<SceneObject>> difficulties; // badges, from easy to hell

    void Show(const ChallengeRef& challenge, const ChallengeAchievement& achievement);
    void SelectMode(int place); // place: index in `modes`
    void OnPlayButtonClicked();

    void Describe(Fields& fields) override;

private:
    void Play();

    ChallengeRef challenge;
    const ChallengeAchievement* achievement = nullptr; // belongs to `challenge`
    GameMode chosenMode = GameMode::FreePlay;
};
