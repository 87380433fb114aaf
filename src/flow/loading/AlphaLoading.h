#pragma once
#include "engine/Component.h"
#include "flow/loading/CreepingPercent.h"

class Image;
class Text;

// A loading screen that fades in and out, for ads and other short waits. It goes with its end; the next use makes a new one.
class AlphaLoading : public Component {
public:
    Ref<Text> loadingText;
    Ref<Image> bg;               // fades, with all that lies on it
    int maxTimeDestroy = 999999; // seconds, after which it ends by itself
    CreepingPercent loadingPercent;

    static AlphaLoading* Instance();
    static void CoverWhile(std::shared_ptr<const Job> job); // until that is done, whoever else has gone meanwhile
    void StartLoading(float fadeSeconds);
    void EndLoading(float fadeSeconds);                  // while the game stands still it is gone at once
    void ShowCustomLoadingText(const std::string& text); // in the player's language, in place of the percentage

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

private:
    void FadeTo(float alpha, float seconds);
    Routine DestroyAfter(float seconds);
    Routine EndAfter(std::shared_ptr<const Job> job);

    RoutineHandle ending;
    float elapsedTime = 0; // since it was last started
    bool isCustomText = false;
};
