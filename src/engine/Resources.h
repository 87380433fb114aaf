#pragma once
#include "engine/Asset.h"
#include "engine/ClassInfo.h"
#include "engine/Routine.h"
#include <atomic>

// The game's content by path: "ui/Panel" is a sprite, "CommonPopup" a template, "Audio/clickText" a sound. What isn't there, or
// is broken, gives none and an error line that names it.
namespace Resources {
void Open(const std::string& folder); // the baked content
const std::string& Folder();
bool Exists(const std::string& file); // with its extension
std::string ReadText(const std::string& file, std::string* error = nullptr);

template <class T> Asset<T> Load(const std::string& path);
void Unload(const std::string& path);       // the next load reads it anew; whoever holds the old one keeps it
void UnloadBelow(const std::string& start); // all paths that begin so

SceneObject* Template(const std::string& path);                             // to be cloned
SceneObject* Spawn(const std::string& path, SceneObject* parent = nullptr); // a clone of it, in the scene when no parent is given
void Close();

// Reads assets, or a template with all that it names, in the background. What has been read stays while the job is held.
struct Preload : Job {
    std::shared_ptr<const Job> work;
    std::vector<std::shared_ptr<const void>> assets;
    std::atomic<float> progress = 0;
    bool IsDone() const override; // the graphics card has its pictures, too
};
std::shared_ptr<Preload> Prepare(std::vector<AssetName> assets);
std::shared_ptr<Preload> PrepareTemplate(const std::string& path);
std::shared_ptr<Preload> PrepareTemplate(const std::string& path, bool isSeen); // else by whether the screen is open already
} // namespace Resources

// How one type of asset is read. Called on any thread: what needs the graphics or sound device waits for the first use.
struct AssetType {
    std::string_view name;
    std::shared_ptr<const void> (*read)(const std::string& path, std::string& error);
    void (*prepare)(const void* asset) = nullptr; // does in the background what would else wait until it is first seen
};
void RegisterAssetType(TypeId type, AssetType how);
std::shared_ptr<const void> LoadAsset(TypeId type, const std::string& path);

#define ASSET(T, ...) static const bool registeredAsset##T = (RegisterAssetType(&TypeKey<T>::key, {#T, __VA_ARGS__}), true)

template <class T> Asset<T> Resources::Load(const std::string& path) {
    return std::static_pointer_cast<const T>(LoadAsset(&TypeKey<T>::key, path));
}
