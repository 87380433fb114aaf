#include "stage/cosmetics/CharacterResource.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Settings.h"

bool CharacterResource::IsResourceAvailable() const { return Resources::Exists(Join(templateFolder, "/", id, ".json")); }
RoutineOf<SceneObject*> CharacterResource::LoadResourceRoutine() {
    if (!IsResourceAvailable()) co_return nullptr;
    std::string path = Join(templateFolder, "/", id);
    auto parts = Resources::PrepareTemplate(path);
    co_yield parts;
    co_return Resources::Template(path);
}

static std::string VoiceKey(const std::string& id) { return "CharacterVoice" + id; }
bool CharacterResource::IsVoiceEnabled() const { return Settings::GetInt(VoiceKey(id), 1) > 0; }
void CharacterResource::SetVoiceEnabled(bool isOn) const { Settings::SetInt(VoiceKey(id), isOn); }
