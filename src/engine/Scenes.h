#pragma once
#include "engine/Component.h"

// A scene that is being loaded in the background. Its progress stops at READY until `mayActivate` is set.
class SceneLoad : public Job {
public:
    static constexpr float READY = 0.9f;

    bool mayActivate = false;
    float progress = 0;
    bool isDropped = false; // another scene has been opened instead
    bool IsDone() const override { return progress >= 1 || isDropped; }
};

// The present scene, the next one, and the objects that outlive scenes. Scenes lie in the content under "scenes/".
class Scenes {
public:
    static void Load(const std::string& name); // at the end of this frame; drops any other load
    static std::shared_ptr<SceneLoad> LoadInBackground(const std::string& name);
    static bool Exists(const std::string& name);
    static const std::string& ActiveName();
    static SceneObject* Root();

    static void Keep(SceneObject* object); // the whole top-level object that holds it survives scene changes
    static SceneObject* KeptRoot();

    // The first component of this kind, in the kept objects or else in the scene.
    template <class T> static T* Find(bool inactiveToo = false) {
        if (T* found = KeptRoot()->GetBelow<T>(inactiveToo)) return found;
        return Root()->GetBelow<T>(inactiveToo);
    }
    template <class T> static std::vector<T*> FindAll(bool inactiveToo = false) {
        std::vector<T*> found = KeptRoot()->GetAllBelow<T>(inactiveToo);
        for (T* one : Root()->GetAllBelow<T>(inactiveToo)) found.push_back(one);
        return found;
    }
    static SceneObject* FindObject(std::string_view name); // by its own name, not a path; inactive objects, too

    inline static Event<const std::string&> onLoaded, onUnloaded;

    static void Start();
    static void Step(); // opens the next scene once it is ready
    static void Stop();
};
