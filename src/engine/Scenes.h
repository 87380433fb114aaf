#pragma once
#include "engine/Component.h"

// A scene that is being loaded in the background. The scene opens once it is loaded and `mayActivate` is set.
class SceneLoad : public Job {
public:
    static constexpr float READY = 0.9f; // progress of a scene that is loaded, and waits for `mayActivate`

    bool mayActivate = false;
    float progress = 0;     // 0 to 1; 1: the scene is open
    bool isDropped = false; // this scene won't open: another one was asked for since, or there is no such scene
    bool IsDone() const override { return progress >= 1 || isDropped; }
};

// The present scene, the next one, and the objects that outlive scenes. Scenes lie in the content under "scenes/".
class Scenes {
public:
    static void Load(const std::string& name); // opens the scene at the end of this frame, and drops one that is being loaded
    static std::shared_ptr<SceneLoad> LoadInBackground(const std::string& name);
    static bool Exists(const std::string& name);
    static const std::string& ActiveName(); // name of the present scene; empty before the first one
    static SceneObject* Root();             // holds all objects of the present scene

    static void Keep(SceneObject* object); // lets the object outlive its scene, with the top-level object that holds it
    static SceneObject* KeptRoot();        // holds all objects that outlive scenes

    // The first component of this type among the objects that outlive scenes, else in the present scene; null: none.
    template <class T> static T* Find(bool inactiveToo = false) {
        if (T* found = KeptRoot()->GetBelow<T>(inactiveToo)) return found;
        return Root()->GetBelow<T>(inactiveToo);
    }
    template <class T> static std::vector<T*> FindAll(bool inactiveToo = false) {
        std::vector<T*> found = KeptRoot()->GetAllBelow<T>(inactiveToo);
        for (T* one : Root()->GetAllBelow<T>(inactiveToo)) found.push_back(one);
        return found;
    }
    static SceneObject* FindObject(std::string_view name); // the first object of this name, even an inactive one; null: none

    inline static Event<const std::string&> onLoaded, onUnloaded;

    static void Start(); // makes the two roots
    static void Step();  // opens the next scene once it is loaded
    static void Stop();  // destroys all objects
};
