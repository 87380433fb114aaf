#pragma once
#include <string>

// A conversation on the stage. It comes up when its text is loaded, and hides when all has been said.
class IStageDialog {
public:
    virtual ~IStageDialog() = default;
    virtual void Load(const std::string& path) = 0;
};
