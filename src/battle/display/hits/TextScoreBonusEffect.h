#pragma once
#include "battle/notes/Judgement.h"
#include "core/util/SceneObjectPool.h"
#include "engine/Asset.h"

class Animator;
class SpriteRenderer;
class Text;
struct Sprite;

// The word that judges a hit, with the combo behind the word. It returns to its pool once it has faded, or when the next one
// appears.
class TextScoreBonusEffect : public PooledSceneObject {
public:
    Ref<Animator> animator;
    Ref<SceneObject> container; // holds the word and the number, and keeps them centred
    Ref<SpriteRenderer> gTextPerfect, gTextGood, gTextCool, gTextBad;
    std::vector<Ref<SpriteRenderer>> numSprites; // the places of the digits, from the left
    std::vector<Asset<Sprite>> numSpritesSource; // digits from 0 to 9
    Ref<Text> mainText;                          // shows how early or late the hit was

    void Describe(Fields& fields) override;
    void PlayEffectByState(Judgement judgement, int combo, const std::string& timing);
    void Release(); // hides the word, and gives it back to its pool

private:
    void ShowLine(Judgement judgement, bool isWordShown, std::string_view digits);
};
