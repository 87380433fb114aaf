#pragma once
#include "engine/Argument.h"
#include <functional>
#include <memory>
#include <vector>

void LogBrokenListener(Ref<Entity> owner, const std::exception& error);

// Something that others can react to: content wires actions to it, code adds listeners. A listener goes with its owner. While an
// event is raised, listeners may come and go, and the event itself may be destroyed. An exception ends only its listener's call.
template <class... A> class Event {
public:
    using Call = std::function<void(A...)>;

    std::vector<Action> actions; // wired by content
    bool areActionsOn = true;    // false: only listeners are called

    Event() = default;
    Event(const Event& other) : actions(other.actions), areActionsOn(other.areActionsOn) {} // a copy has no listeners
    Event& operator=(const Event& other) {
        actions = other.actions;
        areActionsOn = other.areActionsOn;
        return *this;
    }
    ~Event() {
        for (Raising* raising = innermost; raising; raising = raising->outer) raising->isEventGone = true;
    }

    void Add(Ref<Entity> owner, Call call) {
        // Raise drops ownerless listeners, too, but some events are never raised.
        if (!innermost && listeners.size() == listeners.capacity()) DropOwnerless();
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
            for (std::size_t i = 0; !raising.isEventGone && i < actions.size(); i++) {
                if constexpr (sizeof...(A) == 1 && std::constructible_from<Argument, A...>)
                    actions[i].Do(Argument(a...));
                else
                    actions[i].Do();
            }
        if (raising.isEventGone) return;
        std::size_t count = listeners.size(); // listeners added meanwhile aren't called yet
        for (std::size_t i = 0; !raising.isEventGone && i < count; i++) {
            Listener listener = listeners[i]; // copied, since the call may add others
            if (!listener.owner) continue;
            try {
                (*listener.call)(a...);
            } catch (const std::exception& error) {
                LogBrokenListener(listener.owner, error);
            }
        }
    }

private:
    struct Listener {
        Ref<Entity> owner;
        std::shared_ptr<const Call> call;
    };
    // A call of Raise that is going on.
    struct Raising {
        explicit Raising(Event& event) : event(event), outer(event.innermost) { event.innermost = this; }
        ~Raising() {
            if (isEventGone) return;
            event.innermost = outer;
            if (!outer) event.DropOwnerless();
        }
        Event& event;
        Raising* outer; // the call of Raise from within which this one came; null: none
        bool isEventGone = false;
    };
    void DropOwnerless() {
        std::erase_if(listeners, [](auto& l) { return !l.owner; });
    }
    std::vector<Listener> listeners;
    Raising* innermost = nullptr; // the last call of Raise that is going on; null: the event isn't being raised
};
