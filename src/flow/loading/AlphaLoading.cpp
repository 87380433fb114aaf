/*
 * Fades a cover over the game and counts up a percentage on it until the wait is ended or
 * maxTimeDestroy runs out. The handle named ending holds the routine that destroys the object
 * after the fade; a StartLoading() during that fade stops the routine and uses the same object
 * again. Fades and timers run in real time, so the speed of the game doesn't stretch them.
 */
#include "flow/loading/AlphaLoading.h"
#include "core/util/KeptTemplate.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(AlphaLoading, Component);

void AlphaLoading::Describe(Fields& fields) { fields(FIELD(loadingText))(FIELD(bg))(FIELD(maxTimeDestroy)); }
AlphaLoading* AlphaLoading::Instance() { return KeptTemplate<AlphaLoading>("AlphaLoadingCanvas"); }

void AlphaLoading::Wake() {
    loadingText->text = loadingPercent.Text();
    // Transparent at once, so that StartLoading() has something to fade in from.
    FadeTo(0, 0);
}

void AlphaLoading::Update() {
    loadingPercent.Step();
    if (!isCustomText) loadingText->text = loadingPercent.Text();
    elapsedTime += Time::realDt;
    if (elapsedTime > maxTimeDestroy) EndLoading(0.5f);
}

void AlphaLoading::ShowCustomLoadingText(const std::string& text) {
    isCustomText = true;
    loadingText->text = text;
}

void AlphaLoading::CoverWhile(std::shared_ptr<const Job> job) {
    Instance()->StartLoading(0.5f);
    Instance()->StartRoutine(Instance()->EndAfter(job));
}

Routine AlphaLoading::EndAfter(std::shared_ptr<const Job> job) {
    co_yield job;
    EndLoading(0.5f);
}

void AlphaLoading::FadeTo(float alpha, float seconds) {
    for (Graphic* part : bg->object->GetAllBelow<Graphic>(true)) {
        // An earlier fade may still be running and would pull the alpha the other way.
        KillTweens(part);
        Fade(part, alpha, seconds).InRealTime();
    }
}

void AlphaLoading::StartLoading(float fadeSeconds) {
    if (ending.IsRunning()) { // the screen is fading out after an earlier wait
        loadingPercent.value = 0;
        isCustomText = false;
    }
    ending.Stop();
    elapsedTime = 0;
    FadeTo(1, fadeSeconds);
}

void AlphaLoading::EndLoading(float fadeSeconds) {
    loadingPercent.value = 100;
    if (Time::scale == 0) return object->DestroyNow();
    // Once the time is up, Update() comes here in each frame and must not begin the fade again.
    if (ending.IsRunning()) return;
    FadeTo(0, fadeSeconds);
    ending = StartRoutine(DestroyAfter(fadeSeconds));
}

Routine AlphaLoading::DestroyAfter(float seconds) {
    co_yield RealSeconds(seconds);
    object->DestroyNow();
}
