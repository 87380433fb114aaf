/*
 * Finds content by path in the content folder or a bundle and keeps what it has read for later
 * calls. Assets go through LoadAsset, which chooses the reader and the path, and LoadAt, which
 * looks in a shared map under a mutex before it reads. Preloads take the same way on worker
 * threads and hold the results in their job. Templates are kept in a second map without a mutex:
 * Template builds an object on first use, and Spawn clones it.
 */
#include "engine/Resources.h"
#include "engine/Bundle.h"
#include "engine/Log.h"
#include "engine/Palette.h"
#include "engine/TemplateBuilder.h"
#include "engine/TemplateSource.h"
#include "engine/Worker.h"
#include "engine/data/Files.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Screen.h"
#include <filesystem>
#include <map>
#include <mutex>

static std::string folder;
// Has no mutex, so two threads must not use it at once. An entry whose object has been destroyed
// reads as none, and Template then builds it anew.
static std::map<std::string, Ref<SceneObject>> templates;

// ---- files
void Resources::Open(const std::string& where) {
    // Leaves built templates and loaded assets alone; Close and the Unload functions drop those.
    folder = where;
    TemplateSource::ForgetBelow("");
    Palette::Read();
}

const std::string& Resources::Folder() { return folder; }

// Looks for a file in the content folder or a bundle. read: gets the bytes; null: only checks that it exists.
static Result Find(const std::string& file, std::string* read) {
    // One result serves all ways of not finding a file, in the folder as in a bundle.
    Result missing = Result::Failed("there is no such file");
    std::string root = BundlePath::RootOf(file);
    if (root.empty()) {
        std::string path = folder + "/" + file;
        // A directory counts as missing, too.
        if (!Files::StaysInside(file) || !std::filesystem::is_regular_file(path)) return missing;
        return read ? Files::ReadWhole(path, *read) : Result();
    }
    auto files = BundlePath::FilesOf(root);
    if (!files) return missing;
    // Bundles list their files by the path after the root: with a root of 5 characters, the key
    // starts at character 5 of `file`.
    auto found = files->find(std::string_view(file).substr(root.size()));
    if (found == files->end()) return missing;
    if (read) *read = found->second;
    return {};
}

bool Resources::Exists(const std::string& file) { return bool(Find(file, nullptr)); }

// `error` is written only on failure, so a caller's old text in it survives a success.
std::string Resources::ReadText(const std::string& file, std::string* error) {
    std::string text;
    Result found = Find(file, &text);
    if (!found && error) *error = found.error;
    return text;
}

// ---- assets
namespace {
struct Loaded {
    std::mutex guard;
    // Weak, so that an asset is freed once its last holder lets go; the dead entry stays until it
    // is loaded again or unloaded. The type belongs to the key because one path may name assets of
    // several types.
    std::map<std::pair<TypeId, std::string>, std::weak_ptr<const void>> assets;
    // Read without the mutex, so types must be registered before other threads load anything.
    std::map<TypeId, AssetType> types;
};

// Made at the first call, so that ASSET lines can register from any source file, whatever the
// order in which static objects are initialised.
Loaded& AllLoaded() {
    static Loaded& loaded = *new Loaded; // never freed: static objects may hold assets
    return loaded;
}
} // namespace

void RegisterAssetType(TypeId type, AssetType how) { AllLoaded().types[type] = how; }

static std::shared_ptr<const void> LoadAt(const std::string& path, TypeId type, const AssetType& how, std::string& error) {
    Loaded& loaded = AllLoaded();
    {
        // Held only for the lookup. A reader that loads further assets would otherwise lock the
        // same mutex twice on one thread, and slow reads would block each other.
        std::lock_guard lock(loaded.guard);
        if (auto found = loaded.assets.find({type, path}); found != loaded.assets.end())
            if (auto asset = found->second.lock()) return asset;
    }
    BundlePath::Reading reading(path);
    auto asset = how.read(path, error);
    // A failure isn't remembered, so the next load tries to read again.
    if (!asset) return nullptr;
    std::lock_guard lock(loaded.guard);
    auto& kept = loaded.assets[{type, path}];
    if (auto other = kept.lock()) return other; // another thread has loaded it meanwhile
    kept = asset;
    return asset;
}

static thread_local bool isPreparing = false; // this thread preloads assets that will be shown

