#pragma once
#include "engine/Fields.h"
#include "engine/data/Result.h"
#include <optional>

// A field of exchanged records that the game doesn't use: skipped when read, and written as an empty list.
struct EmptyList {};
template <> struct FieldKind<EmptyList> {
    static void Read(EmptyList&, Value, FieldReader&) {}
    static void Write(const EmptyList&, NewValue to) { to.SetList(); }
};

// One animation of a singer made of GIFs.
struct GifAnimation {
    std::string name;               // "Idle", "Sing0", or any other trigger that a Character sets
    std::string url = {};           // the GIF's web address, or its path in the content; empty: the singer can't do this
    float speed = 1;                // factor for the GIF's own speed; idling goes by the beat instead
    float scale = 1;                // size compared with the singer's other animations
    float xOffset = 0, yOffset = 0; // stage units
    EmptyList bytes = {}, sprites = {};

    void Describe(Fields& fields);
};

// The address of a singer's picture: a web address, or a path in the content.
namespace GifAddress {
bool IsOnWeb(const std::string& address);
std::string FileOf(const std::string& address); // where the data folder keeps the download from this address
bool IsKept(const std::string& address);        // the download is there, and not too old
} // namespace GifAddress

// A singer made of GIF animations, as players write and exchange them. Where a number is 0, or a list has the wrong length, the
// game chooses a value.
struct CharacterGifData {
    std::string id; // also the name of the singer's file
    std::vector<GifAnimation> animations = {};
    std::vector<float> footPosition = {};                       // x and y of the point that stands on the ground
    std::string health_icon_url = {}, health_icon_die_url = {}; // health_icon_url may have up to three faces side by side
    bool is_boyfriend = false;                                  // drawn to stand on the player's side
    std::vector<int> healthbar_colors = {}, miss_colors = {};   // red, green and blue, 0 to 255
    std::vector<float> camera_position = {};                    // x and y of the point at which the camera looks
    float sing_duration = 0;                                    // like Character::singDuration
    float scale = 0;                                            // like Character::characterSelectionScale
    float speed = 1;                                            // factor for the speed of all GIFs
    int danceEveryNumBeats = 2;

    void Describe(Fields& fields);
    bool isGFOnly() const; // the singer can't sing, only be a companion

    std::string ToJson() const;
    Result Save() const;
    static std::optional<CharacterGifData> Load(const std::string& id); // none: the file is missing or broken
    static bool IsId(const std::string& text);                          // the text can name a file, and stand in a list of ids

    bool IsResourceAvailable() const; // the singer can stand on a stage without a download
    void DeleteDownloadedFiles() const;
};
