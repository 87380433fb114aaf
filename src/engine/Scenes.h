#pragma once
#include "engine/Component.h"

// A scene on its way in the background. It stops at READY until it may be activated.
class SceneLoad : public Job {
public:
    static constexpr float READY = 0.9f;

    bool mayActivate = false;
    float progress = 0;
    bool isDropped = false; // another scene has been opened instead
    bool IsDone() const override { return progress >= 1 || isDropped; }
};

// The scene that is on, the one that comes next, and the objects that outlive them. Scenes lie in the content under "scenes/".
class Scenes {
public:
    static void Load(const std::string& name); // at the end of this frame, whatever else was on its way
    static std::shared_ptr<SceneLoad> LoadInBackground(const std::string& name);
    static bool Exists(const std::string& name);
    static const std::string& ActiveName();
    static SceneObject* Root();

    static void Keep(SceneObject* object); // the object at the scene's top level that holds it stays over all scene changes
    static SceneObject* KeptRoot();

    // The first one among the kept objects and in the scene.
    template <class T> static T* Find(bool inactiveToo = false) {
        if (T* found = KeptRoot()->GetBelow<T>(inactiveToo)) return found;
        return Root()->GetBelow<T>(inactiveToo);
    }
    template <class T> static std::vector<T*> FindAll(bool inactiveToo = false) {
        std::vector<T*> found = KeptRoot()->GetAllBelow<T>(inactiveToo);
        for (T* one : Root()->GetAllBelow<T>(inactiveToo)) found.push_back(one);
        return found;
    }
    static SceneObject* FindObject(std::string_view name); // by its name alone, active or not

    inline static Event<const std::string&> onLoaded, onUnloaded;

    static void Start();
    static void Step(); // changes the scene when one is due
    static void Stop();
};
