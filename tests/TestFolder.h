#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

// A folder of a test's own, which goes with it.
struct TestFolder {
    std::string path = (std::filesystem::temp_directory_path() / "zuvo-XXXXXX").string();

    TestFolder() {
        if (!mkdtemp(path.data())) std::abort();
    }
    ~TestFolder() { std::filesystem::remove_all(path); }
    TestFolder(const TestFolder&) = delete;
    std::string operator/(const std::string& name) const { return path + "/" + name; }
};
