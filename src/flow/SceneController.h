#pragma once
#include "core/SceneNames.h"
#include "core/storage/StoredValue.h"
#include "engine/Component.h"
#include "engine/Scenes.h"

class SceneLoad;
struct Song;
struct SongLaunch;

// The base of the one component in each scene that runs it. It leads to other scenes, into songs and to sub-screens.
// Scenes::Find<SceneController>() gives the present one.
class SceneController : public Component, public SceneNames {
public:
    Event<> listTrigger;                     // raised when the scene is about to be left
    float delayTimeBeforeLoading = 0;        // real seconds from listTrigger until the loading screen appears
    std::vector<Ref<SceneObject>> subScenes; // sub-screens, which OpenSubScreen finds by their objects' names
    std::string currentSubScreen;
    std::shared_ptr<SceneLoad> sceneLoadOperation; // the next scene, which waits until it may appear

    // ---- Ways out, which do nothing once the scene is being left
    void LoadScene(const std::string& name);      // leads to another scene behind the loading screen
    Routine LoadSongGameScene(SongLaunch launch); // leads into a song, except for replays: SongExits::OpenAgain

    // ---- Changes of the scene without a loading screen, even while the scene is being left
    void ChangeScene(const std::string& name);
    virtual void ReloadScene();

    virtual Routine GoToHomeRoutine(); // leads from a song to the menu from which the song was chosen

    virtual Routine AllowActiveScene(); // lets the next scene appear, after an ad if it is time for one

    // Begins the names of sub-screens that are free play with a search; the text to search for follows.
    static constexpr std::string_view SEARCH = "search_";

    // ---- Sub-screens. The scene remembers which one was open last, even after a restart of the game.
    virtual void OpenSubScreen(const std::string& name); // empty name: opens the sub-screen that was open last
    void OnCloseSubScreen();                             // the scene will open without a sub-screen next time

    // Called by the back key when nothing on the screen takes it: leads to the start screen, and from there out of the game.
    virtual void GoBack();

    void EndLoading();   // the scene is ready to be seen
    void LeaveLoading(); // goes back to the menu, and cancels whatever is loading
    bool IsLeaving() const { return isLoadingScene; }

    // Name of the sub-screen that was open last in a scene; empty: none.
    static StoredValue<std::string> LastSubScreen(const std::string& scene = Scenes::ActiveName());
    static void SetScreenOrientation(const std::string& scene);
    static bool IsSceneCanGetRewardFromBannerAd(const std::string& scene);
    static void DownloadSongFailPopup(const Song& song); // says that the song's stage can't be loaded; leads to the start screen

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;

protected:
    bool isReadyAtStart = true;                     // false: the scene calls EndLoading itself, once all is loaded
    bool LoadInBackground(const std::string& name); // sets sceneLoadOperation; false: there is no such scene

private:
    Routine LoadSceneRoutine(std::string name);
    Routine ShowLoading(std::string waitsFor = {}); // waitsFor: as in SceneLoading::StartLoading

    bool isLoadingScene = false; // this scene is being left
};
