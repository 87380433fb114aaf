#pragma once
#include "engine/Component.h"
#include "progression/challenges/BaseChallenge.h"

class Image;
class TabHeader;
class Text;

// A way to play a challenge, with its tab.
struct ChallengeModeTab {
    GameMode gameMode = GameMode::FreePlay;
    Ref<TabHeader> tab;

    void Describe(Fields& fields) { fields(FIELD(gameMode))(FIELD(tab)); }
};

// What a challenge asks for, in which ways it can be played, and what it brings.
class ChallengeAchievementDetail : public Component {
public:
    Ref<Text> txtTitle, txtContent, txtSong;
    Ref<Text> txtDescription; // the conditions
    Ref<Text> txtCoins;
    Ref<SceneObject> rewardIcon; // there is more than coins for the first victory
    Ref<Image> imgIcon;          // the opponent
    Ref<SceneObject> adsIcon, btnPlay;
    std::vector<ChallengeModeTab> modes;
    std::vector<Ref<SceneObject>> difficulties; // the badges, from easy to hell

    void Show(const ChallengeRef& challenge, const ChallengeAchievement& achievement);
    void SelectMode(int place); // of `modes`
    void OnPlayButtonClicked();

    void Describe(Fields& fields) override;

private:
    void Play();

    ChallengeRef challenge;
    const ChallengeAchievement* achievement = nullptr; // of the challenge
    GameMode chosenMode = GameMode::FreePlay;          // among its ways
};
