#pragma once
#include "engine/Component.h"

class Character;

// The shadow of a singer: a copy right behind the original. Of notes that are struck together the singer sings the longest, and
// the shadow another one. The shadow is only visible while it sings, and goes when the singer goes.
class SubCharacter : public Component {
public:
    static SubCharacter* Make(Character& source);

    Ref<Character> source, character; // the original singer; the copy that sings
    void CopyProperty();              // takes the source's present place and tint

    void LateUpdate() override;
};
