#pragma once
#include "engine/data/Zip.h"
#include <memory>

// Content that arrives after the game was installed and can be removed again: the files of a zip, laid out like the built-in
// content.
//
//     Bundle bundle("bundles/rooftop", files);
//     SceneObject* map = Resources::Spawn(bundle.At("maps/rooftop"));
//
// Its files refer to others by plain paths, which are looked up in the bundle first, then in the built-in content. Destroying the
// bundle unloads its templates; its assets stay as long as somebody holds them. Create and destroy it on the main thread; any
// thread may read its content.
class Bundle {
public:
    Bundle(const std::string& name, std::shared_ptr<const ZipFiles> files); // name: for log lines
    ~Bundle();
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    std::string At(const std::string& path) const { return root + path; } // the path for the functions of Resources
    // Path of the template or record with this name in upper or lower case, else of the first that contains it, else empty.
    std::string Find(std::string_view name) const;

private:
    std::string root;
    std::shared_ptr<const ZipFiles> files;
};

// A path into a bundle begins with the bundle's root, which ends with a colon: "bundles/rooftop:maps/rooftop". Only readers of
// files need these functions.
namespace BundlePath {
std::string RootOf(const std::string& path);                      // empty for built-in content
std::shared_ptr<const ZipFiles> FilesOf(const std::string& root); // null once the bundle has been destroyed

// While this object exists, its thread looks up plain paths in this path's bundle first.
class Reading {
public:
    explicit Reading(const std::string& path);
    ~Reading();

private:
    std::string before;
};
std::string Beside(const std::string& path); // the same path in the bundle that this thread is Reading, if any
} // namespace BundlePath
