#pragma once
#include "core/GameMode.h"
#include "engine/Component.h"

class InputField;

// The panel with shortcuts through a battle, for testers: each button runs a command of the console. Only in debug mode.
class InGameDebugController : public Component {
public:
    struct ModeButton { // plays the song in another mode, once that has a scene
        GameMode mode = GameMode::FreePlay;
        Ref<SceneObject> button;

        void Describe(Fields& fields) { fields(FIELD(mode))(FIELD(button)); }
    };
    Ref<InputField> inputFieldNextGameIndex; // a song's place in the list
    std::vector<ModeButton> modeButtons;

    void Describe(Fields& fields) override;
    void Start() override;
    void Do(std::string command);
    void DebugNextGame();
};
