/*
 * Checks that source folders, called rooms, use nothing from rooms above them. ListedRooms takes
 * their order from a page, and FindFaults compares the depth of each file with the depth of what
 * it includes and declares. One test does this with the real sources, the other with a small set
 * whose faults are known; both hand over texts by path, so the same code serves them.
 */
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <regex>

namespace fs = std::filesystem;
using Sources = std::map<std::string, std::string>; // texts by their path in src/

// The rooms that the page lists, with the highest first.
static std::vector<std::string> ListedRooms(const std::string& page) {
    // An entry needs a line break before it, so one on the very first line of the page isn't
    // found.
    static const std::regex ENTRY("\n- `(\\w+)/`:");
    std::vector<std::string> rooms;
    for (std::sregex_iterator i(page.begin(), page.end(), ENTRY), end; i != end; ++i) rooms.push_back((*i)[1]);
    return rooms;
}

// Every place at which a room reaches into a higher one.
static std::vector<std::string> FindFaults(const std::string& page, const Sources& sources) {
    // Group 4 is the bare name and group 5 what follows it: a semicolon means a declaration,
    // anything else a definition. The end of the line counts as well, for types whose base or
    // brace stands on the next line.
    static const std::regex TYPE("\\b(class|struct)\\s+(\\[\\[\\w+\\]\\]\\s*)?(\\w+::)*(\\w+)\\s*(;|\\{|:|final\\b|$)");
    std::vector<std::string> rooms = ListedRooms(page), faults;
    // With menus, battle and engine listed, menus/Home.h has depth 1, engine/Ref.h has 3 and
    // main.cpp has 0. A greater number is a lower room.
    auto depthOf = [&rooms](const std::string& path) { // 0: no room, but what lies above all of them
        auto room = std::ranges::find(rooms, path.substr(0, path.find('/')));
        return room == rooms.end() ? 0 : int(room - rooms.begin()) + 1;
    };

    struct Declaration {
        std::string type, place;
        int depth;
    };

    std::vector<Declaration> declarations;
    std::map<std::string, int> definitions; // the depth of the lowest room that has a type of this name

    for (auto& [path, text] : sources) {
        int depth = depthOf(path), number = 0;
        if (depth == 0 && path.find('/') != path.npos) faults.push_back(path + " lies in no room of the list");
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);) {
            std::string place = path + ":" + std::to_string(++number);
            // Without a comment find gives npos, and the minimum keeps the whole line.
            line.resize(std::min(line.size(), line.find("//")));
            std::smatch found;
            if (line.starts_with("#include \"")) {
                std::string header = line.substr(10, line.rfind('"') - 10);
                // A path is first tried from the file's own folder: "../battle/Play.h" in
                // engine/Ref.cpp becomes battle/Play.h. Failing that it counts from src/, and
                // headers that aren't among the sources are passed over.
                std::string beside = (fs::path(path).parent_path() / header).lexically_normal();
                if (sources.contains(beside)) header = beside;
                if (sources.contains(header) && depthOf(header) < depth) faults.push_back(place + " includes " + header);
            } else if ((line.find("class ") != line.npos || line.find("struct ") != line.npos) &&
                       std::regex_search(line, found, TYPE)) {
                if (found[5] == ";")
                    declarations.push_back({found[4], place, depth});
                else
                    definitions[found[4]] = std::max(definitions[found[4]], depth);
            }
        }
    }
    // Waits until all files are read, since a definition may come in a later file than its
    // declaration. Types defined nowhere here, such as those of libraries, are skipped.
    for (auto& [type, place, depth] : declarations)
        if (definitions.contains(type) && definitions[type] < depth) faults.push_back(place + " declares " + type);
    return faults;
}

static std::string TextOf(const fs::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

TEST(Rooms, UseOnlyRoomsBelowThem) {
    fs::path folder = SOURCE_FOLDER;
    Sources sources;
    for (auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
            sources[entry.path().lexically_relative(folder)] = TextOf(entry.path());
    ASSERT_FALSE(sources.empty());
    for (auto& fault : FindFaults(TextOf(folder / "README.md"), sources)) ADD_FAILURE() << fault;
}

TEST(Rooms, IncludesAndDeclarationsThatGoUpAreFound) {
    const char* page = "# Rooms\n\n- `menus/`: every screen\n- `battle/`: one play\n- `engine/`: the scene engine\n";
    Sources sources{
        {"main.cpp", "#include \"menus/Home.h\"\n"},
        {"menus/Home.h", "#include \"battle/Play.h\"\nclass Home final : public Component {\nclass Play;\n"},
        {"menus/Layout.h", "struct Layout {"},
        {"battle/Play.h",
         "#pragma once\n#include \"engine/Ref.h\" // not menus/Home.h\nclass Play\n    : public Component {\n// class Home;\n"},
        {"battle/Play.cpp", "#include \"battle/Play.h\"\n#include \"menus/Home.h\"\n"},
        {"engine/Ref.h", "class SDL_Window;\nclass Home; // the first screen\n  friend struct Play;\nstruct Layout;\n"},
        {"engine/Ref.cpp", "struct Ref::Layout {\n#include \"../battle/Play.h\"\n"},
        {"shop/Shop.h", ""},
    };
    // Faults of includes and rooms come first, in the order of the paths, and those of
    // declarations after them.
    EXPECT_EQ(FindFaults(page, sources),
              (std::vector<std::string>{"battle/Play.cpp:2 includes menus/Home.h", "engine/Ref.cpp:2 includes battle/Play.h",
                                        "shop/Shop.h lies in no room of the list", "engine/Ref.h:2 declares Home",
                                        "engine/Ref.h:3 declares Play"}));
}
