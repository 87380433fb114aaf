#pragma once
#include "engine/Component.h"
#include <algorithm>

class BeatTrigger;
class TimeMusicTrigger;

// Knows all active objects of one kind, in the order in which they became active, and asks each of them every frame.
template <class T> class BaseObjectUpdateManager : public Component {
public:
    void AddObject(T* object) {
        if (std::ranges::find(objects, object, &Ref<T>::Get) == objects.end()) objects.push_back(object);
    }
    void RemoveObject(T* object) {
        std::erase_if(objects, [object](auto& known) { return known == object; });
    }

protected:
    template <class Visit> void Each(Visit visit) { // goes through a copy, since an object may switch off others
        asked = objects;
        for (auto& object : asked)
            if (object) visit(*object);
    }
    std::vector<Ref<T>> objects;
    std::vector<Ref<T>> asked; // the objects of the present frame; kept only to reuse the memory
};

// Asks BeatTriggers on the beats of the song.
class BeatTriggerManager : public BaseObjectUpdateManager<BeatTrigger> {
public:
    inline static Ref<BeatTriggerManager> instance;
    void Wake() override { instance = this; }
    void Update() override;
};

// Asks TimeMusicTriggers about the time of the song.
class TimeMusicTriggerManager : public BaseObjectUpdateManager<TimeMusicTrigger> {
public:
    inline static Ref<TimeMusicTriggerManager> instance;
    void Wake() override { instance = this; }
    void Update() override;
};

// Asks the TimeMusicTriggers that name this manager about the time since the scene was opened. A scene has only one.
class TimeLevelLoadTriggerManager : public BaseObjectUpdateManager<TimeMusicTrigger> {
public:
    inline static Ref<TimeLevelLoadTriggerManager> instance;
    void Wake() override;
    void Update() override;
};
