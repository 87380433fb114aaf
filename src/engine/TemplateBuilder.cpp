/*
 * Turns a template's description into a tree of objects in two passes. The first makes each object
 * with its own values and components, and puts the components' fields aside; the second fills in
 * those fields once the whole tree stands. The field readers get the builder itself, whose Find
 * and Complain rely on `current` and `place`, so both must be set before anything is read.
 */
#include "engine/TemplateBuilder.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Layers.h"

// "top left", "wide bottom" (stretched from side to side), "tall left" or "fill" as anchors.
static bool ReadAnchor(const std::string& words, Vec& low, Vec& high) {
    // Both corners start in the middle, and a word changes just the axes it concerns: "wide
    // bottom" ends as low (0, 0) and high (1, 0), "top" as (0.5, 1) for both. An empty text means
    // the centre.
    low = high = {0.5f, 0.5f};
    for (std::size_t i = 0; i < words.size();) {
        // For the last word, find gives npos and min turns that into the end of the text. Two
        // spaces in a row make an empty word, which is refused below.
        std::size_t end = std::min(words.find(' ', i), words.size());
        std::string word = words.substr(i, end - i);
        if (word == "left")
            low.x = high.x = 0;
        else if (word == "right")
            low.x = high.x = 1;
        else if (word == "bottom")
            low.y = high.y = 0;
        else if (word == "top")
            low.y = high.y = 1;
        else if (word == "wide")
            low.x = 0, high.x = 1;
        else if (word == "tall")
            low.y = 0, high.y = 1;
        else if (word == "fill")
            low = {0, 0}, high = {1, 1};
        else if (word != "center")
            return false;
        i = end + 1;
    }
    return true;
}

void TemplateBuilder::ReadOwn(SceneObject& object, const std::string& key, Value value) {
    if (key == "name")
        FieldKind<std::string>::Read(object.name, value, *this);
    else if (key == "at")
        FieldKind<Vec>::Read(object.at, value, *this);
    else if (key == "size")
        FieldKind<Vec>::Read(object.size, value, *this);
    else if (key == "scale")
        FieldKind<Vec>::Read(object.scale, value, *this);
    else if (key == "angle")
        FieldKind<float>::Read(object.angle, value, *this);
    else if (key == "tag")
        FieldKind<std::string>::Read(object.tag, value, *this);
    else if (key == "active")
        FieldKind<bool>::Read(object.isActive, value, *this);
    else if (key == "template")
        FieldKind<bool>::Read(object.isMarkedTemplate, value, *this);
    else if (key == "clips")
        FieldKind<bool>::Read(object.clips, value, *this);
    else if (key == "layer")
        object.layer = Layers::Id(value.Text());
    else if (key == "pivot" && value.IsText()) {
        // A pivot is a single point, so the high corner is dropped: "top left" gives (0, 1).
        Vec high;
        if (!ReadAnchor(value.Text(), object.pivot, high)) Expected("words like \"top left\"", value);
    } else if (key == "pivot")
        FieldKind<Vec>::Read(object.pivot, value, *this);
    else if (key == "anchor" && value.IsList()) {
        Rect rect;
        FieldKind<Rect>::Read(rect, value, *this);
        object.anchorLow = rect.low, object.anchorHigh = rect.high;
    } else if (key == "anchor") {
        // ReadAnchor refuses "?", so a value for which Text falls back to it is reported; an empty
        // text would pass as the centre.
        if (!ReadAnchor(value.Text("?"), object.anchorLow, object.anchorHigh)) Expected("words like \"wide top\"", value);
    } else if (key != "children")
        Complain("objects have nothing of this name");
}

SceneObject* TemplateBuilder::BuildTree(Value description, SceneObject* parent) {
    auto* made = new SceneObject(description["name"].Text(), parent);
    current = made;
    if (!description.IsObject()) Expected("an object", description);
    description.Each([&](const std::string& key, Value value) {
        place = key;
        if (value.IsNull()) return; // the template that includes this one has removed it
        // An upper-case first letter marks a component; other keys are the object's own.
        if (!std::isupper(key[0])) return ReadOwn(*made, key, value);
        const ClassInfo* info = ClassInfo::Find(key);
        // A class that is known but has no `make` is reported like an unknown one.
        if (info && info->make)
            unread.push_back({made->MakeComponent(*info), value});
        else
            Complain("there is no such component");
    });
    // Children come after the object's own keys, because each nested call moves `current` on to
    // its own object.
    Value children = description["children"];
    for (std::size_t i = 0; i < children.Size(); i++) BuildTree(children[i], made);
    return made;
}

// Use a builder for one Build only, since `unread` keeps its entries afterwards.
SceneObject* TemplateBuilder::Build(Value description) {
    SceneObject* root = BuildTree(description, nullptr);
    for (auto& [component, fields] : unread) {
        current = component->object;
        place = component->info->name;
        if (!fields.IsObject()) Expected("{ ... }", fields);
        fields.Each([&, component = component](const std::string& name, Value value) {
            place = Join(component->info->name, ".", name);
            // The field's type writes straight into the component's memory, so offsets have to be
            // counted from the start of the Component.
            if (const ClassInfo::Field* field = component->info->FindField(name))
                field->type->read(reinterpret_cast<char*>(component) + field->offset, value, *this);
            else
                Complain("there is no such field");
        });
    }
    return root;
}

// With '@' the rest of the path names a template; other paths are looked up from the object whose
// component is being read.
SceneObject* TemplateBuilder::Find(const std::string& path) {
    if (path.starts_with('@')) return Resources::Template(path.substr(1));
    SceneObject* found = current->Find(path);
    if (!found) Complain(Join("nothing at \"", path, "\""));
    return found;
}

void TemplateBuilder::Complain(const std::string& mistake) { LogError(file, ", ", current->Path(), ", ", place, ": ", mistake); }
