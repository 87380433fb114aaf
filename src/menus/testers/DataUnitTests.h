#pragma once
#include "engine/Component.h"

class Text;

// Each of these classes checks the content when it starts, and logs what is missing.

class CharacterDataUnitTest : public Component { // every singer who can be chosen has all parts
public:
    void Start() override;
    static void CheckCharacter(const SceneObject& character);
};

class SongDataUnitTest : public Component { // every song has a stage and a chart
public:
    void Start() override;
};

class PrizeDataUnitTest : public Component { // everything can be unlocked in some way
public:
    void Start() override;
};

class MapDataUnitTest : public Component { // every stage has the music of its song
public:
    void Start() override;
};

class DataUnitTestResult : public Component { // shows what the checks have found
public:
    Ref<Text> txtResult;

    void Describe(Fields& fields) override { fields(FIELD(txtResult)); }
    void Start() override;
};
