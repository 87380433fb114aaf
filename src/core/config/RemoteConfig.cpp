/*
 * Looks up configuration keys in several sources and copies the results into GameConfig. Wake
 * loads at once from what is available, so the game needn't wait for the service; Update loads
 * again when the service is ready. Both raise onRemoteConfigLoad only after LoadNewConfig, so
 * listeners find GameConfig already filled. Overrides are asked at each lookup and therefore
 * outlast both loads.
 */
#include "core/config/RemoteConfig.h"
#include "core/config/ConfigText.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteFeatureSwitch.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/Scenes.h"
#include "engine/data/Settings.h"
#include "engine/platform/Device.h"
#include <algorithm>

COMPONENT(RemoteConfig, Component);

static const std::string MULTI_CONFIG = "MULTI_CONFIG", LATENCY_BY_DEVICE = "ADJLATIMED",
                         BLUETOOTH_LATENCY_BY_DEVICE = "ADJLABTIMED";
static constexpr std::size_t MAX_KEY = 12; // characters; the service refuses longer keys

// Parsed once per load rather than at each lookup. A new text for MULTI_CONFIG therefore takes
// effect at the next LoadNewConfig.
static Document multiConfig = PerRun(multiConfig); // the value of MULTI_CONFIG at the last LoadNewConfig

static Document ReadObject(const std::string& key) {
    std::string error; // a text that isn't JSON counts as an empty object
    return Document::Parse(RemoteConfig::GetRemoteString(key), error);
}

static std::string TextOf(Value value) { return value.IsText() ? value.Text() : value.Source(); }

// ---- single values
std::string RemoteConfig::GetRemoteString(const std::string& key, const std::string& otherwise) {
    // This only logs; the lookup goes on with the long key. 12 characters still pass, 13 don't.
    if (key.size() > MAX_KEY) LogError("ERROR : KEY IS NOT ALLOW THAN 12: ", key);
    // Returns before Settings is touched, so an override is never stored for the next run.
    if (auto given = overrides.find(key); given != overrides.end()) return given->second;
    std::string value = Settings::GetText(key, otherwise);
    // Until the service is ready, the stored value counts. Afterwards a value it sends is stored,
    // and a key it doesn't send loses its stored value, unless LOAD_LAST_REMOTE_CONFIG_FROM_MEMORY
    // is 1 or more.
    if (IsRemoteConfigsReady()) {
        if (auto sent = service->RemoteValueAsText(key)) {
            value = *sent;
            Settings::SetText(key, value);
        } else if (GameConfig::LOAD_LAST_REMOTE_CONFIG_FROM_MEMORY < 1) {
            value = otherwise;
            Settings::Delete(key);
        }
    }
    // MULTI_CONFIG isn't looked up in itself, or an entry of that name could replace the whole
    // object. This step follows the storing, so Settings keeps the service's value and not the one
    // from multiConfig.
    Value multi = key == MULTI_CONFIG ? Value() : multiConfig.Root()[key.c_str()];
    return multi ? TextOf(multi) : value;
}

int RemoteConfig::GetRemoteInt(const std::string& key, int value) {
    // No default is passed on: a key without a value gives an empty text, which ConfigText
    // refuses, and so `value` keeps what the caller gave.
    ConfigText::Read(GetRemoteString(key), value);
    return value;
}

float RemoteConfig::GetRemoteFloat(const std::string& key, float value) {
    if (ConfigText::Read(GetRemoteString(key), value)) LogInfo(key, " = ", value);
    return value;
}

// ---- values of GameConfig
using Field = GameConfig::Field;

// Calls `call` with the variable in its real type. The type must match the one behind the void
// pointer, as it does in GameConfig::Fields. `call` must return the same type for all kinds, since
// the return type is deduced from every branch.
template <class Call> static auto WithValue(const Field& field, Call call) {
    switch (field.type) {
    case Field::FLAG: return call(*static_cast<bool*>(field.value));
    case Field::INT: return call(*static_cast<int*>(field.value));
    case Field::FLOAT: return call(*static_cast<float*>(field.value));
    case Field::TEXT: return call(*static_cast<std::string*>(field.value));
    case Field::COLOUR: return call(*static_cast<Colour*>(field.value));
    case Field::NUMBERS: break;
    }
    return call(*static_cast<std::vector<float>*>(field.value));
}

