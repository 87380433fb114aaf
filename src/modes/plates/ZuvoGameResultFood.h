#pragma once
#include "menus/result/ZuvoGameResult.h"

class Character;

// The result of a series of songs at the table: all plates that were eaten from are piled up beside the guest and counted.
class ZuvoGameResultFood : public ZuvoGameResult {
public:
    Ref<SceneObject> plate; // template of the plates, at the foot of the pile
    Ref<Character> guest;

    void Describe(Fields& fields) override;

protected:
    void SetupResult() override;
    Routine ShowResultRoutine() override;

private:
    Routine PileUp(int plates);
    Routine Write(std::string line);
};
