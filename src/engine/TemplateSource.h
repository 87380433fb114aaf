#pragma once
#include "engine/Asset.h"
#include "engine/Document.h"
#include <vector>

// A template as content describes it, with all that it includes: `"use": "ui/Button"` takes over another template, and what
// stands beside it changes that: an object's own values, a component's fields, and the children of the same name; other children
// come after them. A component of a derived class takes the place of its base, and its fields.
namespace TemplateSource {
Document Get(const std::string& path); // on any thread; kept until it is forgotten
void Forget(const std::string& path);
void ForgetBelow(const std::string& start);   // all paths that begin so
std::string Nearest(const std::string& path); // in the bundle that is being read, if that has it
void ListAssets(Value object, std::vector<AssetName>& assets);
} // namespace TemplateSource
