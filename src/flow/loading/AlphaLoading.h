#pragma once
#include "engine/Component.h"
#include "flow/loading/CreepingPercent.h"

class Image;
class Text;

// A loading screen that fades in and out, for ads and other short waits. It destroys itself at the end; the next use makes a new
// one.
class AlphaLoading : public Component {
public:
    Ref<Text> loadingText;
    Ref<Image> bg;               // background, which fades with everything on it
    int maxTimeDestroy = 999999; // seconds after which the loading screen ends by itself
    CreepingPercent loadingPercent;

    static AlphaLoading* Instance();
    static void CoverWhile(std::shared_ptr<const Job> job); // covers the game until the job is done, even if the caller is gone
    void StartLoading(float fadeSeconds);
    void EndLoading(float fadeSeconds);                  // while the game is paused, the screen disappears without fading
    void ShowCustomLoadingText(const std::string& text); // shows a text, which must be translated, in place of the percentage

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

private:
    void FadeTo(float alpha, float seconds);
    Routine DestroyAfter(float seconds); // in real seconds
    Routine EndAfter(std::shared_ptr<const Job> job);

    RoutineHandle ending;
    float elapsedTime = 0; // seconds since StartLoading()
    bool isCustomText = false;
};
