#pragma once
#include "engine/Component.h"
#include "flow/loading/CreepingPercent.h"

class Image;
class Text;
struct Sprite;

// The loading screen of scene changes and long waits. Whoever makes the player wait starts and ends it. It comes into the game
// already showing, since the game's own start is the first wait.
class SceneLoading : public Component {
public:
    Ref<Text> loadingText;
    Ref<SceneObject> bg, content, btnSkip;
    Event<> onHide;        // it begins to leave
    float animTime = 0.2f; // real seconds from then until it is gone
    Ref<Image> loadingImage;
    std::vector<Asset<Sprite>> loadingSprites; // one of them is shown; never the last one, unless it is alone
    CreepingPercent loadingPercent;

    static SceneLoading* Instance();
    void StartLoading();
    void EndLoading();
    // In place of the percentage, until the next start. Texts come in the player's language.
    void ShowCustomLoadingText(const std::string& text);
    void ShowCustomLoadingTextWithSkipButton(const std::string& text, std::function<void()> onSkip, bool endsOnSkip);
    void OnClickSkip();

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;

private:
    void PickImage();
    Routine Hide();
    void GoAway();

    RoutineHandle hiding;
    std::function<void()> OnSkip;
    bool endLoadingOnSkip = true, isCustomText = false;
    std::string defaultFont;
};
