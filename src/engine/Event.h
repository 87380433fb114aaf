#pragma once
#include "engine/Argument.h"
#include <functional>
#include <memory>
#include <vector>

void TellOfFailure(Ref<Entity> listener, const std::exception& error);

// Something that others can react to: content wires actions to it, code adds listeners. These go with their owners, and may
// remove themselves, others, or the event while it is being raised. An exception ends only its listener's call.
template <class... A> class Event {
public:
    using Call = std::function<void(A...)>;

    std::vector<Action> actions;
    bool areActionsOn = true;

    Event() = default;
    Event(const Event& other) : actions(other.actions), areActionsOn(other.areActionsOn) {} // without the listeners
    Event& operator=(const Event& other) {
        actions = other.actions;
        areActionsOn = other.areActionsOn;
        return *this;
    }
    ~Event() {
        if (isGone) *isGone = true;
    }

    void Add(Ref<Entity> owner, Call call) {
        // Raise drops these, too, but some events are never raised.
        if (!isGone && listeners.size() == listeners.capacity()) DropOwnerless();
        listeners.push_back({owner, std::make_shared<const Call>(std::move(call))});
    }
    template <class C> void Add(C* owner, void (C::*call)(A...)) {
        Add(Ref<Entity>(owner), [owner, call](A... a) { (owner->*call)(a...); });
    }
    template <class C>
    requires(sizeof...(A) > 0) void Add(C* owner, void (C::*call)()) {
        Add(Ref<Entity>(owner), [owner, call](A...) { (owner->*call)(); });
    }
    void Remove(const Entity* owner) {
        for (auto& l : listeners)
            if (l.owner == owner) l.owner = nullptr;
    }
    void RemoveListeners() {
        for (auto& l : listeners) l.owner = nullptr;
    }
    bool HasListeners() const {
        for (auto& l : listeners)
            if (l.owner) return true;
        return false;
    }

    void Raise(A... a) {
        Raising raising(*this);
        if (areActionsOn)
            for (std::size_t i = 0; !raising.isGone && i < actions.size(); i++) {
                if constexpr (sizeof...(A) == 1 && std::constructible_from<Argument, A...>)
                    actions[i].Do(Argument(a...));
                else
                    actions[i].Do();
            }
        // Listeners added meanwhile aren't called yet.
        for (std::size_t i = 0, n = raising.isGone ? 0 : listeners.size(); !raising.isGone && i < n; i++)
            if (Ref<Entity> owner = listeners[i].owner) {
                auto call = listeners[i].call;
                try {
                    (*call)(a...);
                } catch (const std::exception& error) {
                    TellOfFailure(owner, error);
                }
            }
    }

private:
    struct Listener {
        Ref<Entity> owner;
        std::shared_ptr<const Call> call;
    };
    // One call of Raise, also if an exception ends it. Calls nest, and all learn if the event is destroyed.
    struct Raising {
        explicit Raising(Event& event) : event(event), outer(std::exchange(event.isGone, &isGone)) {}
        ~Raising() {
            if (outer) *outer = *outer || isGone;
            if (isGone) return;
            event.isGone = outer;
            if (!outer) event.DropOwnerless();
        }
        Event& event;
        bool isGone = false, *outer;
    };
    void DropOwnerless() {
        std::erase_if(listeners, [](auto& l) { return !l.owner; });
    }
    std::vector<Listener> listeners;
    bool* isGone = nullptr; // of the innermost Raising; null: the event isn't being raised
};
