#pragma once
#include "engine/Log.h"
#include "engine/Scenes.h"

// The base of managers that exist once for the whole run: class ToastManager : public Singleton<ToastManager>. Instance() takes
// the manager that a scene has, or makes one, and keeps it over all scene changes.
template <class T> class Singleton : public Component {
public:
    static T* Instance() {
        if (instance) return instance.Get();
        std::vector<T*> all = Scenes::FindAll<T>();
        if (all.empty()) {
            auto* home = new SceneObject(Join("(singleton) ", TypeName<T>()), Scenes::KeptRoot());
            T* made = home->template Add<T>();
            instance = made;
            static_cast<Singleton*>(made)->OnInstanceCreated();
            LogInfo("[Singleton] ", home->name, " was created and stays over all scenes");
            return made;
        }
        instance = all[0];
        if (all.size() > 1) {
            LogError("[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
                     "Reopening the scene might fix it.");
            return all[0];
        }
        LogInfo("[Singleton] Using instance already created: ", all[0]->object->name);
        Scenes::Keep(all[0]->object);
        return all[0];
    }
    void Wake() override { instance = static_cast<T*>(this); } // subclasses may override this without calling it

protected:
    virtual void OnInstanceCreated() {} // called if no scene had the manager, so that Instance() has made it

private:
    inline static Ref<T> instance;
};

// Like Singleton, but a second component of the class removes itself when it wakes.
template <class T> class SceneSingleton : public Component {
public:
    static T* Instance() {
        if (instance) return instance.Get();
        T* found = Scenes::Find<T>();
        if (!found) found = (new SceneObject(std::string(TypeName<T>()), Scenes::KeptRoot()))->template Add<T>();
        instance = found;
        Scenes::Keep(found->object);
        return found;
    }
    void Wake() override { // overrides call this first
        if (Instance() != this) object->Remove(this);
    }

private:
    inline static Ref<T> instance;
};
