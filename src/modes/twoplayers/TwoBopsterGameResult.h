#pragma once
#include "menus/result/HurriedShow.h"

class Text;
struct BopsterMatchResult;
struct BopsterPlayerState;

// The result of a song for two players: first the winner, then both scores, then the buttons. A touch shows everything at once.
class TwoBopsterGameResult : public HurriedShow {
public:
    Ref<Text> gameResult, gameResult2; // the winner's name, in the winner's half; after a draw, in both
    std::vector<Ref<Text>> comforts;   // a kind word for the loser, in the half of either player
    Ref<SceneObject> firstPlayerContainer, secondPlayerContainer;
    Ref<Text> firstPlayerScore, secondPlayerScore;
    Ref<Text> firstPlayerGameInformation, secondPlayerGameInformation;
    Ref<SceneObject> buttonContainer, btnReplay, btnUnlockAndReplay;
    Ref<Text> txtNumAdsRemain;                // number of ads to watch until the song stays open
    std::vector<Ref<SceneObject>> turnedHalf; // objects for the player at the upper edge; upright at a keyboard
    float animTime = 0.5f;                    // seconds between two steps of the show

    void Describe(Fields& fields) override;
    void Start() override;

private:
    Routine ShowRoutine(BopsterMatchResult match);
    void OfferWaysOn();
    void OnClickBtnReplay();
    void OnClickBtnUnlockAndReplay();
    void OnClickBtnHome();
};
