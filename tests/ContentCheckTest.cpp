/*
 * Loads the content folder through a running engine and gathers the log messages that aren't INFO,
 * to report them together at the end. The fixture listens before it opens the resources and starts
 * the engine, so that trouble in those steps counts too. Each finds the files of one extension and
 * hands them to a check.
 */
#include "engine/Document.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/AnimatorController.h"
#include "engine/draw/Graphic.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Control.h"
#include "engine/video/VideoClip.h"
#include <filesystem>
#include <gtest/gtest.h>

// Builds every scene and template of the game and reads every animation, sound and video: whatever the engine complains of fails
// the test, with the file and the place.
class ContentCheck : public testing::Test {
protected:
    ContentCheck() {
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (level != Log::INFO) complaints += Join(text, "\n");
        });
        Resources::Open(CONTENT_FOLDER);
        Engine::Start(Engine::SIMULATED);
    }

    ~ContentCheck() override {
        Engine::Stop();
        // The listener writes into this fixture, so it must be gone before the fixture is.
        Log::Listen(nullptr);
    }

    template <class Check> int Each(const std::string& extension, Check check) {
        int count = 0;
        for (auto& entry : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER)) {
            std::string file = std::filesystem::relative(entry.path(), CONTENT_FOLDER);
            if (!file.ends_with(extension) || !entry.is_regular_file()) continue;
            // The check gets the path without its extension: "a/b.json" arrives as "a/b".
            check(file.substr(0, file.size() - extension.size()));
            count++;
        }
        return count;
    }

    std::string complaints;
};

TEST_F(ContentCheck, EverythingIsWhole) {
    int files = Each(".json", [](const std::string& path) {
        Document document = Document::Read(path + ".json");
        bool isTemplate = path.starts_with("scenes/");
        // Outside scenes/, one of these keys at the root makes a document a template; other
        // documents are just read.
        for (const char* key : {"name", "use", "children"}) isTemplate |= bool(document.Root()[key]);
        SceneObject* made = isTemplate ? Resources::Template(path) : nullptr;
        if (!made) return;
        for (Control* control : made->GetAllBelow<Control>(true))
            EXPECT_FALSE(control->object->graphic && control->object->graphic->colour.a == 0)
                << path << ", " << control->object->Path()
                << ": fingers go through what can't be seen, but not through a bare area";
    });
    // A wrong or empty folder would give no complaints either, and the test would pass without
    // having looked at anything.
    EXPECT_GT(files, 1);
    Each(".anim", [](const std::string& path) { Resources::Load<AnimatorController>(path); });
    for (const char* extension : {".wav", ".ogg", ".mp3"})
        Each(extension, [](const std::string& path) { Resources::Load<AudioClip>(path); });
    for (const char* extension : {".mp4", ".webm"})
        Each(extension, [](const std::string& path) { Resources::Load<VideoClip>(path); });
    EXPECT_EQ(complaints, "");
}
