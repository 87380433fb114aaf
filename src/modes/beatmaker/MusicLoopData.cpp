#include "modes/beatmaker/MusicLoopData.h"
#include "engine/data/RecordAsset.h"
#include "engine/sound/AudioClip.h"

void AnimationData::Describe(Fields& fields) { fields(FIELD(animationName))(FIELD(time)); }
void MusicLoopData::Describe(Fields& fields) { fields(FIELD(animationDatas)); }

// The record and the sound have the same path, but for the ending.
static std::shared_ptr<const void> ReadLoops(const std::string& path, std::string& error) {
    auto data = RecordAt<MusicLoopData>(path, error);
    if (data) data->musicLoops = Resources::Load<AudioClip>(path);
    return data;
}

ASSET(MusicLoopData, ReadLoops);
