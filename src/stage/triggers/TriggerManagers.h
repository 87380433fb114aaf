#pragma once
#include "engine/Component.h"
#include <algorithm>

class BeatTrigger;
class TimeMusicTrigger;

// Knows all objects of one kind that are on, in the order in which they came, and asks each of them every frame.
template <class T> class BaseObjectUpdateManager : public Component {
public:
    void AddObject(T* object) {
        if (std::ranges::find(objects, object, &Ref<T>::Get) == objects.end()) objects.push_back(object);
    }
    void RemoveObject(T* object) {
        std::erase_if(objects, [object](auto& known) { return known == object; });
    }

protected:
    template <class Visit> void Each(Visit visit) { // one of them may switch off others
        asked = objects;
        for (auto& object : asked)
            if (object) visit(*object);
    }
    std::vector<Ref<T>> objects, asked; // the second one in this frame; it keeps its memory
};

// By the beats of the song.
class BeatTriggerManager : public BaseObjectUpdateManager<BeatTrigger> {
public:
    inline static Ref<BeatTriggerManager> instance;
    void Wake() override { instance = this; }
    void Update() override;
};

// By the time of the song.
class TimeMusicTriggerManager : public BaseObjectUpdateManager<TimeMusicTrigger> {
public:
    inline static Ref<TimeMusicTriggerManager> instance;
    void Wake() override { instance = this; }
    void Update() override;
};

// By the time since the scene was opened. Triggers name it themselves. Of two in a scene the second removes itself.
class TimeLevelLoadTriggerManager : public BaseObjectUpdateManager<TimeMusicTrigger> {
public:
    inline static Ref<TimeLevelLoadTriggerManager> instance;
    void Wake() override;
    void Update() override;
};
