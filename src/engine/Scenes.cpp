/*
 * Switches scenes in two stages: Load and LoadInBackground check the name and note it, and a later
 * Step tears down the present root and builds the next one from its template. Objects under the
 * kept root stay out of that and last until Stop. Start has to run first, since the other methods
 * use both roots without a check. A background load adds a handle for the caller and a preload of
 * the assets, and the next valid request gives up both.
 */
#include "engine/Scenes.h"
#include "engine/Lifecycle.h"
#include "engine/Resources.h"
#include "engine/TemplateBuilder.h"
#include "engine/TemplateSource.h"
#include "engine/Time.h"
#include "engine/Worker.h"
#include "engine/platform/Screen.h"
#include <malloc.h>

static Ref<SceneObject> root, keptRoot;
static std::string activeName, nextName;
static std::shared_ptr<SceneLoad> loading;
static std::shared_ptr<Resources::Preload> preload;

static std::string PathOf(const std::string& name) { return "scenes/" + name; }
bool Scenes::Exists(const std::string& name) { return Resources::Exists(PathOf(name) + ".json"); }
const std::string& Scenes::ActiveName() { return activeName; }
SceneObject* Scenes::Root() { return root.Get(); }
SceneObject* Scenes::KeptRoot() { return keptRoot.Get(); }

// Marks the job before letting go of it: the caller may still hold the handle, and its IsDone
// would otherwise never turn true.
static void DropLoading() {
    if (loading) loading->isDropped = true;
    loading = nullptr;
    preload = nullptr;
}

void Scenes::Load(const std::string& name) {
    // An unknown name returns before DropLoading, so a request that is already waiting stays in
    // force.
    if (!Exists(name)) return LogError("there is no scene \"", name, "\"");
    DropLoading();
    nextName = name;
}

std::shared_ptr<SceneLoad> Scenes::LoadInBackground(const std::string& name) {
    auto job = std::make_shared<SceneLoad>();
    if (!Exists(name)) {
        LogError("there is no scene \"", name, "\"");
        job->isDropped = true;
        return job;
    }
    DropLoading();
    loading = job;
    nextName = name;
    preload = Resources::PrepareTemplate(PathOf(name));
    return job;
}

static SceneObject* MakeRoot(const std::string& name) {
    auto* made = new SceneObject(name);
    Lifecycle::MakeSceneRoot(made);
    return made;
}

static void Open(const std::string& name) {
    root->DestroyNow(); // before the first scene, too: objects may already be there
    if (!activeName.empty()) Scenes::onUnloaded.Raise(activeName);
    Lifecycle::FreeDestroyed();
    activeName = name;
    Time::sceneStart = Time::game;
    Document source = TemplateSource::Get(PathOf(name));
    SceneObject* made = TemplateBuilder(PathOf(name) + ".json").Build(source.Root());
    made->name = name;
    // Set before MakeSceneRoot, so whatever that call sets off already finds the new tree through
    // Root().
    root = made;
    Lifecycle::MakeSceneRoot(made);
    Scenes::onLoaded.Raise(name);
}

void Scenes::Step() {
    if (nextName.empty()) return;
    if (loading) {
        bool isLoaded = preload->IsDone();
        // With half of the preload done, progress shows 0.9 * 0.5 = 0.45; a finished one stays at
        // 0.9 until mayActivate is set.
        if (!isLoaded || !loading->mayActivate) {
            loading->progress = SceneLoad::READY * (isLoaded ? 1 : preload->progress.load());
            return;
        }
        loading->progress = 1;
    }
    auto assets = std::move(preload); // keeps the assets until the new scene holds them
    loading = nullptr;
    // nextName is emptied before Open runs, so a Load called from an onLoaded handler is kept for
    // the next Step.
    Open(std::exchange(nextName, {}));
    if (Screen::IsOpen()) Worker::Run([] { malloc_trim(0); }); // returns memory to the system
}

void Scenes::Start() {
    keptRoot = MakeRoot("Kept");
    root = MakeRoot("");
}

void Scenes::Stop() {
    DropLoading();
    nextName.clear();
    root->DestroyNow();
    keptRoot->DestroyNow();
    activeName.clear();
}

void Scenes::Keep(SceneObject* object) {
    // Without this check, the climb below would never meet Root() for an object of another tree,
    // such as one already kept.
    if (object->Root() != Root()) return;
    while (object->Parent() != Root()) object = object->Parent();
    object->SetParent(KeptRoot());
}

// Goes depth first: a child and all below it come before its next sibling. The name of `below`
// itself isn't compared.
static SceneObject* FindNamed(SceneObject* below, std::string_view name) {
    for (auto& child : below->Children()) {
        if (child->name == name) return child.get();
        if (SceneObject* found = FindNamed(child.get(), name)) return found;
    }
    return nullptr;
}

// Looks in the present scene first, while Find starts with the kept objects.
SceneObject* Scenes::FindObject(std::string_view name) {
    SceneObject* found = FindNamed(Root(), name);
    return found ? found : FindNamed(KeptRoot(), name);
}
