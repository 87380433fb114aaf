#include "engine/Component.h"

// On a speaker of a conversation: notes where the speaker stands, for whoever edits the conversation.
class CharacterDialog : public Component {
public:
    std::string dialogue_pos;

    void Describe(Fields& fields) override { fields(FIELD(dialogue_pos)); }
};

COMPONENT(CharacterDialog, Component);
