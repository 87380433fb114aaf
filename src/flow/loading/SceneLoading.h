#pragma once
#include "engine/Component.h"
#include "flow/loading/CreepingPercent.h"

class Image;
class Text;
struct Sprite;

// The loading screen of scene changes and long waits. Whoever makes the player wait starts and ends it. It comes into the game
// already showing, since the game's own start is the first wait. A long one says what it is for, and has a button that leads
// back; the back key does so at any time.
class SceneLoading : public Component {
public:
    Ref<Text> loadingText; // the percentage
    Ref<Text> waitText;    // what the wait is for
    Ref<SceneObject> bg, content, btnSkip, btnBack;
    Event<> onHide;        // it begins to leave
    float animTime = 0.2f; // real seconds from then until it is gone
    Ref<Image> loadingImage;
    std::vector<Asset<Sprite>> loadingSprites; // one of them is shown; never the last one, unless it is alone
    CreepingPercent loadingPercent;

    static SceneLoading* Instance();
    static bool IsAnyShown();                            // this or the SceneLoadingIcon: the game is between two scenes
    void StartLoading(const std::string& waitsFor = {}); // is said once it takes long
    static std::string StageOf(const std::string& song); // such a text
    void EndLoading();
    void ShowProgress(float part); // 0 to 1, where it can be measured. The percentage never goes back
    // What the wait is for, at once. Texts come in the player's language.
    void ShowCustomLoadingText(const std::string& text);
    void ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip, bool endsOnSkip);
    void OnClickSkip();
    void GoBack(); // skips what can be skipped, else leaves what is on its way

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;

private:
    void PickImage();
    void ShowWayBack();
    Routine Hide();
    void GoAway();

    RoutineHandle hiding;
    std::function<void()> OnSkip;
    bool endLoadingOnSkip = true, isCustomText = false;
    double startedAt = 0; // real seconds
    std::string waitsFor, defaultFont;
};
