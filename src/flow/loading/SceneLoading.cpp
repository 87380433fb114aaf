#include "flow/loading/SceneLoading.h"
#include "core/text/TextTranslator.h"
#include "core/ui/LoadingText.h"
#include "core/util/KeptTemplate.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/loading/PickButLast.h"

COMPONENT(SceneLoading, Component);

void SceneLoading::Describe(Fields& fields) {
    fields(FIELD(loadingText))(FIELD(bg))(FIELD(content))(FIELD(btnSkip))(FIELD(onHide))(FIELD(animTime));
    fields(FIELD(loadingImage))(FIELD(loadingSprites));
    fields.Command("OnClickSkip", &SceneLoading::OnClickSkip);
}
SceneLoading* SceneLoading::Instance() { return KeptTemplate<SceneLoading>("SceneLoadingCanvas"); }

void SceneLoading::Wake() {
    defaultFont = loadingText->font;
    loadingText->text = loadingPercent.Text();
    LoadingText::onShow.Add(this, &SceneLoading::ShowCustomLoadingText);
    PickImage();
}
void SceneLoading::Start() { // however it comes in later on, at first it is just there
    KillTweens(bg.Get(), true);
    KillTweens(content.Get(), true);
}
void SceneLoading::Update() {
    loadingPercent.Step();
    if (!isCustomText) loadingText->text = loadingPercent.Text();
}

void SceneLoading::StartLoading() {
    if (hiding.IsRunning()) GoAway();                                   // it comes in anew
    if (!content->IsActive() || isCustomText) loadingPercent.value = 0; // else a song's stage follows its scene
    isCustomText = false;
    loadingText->text = loadingPercent.Text();
    hiding.Stop();
    SetShown(btnSkip, false);
    bg->SetActive(true);
    content->SetActive(true);
    PickImage();
}
void SceneLoading::PickImage() {
    if (loadingImage && !loadingSprites.empty()) loadingImage->sprite = PickButLast(loadingSprites);
}
void SceneLoading::EndLoading() {
    loadingPercent.value = 100;
    if (!hiding.IsRunning()) hiding = Run(Hide());
}
Routine SceneLoading::Hide() {
    onHide.Raise();
    LogInfo("On hide sceneloading");
    co_yield RealSeconds(animTime);
    GoAway();
}
void SceneLoading::GoAway() {
    bg->SetActive(false);
    content->SetActive(false);
    SetShown(btnSkip, false);
}

void SceneLoading::ShowCustomLoadingText(const std::string& text) {
    isCustomText = true;
    loadingText->text = text;
    loadingText->font = TextTranslator::Instance()->GetFontByCurrentLanguage(defaultFont);
}
void SceneLoading::ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip, bool endsOnSkip) {
    ShowCustomLoadingText(text);
    SetShown(btnSkip, true);
    OnSkip = std::move(onSkip);
    endLoadingOnSkip = endsOnSkip;
}
void SceneLoading::OnClickSkip() {
    if (auto skip = OnSkip) skip(); // a copy: it may show the next text
    if (endLoadingOnSkip) EndLoading();
}
