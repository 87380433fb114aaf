/*
 * Turns due pieces of work into output files, in two rounds of parallel tasks. The first draws the
 * drawings of atlases and makes the single files. Packing then runs on the calling thread, because
 * it needs the finished drawings, and the second round saves the packed pages. An exception in a
 * task ends up in the errors of its Work, so the other tasks go on.
 */
#include "bake/Work.h"
#include "bake/Atlas.h"
#include "bake/Charts.h"
#include "bake/Pieces.h"
#include "bake/Score.h"
#include <atomic>
#include <deque>
#include <fstream>
#include <functional>
#include <mutex>
#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>
#include <thread>

namespace fs = std::filesystem;

namespace bake {

std::string ReadText(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::string text{std::istreambuf_iterator<char>(in), {}};
    // Reading through buffer iterators sets no flag at the end, so an empty file gives an empty
    // text, while one that can't be opened throws. Tasks puts the file's name in front of the
    // message.
    if (!in) throw std::runtime_error("can't be read");
    return text;
}

void WriteText(const fs::path& file, const std::string& text) {
    fs::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    // Flushes here, since the destructor would swallow an error of the last write.
    if (!(out << text << std::flush)) throw std::runtime_error(file.string() + " can't be written");
}

namespace {

// Pieces of work that can run at the same time. An exception becomes an error of the piece's Work.
class Tasks {
public:
    void Add(Work* work, const fs::path& toBlame, std::function<void()> run) {
        // An exception that leaves a thread's function would end the program, so it is caught
        // here. Only the pointer to the Work is kept, so the Work has to outlive the run.
        tasks.push_back([work, toBlame, run = std::move(run)] {
            try {
                run();
            } catch (const std::exception& error) {
                Complain(work, toBlame.string() + ": " + error.what());
            }
        });
    }

    void RunAll() {
        std::atomic<std::size_t> next = 0;
        auto run = [&] {
            for (std::size_t i = next++; i < tasks.size(); i = next++) tasks[i]();
        };
        // Leaving the function joins the threads, so RunAll returns after the last task. The
        // vector is declared last because it must be destroyed before next and run, which the
        // threads use.
        std::vector<std::jthread> others(std::min<std::size_t>(std::thread::hardware_concurrency(), tasks.size()));
        for (auto& thread : others) thread = std::jthread(run);
    }

    static void Complain(Work* work, const std::string& error) {
        // One lock for both rounds, since several drawings of an atlas can add errors to the same
        // Work at once.
        static std::mutex guard;
        std::lock_guard lock(guard);
        work->errors.push_back(error);
    }

private:
    std::vector<std::function<void()>> tasks;
};

// The drawings of a folder, which are drawn and then packed into pages.
struct Atlas {
    explicit Atlas(Work* work) : work(work) {}

    Work* work;
    std::vector<Drawing> drawings;
    std::vector<Page> pages;

    std::string PageFile(std::size_t i) const { return work->AtlasPath() + "." + std::to_string(i) + ".png"; }

    void Draw(Tasks& tasks) {
        // Sized before the tasks run, as each task fills its own element; growing the vector later
        // would move elements under running threads.
        drawings.resize(work->sources.size());
        for (std::size_t i = 0; i < drawings.size(); i++) {
            auto& [path, file] = work->sources[i];
            tasks.Add(work, file, [this, i, path, file] {
                // "a/Cat.svg" is read under the name "a/Cat". Its puppet goes to "a/Cat.svg.json",
                // and its films to "a/Cat" followed by their own names.
                drawings[i] = Drawing::Read(ReadText(file), fs::path(path).replace_extension().string());
                for (Picture& picture : drawings[i].pictures) picture.pieces = CutUp(picture);
                if (!drawings[i].puppet.empty()) WriteText(work->folder / (path.string() + ".json"), drawings[i].puppet);
                for (auto& [name, film] : drawings[i].films)
                    WriteText(work->folder / (fs::path(path).replace_extension().string() + name), film);
            });
        }
    }

    // A large puppet gets pages of its own, since only a few of a folder full of singers are shown at a time.
    void Pack(Tasks& tasks) {
        constexpr int LARGE = 400'000; // pixels
        std::vector<Picture*> shared;
        for (Drawing& drawing : drawings) {
            std::vector<Picture*> own;
            int area = 0;
            for (Picture& p : drawing.pictures) own.push_back(&p), area += p.width * p.height;
            // area sums up the pictures of one drawing. With a puppet, 700 by 600 pixels are
            // 420,000 and get their own pages; a drawing without one is shared at any size.
            if (!drawing.puppet.empty() && area >= LARGE)
                bake::Pack(std::move(own), pages);
            else
                shared.insert(shared.end(), own.begin(), own.end());
        }
        bake::Pack(std::move(shared), pages);
        // Comes after the last packing, since the list holds the page and place of the pictures.
        // The tasks below refer to elements of pages, which must not change until they have run.
        WriteText(work->folder / (work->AtlasPath() + ".json"), List());
        for (std::size_t i = 0; i < pages.size(); i++)
            tasks.Add(work, PageFile(i), [this, i] { pages[i].Save(work->folder / PageFile(i)); });
    }

