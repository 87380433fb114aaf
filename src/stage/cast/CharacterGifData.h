#pragma once
#include "engine/Fields.h"
#include "engine/data/Result.h"
#include <optional>

// Stands in records for what others once kept there: it is skipped, and written as an empty list.
struct EmptyList {};
template <> struct Kind<EmptyList> {
    static void Read(EmptyList&, Value, FieldReader&) {}
    static void Write(const EmptyList&, NewValue to) { to.SetList(); }
};

// One thing that a singer made of GIFs can do.
struct GifAnimation {
    std::string name;               // "Idle", "Sing0" and whatever else a Character sets off
    std::string url = {};           // of the GIF on the web, or its path in the content; empty: it can't do this
    float speed = 1;                // idling goes by the beat instead
    float scale = 1;                // against its other animations
    float xOffset = 0, yOffset = 0; // stage units
    EmptyList bytes = {}, sprites = {};

    void Describe(Fields& fields);
};

// What singers are made of lies on the web, or in the content under its path.
namespace GifAddress {
bool IsOnWeb(const std::string& address);
std::string FileOf(const std::string& address); // of the data folder, which keeps what the web has
bool IsKept(const std::string& address);        // it is there, and still good
} // namespace GifAddress

// A singer made of GIF animations, as players write and exchange them. Numbers that are 0, and lists of another length than
// theirs, leave it to the game.
struct CharacterGifData {
    std::string id; // also the name of its file
    std::vector<GifAnimation> animations = {};
    std::vector<float> footPosition = {};                       // x and y of what stands on the ground
    std::string health_icon_url = {}, health_icon_die_url = {}; // the first may have up to three faces side by side
    bool is_boyfriend = false;                                  // is drawn to stand on the player's side
    std::vector<int> healthbar_colors = {}, miss_colors = {};   // red, green and blue, 0 to 255
    std::vector<float> camera_position = {};                    // x and y of what the camera looks at
    float sing_duration = 0, scale = 0, speed = 1;
    int danceEveryNumBeats = 2;

    void Describe(Fields& fields);
    bool isGFOnly() const; // it can't sing, only stand by

    std::string ToJson() const;
    Result Save() const;
    static std::optional<CharacterGifData> Load(const std::string& id); // none: there's no such file, or it is broken
    static bool IsId(const std::string& text);                          // it can name a file, and stand in a list of ids

    bool IsResourceAvailable() const; // it can stand on a stage without a download
    void DeleteDownloadedFiles() const;
};
