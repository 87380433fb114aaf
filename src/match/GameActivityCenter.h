#pragma once
#include "core/Singleton.h"
#include "match/GameActivity.h"
#include <functional>
#include <typeindex>

// Brings what happens in play to achievements and challenges. Each activity goes, in the frame after it was pushed, to all who
// have registered for its kind. Until somebody has, the latest ones wait.
class GameActivityCenter : public Singleton<GameActivityCenter> {
public:
    template <class A, class C> void Register(C* handler, void (C::*handle)(const A&)) {
        Register(typeid(A), handler, [=](const GameActivity& activity) { (handler->*handle)(static_cast<const A&>(activity)); });
    }
    void PushActivity(std::shared_ptr<const GameActivity> activity);

    void Update() override;

private:
    using Handle = std::function<void(const GameActivity&)>;
    struct Handler {
        std::type_index kind;
        Ref<Component> owner;
        Handle handle;
    };
    // Does nothing if the owner has registered for this kind already.
    void Register(std::type_index kind, Component* owner, Handle handle);
    bool Deliver(const GameActivity& activity); // false: nobody handles this kind

    std::vector<std::shared_ptr<const GameActivity>> queue;
    std::vector<Handler> handlers;
};
