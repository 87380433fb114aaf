#pragma once
#include "menus/result/ZuvoGameResult.h"

class Character;

// The end of a run of plates: all that was eaten from is piled up beside the guest, and counted.
class ZuvoGameResultFood : public ZuvoGameResult {
public:
    Ref<SceneObject> plate; // a template, which lies where the pile stands
    Ref<Character> guest;

    void Describe(Fields& fields) override;

protected:
    void SetupResult() override;
    Routine ShowResultRoutine() override;

private:
    Routine PileUp(int plates);
    Routine Write(std::string line);
};
