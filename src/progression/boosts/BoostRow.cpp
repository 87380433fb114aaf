#include "progression/boosts/BoostItem.h"

namespace {
// A row of boosts. Shows those that have an effect in the current game mode.
class BoostRow : public Component {
public:
    void OnEnabled() override {
        for (BoostItem* item : object->GetAllBelow<BoostItem>(true))
            item->object->SetActive(BoostItem::IsAvailable(item->boostType));
    }
};

COMPONENT(BoostRow, Component);
} // namespace
