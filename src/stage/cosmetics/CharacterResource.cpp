#include "stage/cosmetics/CharacterResource.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Settings.h"

std::string CharacterResource::Template() const { return Join(templateFolder, "/", id); }
bool CharacterResource::IsResourceAvailable() const { return Resources::Exists(Template() + ".json"); }
RoutineOf<bool> CharacterResource::Download() { co_return false; }

static std::string VoiceKey(const std::string& id) { return "CharacterVoice" + id; }
bool CharacterResource::IsVoiceEnabled() const { return Settings::GetInt(VoiceKey(id), 1) > 0; }
void CharacterResource::SetVoiceEnabled(bool isOn) const { Settings::SetInt(VoiceKey(id), isOn); }
