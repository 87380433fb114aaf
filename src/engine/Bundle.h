#pragma once
#include "engine/data/Zip.h"
#include <memory>

// Content that comes later than the game, and can go again: the files of a zip, laid out like the built-in content.
//
//     Bundle bundle("bundles/rooftop", files);
//     SceneObject* map = Resources::Spawn(bundle.At("maps/rooftop"));
//
// What lies in it names its neighbours by their plain paths; where it has none, the built-in ones are meant. Its templates go
// with it, an asset stays with whoever holds it. Main thread, but what is in it can be read on any.
class Bundle {
public:
    Bundle(const std::string& name, std::shared_ptr<const ZipFiles> files); // the name is for log lines
    ~Bundle();
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    std::string At(const std::string& path) const { return root + path; } // as the functions of Resources take it
    // The template or record of this path, else the first one whose path holds it, in any case; empty: there is none.
    std::string Find(std::string_view name) const;

private:
    std::string root;
    std::shared_ptr<const ZipFiles> files;
};

// A path in a bundle begins with the bundle's root, which ends with a colon: "bundles/rooftop:maps/rooftop". For those who read
// content; all others take such paths as they are.
namespace BundlePath {
std::string RootOf(const std::string& path);                      // empty: it is built in
std::shared_ptr<const ZipFiles> FilesOf(const std::string& root); // none once the bundle is gone

// While it exists, this thread reads what lies at the path, and looks for plain paths beside that first.
class Reading {
public:
    explicit Reading(const std::string& path);
    ~Reading();

private:
    std::string before;
};
std::string Beside(const std::string& path); // of what is being read; the path itself when nothing is, or when it has a root
} // namespace BundlePath
