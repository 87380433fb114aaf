#pragma once
#include "engine/Argument.h"
#include <functional>
#include <memory>
#include <vector>

void TellOfFailure(Ref<Entity> listener, const std::exception& error);

// Something that others want to hear of. Content wires actions to it, code adds listeners; the two are kept apart. A listener
// goes with its owner, and may remove itself, others, or the event itself while the event is being raised. One that fails ends
// its own call only.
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
        Raising raising(*this);
        if (areActionsOn)
            for (std::size_t i = 0; !raising.isGone && i < actions.size(); i++) {
                if constexpr (sizeof...(A) == 1 && std::constructible_from<Argument, A...>)
                    actions[i].Do(Argument(a...));
                else
                    actions[i].Do();
            }
        for (std::size_t i = 0, n = raising.isGone ? 0 : listeners.size(); !raising.isGone && i < n; i++) // not those added now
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
    // One call of Raise, also when it is left by an exception. They nest, and all of them learn that the event is gone.
    struct Raising {
        explicit Raising(Event& event) : event(event), outer(std::exchange(event.isGone, &isGone)) {}
        ~Raising() {
            if (outer) *outer = *outer || isGone;
            if (isGone) return;
            event.isGone = outer;
            if (!outer) event.DropFormer();
        }
        Event& event;
        bool isGone = false, *outer;
    };
    void DropFormer() {
        std::erase_if(listeners, [](auto& l) { return !l.owner; });
    }
    std::vector<Listener> listeners;
    bool* isGone = nullptr; // set while the event is being raised
};
