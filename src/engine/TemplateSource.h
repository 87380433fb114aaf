#pragma once
#include "engine/Asset.h"
#include "engine/Document.h"
#include <vector>

// A template with all that it includes. `"use": "ui/Button"` takes over another template, and what stands beside it changes that:
// values, fields of components, and children of the same name; other children are added. A component takes the place of one of
// its base class, and keeps the fields of that one.
namespace TemplateSource {
Document Get(const std::string& path); // on any thread; a template is read once, and kept until Forget
void Forget(const std::string& path);
void ForgetBelow(const std::string& start);   // forgets all paths that begin with `start`
std::string Nearest(const std::string& path); // the template's path in the bundle that this thread is reading, else `path` itself
void ListAssets(Value object, std::vector<AssetName>& assets); // adds the assets that a described object and its children name
} // namespace TemplateSource
