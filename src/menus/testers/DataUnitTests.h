#pragma once
#include "engine/Component.h"

class Text;

// These look through the content when they start, and log what is missing in it.

class CharacterDataUnitTest : public Component { // that each singer who can be chosen has his parts
public:
    void Start() override;
    static void CheckCharacter(const SceneObject& character);
};

class SongDataUnitTest : public Component { // that each song has its stage and its chart
public:
    void Start() override;
};

class PrizeDataUnitTest : public Component { // that each thing can be had somehow
public:
    void Start() override;
};

class MapDataUnitTest : public Component { // that each stage has the music of its song
public:
    void Start() override;
};

class DataUnitTestResult : public Component { // shows what they have found, or that nothing is missing
public:
    Ref<Text> txtResult;

    void Describe(Fields& fields) override { fields(FIELD(txtResult)); }
    void Start() override;
};
