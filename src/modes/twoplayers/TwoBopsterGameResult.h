#pragma once
#include "menus/result/HurriedShow.h"

class Text;
struct BopsterMatchResult;
struct BopsterPlayerState;

// How a song of two players has ended: who has won, then what each of them has come to, in his own half of the screen, then the
// ways on. A touch brings all of it at once.
class TwoBopsterGameResult : public HurriedShow {
public:
    Ref<Text> gameResult, gameResult2; // who has won, in the winner's half; a draw in both
    std::vector<Ref<Text>> comforts;   // in the other half: a kind word
    Ref<SceneObject> firstPlayerContainer, secondPlayerContainer;
    Ref<Text> firstPlayerScore, secondPlayerScore;
    Ref<Text> firstPlayerGameInformation, secondPlayerGameInformation;
    Ref<SceneObject> buttonContainer, btnReplay, btnUnlockAndReplay;
    Ref<Text> txtNumAdsRemain;                // until the song is open for good
    std::vector<Ref<SceneObject>> turnedHalf; // upright at a keyboard
    float animTime = 0.5f;                    // seconds from one step to the next

    void Describe(Fields& fields) override;
    void Start() override;

private:
    Routine ShowRoutine(BopsterMatchResult match);
    void OfferWaysOn();
    void OnClickBtnReplay();
    void OnClickBtnUnlockAndReplay();
    void OnClickBtnHome();
};
