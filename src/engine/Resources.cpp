#include "engine/Resources.h"
#include "engine/Log.h"
#include "engine/Palette.h"
#include "engine/Scenes.h"
#include "engine/TemplateBuilder.h"
#include "engine/TemplateSource.h"
#include "engine/Worker.h"
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>

static std::string folder;
static std::map<std::string, Ref<SceneObject>> templates;

// ---- files
void Resources::Open(const std::string& where) {
    folder = where;
    TemplateSource::ForgetAll();
    Palette::Read();
}
const std::string& Resources::Folder() { return folder; }
bool Resources::Exists(const std::string& file) { return std::filesystem::is_regular_file(folder + "/" + file); }
std::string Resources::ReadText(const std::string& file, std::string* error) {
    std::ifstream in(folder + "/" + file, std::ios::binary);
    std::string text;
    if (in) {
        in.seekg(0, std::ios::end);
        text.resize(std::size_t(std::max<std::streamoff>(0, in.tellg())));
        in.seekg(0);
        in.read(text.data(), std::streamsize(text.size()));
    }
    if (!in && error) *error = "there is no such file";
    return text;
}

// ---- assets
namespace {
struct Loaded {
    std::mutex guard;
    std::map<std::pair<TypeId, std::string>, std::weak_ptr<const void>> assets;
    std::map<TypeId, AssetType> types;
};
Loaded& AllLoaded() {
    static Loaded& loaded = *new Loaded; // assets may be let go by statics
    return loaded;
}
} // namespace

void RegisterAssetType(TypeId type, AssetType how) { AllLoaded().types[type] = how; }

std::shared_ptr<const void> LoadAsset(TypeId type, const std::string& path) {
    Loaded& loaded = AllLoaded();
    {
        std::lock_guard lock(loaded.guard);
        if (auto found = loaded.assets.find({type, path}); found != loaded.assets.end())
            if (auto asset = found->second.lock()) return asset;
    }
    auto how = loaded.types.find(type);
    std::string error = how == loaded.types.end() ? "nothing can read assets of this type" : "";
    auto asset = error.empty() ? how->second.read(path, error) : nullptr;
    if (!asset) {
        LogError(how == loaded.types.end() ? "asset" : how->second.name, " \"", path, "\": ", error);
        return nullptr;
    }
    std::lock_guard lock(loaded.guard);
    auto& kept = loaded.assets[{type, path}];
    if (auto other = kept.lock()) return other; // another thread was faster
    kept = asset;
    return asset;
}

static std::shared_ptr<Resources::Preload> StartPreload(std::function<std::vector<AssetName>()> list) {
    auto job = std::make_shared<Resources::Preload>();
    job->work = Worker::Run([job = std::weak_ptr(job), list = std::move(list)] {
        std::vector<AssetName> names = list();
        for (std::size_t i = 0; i < names.size(); i++) {
            auto held = job.lock();
            if (!held) return; // nobody waits for it any more
            held->assets.push_back(LoadAsset(names[i].type, names[i].path));
            held->progress = float(i + 1) / float(names.size());
        }
    });
    return job;
}
std::shared_ptr<Resources::Preload> Resources::Prepare(std::vector<AssetName> names) {
    return StartPreload([names = std::move(names)] { return names; });
}
std::shared_ptr<Resources::Preload> Resources::PrepareTemplate(const std::string& path) {
    return StartPreload([path] {
        std::vector<AssetName> names;
        TemplateSource::ListAssets(TemplateSource::Get(path).Root(), names);
        return names;
    });
}

// ---- templates
SceneObject* Resources::Template(const std::string& path) {
    Ref<SceneObject>& kept = templates[path];
    if (kept) return kept.Get();
    Document source = TemplateSource::Get(path);
    if (!source) return nullptr;
    SceneObject* made = TemplateBuilder(path + ".json").Build(source.Root());
    templates[path] = made; // the list may have grown meanwhile
    return made;
}
SceneObject* Resources::Spawn(const std::string& path, SceneObject* parent) {
    SceneObject* original = Template(path);
    return original ? original->Clone(parent) : nullptr;
}
void Resources::Unload(const std::string& path) {
    if (auto found = templates.find(path); found != templates.end()) {
        if (found->second) found->second->DestroyNow();
        templates.erase(found);
    }
    TemplateSource::Forget(path);
    Loaded& loaded = AllLoaded();
    std::lock_guard lock(loaded.guard);
    std::erase_if(loaded.assets, [&](auto& entry) { return entry.first.second == path; });
}
void Resources::Close() {
    while (!templates.empty()) Unload(std::string(templates.begin()->first));
}
