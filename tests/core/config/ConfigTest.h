#pragma once
#include "TestFolder.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "engine/EngineTest.h"
#include "engine/data/Settings.h"

// A game whose remote service says what the test wants, and which can be started again.
class ConfigTest : public EngineTest {
protected:
    ConfigTest() { RemoteConfig::service = service; }
    ~ConfigTest() override {
        EndRun();
        RemoteConfig::service = nullptr;
        Settings::Open("");
    }
    void EndRun() {
        if (RemoteConfig::ins) RemoteConfig::ins->object->DestroyNow();
        if (Result saved = Settings::Save(); !saved) ADD_FAILURE() << saved.error;
        RemoteConfig::overrides.clear();
        GameConfig::Reset();
    }
    void StartRun(std::map<std::string, std::string> values, bool isReady = true) {
        EndRun();
        Settings::Open(data / "settings");
        service->values = std::move(values);
        service->isReady = isReady;
        (new SceneObject("RemoteConfig", Scenes::KeptRoot()))->Add<RemoteConfig>();
    }

    TestFolder data;
    std::shared_ptr<SimulatedRemoteValues> service = std::make_shared<SimulatedRemoteValues>();
};
