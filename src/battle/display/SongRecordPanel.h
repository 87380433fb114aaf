#pragma once
#include "engine/Component.h"

class Image;
class NumberRunning;
class Text;

// What a play has come to, over its stage: the record, and the way on.
class SongRecordPanel : public Component {
public:
    Ref<Image> shade;     // over the stage
    Ref<SceneObject> box; // comes after the finale
    Ref<Text> title, song, rating, accuracy, fullCombo, coins;
    Ref<NumberRunning> score;
    Ref<SceneObject> newBest;
    std::vector<Ref<SceneObject>> stars; // one for each step of the rating
    std::vector<Ref<Text>> counts;       // from perfect to missed

    void Describe(Fields& fields) override;
    void Start() override;
    void OnBtnAgainClick();
    void OnBtnHomeClick();

private:
    Routine Show();
};
