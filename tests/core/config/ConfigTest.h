/*
 * Lets a test play several runs of the game against a simulated remote service. StartRun ends the
 * run before it, which saves the settings, then opens them from the same folder, so a later run
 * finds what an earlier one stored.
 */
#pragma once
#include "TestFolder.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "engine/EngineTest.h"
#include "engine/PerRun.h"
#include "engine/data/Settings.h"

// A game whose remote service says what the test wants, and which can be started again.
class ConfigTest : public EngineTest {
protected:
    ~ConfigTest() override {
        EndRun();
        Settings::Open("");
    }
    void EndRun() {
        // Gone at once, because a second RemoteConfig doesn't stay while the first one stands.
        if (RemoteConfig::ins) RemoteConfig::ins->object->DestroyNow();
        if (Result saved = Settings::Save(); !saved) ADD_FAILURE() << saved.error;
        ForgetRun();
    }
    void StartRun(std::map<std::string, std::string> values, bool isReady = true) {
        EndRun();
        Settings::Open(data / "settings");
        service->values = std::move(values);
        service->isReady = isReady;
        RemoteConfig::service = service;
        (new SceneObject("RemoteConfig", Scenes::KeptRoot()))->Add<RemoteConfig>();
    }

    TestFolder data;
    std::shared_ptr<SimulatedRemoteValues> service = std::make_shared<SimulatedRemoteValues>();
};
