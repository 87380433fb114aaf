#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace bake {

// What is baked as a whole: a file, or a folder's drawings, which share an atlas. A catalogue of songs needs the scores, too, and
// a web page the scripts beside it.
struct Work {
    struct Source {
        std::filesystem::path path, file; // path in the content, and the file in the assets
    };
    std::string name; // path of the file or folder in the assets
    std::vector<Source> sources;
    std::size_t stamp = 0;        // differs if any source or the baker has changed
    std::filesystem::path folder; // receives the results, under their paths in the content
    std::vector<std::string> errors;

    bool IsAtlas() const { return sources[0].file.extension() == ".svg"; }
    // The atlas's path in the content. AtlasPath() + ".json" lists {"pages", "sprites"} as sprites.json does.
    std::string AtlasPath() const { return "pages/" + name; }
};

void Make(const std::vector<Work*>& due); // does all that is due, on all processors at once

std::string ReadText(const std::filesystem::path& file);
void WriteText(const std::filesystem::path& file, const std::string& text); // creates missing folders

} // namespace bake
