#pragma once
#include "engine/data/Zip.h"
#include <memory>

// Content that arrives after the game was installed and can be removed again: the files of a zip, laid out like the built-in
// content.
//
//     Bundle bundle("bundles/rooftop", files);
//     SceneObject* map = Resources::Spawn(bundle.At("maps/rooftop"));
//
// A bundle's files refer to others by plain paths, which are looked up in the bundle first, then in the built-in content.
// Destroying a bundle unloads its templates; its assets stay as long as somebody holds them. Bundles are created and destroyed on
// the main thread; any thread may read their content.
class Bundle {
public:
    Bundle(const std::string& name, std::shared_ptr<const ZipFiles> files); // name: for log lines
    ~Bundle();
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    // The path by which Resources finds this path of the bundle.
    std::string At(const std::string& path) const { return root + path; }
    // Path for Resources of the template or record with this name, else of the first whose path contains the name, whatever the
    // case of letters. Empty: there is none.
    std::string Find(std::string_view name) const;

private:
    std::string root; // see BundlePath
    std::shared_ptr<const ZipFiles> files;
};

// A path into a bundle begins with the bundle's root, which ends with a colon: "bundles/rooftop:maps/rooftop". Only readers of
// files need these functions.
namespace BundlePath {
std::string RootOf(const std::string& path);                      // empty for built-in content
std::shared_ptr<const ZipFiles> FilesOf(const std::string& root); // null once the bundle has been destroyed

// While a Reading exists, its thread looks up plain paths first in the bundle from which `path` comes.
class Reading {
public:
    explicit Reading(const std::string& path);
    ~Reading();

private:
    std::string outerRoot; // root of the bundle that the thread was reading before; empty: none
};
// A plain path within the bundle that this thread is reading. The path itself if there is no such bundle, or the path has a root.
std::string Beside(const std::string& path);
} // namespace BundlePath
