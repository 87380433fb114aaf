/*
 * Brings the content folder in line with the assets folder and makes again only what is out of
 * date. List groups asset files into works, Run compares their stamps with the saved state, and
 * Renew has the due ones made in a folder for unfinished files, moves the results into place,
 * joins the sprite lists and deletes files that no work owns. These steps share `works`, `state`,
 * `owners` and `report`, so their order matters: stamps must be complete before they are compared,
 * and results published before they are claimed. A Baker serves for one run, since Run gives its
 * report away.
 */
#include "bake/Baker.h"
#include "bake/Work.h"
#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace fs = std::filesystem;
using Json = nlohmann::json;

namespace bake {
namespace {

// In the content folder: the list of what is up to date, the game's list of sprites, and a folder for unfinished files.
constexpr const char *STATE = ".baked.json", *SPRITES = "sprites.json", *UNFINISHED = ".unfinished";

// The left path becomes the work's name and its source's path, the right one is the file itself.
// If that file is missing, there is an error and no work, so a font that was baked earlier counts
// as gone.
constexpr const char* FONTS[][2] = { // paths of Debian's packages fonts-noto-core and fonts-noto-cjk
    {"fonts/bold.ttf", "/usr/share/fonts/truetype/noto/NotoSans-Bold.ttf"},
    {"fonts/regular.ttf", "/usr/share/fonts/truetype/noto/NotoSans-Regular.ttf"},
    {"fonts/bold-cjk.ttc", "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"},
    {"fonts/regular-cjk.ttc", "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc"},
    {"fonts/bold-arabic.ttf", "/usr/share/fonts/truetype/noto/NotoSansArabic-Bold.ttf"},
    {"fonts/regular-arabic.ttf", "/usr/share/fonts/truetype/noto/NotoSansArabic-Regular.ttf"},
    {"fonts/bold-devanagari.ttf", "/usr/share/fonts/truetype/noto/NotoSansDevanagari-Bold.ttf"},
    {"fonts/regular-devanagari.ttf", "/usr/share/fonts/truetype/noto/NotoSansDevanagari-Regular.ttf"},
    {"fonts/bold-hebrew.ttf", "/usr/share/fonts/truetype/noto/NotoSansHebrew-Bold.ttf"},
    {"fonts/regular-hebrew.ttf", "/usr/share/fonts/truetype/noto/NotoSansHebrew-Regular.ttf"},
    {"fonts/bold-thai.ttf", "/usr/share/fonts/truetype/noto/NotoSansThai-Bold.ttf"},
    {"fonts/regular-thai.ttf", "/usr/share/fonts/truetype/noto/NotoSansThai-Regular.ttf"},
    {"fonts/symbols.ttf", "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf"}};

// Chains the stamp so far with the file's path, size and time of change, so that one number covers
// several files in their order. The contents aren't read: a file that was merely touched counts as
// changed. Throws if the file doesn't exist.
std::size_t Stamp(std::size_t before, const fs::path& file) {
    return std::hash<std::string>()(std::to_string(before) + " " + file.string() + " " + std::to_string(fs::file_size(file)) +
                                    " " + std::to_string(fs::last_write_time(file).time_since_epoch().count()));
}

class Baker {
public:
    Baker(fs::path assets, fs::path content) : assets(std::move(assets)), content(std::move(content)) {}

