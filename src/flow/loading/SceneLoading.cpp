/*
 * Covers the game from StartLoading() to EndLoading() and shows a percentage, a text and a way out
 * of the wait. The object is kept, and only bg and content are switched: an active content means
 * that a wait is on, while hiding marks the short time in which the screen goes away. Update()
 * moves the percentage and, after a few seconds, brings up the back button. isCustomText decides
 * whether the text may change at that moment.
 */
#include "flow/loading/SceneLoading.h"
#include "core/text/TextTranslator.h"
#include "core/ui/BackKey.h"
#include "core/ui/LoadingText.h"
#include "core/util/KeptTemplate.h"
#include "core/util/TextUtility.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/SceneController.h"
#include "flow/loading/PickButLast.h"
#include "flow/loading/SceneLoadingIcon.h"

COMPONENT(SceneLoading, Component);

namespace {
class LoadingBackKey : public BackKey {
public:
    void GoBack() override { SceneLoading::Instance()->GoBack(); }
};

COMPONENT(LoadingBackKey, BackKey);
} // namespace

void SceneLoading::Describe(Fields& fields) {
    fields(FIELD(loadingText))(FIELD(waitText))(FIELD(bg))(FIELD(content))(FIELD(btnSkip))(FIELD(btnBack));
    fields(FIELD(onHide))(FIELD(animTime))(FIELD(loadingImage))(FIELD(loadingSprites));
    fields.Command("OnClickSkip", &SceneLoading::OnClickSkip).Command("GoBack", &SceneLoading::GoBack);
}

SceneLoading* SceneLoading::Instance() { return KeptTemplate<SceneLoading>("SceneLoadingCanvas"); }

bool SceneLoading::IsAnyShown() {
    auto covers = [](auto* loading) { return loading && loading->bg->IsActive(); }; // both objects stay after their first use
    return covers(Scenes::Find<SceneLoading>()) || covers(Scenes::Find<SceneLoadingIcon>());
}

void SceneLoading::Wake() {
    // Kept before StartLoading() shows the first text, because the font of each text is chosen
    // starting from this one.
    defaultFont = waitText->font;
    LoadingText::onShow.Add(this, [this](const std::string& text, float progress) {
        ShowCustomLoadingText(text);
        ShowProgress(progress);
    });
    StartLoading();
}

void SceneLoading::Start() { // at the first use the screen appears without its animation
    KillTweens(bg.Get(), true);
    KillTweens(content.Get(), true);
}

void SceneLoading::Update() {
    constexpr double PATIENCE = 3; // seconds
    loadingPercent.Step();
    loadingText->text = loadingPercent.Text();
    if (content->IsActive() && !hiding.IsRunning() && Time::real - startedAt >= PATIENCE) ShowWayBack();
}

void SceneLoading::StartLoading(const std::string& what) {
    if (hiding.IsRunning()) GoAway(); // the screen was disappearing, and has to come in anew
    // Without this, the old Hide() would switch off the new wait as soon as its animTime was over.
    hiding.Stop();
    // A wait that begins during another one, as for a song's stage after its scene, goes on with the percentage.
    if (!content->IsActive() || loadingPercent.value == 100) loadingPercent = {};
    loadingText->text = loadingPercent.Text();
    // The patience in Update() starts anew here, even if the percentage goes on from an earlier
    // wait.
    startedAt = Time::real;
    waitsFor = what;
    ShowCustomLoadingText(Translated("The band is tuning up"));
    // ShowCustomLoadingText() has just set this to true. The default text must not count as the
    // caller's choice, or ShowWayBack() would never replace it.
    isCustomText = false;
    SetShown(btnSkip, false);
    SetShown(btnBack, false);
    bg->SetActive(true);
    content->SetActive(true);
    PickImage();
}

std::string SceneLoading::TextForStage(const std::string& song) {
    return TextUtility::FillIn(Translated("Setting up the stage for {0}"), {song});
}

void SceneLoading::PickImage() {
    // The check for an empty list is needed: PickButLast() would call at(0) on it, which throws.
    if (loadingImage && !loadingSprites.empty()) loadingImage->sprite = PickButLast(loadingSprites);
}

// A part of 0.5 raises the percentage to 50 and stops the creeping. A part of 1 gives 99 and lets
// Step() work again; 100 is left to EndLoading().
void SceneLoading::ShowProgress(float part) { loadingPercent.Reach(part); }

// Called in each frame once the patience is over, so it returns early when either button is
// already there.
void SceneLoading::ShowWayBack() {
    if (!btnBack || btnBack->IsActive() || btnSkip->IsActive()) return;
    btnBack->SetActive(true);
    if (!isCustomText) ShowCustomLoadingText(waitsFor.empty() ? Translated("The next screen is opening") : waitsFor);
}

void SceneLoading::EndLoading() {
    // Step() can't lower this again, and StartLoading() takes 100 as the sign that the earlier
    // wait is finished.
    loadingPercent.value = 100;
    if (!hiding.IsRunning()) hiding = StartRoutine(Hide());
}

// Listeners of onHide have animTime to play their way out before GoAway() switches the objects
// off.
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
    SetShown(btnBack, false);
}

void SceneLoading::ShowCustomLoadingText(const std::string& text) {
    isCustomText = true;
    waitText->text = text;
    // Starts from defaultFont, not from the font in use, so that the choice for one language
    // doesn't become the basis for the next.
    waitText->font = TextTranslator::Instance()->GetFontByCurrentLanguage(defaultFont);
}

void SceneLoading::ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip, bool endsOnSkip) {
    ShowCustomLoadingText(text);
    SetShown(btnSkip, true);
    SetShown(btnBack, false);
    OnSkip = std::move(onSkip);
    endLoadingOnSkip = endsOnSkip;
}

void SceneLoading::OnClickSkip() {
    if (auto skip = OnSkip) skip(); // copied, since the call may replace OnSkip
    // Read after the call: if skip() sets up another text with a skip button, the new endsOnSkip
    // already counts here.
    if (endLoadingOnSkip) EndLoading();
}

void SceneLoading::GoBack() {
    if (!content->IsActive() || hiding.IsRunning()) return;
    if (btnSkip && btnSkip->IsActive()) return OnClickSkip();
    if (auto* scene = Scenes::Find<SceneController>()) scene->LeaveLoading();
}
