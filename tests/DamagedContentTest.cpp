#include "engine/Bundle.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/platform/Screen.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <random>

// The game's own templates and animations with some values changed at random, as a download could bring them: they are shown for
// some frames, and the game goes on. What was tried last stays in build/damaged-N.json, with the file's name above it.
class DamagedContent : public testing::TestWithParam<int> {
public:
    static constexpr int PARTS = 8; // parts of the content that can be tried at the same time

protected:
    using Json = nlohmann::ordered_json;

    DamagedContent() {
        Log::Listen([](Log::Level, std::string_view) {});
        Resources::Open(CONTENT_FOLDER);
        for (auto& entry : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER)) {
            std::string file = std::filesystem::relative(entry.path(), CONTENT_FOLDER), error;
            if ((!file.ends_with(".json") && !file.ends_with(".anim")) ||
                std::hash<std::string>()(file) % PARTS != std::size_t(GetParam()))
                continue;
            Json tree = Json::parse(Resources::ReadText(file), nullptr, false);
            if (file.ends_with(".anim") || tree.contains("children") || tree.contains("use")) files.emplace_back(file, tree);
        }
        std::ranges::sort(files, {}, &std::pair<std::string, Json>::first);
    }

    ~DamagedContent() override { Log::Listen(nullptr); }

    int Any(std::size_t count) { return int(random() % count); }

    void Change(Json& tree) {
        static const Json ODD = Json::parse(R"([0, -1, 0.5, 1e9, -1e9, 1e38, 1e300, 2147483648, 18446744073709551615, 1e-30, "",
            "x", "..", "/", "@", "@maps/tutorial", ".:SetActive", "\u0000", null, true, [], {}, [[]],
            [[0, 0], [0, 0]], {"x": {}}])");
        std::vector<std::pair<Json*, Json*>> places; // each value, after the list or object that contains it
        auto walk = [&places](auto& self, Json& node) -> void {
            if (!node.is_structured()) return;
            for (Json& part : node) {
                places.push_back({&node, &part});
                self(self, part);
            }
        };
        walk(walk, tree);
        auto [in, value] = places[Any(places.size())];
        switch (Any(5)) {
        case 0: // replaces the value by one from elsewhere
            *value = Json(*places[Any(places.size())].second);
            break;
        case 1: // repeats the value many times
            if (Json copy = *value; in->is_array()) in->insert(in->end(), 300, copy);
            break;
        case 2:
            if (value->is_number()) *value = value->get<double>() * (Any(2) ? -1 : 1e6);
            break;
        default: *value = ODD[Any(ODD.size())];
        }
    }

    // Animations are shown by a puppet that has one, the fox.
    static std::string Show(const std::string& file, const std::string& text, ZipFiles& bundle) {
        bundle[file] = text;
        std::string path = file.substr(0, file.size() - 5);
        if (file.ends_with(".json")) return path;
        bundle["Shown.json"] = R"({"use": "chars/fox.svg", "Animator": {"controller": ")" + path + "\"}}";
        return "Shown";
    }

    std::vector<std::pair<std::string, Json>> files;
    std::mt19937 random;
};

TEST_P(DamagedContent, NeverEndsTheGame) {
    std::string error;
    ASSERT_GT(files.size(), 50u / PARTS);
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 180, 320, error)) << error;
    for (auto [file, tree] : files) {
        random.seed(std::uint32_t(std::hash<std::string>()(file))); // other files change nothing for it
        for (int changes = Any(3) ? 1 : 20; changes > 0; changes--) Change(tree);
        std::string text = tree.dump(-1, ' ', false, Json::error_handler_t::replace);
        std::ofstream(Join(CONTENT_FOLDER, "/../damaged-", GetParam(), ".json")) << file << "\n" << text;
        Engine::Start(Engine::SIMULATED);
        {
            ZipFiles content;
            std::string path = Show(file, text, content);
            Bundle bundle("damaged", std::make_shared<const ZipFiles>(content));
            Resources::Spawn(bundle.At(path));
            for (int frame = 0; frame < 3; frame++) Engine::Step(0.1);
        }
        Engine::Stop();
    }
    Screen::Close();
}

INSTANTIATE_TEST_SUITE_P(Part, DamagedContent, testing::Range(0, DamagedContent::PARTS));
