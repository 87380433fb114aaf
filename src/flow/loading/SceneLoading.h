#pragma once
#include "engine/Component.h"
#include "flow/loading/CreepingPercent.h"

class Image;
class Text;
struct Sprite;

// The loading screen of scene changes and long waits. Whoever makes the player wait starts and ends it. It is visible from the
// first frame on, since the start of the game is the first wait. After a while it says what the player waits for, and shows a
// button that leads back. The back key does so at any time.
class SceneLoading : public Component {
public:
    Ref<Text> loadingText; // the percentage
    Ref<Text> waitText;    // says what the player waits for
    Ref<SceneObject> bg, content, btnSkip, btnBack;
    Event<> onHide;        // the loading screen begins to disappear
    float animTime = 0.2f; // real seconds from onHide until the screen is gone
    Ref<Image> loadingImage;
    std::vector<Asset<Sprite>> loadingSprites; // pictures, of which PickButLast chooses one for each wait
    CreepingPercent loadingPercent;

    static SceneLoading* Instance();
    static bool IsAnyShown();                                 // SceneLoading or SceneLoadingIcon: the game is between two scenes
    void StartLoading(const std::string& waitsFor = {});      // waitsFor: translated text for waits that take long
    static std::string TextForStage(const std::string& song); // what StartLoading shows while this song's stage is loaded
    void EndLoading();
    void ShowProgress(float part); // sets the percentage, from 0 to 1, which never goes back
    // Show at once what the player waits for. The text must be translated.
    void ShowCustomLoadingText(const std::string& text);
    void ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip, bool endsOnSkip);
    void OnClickSkip();
    void GoBack(); // skips the wait if possible, else cancels what is loading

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
    std::function<void()> OnSkip; // called when the player skips the wait
    bool endLoadingOnSkip = true;
    bool isCustomText = false; // the caller has chosen the text
    double startedAt = 0;      // real time at which this wait began
    std::string waitsFor, defaultFont;
};
