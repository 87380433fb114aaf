#pragma once
#include "engine/Component.h"

class Character;

// The shadow of a singer, a copy right behind him. Of notes that are struck together he sings the longest and the shadow another
// one; it is seen only while it does, and goes when he goes.
class SubCharacter : public Component {
public:
    static SubCharacter* Make(Character& source);

    Ref<Character> source, character; // whose it is, and the copy that sings
    void CopyProperty();              // the source may have moved, or stand in another light

    void LateUpdate() override;
};
