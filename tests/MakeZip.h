#pragma once
#include "TestFolder.h"
#include "engine/data/Files.h"
#include <gtest/gtest.h>
#include <vector>
#include <zip.h>

// The bytes of a zip with these names and contents. No name is too odd for it.
inline std::string MakeZip(const std::vector<std::pair<std::string, std::string>>& files) {
    TestFolder folder;
    std::string path = folder / "zip", bytes;
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    for (auto& [name, text] : files)
        zip_file_add(zip, name.c_str(), zip_source_buffer(zip, text.data(), text.size(), 0), ZIP_FL_ENC_UTF_8);
    EXPECT_EQ(zip_close(zip), 0);
    EXPECT_TRUE(Files::ReadWhole(path, bytes));
    return bytes;
}
