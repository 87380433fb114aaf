#pragma once
#include <string>

enum class SoundKind : int { Background, Voice, SFX };

// Where the sounds of the content lie, by what they are for.
struct AudioKeys {
    static constexpr char BACKGROUND_FOLDER[] = "Audio/", VOICE_FOLDER[] = "Audio/", SFX_FOLDER[] = "Audio/";

    static std::string PathOf(SoundKind kind, const std::string& name) {
        constexpr const char* FOLDERS[] = {BACKGROUND_FOLDER, VOICE_FOLDER, SFX_FOLDER};
        return FOLDERS[int(kind)] + name;
    }
};
