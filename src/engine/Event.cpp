#include "engine/Event.h"
#include "engine/Lifecycle.h"

void TellOfFailure(Ref<Entity> listener, const std::exception& error) {
    if (auto* component = dynamic_cast<Component*>(listener.Get()))
        Lifecycle::CountBrokenCall(component, "as a listener", error);
    else
        LogError("a listener ended early: ", error.what());
}