    std::string List() const {
        nlohmann::json list{{"pages", nlohmann::json::array()}, {"sprites", nlohmann::json::object()}};
        for (std::size_t i = 0; i < pages.size(); i++) list["pages"].push_back(PageFile(i));
        for (const Drawing& drawing : drawings)
            for (const Picture& p : drawing.pictures) AddSprite(list["sprites"][p.name], p);
        return list.dump();
    }

    static void AddSprite(nlohmann::json& entry, const Picture& picture) {
        entry = {{"page", picture.page},
                 {"cut", {picture.x, picture.y, picture.x + picture.width, picture.y + picture.height}},
                 {"size", {picture.size.x, picture.size.y}},
                 {"pivot", {picture.pivot.x, picture.pivot.y}}};
        auto add = [&](const char* name, const Edges& e) {
            if (e != Edges()) entry[name] = {e.left, e.bottom, e.right, e.top};
        };
        add("border", picture.border);
        add("margin", picture.margin);
        for (const Piece& piece : picture.pieces) {
            // A detailed piece has 4 numbers, counted from the corner of its picture, not of the
            // page. An even piece adds its 4 corner colours and has 8.
            auto& part = entry["pieces"].emplace_back(nlohmann::json{piece.left, piece.top, piece.right, piece.bottom});
            for (std::uint32_t colour : piece.corners) part.push_back(colour);
        }
    }
};

// Writes a second catalogue, of the songs whose melody can be sung alone. Baking the scores reports their errors.
void ListSungSongs(const Work& catalogue) {
    std::set<std::string> sung;
    for (auto& [path, file] : catalogue.sources) {
        SungSong song;
        std::string error;
        if (file.extension() == ".score" && ReadSungSong(file, song, error) && !song.notes.empty()) sung.insert(file.stem());
    }
    auto songs = nlohmann::ordered_json::parse(ReadText(catalogue.sources[0].file)).at("listSong");
    // Goes backwards, so that erasing an entry doesn't shift those still to be checked. A song is
    // looked up by its fileId, or by its id if it has none.
    for (std::size_t i = songs.size(); i-- > 0;)
        if (!sung.contains(songs[i].value("fileId", songs[i].value("id", "")))) songs.erase(i);
    fs::path to = catalogue.folder / catalogue.sources[0].path;
    WriteText(to.replace_filename("SongDataCharacterTest.json"), nlohmann::ordered_json{{"listSong", songs}}.dump());
}

// Copies shared scripts into a web page, so that it needs no other files.
std::string WholePage(const Work& work) {
    std::string page = ReadText(work.sources[0].file);
    for (std::size_t i = 1; i < work.sources.size(); i++) {
        std::string tag = "<script src=\"" + work.sources[i].file.filename().string() + "\"></script>";
        if (std::size_t at = page.find(tag); at != page.npos)
            page.replace(at, tag.size(), "<script>\n" + ReadText(work.sources[i].file) + "</script>");
    }
    // The tags of the given scripts were replaced above, so one that is left names a script that
    // isn't among the sources.
    if (page.find("<script src=") != page.npos) throw std::runtime_error("a script that it names isn't there");
    return page;
}

// The extension of the first source decides how the file is made. For a score, the sound, charts
// and melody follow in this order, and the first failure ends the chain, so error describes that
// step.
void MakeFile(Work* work) {
    fs::path from = work->sources[0].file, to = work->folder / work->sources[0].path;
    fs::create_directories(to.parent_path());
    std::string error;
    if (from.extension() == ".html") {
        WriteText(to, WholePage(*work));
    } else if (from.extension() != ".score") {
        // Throws if the target already exists, unlike WriteText, which replaces it.
        fs::copy_file(from, to);
        if (work->sources.size() > 1) ListSungSongs(*work);
    } else if (!BakeScore(from, to.replace_extension(), error) ||
               !BakeCharts(from, work->folder / "Level" / from.stem(), error) ||
               !BakeMelody(from, work->folder / "LevelCharacterTest" / from.stem(), error))
        Tasks::Complain(work, error);
}

} // namespace

void Make(const std::vector<Work*>& due) {
    Tasks tasks, pages;
    // A deque, since the tasks keep pointers to their Atlas, and adding at its end leaves earlier
    // ones in place; a growing vector would move them.
    std::deque<Atlas> atlases;
    for (Work* work : due)
        if (work->IsAtlas())
            atlases.emplace_back(work).Draw(tasks);
        else
            tasks.Add(work, work->sources[0].file, [work] { MakeFile(work); });
    tasks.RunAll();
    for (Atlas& atlas : atlases) atlas.Pack(pages);
    pages.RunAll();
}

} // namespace bake
