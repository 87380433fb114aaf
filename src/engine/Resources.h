#pragma once
#include "engine/Asset.h"
#include "engine/ClassInfo.h"
#include "engine/Routine.h"
#include <atomic>

// The game's content by path: "ui/Panel" is a sprite, "CommonPopup" a template, "Audio/clickText" a sound. Missing or broken
// content gives null, and an error line that names it.
namespace Resources {
void Open(const std::string& folder); // of the baked content
const std::string& Folder();
bool Exists(const std::string& file); // file: with its extension
std::string ReadText(const std::string& file, std::string* error = nullptr);

template <class T> Asset<T> Load(const std::string& path);
void Unload(const std::string& path);       // the next Load reads it again; holders keep the old asset
void UnloadBelow(const std::string& start); // all paths that begin with `start`

SceneObject* Template(const std::string& path);                             // never shown; Spawn and Clone copy it
SceneObject* Spawn(const std::string& path, SceneObject* parent = nullptr); // a copy of the template; no parent: the scene
void Close();

// Reads assets, or a template and all that it names, in the background. They stay while somebody holds the job.
struct Preload : Job {
    std::shared_ptr<const Job> work;
    std::vector<std::shared_ptr<const void>> assets;
    std::atomic<float> progress = 0;
    bool IsDone() const override; // also waits until the graphics card has the pictures
};
std::shared_ptr<Preload> Prepare(std::vector<AssetName> assets);
std::shared_ptr<Preload> PrepareTemplate(const std::string& path);
std::shared_ptr<Preload> PrepareTemplate(const std::string& path, bool isSeen); // isSeen: decodes pictures, too
} // namespace Resources

// How one type of asset is read, on any thread: what needs the graphics or sound device waits until the asset is used.
struct AssetType {
    std::string_view name;
    std::shared_ptr<const void> (*read)(const std::string& path, std::string& error);
    void (*prepare)(const void* asset) = nullptr; // work ahead for assets that will be shown
};
void RegisterAssetType(TypeId type, AssetType how);
std::shared_ptr<const void> LoadAsset(TypeId type, const std::string& path);

#define ASSET(T, ...) static const bool registeredAsset##T = (RegisterAssetType(&TypeKey<T>::key, {#T, __VA_ARGS__}), true)

template <class T> Asset<T> Resources::Load(const std::string& path) {
    return std::static_pointer_cast<const T>(LoadAsset(&TypeKey<T>::key, path));
}
