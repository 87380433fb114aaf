/*
 * Reads templates and merges each with those it uses into one document, kept by path. Get parses
 * the text, takes out misfits, writes out short forms, and lets Resolved fetch the included
 * templates through Get again, so each level is merged and kept on its own. The chain of paths
 * being read and the count of values left belong to the thread, while the kept documents are
 * shared behind a mutex. That mutex is held only around the map, as a nested Get would otherwise
 * lock it twice.
 */
#include "engine/TemplateSource.h"
#include "engine/Bundle.h"
#include "engine/FieldKinds.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/TemplateCheck.h"
#include <map>
#include <mutex>
#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

static std::map<std::string, Document> kept;
static std::mutex keeping;

static constexpr int MOST_VALUES = 200'000;             // in a template with all that it includes
static constexpr std::size_t DEEPEST = 20;              // templates that include one another
static thread_local std::vector<std::string> beingRead; // templates that this thread is reading, each included by the one before
static thread_local int valuesLeft = 0;                 // number of values that the last of them may still include

static const Json& TreeOf(const Document& document) { return *static_cast<const Json*>(document.tree.get()); }

static void MergeChildren(Json& into, const Json& from);

// Renames a component of `object` to that of class `name` if the class derives from the component's: so a game mode brings its
// own kind of battle, with the fields of the usual one.
static void TakePlaceOfBase(Json& object, const std::string& name) {
    if (object.contains(name)) return;
    // Climbs from the class towards its bases, and stops at the nearest one that the object has.
    const ClassInfo* info = ClassInfo::Find(name);
    while (info && !object.contains(info->name)) info = info->base;
    if (!info) return;
    // A key can't be renamed in place. Rebuilding the object entry by entry keeps the component's
    // position, since this JSON type keeps the order of insertion.
    Json changed = Json::object();
    for (auto& [key, value] : object.items()) changed[key == info->name ? name : key] = std::move(value);
    object = std::move(changed);
}

// Changes a template's object by what another template writes beside its "use".
static void Change(Json& object, const Json& changes) {
    for (auto& [key, value] : changes.items()) {
        // A null isn't an object, so it replaces the whole component below, and TemplateBuilder
        // then passes over it.
        bool isComponent = std::isupper(key[0]) && value.is_object();
        if (isComponent) TakePlaceOfBase(object, key);
        // Children merge by name and components field by field; the rest is replaced whole.
        // {"size": 2} over {"size": 1, "tag": "a"} gives size 2 and keeps the tag, but a field
        // that is itself an object isn't merged further.
        if (key == "children" && object.contains(key))
            MergeChildren(object[key], value);
        else if (isComponent && object.contains(key) && object[key].is_object())
            object[key].update(value);
        else
            object[key] = value;
    }
}

static void MergeChildren(Json& into, const Json& from) {
    for (auto& child : from) {
        // value() throws if the name isn't a text, so TakeOutMisfits has to run before any merge.
        std::string name = child.is_object() ? child.value("name", "") : "";
        // A child without a name matches none and is added. As `into` grows, two children of one
        // name in `from` end up as one.
        auto same = std::find_if(into.begin(), into.end(), [&](auto& c) { return !name.empty() && c.value("name", "") == name; });
        if (same == into.end())
            into.push_back(child);
        else
            Change(*same, child);
    }
}

// `"Label/Text": { ... }` is short for a child "Label" with that component.
static void Unfold(Json& object) {
    Json children;
    for (auto entry = object.begin(); entry != object.end();) {
        std::size_t slash = entry.key().find('/');
        if (slash == std::string::npos) {
            ++entry;
            continue;
        }
        // Cuts at the first slash: "A/B/Text" becomes a child "A" with the key "B/Text", which
        // unfolds when Resolved reaches that child.
        children.push_back({{"name", entry.key().substr(0, slash)}, {entry.key().substr(slash + 1), entry.value()}});
        entry = object.erase(entry);
    }
    // Merging joins "Label/Text" and "Label/at" in one child, along with a "Label" already listed.
    // A missing "children" starts as null, and push_back makes it a list.
    if (!children.empty()) MergeChildren(object["children"], children);
}

// In a field, "notes/Arrow/{Left,Down}" is short for the list ["notes/Arrow/Left", "notes/Arrow/Down"].
static void Expand(Json& value) {
    if (value.is_structured())
        for (auto& part : value) Expand(part);
    if (!value.is_string()) return;
    // Must be a copy, since `value` becomes the list while the parts are still being cut from the
    // text.
    const std::string text = value;
    std::size_t open = text.find('{'), comma = text.find(',', open), close = text.find('}', comma);
    // Asks for a slash before the brace, a comma inside and no spaces, so ordinary sentences with
    // braces stay as they are. Each find starts from the one before, so a missing "{" or comma
    // leaves `close` at npos too.
    if (close == text.npos || text.find('/') > open || text.find(' ') != text.npos) return;
    value = Json::array();
    for (std::size_t at = open + 1, end; at <= close; at = end + 1) {
        // The last part ends at the brace, even if a comma follows later in the text.
        end = std::min(text.find(',', at), close);
        value.push_back(text.substr(0, open) + text.substr(at, end - at) + text.substr(close + 1));
    }
}

// Counts the node itself as well: {"a": [1, 2]} makes 4.
static int CountValues(const Json& node) {
    int count = 1;
    if (node.is_structured())
        for (auto& part : node) count += CountValues(part);
    return count;
}

