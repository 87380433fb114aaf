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
    Ref<Image> bg;               // fades, with everything on it
    int maxTimeDestroy = 999999; // seconds until it ends by itself
    CreepingPercent loadingPercent;

    static AlphaLoading* Instance();
    static void CoverWhile(std::shared_ptr<const Job> job); // until the job is done, even without the caller
    void StartLoading(float fadeSeconds);
    void EndLoading(float fadeSeconds);                  // doesn't fade while the game is paused
    void ShowCustomLoadingText(const std::string& text); // in the player's language; replaces the percentage

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

private:
    void FadeTo(float alpha, float seconds);
    Routine DestroyAfter(float seconds);
    Routine EndAfter(std::shared_ptr<const Job> job);

    RoutineHandle ending;
    float elapsedTime = 0; // seconds since StartLoading()
    bool isCustomText = false;
};
