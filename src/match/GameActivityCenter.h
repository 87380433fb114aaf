#pragma once
#include "core/Singleton.h"
#include "match/GameActivity.h"
#include <functional>
#include <typeindex>

// Brings what happens in a play to achievements and challenges. Each activity goes to everybody who has registered for its kind,
// in the frame after it was pushed. While nobody has registered, the latest activities wait.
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
    // `kind`: the activity's class. Does nothing if the owner has registered for it already.
    void Register(std::type_index kind, Component* owner, Handle handle);
    bool Deliver(const GameActivity& activity); // false: nobody handles this kind

    std::vector<std::shared_ptr<const GameActivity>> queue;
    std::vector<Handler> handlers;
};