    // A work is due if its stamp or its files don't match the state, and gone if only the state
    // still knows it. If there is neither, Renew is skipped, but errors found by List are still
    // returned.
    Report Run() {
        List();
        OpenState();
        // The pointers stay valid, because a std::map doesn't move its elements when others are
        // added.
        std::vector<Work*> due;
        for (auto& [name, work] : works)
            if (!IsUpToDate(work)) due.push_back(&work);
        std::vector<std::string> gone;
        for (auto& [name, done] : state.items())
            if (!works.contains(name)) gone.push_back(name);
        if (!due.empty() || !gone.empty()) Renew(due, gone);
        return std::move(report);
    }

private:
    // Later loops attach further sources to works of the first one. The page or catalogue itself
    // has to be added first, since sources[0] stands for it, and since the order of sources goes
    // into the stamp.
    void List() {
        std::map<std::string, fs::path> files; // sorted, for the same result each time
        for (auto& entry : fs::recursive_directory_iterator(assets))
            if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
                files[entry.path().lexically_relative(assets)] = entry.path();
        std::map<std::string, fs::path> paths;
        for (auto& [name, file] : files) {
            // For example, "ui/icons/a.svg" belongs to the work "ui/icons", together with the
            // other drawings in that folder. A file that isn't an SVG is a work of its own under
            // its full name.
            std::size_t room = name.find('/');
            // Skips files about the assets themselves, and scripts, which are copied into pages.
            if (room == name.npos || file.extension() == ".js") continue;
            // The path lacks the first folder, so "a/x/1.png" and "b/x/1.png" collide as
            // "x/1.png". The first in sorted order is kept; the other is reported and left out.
            auto [first, isNew] = paths.emplace(name.substr(room + 1), file);
            if (!isNew)
                report.errors.push_back(file.string() + ": this path exists already, as " + first->second.string());
            else
                Add(file.extension() == ".svg" ? fs::path(name).parent_path().string() : name, {first->first, file});
        }
        // Makes the catalogue depend on the scores, so that it is baked again when one of them is
        // changed, added or removed.
        for (auto& [name, file] : files)
            if (auto catalogue = works.find("songs/SongData.json");
                catalogue != works.end() && file.extension() == ".score" && file.parent_path().filename() == "MusicData")
                Add(catalogue->first, {name, file});
        // Takes scripts right beside the page, not those in folders below. Add finds an existing
        // work here, so `works` doesn't grow during the loop.
        for (auto& [name, work] : works)
            if (name.ends_with(".html"))
                for (auto& [script, file] : files)
                    if (file.extension() == ".js" && file.parent_path() == work.sources[0].file.parent_path())
                        Add(name, {script, file});
        for (auto [path, file] : FONTS)
            if (fs::exists(file))
                Add(path, {path, file});
            else
                report.errors.push_back(std::string(file) + " is missing: packages.txt names the package that has it");
    }

    // The first source continues the baker's own stamp, so a rebuilt baker makes all works due.
    void Add(const std::string& name, Work::Source source) {
        Work& work = works[name];
        work.name = name;
        work.stamp = Stamp(work.sources.empty() ? baker : work.stamp, source.file);
        work.sources.push_back(std::move(source));
    }

    // Unfinished files go first, so that a folder where a run stopped before saving its first
    // state counts as empty. A state that can't be parsed is replaced by an empty one, which makes
    // all works due.
    void OpenState() {
        fs::remove_all(content / UNFINISHED);
        if (fs::exists(content / STATE))
            state = Json::parse(ReadText(content / STATE), nullptr, false);
        else if (fs::exists(content) && !fs::is_empty(content))
            throw std::runtime_error(content.string() +
                                     ": expected a new folder or one with baked content: anything else in it is deleted");
        if (!state.is_object()) state = Json::object();
    }

    // Renaming replaces the old file in one step, so a run that stops while writing leaves the old
    // one whole.
    void Save(const char* name, const Json& json) {
        WriteText(content / UNFINISHED / name, json.dump());
        fs::rename(content / UNFINISHED / name, content / name);
    }

    // The files are looked up too, so that one deleted by hand from the content folder is made
    // again.
    bool IsUpToDate(const Work& work) const {
        auto done = state.find(work.name);
        if (done == state.end() || done->at("stamp") != work.stamp) return false;
        const Json& files = done->at("files");
        return std::all_of(files.begin(), files.end(),
                           [&](const Json& file) { return fs::exists(content / file.get<std::string>()); });
    }

