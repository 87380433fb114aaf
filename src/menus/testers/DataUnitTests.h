#pragma once
#include "engine/Component.h"

class Text;

// Each of these classes checks the content when it starts, and logs what is missing.

class CharacterDataUnitTest : public Component { // checks that every singer who can be chosen has all parts
public:
    void Start() override;
    static void CheckCharacter(const SceneObject& character);
};

class SongDataUnitTest : public Component { // checks that every song has a stage and a chart
public:
    void Start() override;
};

class PrizeDataUnitTest : public Component { // checks that everything can be unlocked in some way
public:
    void Start() override;
};

class MapDataUnitTest : public Component { // checks that every stage has the music of its song
public:
    void Start() override;
};

class DataUnitTestResult : public Component { // shows what the checks of this scene have found
public:
    Ref<Text> txtResult;

    void Describe(Fields& fields) override { fields(FIELD(txtResult)); }
    void Start() override;
};
