#pragma once
#include "core/Singleton.h"
#include "match/GameActivity.h"
#include <functional>
#include <typeindex>

// Carries what happens in play to whoever makes something of it: achievements, challenges. Each activity goes, in the frame after
// it was pushed, to all who have registered for its kind. While there are none, the latest wait for them.
class GameActivityCenter : public Singleton<GameActivityCenter> {
public:
    template <class A, class C> void Register(C* handler, void (C::*handle)(const A&)) {
        Register(typeid(A), handler, [=](const GameActivity& activity) { (handler->*handle)(static_cast<const A&>(activity)); });
    }
    void Unregister(const Component* handler); // else it goes with its object
    void PushActivity(std::shared_ptr<const GameActivity> activity);

    void Update() override;

private:
    using Handle = std::function<void(const GameActivity&)>;
    struct Handler {
        std::type_index kind;
        Ref<Component> owner;
        Handle handle;
    };
    void Register(std::type_index kind, Component* owner, Handle handle); // once for each kind
    bool Deliver(const GameActivity& activity);                           // false: to nobody

    std::vector<std::shared_ptr<const GameActivity>> queue;
    std::vector<Handler> handlers;
};