    // Removes all due work from the saved state until it is finished, in case this run is interrupted.
    void Renew(const std::vector<Work*>& due, const std::vector<std::string>& gone) {
        for (auto& name : gone) state.erase(name);
        for (Work* work : due) {
            state.erase(work->name);
            work->folder = content / UNFINISHED / std::to_string(work->stamp);
        }
        Save(STATE, state);
        Make(due);
        // The old files of a work that isn't published are no longer in the state, so
        // RemoveStrangers deletes them.
        for (Work* work : due)
            if (work->errors.empty() || work->IsAtlas()) Publish(*work); // an atlas is usable without its broken drawings
        // Both calls can add errors about things made twice, so the lists of results and the final
        // state have to come after them.
        ListSprites();
        RemoveStrangers();
        for (Work* work : due)
            if (work->errors.empty()) report.baked.push_back(work->name);
        for (auto& name : gone) report.baked.push_back(name + " (gone)");
        for (auto& [name, work] : works) {
            if (!work.errors.empty()) state.erase(name); // so that the next run reports the errors again
            report.errors.insert(report.errors.end(), work.errors.begin(), work.errors.end());
        }
        std::sort(report.errors.begin(), report.errors.end());
        Save(STATE, state);
        fs::remove_all(content / UNFINISHED);
    }

    // Keeps the relative paths. The new entry is only in memory until Renew saves the state at its
    // end.
    void Publish(const Work& work) {
        Json& done = state[work.name] = {{"stamp", work.stamp}, {"files", Json::array()}};
        for (auto& entry : fs::recursive_directory_iterator(work.folder)) {
            if (!entry.is_regular_file()) continue;
            fs::path file = entry.path().lexically_relative(work.folder);
            fs::create_directories((content / file).parent_path());
            fs::rename(entry.path(), content / file);
            done["files"].push_back(file.string());
        }
    }

    // Joins the lists of all atlases, including those that weren't due, which is why it reads them
    // from the content folder.
    void ListSprites() {
        Json pages = Json::array(), sprites = Json::object();
        for (auto& [name, work] : works) {
            if (!work.IsAtlas()) continue;
            Json atlas = Json::parse(ReadText(content / (work.AtlasPath() + ".json")));
            for (auto& [sprite, entry] : atlas["sprites"].items()) {
                // Pages are numbered within their own atlas: after atlases with 3 pages in all,
                // page 1 becomes 4. This atlas's pages may therefore be appended only after its
                // sprites are done.
                entry["page"] = pages.size() + entry["page"].get<std::size_t>();
                if (Claim("sprite " + sprite, work)) sprites[sprite] = entry;
            }
            pages.insert(pages.end(), atlas["pages"].begin(), atlas["pages"].end());
        }
        Save(SPRITES, {{"pages", pages}, {"sprites", sprites}});
    }

    // Relies on Renew having erased the gone names from the state, or works[name] would add empty
    // works. Folders stay, even if they become empty.
    void RemoveStrangers() {
        for (auto& [name, done] : state.items())
            for (auto& file : done["files"]) Claim(file, works[name]);
        // Collected before anything is deleted, since a directory iterator doesn't promise what it
        // shows of changes made meanwhile.
        std::vector<fs::path> strangers;
        for (auto& entry : fs::recursive_directory_iterator(content)) {
            std::string file = entry.path().lexically_relative(content);
            if (!entry.is_directory() && !owners.contains(file) && file != STATE && file != SPRITES)
                strangers.push_back(entry.path());
        }
        for (auto& file : strangers) fs::remove(file);
    }

    // True only for the first claim. The error goes to the later work, which Renew then drops from
    // the state. Sprites share the map with files, and callers put "sprite " in front of their
    // names to tell them apart.
    bool Claim(const std::string& what, Work& work) {
        auto [owner, isNew] = owners.emplace(what, work.name);
        if (!isNew) work.errors.push_back(what + " is made twice, from " + owner->second + " and from " + work.name);
        return isNew;
    }

    const fs::path assets, content;
    // On Linux this path leads to the running program, so the size and time are the baker's own.
    const std::size_t baker = Stamp(0, "/proc/self/exe");
    std::map<std::string, Work> works;         // by name
    std::map<std::string, std::string> owners; // name of the work that makes each file or sprite
    Json state;                                // for each finished work: {"stamp", "files"}
    Report report;
};

} // namespace

Report Bake(const std::string& assets, const std::string& content) { return Baker(assets, content).Run(); }

} // namespace bake
