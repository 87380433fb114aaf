#include "progression/boosts/BoostItem.h"

namespace {
// The boosts beside one another: those that bring something in the way to play that is chosen now.
class BoostRow : public Component {
public:
    void OnEnabled() override {
        for (BoostItem* item : object->GetAllBelow<BoostItem>(true))
            item->object->SetActive(BoostItem::IsAvailable(item->boostType));
    }
};
COMPONENT(BoostRow, Component);
} // namespace
