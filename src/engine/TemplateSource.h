#pragma once
#include "engine/Asset.h"
#include "engine/Document.h"
#include <vector>

// A template with all that it includes. `"use": "ui/Button"` takes over another template, and what stands beside it changes that:
// values, fields of components, and children of the same name; other children are added. A component replaces its base class's
// and keeps the fields.
namespace TemplateSource {
Document Get(const std::string& path); // any thread; kept until Forget
void Forget(const std::string& path);
void ForgetBelow(const std::string& start);   // all paths that begin with `start`
std::string Nearest(const std::string& path); // within the bundle that this thread reads, if it is there
void ListAssets(Value object, std::vector<AssetName>& assets);
} // namespace TemplateSource