// An object with all templates that it and its children include.
static Json Resolved(const Json& object) {
    Json made = object;
    if (!object.is_object()) return made;
    Unfold(made);
    if (made.contains("children"))
        for (auto& child : made["children"]) child = Resolved(child);
    auto use = object.find("use");
    // `use` points into the untouched `object`, so it stays valid after `made` drops its key.
    if (use == object.end() || !use->is_string()) return made;
    made.erase("use");
    Document base = valuesLeft > 0 ? TemplateSource::Get(use->get<std::string>()) : Document();
    if (!base) return made;
    if (!base.Root().IsObject()) {
        LogError(beingRead.back(), ".json: ", use->get<std::string>(), " isn't a template");
        return made;
    }
    // Charges the base with all that it includes, each time it is used. A template of 1,000 values
    // has 199,000 left; two uses of 100,000 each bring that to -1,000, so the second is left out
    // and later ones are skipped without a further log line.
    valuesLeft -= CountValues(TreeOf(base));
    if (valuesLeft <= 0) {
        LogError(beingRead.back(), ".json: it is too large with all that it includes");
        return made;
    }
    // Works on a copy, because the kept tree is shared. The base comes first and `made` goes over
    // it, so the including template wins.
    Json changed = TreeOf(base);
    Change(changed, made);
    return changed;
}

// "themes/planes as koi" is the template "themes/planes" with every "planes" in its text replaced by "koi".
static constexpr std::string_view AS = " as ";

static std::string FileOf(const std::string& path) {
    std::size_t as = path.find(AS);
    std::string file = path.substr(0, as) + ".json";
    if (as == path.npos || Resources::Exists(file)) return file;
    return file.substr(BundlePath::RootOf(file).size()); // a bundle may rename a built-in template
}

static std::string ReadText(const std::string& path, std::string& error) {
    constexpr std::size_t LONGEST = 64; // characters of the new name
    std::string text = Resources::ReadText(FileOf(path), &error);
    // For "themes/planes as koi", `as` is 13 and `start` is 7, which gives "planes" and "koi". An
    // empty old name would match everywhere, so the text is then returned unchanged.
    std::size_t as = path.find(AS), start = path.rfind('/', as) + 1;
    if (as == path.npos || start >= as) return text;
    std::string oldName = path.substr(start, as - start), newName = path.substr(as + AS.size(), LONGEST);
    // Goes on behind the inserted name; otherwise a new name that contains the old one, such as
    // "biplanes", would be replaced without end.
    for (std::size_t at = text.find(oldName); at != text.npos; at = text.find(oldName, at + newName.size()))
        text.replace(at, oldName.size(), newName);
    return text;
}

Document TemplateSource::Get(const std::string& wanted) {
    std::string path = Nearest(wanted);
    {
        std::lock_guard lock(keeping);
        if (auto found = kept.find(path); found != kept.end()) return found->second;
    }
    // This stops a path that comes up again in its own chain; the depth limit stops chains in
    // which no path repeats. Failures aren't kept, so the next Get tries again.
    if (std::ranges::count(beingRead, path) > 0) return LogError(path, ": includes itself"), Document();
    if (beingRead.size() == DEEPEST) return LogError(path, ": it is included too deeply"), Document();
    std::string error, text = ReadText(path, error);
    Document document = error.empty() ? Document::Parse(text, error) : Document();
    if (!document) return LogError(path, ".json: ", error), Document();
    Json whole = TreeOf(document);
    int ownValuesLeft = MOST_VALUES - CountValues(whole);
    if (ownValuesLeft <= 0) return LogError(path, ".json: it is too large"), Document();
    // Nearest depends on the bundle this thread is reading, so this has to stand before Resolved
    // looks up the includes.
    BundlePath::Reading reading(path);
    beingRead.push_back(path);
    // Each template has its own allowance; the outer one is put back below, so that Resolved can
    // charge this template to it.
    int outerValuesLeft = std::exchange(valuesLeft, ownValuesLeft);
    TakeOutMisfits(whole, path + ".json");
    Expand(whole);
    document.tree = std::make_shared<const Json>(Resolved(whole));
    valuesLeft = outerValuesLeft;
    beingRead.pop_back();
    std::lock_guard lock(keeping);
    return kept[path] = document;
}

std::string TemplateSource::Nearest(const std::string& path) {
    std::string near = BundlePath::Beside(path);
    // Falls back to `path` even if no file is there, so errors name what was asked for.
    return near == path || Resources::Exists(FileOf(near)) ? near : path;
}

void TemplateSource::ForgetBelow(const std::string& start) {
    std::lock_guard lock(keeping);
    // Compares plain text: "ui" also drops "uikit/Button", "ui/" doesn't.
    std::erase_if(kept, [&](auto& entry) { return entry.first.starts_with(start); });
}

// Documents already handed out stay valid, since they share their tree. Templates that included
// this one hold a merged copy, and have to be forgotten themselves to see a change.
void TemplateSource::Forget(const std::string& path) {
    std::lock_guard lock(keeping);
    kept.erase(path);
}

void TemplateSource::ListAssets(Value object, std::vector<AssetName>& assets) {
    object.Each([&](const std::string& key, Value value) {
        if (const ClassInfo* info = std::isupper(key[0]) ? ClassInfo::Find(key) : nullptr) ListRecordAssets(*info, value, assets);
    });
    for (std::size_t i = 0; i < object["children"].Size(); i++) ListAssets(object["children"][i], assets);
}
