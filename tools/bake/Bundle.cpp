#include "bake/Bundle.h"
#include "bake/Baker.h"
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <zip.h>

namespace fs = std::filesystem;

namespace bake {

// The game has the fonts already, and the lists of single atlases serve the baker alone.
static bool BelongsToBundle(const std::string& file) {
    return !file.starts_with('.') && !file.starts_with("fonts/") && !(file.starts_with("pages/") && file.ends_with(".json"));
}

void Pack(const std::string& content, const std::string& file) {
    auto check = [&file](bool isGood, const char* why) {
        if (!isGood) throw std::runtime_error(file + " can't be written: " + why);
    };
    int error = 0;
    zip_t* zip = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    check(zip, "its folder is missing, or can't be written to");
    for (auto& entry : fs::recursive_directory_iterator(content)) {
        std::string name = entry.path().lexically_relative(content);
        if (!entry.is_regular_file() || !BelongsToBundle(name)) continue;
        zip_source_t* source = zip_source_file(zip, entry.path().c_str(), 0, 0);
        check(source && zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) >= 0, zip_strerror(zip));
    }
    check(zip_close(zip) == 0, zip_strerror(zip));
}

Report BakeBundle(const std::string& assets, const std::string& file) {
    std::string content = fs::temp_directory_path() / "zuvo-bundle-XXXXXX";
    if (!mkdtemp(content.data())) throw std::runtime_error(content + " can't be made");
    Report report = Bake(assets, content);
    if (report.errors.empty()) Pack(content, file);
    fs::remove_all(content);
    return report;
}

} // namespace bake
