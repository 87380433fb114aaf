#pragma once
#include "engine/Component.h"

// The root of a note theme: what the notes look like, and the row at which they arrive. All three are templates.
class NoteThemeData : public Component {
public:
    Ref<SceneObject> tapArea, shortNote, longNote;

    void Describe(Fields& fields) override { fields(FIELD(tapArea))(FIELD(shortNote))(FIELD(longNote)); }
};