// Tries the path beside the bundle being read first, then the path as given. If both fail, the
// line logged gives the first path and its error.
std::shared_ptr<const void> LoadAsset(TypeId type, const std::string& path) {
    auto how = AllLoaded().types.find(type);
    if (how == AllLoaded().types.end()) return LogError("\"", path, "\": nothing can read assets of this type"), nullptr;
    std::string near = BundlePath::Beside(path), error, farError;
    auto asset = LoadAt(near, type, how->second, error);
    if (!asset && near != path) asset = LoadAt(path, type, how->second, farError);
    if (!asset) LogError(how->second.name, " \"", near, "\": ", error);
    // Also runs for an asset that was already loaded, since it may have been loaded first by a
    // thread that wasn't preparing.
    if (asset && isPreparing && how->second.prepare) how->second.prepare(asset.get());
    return asset;
}

bool Resources::Preload::IsDone() const { return work->IsDone() && !Texture::IsAnyWaiting(); }

static std::shared_ptr<Resources::Preload> StartPreload(const std::string& path, bool isSeen,
                                                        std::function<std::vector<AssetName>()> list) {
    auto job = std::make_shared<Resources::Preload>();
    // The job holds the work, so the work holds the job only weakly; a strong pointer would make a
    // cycle. It also lets the remaining reads be skipped once the last holder has dropped the job.
    job->work = Worker::Run([job = std::weak_ptr(job), path, list = std::move(list), isSeen] {
        BundlePath::Reading reading(path);
        std::vector<AssetName> names = list();
        // Sized before the parallel part, so that each thread writes to its own element and the
        // vector never moves under them.
        if (auto held = job.lock()) held->assets.resize(names.size());
        std::atomic<std::size_t> read = 0;
        Worker::RunInParallel(names.size(), [&](std::size_t i) {
            auto held = job.lock();
            if (!held) return; // nobody holds the job any more
            // Set for each item, because the flag belongs to whichever thread happens to run it.
            isPreparing = isSeen;
            BundlePath::Reading reading(path);
            held->assets[i] = LoadAsset(names[i].type, names[i].path);
            // Broken assets count as well: the first of 4 names gives 0.25, whether it could be
            // read or not.
            held->progress = float(++read) / names.size();
        });
    });
    return job;
}

std::shared_ptr<Resources::Preload> Resources::Prepare(std::vector<AssetName> names) {
    return StartPreload({}, Screen::IsOpen(), [names = std::move(names)] { return names; });
}

std::shared_ptr<Resources::Preload> Resources::PrepareTemplate(const std::string& path) {
    return PrepareTemplate(path, Screen::IsOpen());
}

std::shared_ptr<Resources::Preload> Resources::PrepareTemplate(const std::string& path, bool isSeen) {
    // The list is made on the worker, so reading the template's source doesn't hold up the caller
    // either.
    return StartPreload(path, isSeen, [path] {
        std::vector<AssetName> names;
        TemplateSource::ListAssets(TemplateSource::Get(path).Root(), names);
        return names;
    });
}

// ---- templates
SceneObject* Resources::Template(const std::string& wanted) {
    std::string path = TemplateSource::Nearest(wanted);
    // Adds an empty entry if there is none, which also stays behind when the source turns out to
    // be missing.
    Ref<SceneObject>& kept = templates[path];
    if (kept) return kept.Get();
    Document source = TemplateSource::Get(path);
    if (!source) return nullptr;
    BundlePath::Reading reading(path);
    SceneObject* made = TemplateBuilder(path + ".json").Build(source.Root());
    templates[path] = made; // `kept` may be outdated: building loads other templates
    return made;
}

SceneObject* Resources::Spawn(const std::string& path, SceneObject* parent) {
    SceneObject* original = Template(path);
    return original ? original->Clone(parent) : nullptr;
}

// Drops the template, its source and the assets of every type at this path. `path` is used after
// the entry is erased, so it must not refer to the entry's own key.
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

void Resources::UnloadBelow(const std::string& start) {
    // The entries go at once although their objects live on until later, so a call of Template in
    // the same frame builds a new object.
    std::erase_if(templates, [&](auto& entry) {
        bool isMeant = entry.first.starts_with(start);
        if (isMeant && entry.second) entry.second->Destroy(); // not DestroyNow: another object may just be ending
        return isMeant;
    });
    TemplateSource::ForgetBelow(start);
    Loaded& loaded = AllLoaded();
    std::lock_guard lock(loaded.guard);
    std::erase_if(loaded.assets, [&](auto& entry) { return entry.first.second.starts_with(start); });
}

// Copies the key, because Unload erases the entry that holds it. The first entry is looked up anew
// each time, so the loop survives changes that destroying a template makes to the map.
void Resources::Close() {
    while (!templates.empty()) Unload(std::string(templates.begin()->first));
}
