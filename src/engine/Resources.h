#pragma once
#include "engine/Asset.h"
#include "engine/ClassInfo.h"
#include "engine/Routine.h"
#include <atomic>

// The game's content by path: "ui/Panel" is a sprite, "CommonPopup" a template, "Audio/clickText" a sound. Missing or broken
// content gives null, and an error line that names it.
namespace Resources {
void Open(const std::string& contentFolder);
const std::string& Folder();          // the content folder
bool Exists(const std::string& file); // file: a path with its ending, such as "palette.json"
std::string ReadText(const std::string& file, std::string* error = nullptr); // empty if the file can't be read; `error` says why

template <class T> Asset<T> Load(const std::string& path);
void Unload(const std::string& path);       // the next Load reads the asset or template again; who holds the old one keeps it
void UnloadBelow(const std::string& start); // unloads all paths that begin with `start`

SceneObject* Template(const std::string& path); // an object that is never shown, but copied by Spawn and Clone
// A copy of the template below `parent`; null: below the scene's root.
SceneObject* Spawn(const std::string& path, SceneObject* parent = nullptr);
void Close(); // unloads all templates

// Assets that are being read in the background. They stay loaded while somebody holds this job.
struct Preload : Job {
    std::shared_ptr<const Job> work;                 // done once all assets are read
    std::vector<std::shared_ptr<const void>> assets; // null: not read yet, or broken
    std::atomic<float> progress = 0;                 // 0 to 1
    bool IsDone() const override;                    // also waits until the graphics card has the pictures
};
std::shared_ptr<Preload> Prepare(std::vector<AssetName> assets);
std::shared_ptr<Preload> PrepareTemplate(const std::string& path); // reads the template and all assets that it names
// isSeen: whether pictures are decoded, too; by default, if a screen is open.
std::shared_ptr<Preload> PrepareTemplate(const std::string& path, bool isSeen);
} // namespace Resources

// How one type of asset is read, on any thread: what needs the graphics or sound device waits until the asset is used.
struct AssetType {
    std::string_view name;
    std::shared_ptr<const void> (*read)(const std::string& path, std::string& error);
    void (*prepare)(const void* asset) = nullptr; // does in advance what showing the asset needs; null: nothing
};
void RegisterAssetType(TypeId type, AssetType how);
std::shared_ptr<const void> LoadAsset(TypeId type, const std::string& path); // Resources::Load for a type known only at run time

// Makes T a type of asset, by one line in its source file: ASSET(Sprite, ReadSprite). The functions are those of AssetType.
#define ASSET(T, ...) static const bool registeredAsset##T = (RegisterAssetType(TYPE_ID<T>, {#T, __VA_ARGS__}), true)

template <class T> Asset<T> Resources::Load(const std::string& path) {
    return std::static_pointer_cast<const T>(LoadAsset(TYPE_ID<T>, path));
}
