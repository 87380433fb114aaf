#include "match/GameActivityCenter.h"
#include "engine/Lifecycle.h"
#include <algorithm>

COMPONENT(GameActivityCenter, Component);

void GameActivityCenter::Register(std::type_index kind, Component* owner, Handle handle) {
    auto isKnown = [&](const Handler& known) { return known.kind == kind && known.owner == owner; };
    if (std::ranges::none_of(handlers, isKnown)) handlers.push_back({kind, owner, std::move(handle)});
}
void GameActivityCenter::Unregister(const Component* handler) {
    for (Handler& known : handlers)
        if (known.owner == handler) known.owner = nullptr;
}
void GameActivityCenter::PushActivity(std::shared_ptr<const GameActivity> activity) {
    if (std::ranges::find(queue, activity) == queue.end()) queue.push_back(std::move(activity));
}

// Whoever comes late hears of the latest; else they would pile up where nobody ever comes.
static void KeepLatest(std::vector<std::shared_ptr<const GameActivity>>& waiting) {
    constexpr std::size_t MOST = 16;
    if (waiting.size() > MOST) waiting.erase(waiting.begin(), waiting.end() - MOST);
}

// What handlers push waits for the next frame. An activity is off the queue before it is delivered: whatever fails there, nobody
// gets it twice.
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
        Handler handler = handlers[i]; // one of them may bring in another
        if (handler.kind != typeid(activity) || !handler.owner) continue;
        isHandled = true;
        Guarded(handler.owner.Get(), "its answer to an activity", [&] { handler.handle(activity); });
    }
    return isHandled;
}
