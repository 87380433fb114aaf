#pragma once
#include "core/GameMode.h"
#include "engine/Component.h"

class InputField;

// The panel with shortcuts through a battle, for testers: each button runs a command of the console. Only shown in debug mode.
class InGameDebugController : public Component {
public:
    struct ModeButton { // plays the song in another mode; hidden if that mode has no scene
        GameMode mode = GameMode::FreePlay;
        Ref<SceneObject> button;

        void Describe(Fields& fields) { fields(FIELD(mode))(FIELD(button)); }
    };
    Ref<InputField> inputFieldNextGameIndex; // index of the song to which DebugNextGame leads
    std::vector<ModeButton> modeButtons;

    void Describe(Fields& fields) override;
    void Start() override;
    void Do(std::string command);
    void DebugNextGame();
};