static void Load(const std::string& key, auto& value) { ConfigText::Read(RemoteConfig::GetRemoteString(key), value); }
static void Load(const std::string& key, float& value) { value = RemoteConfig::GetRemoteFloat(key, value); }
// ConfigText accepts any text as a string, even an empty one. The present value goes in as the
// default, or else a key without a value would clear it.
static void Load(const std::string& key, std::string& value) { value = RemoteConfig::GetRemoteString(key, value); }

// The table maps device models to milliseconds. A model that isn't in it leaves the latency alone;
// an entry that can't be read as a number sets it to 0.
static void LoadForThisDevice(const std::string& key, float& milliseconds) {
    Document table = ReadObject(key);
    Value own = table.Root()[Device::Model().c_str()];
    if (own && !ConfigText::Read(TextOf(own), milliseconds)) milliseconds = 0;
}

void RemoteConfig::LoadNewConfig() {
    // This comes first because GetRemoteString consults multiConfig for all the keys that follow.
    multiConfig = ReadObject(MULTI_CONFIG);
    // Fields without a key are skipped. Where no source has a value for a key, the variable keeps
    // its present one.
    for (auto& field : GameConfig::Fields())
        if (!field.key.empty()) WithValue(field, [&](auto& value) { Load(field.key, value); });
    // The device tables come after the fields, so an entry for this model replaces whatever the
    // fields have set.
    LoadForThisDevice(LATENCY_BY_DEVICE, GameConfig::DEFAULT_LATENCY_TIME);
    LoadForThisDevice(BLUETOOTH_LATENCY_BY_DEVICE, GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME);
}

static const Field* FindByNameOrKey(const std::string& name) {
    if (const Field* field = GameConfig::Find(name)) return field;
    auto& fields = GameConfig::Fields();
    auto found = std::ranges::find(fields, name, &Field::key);
    return found == fields.end() ? nullptr : &*found;
}

static bool IsKeyOutsideOfGameConfig(const std::string& name) {
    return name == MULTI_CONFIG || name == LATENCY_BY_DEVICE || name == BLUETOOTH_LATENCY_BY_DEVICE || IsFeatureSwitchKey(name);
}

std::optional<std::string> RemoteConfig::SetUntilLoad(const std::string& name, const std::string& text,
                                                      const std::string& source) {
    const Field* field = FindByNameOrKey(name);
    // There is no variable to set for these keys. Returning the name lets Override keep the text,
    // which is not checked here, where GetRemoteString finds it.
    if (!field && IsKeyOutsideOfGameConfig(name)) return name;
    if (!field) {
        LogError(source, "the configuration has no value \"", name, "\"");
        return std::nullopt;
    }
    if (!WithValue(*field, [&](auto& value) { return ConfigText::Read(text, value); })) {
        LogError(source, "the configuration's ", name, " can't be \"", text, "\"");
        return std::nullopt;
    }
    return field->key;
}

void RemoteConfig::Override(const std::string& name, const std::string& text) {
    std::optional<std::string> key = SetUntilLoad(name, text);
    // With an entry in `overrides`, later loads arrive at the same value again. A field without a
    // key needs none, since LoadNewConfig skips it and what SetUntilLoad has set stays.
    if (key && !key->empty()) overrides[*key] = text;
}

// ---- when it loads
void RemoteConfig::Wake() {
    if (ins) return object->Destroy(); // a scene has brought a second RemoteConfig
    ins = this;
    Scenes::Keep(object);
    LoadNewConfig();
    onRemoteConfigLoad.Raise();
}

void RemoteConfig::Update() {
    if (isLoad || !IsRemoteConfigsReady()) return;
    // Set before the event is raised, so the service's values are loaded here only once per run.
    isLoad = true;
    LoadNewConfig();
    onRemoteConfigLoad.Raise();
}
