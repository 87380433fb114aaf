#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace bake {

// What is up to date or made anew as a whole: a file, or the drawings of one folder, which share an atlas. A catalogue of songs
// also has their scores, since it depends on what is sung in them, and a page of the web the scripts beside it.
struct Work {
    struct Source {
        std::filesystem::path path, file; // in the content, and where it is read
    };
    std::string name; // of the file or folder in the assets
    std::vector<Source> sources;
    std::size_t stamp = 0;        // changes with every source and with the baker
    std::filesystem::path folder; // takes what is made, with its path in the content
    std::vector<std::string> errors;

    bool IsAtlas() const { return sources[0].file.extension() == ".svg"; }
    std::string AtlasPath() const { return "pages/" + name; } // + ".json": {"pages", "sprites"} as the game's list has them
};

void Make(const std::vector<Work*>& due); // side by side on all cores

std::string ReadText(const std::filesystem::path& file);
void WriteText(const std::filesystem::path& file, const std::string& text); // and the folders above it

} // namespace bake
