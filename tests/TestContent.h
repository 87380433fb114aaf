#pragma once
#include "TestFolder.h"
#include "core/text/TextTranslator.h"
#include <fstream>
#include <gtest/gtest.h>
#include <string_view>

// The game's content, with files of a test's own in place of some of it.
class TestContent : public TestFolder {
public:
    // Songs that makers have added to the catalogue are there, or only those that tests know. Beatmaps never are: they lack much.
    enum Songs : int { OURS, KNOWN };
    explicit TestContent(Songs songs = OURS) {
        LinkAll(std::filesystem::absolute(CONTENT_FOLDER), path);
        Write("SongData.json", Catalogue(songs));
        TextTranslator::onUnknownText = [](const std::string& text) {
            ADD_FAILURE() << "the player reads \"" << text << "\", which assets/core/TextTranslator.json doesn't have";
        };
    }
    ~TestContent() { TextTranslator::onUnknownText = nullptr; }
    void Write(const std::string& file, std::string_view text) {
        std::filesystem::path place = path;
        for (auto& part : std::filesystem::path(file).parent_path()) {
            place /= part;
            if (std::filesystem::is_symlink(place)) {
                auto own = std::filesystem::read_symlink(place);
                std::filesystem::remove(place);
                LinkAll(own, place);
            }
            std::filesystem::create_directory(place);
        }
        std::filesystem::remove(*this / file); // the link, not what it leads to
        std::ofstream(*this / file) << text;
    }

private:
    static std::string Catalogue(Songs songs);
    static void LinkAll(const std::filesystem::path& from, const std::filesystem::path& to) {
        std::filesystem::create_directory(to);
        for (auto& entry : std::filesystem::directory_iterator(from))
            std::filesystem::create_symlink(entry.path(), to / entry.path().filename());
    }
};
