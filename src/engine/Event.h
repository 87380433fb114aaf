#pragma once
#include "engine/Argument.h"
#include <functional>
#include <memory>
#include <vector>

// Something that others want to hear of. Content wires actions to it, code adds listeners; the two are kept apart. A listener
// goes with its owner, and may remove itself, others, or the event itself while the event is being raised.
template <class... A> class Event {
public:
    using Call = std::function<void(A...)>;

    std::vector<Action> actions;
    bool areActionsOn = true;

    Event() = default;
    Event(const Event& other) : actions(other.actions), areActionsOn(other.areActionsOn) {} // listeners stay with the original
    Event& operator=(const Event& other) {
        actions = other.actions;
        areActionsOn = other.areActionsOn;
        return *this;
    }
    ~Event() {
        if (isGone) *isGone = true;
    }

    void Add(Ref<Entity> owner, Call call) {
        if (!isGone && listeners.size() == listeners.capacity()) DropFormer(); // else one that is never raised would only grow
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
        bool gone = false, *outer = isGone;
        isGone = &gone;
        if (areActionsOn)
            for (std::size_t i = 0; !gone && i < actions.size(); i++) {
                if constexpr (sizeof...(A) == 1 && std::constructible_from<Argument, A...>)
                    actions[i].Do(Argument(a...));
                else
                    actions[i].Do();
            }
        for (std::size_t i = 0, n = gone ? 0 : listeners.size(); !gone && i < n; i++) // those added meanwhile wait for the next
            if (listeners[i].owner) {
                auto call = listeners[i].call;
                (*call)(a...);
            }
        if (outer) *outer = *outer || gone;
        if (gone) return;
        isGone = outer;
        if (!outer) DropFormer();
    }

private:
    struct Listener {
        Ref<Entity> owner;
        std::shared_ptr<const Call> call;
    };
    void DropFormer() {
        std::erase_if(listeners, [](auto& l) { return !l.owner; });
    }
    std::vector<Listener> listeners;
    bool* isGone = nullptr; // set while the event is being raised
};
