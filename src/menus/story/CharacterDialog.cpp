#include "engine/Component.h"

// On a speaker of a conversation: notes where he stands, for whoever edits it.
class CharacterDialog : public Component {
public:
    std::string dialogue_pos;

    void Describe(Fields& fields) override { fields(FIELD(dialogue_pos)); }
};
COMPONENT(CharacterDialog, Component);
