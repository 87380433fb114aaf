#include "match/GameActivityCenter.h"
#include "engine/Lifecycle.h"
#include <algorithm>

COMPONENT(GameActivityCenter, Component);

void GameActivityCenter::Register(std::type_index kind, Component* owner, Handle handle) {
    auto isKnown = [&](const Handler& known) { return known.kind == kind && known.owner == owner; };
    if (std::ranges::none_of(handlers, isKnown)) handlers.push_back({kind, owner, std::move(handle)});
}

void GameActivityCenter::PushActivity(std::shared_ptr<const GameActivity> activity) {
    if (std::ranges::find(queue, activity) == queue.end()) queue.push_back(std::move(activity));
}

// Keeps only the latest activities, so that they don't pile up while nobody handles them.
static void KeepLatest(std::vector<std::shared_ptr<const GameActivity>>& waiting) {
    constexpr std::size_t MOST = 16;
    if (waiting.size() > MOST) waiting.erase(waiting.begin(), waiting.end() - MOST);
}

// Activities that handlers push wait for the next frame. Each activity leaves the queue before it is delivered, so that nobody
// gets it twice, even after an error.
void GameActivityCenter::Update() {
    std::erase_if(handlers, [](const Handler& handler) { return !handler.owner; });
    if (handlers.empty()) return KeepLatest(queue);
    if (queue.empty()) return;
    std::vector<std::shared_ptr<const GameActivity>> left;
    for (auto& activity : std::exchange(queue, {}))
        if (!Deliver(*activity) && !activity->DropIfUnhandled()) left.push_back(activity);
    KeepLatest(left);
    queue.insert(queue.begin(), left.begin(), left.end());
}

bool GameActivityCenter::Deliver(const GameActivity& activity) {
    bool isHandled = false;
    for (std::size_t i = 0, count = handlers.size(); i < count; i++) {
        Handler handler = handlers[i]; // copied, since a handler may register another one
        if (handler.kind != typeid(activity) || !handler.owner) continue;
        isHandled = true;
        Guarded(handler.owner.Get(), "its answer to an activity", [&] { handler.handle(activity); });
    }
    return isHandled;
}
