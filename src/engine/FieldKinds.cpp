/*
 * Turns values of content into fields, and copies and writes records. Compound kinds such as Rect
 * and Action are read with the help of the simpler ones, and mistakes go to the FieldReader, so
 * that reading can go on after them. The record functions know no types: they walk a ClassInfo and
 * call each field's own functions at its offset.
 */
#include "engine/FieldKinds.h"
#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/Palette.h"
#include "engine/Resources.h"

void FieldReader::Expected(std::string_view what, Value found) { Complain(Join("expected ", what, ", found ", found.Source())); }

std::shared_ptr<const void> FieldReader::Load(TypeId type, const std::string& path) {
    // An empty path stands for no asset and isn't reported.
    return path.empty() ? nullptr : LoadAsset(type, path);
}

// An empty path is a reference to none and gives null without complaint. Find itself reports an
// object that is missing, so only an object that lacks the wanted part is reported here.
Entity* FieldReader::FindAs(TypeId type, std::string_view typeName, Value path) {
    if (!path.IsText()) return Expected("a path", path), nullptr;
    if (path.Text().empty()) return nullptr;
    SceneObject* object = Find(path.Text());
    Entity* part = object ? object->PartAs(type) : nullptr;
    if (object && !part) Complain(Join("no ", typeName, " at \"", path.Text(), "\""));
    return part;
}

template <class N> void PlainKind<N>::Read(N& field, Value value, FieldReader& reader) {
    using Limits = std::numeric_limits<N>;
    double number = value.Number();
    // The range is checked in double, before the cast, because casting a number that N can't hold
    // is undefined. 3000000000 is refused for an int, whose largest value is 2147483647.
    if (!value.IsNumber() || number < double(Limits::lowest()) || number > double(Limits::max()))
        return reader.Expected("a number", value);
    // For an int the fraction is cut off: 2.7 becomes 2.
    field = N(number);
}
// The header only declares Read, so the kinds that use this definition have to be instantiated
// here.
template struct PlainKind<float>;
template struct PlainKind<double>;
template struct PlainKind<int>;

template <> void PlainKind<bool>::Read(bool& field, Value value, FieldReader& reader) {
    if (!value.IsFlag()) return reader.Expected("true or false", value);
    field = value.Flag();
}

template <> void PlainKind<std::string>::Read(std::string& field, Value value, FieldReader& reader) {
    if (!value.IsText()) return reader.Expected("a text", value);
    field = value.Text();
}

void FieldKind<Vec>::Read(Vec& field, Value value, FieldReader& reader) {
    if (value.IsNumber()) { // one number for both x and y
        FieldKind<float>::Read(field.x, value, reader);
        field.y = field.x;
    } else if (value.Size() == 2 && value[0].IsNumber() && value[1].IsNumber()) {
        // Both members were found to be numbers above, so a list such as [1, "a"] is reported as a
        // whole and changes neither coordinate.
        FieldKind<float>::Read(field.x, value[0], reader);
        FieldKind<float>::Read(field.y, value[1], reader);
    } else
        reader.Expected("[x, y]", value);
}

void FieldKind<Rect>::Read(Rect& field, Value value, FieldReader& reader) {
    if (value.IsNumber()) {
        float same = 0;
        FieldKind<float>::Read(same, value, reader);
        // One number serves for all four: 8 gives low (8, 8) and high (8, 8).
        field = {{same, same}, {same, same}};
    } else if (value.Size() == 4) {
        // Each member is checked by its own Read, so a wrong one is reported by itself and leaves
        // its edge as it was.
        FieldKind<float>::Read(field.low.x, value[0], reader);
        FieldKind<float>::Read(field.low.y, value[1], reader);
        FieldKind<float>::Read(field.high.x, value[2], reader);
        FieldKind<float>::Read(field.high.y, value[3], reader);
    } else
        reader.Expected("[left, bottom, right, top]", value);
}

void FieldKind<Colour>::Read(Colour& field, Value value, FieldReader& reader) {
    if (!Palette::Find(value.Text(), field)) reader.Expected("a colour, \"#rrggbb\" or a name of the palette", value);
}

// The kind of value decides the kind of argument. Integers are tested first, since they are
// numbers too: 3 is kept as an int, 2.5 as a float. Null, a list or an object leaves the field as
// it was and isn't reported, which lets an action go without a value.
void FieldKind<Argument>::Read(Argument& field, Value value, FieldReader& reader) {
    if (int whole = 0; value.IsInteger()) {
        FieldKind<int>::Read(whole, value, reader);
        field = whole;
    } else if (float number = 0; value.IsNumber()) {
        FieldKind<float>::Read(number, value, reader);
        field = number;
    } else if (value.IsFlag())
        field = value.Flag();
    else if (value.IsText())
        field = value.Text();
}

void FieldKind<Argument>::Copy(Argument& to, const Argument& from, FieldCopier& copier) {
    to = from;
    // The assignment left the reference pointing at the original's object; this leads it to the
    // copy if there is one.
    FieldKind<Ref<SceneObject>>::Copy(to.object, from.object, copier);
}

void FieldKind<Action>::Read(Action& field, Value value, FieldReader& reader) {
    std::string path = value["target"].Text();
    field.command = value["command"].Text();
    if (value.IsText()) {
        std::string text = value.Text();
        // The last colon counts, so a path may contain others: "A:B:Open" gives the path "A:B" and
        // the command "Open".
        std::size_t colon = text.rfind(':');
        path = colon == std::string::npos ? "" : text.substr(0, colon);
        field.command = text.substr(colon + 1); // npos + 1 is 0
    } else if (!value.IsObject())
        return reader.Expected("an action, \"Path:Command\"", value);
    // Text without a colon, such as "Open", has no path and is looked up at ".".
    field.target = reader.Find(path.empty() ? "." : path);
    FieldKind<Argument>::Read(field.argument, value["value"], reader);
    // Comes after "value", so an object wins if content gives both.
    if (value["object"]) field.argument = Ref<SceneObject>(reader.Find(value["object"].Text()));
    // Find has already reported a missing target, and SET_ACTIVE is accepted without a component
    // that lists it.
    if (!field.target || field.command == Action::SET_ACTIVE) return;
    for (auto& component : field.target->Components())
        if (component->info->HasCommand(field.command)) return;
    // Reported while content is read, not when the action is first done. The action keeps its
    // target and command all the same.
    reader.Complain(Join("no command \"", field.command, "\" at \"", path, "\""));
}

// Target and argument may each refer to a copied object, so both go through the copier.
void FieldKind<Action>::Copy(Action& to, const Action& from, FieldCopier& copier) {
    to.command = from.command;
    FieldKind<Ref<SceneObject>>::Copy(to.target, from.target, copier);
    FieldKind<Argument>::Copy(to.argument, from.argument, copier);
}

int ReadMember(Value value, const std::string_view* names, int count, FieldReader& reader) {
    std::string all;
    for (int i = 0; i < count; i++) {
        // An empty name marks a number without a member. With the names "A", "" and "C", both 2
        // and "C" give 2, while 1 fits none.
        if (names[i].empty()) continue;
        bool isNumber = value.IsInteger() && value.Number() == i;
        if (isNumber || (value.IsText() && value.Text() == names[i])) return i;
        all += Join(all.empty() ? "" : ", ", names[i]);
    }
    reader.Expected(Join("one of ", all), value);
    return -1;
}

// ---- records
ClassInfo DescribeRecord(std::string_view name, void* sample, void (*describe)(void*, Fields&)) {
    ClassInfo info;
    info.name = name;
    Fields fields(info, sample);
    // `sample` must be a real record of the described type, since `describe` casts it back and
    // calls its Describe.
    describe(sample, fields);
    return info;
}

// Goes through the members of the value, not through the fields, so a field that content leaves
// out keeps what it held.
void ReadRecord(const ClassInfo& info, void* record, Value value, FieldReader& reader) {
    if (!value.IsObject()) return reader.Expected(Join("{ ... } for ", info.name), value);
    value.Each([&](const std::string& name, Value member) {
        if (reader.skipsUnknown && member.IsNull()) return; // other programs write null for a missing value
        if (const ClassInfo::Field* field = info.FindField(name))
            field->type->read(static_cast<char*>(record) + field->offset, member, reader);
        else if (!reader.skipsUnknown)
            reader.Complain(Join(info.name, " has no field \"", name, "\""));
    });
}

void WriteRecord(const ClassInfo& info, const void* record, NewValue to) {
    to.SetObject();
    // A kind without a Write function returns false; that is logged, and the remaining fields are
    // still written.
    for (auto& field : info.fields)
        if (!field.type->write(static_cast<const char*>(record) + field.offset, to.Add(field.name)))
            LogError(info.name, ".", field.name, " is of a kind that can't be written");
}

// Both pointers must lead to records of the type that `info` describes, since the offsets are
// applied unchecked. FieldKind::Copy assigns the whole record first, which covers members that
// Describe doesn't list; this pass then redirects references.
void CopyRecord(const ClassInfo& info, void* to, const void* from, FieldCopier& copier) {
    for (auto& field : info.fields)
        field.type->copy(static_cast<char*>(to) + field.offset, static_cast<const char*>(from) + field.offset, copier);
}

// Needs only the content and no record. Names that match no field are passed over, since reporting
// them is left to ReadRecord.
void ListRecordAssets(const ClassInfo& info, Value value, std::vector<AssetName>& assets) {
    value.Each([&](const std::string& name, Value member) {
        if (const ClassInfo::Field* field = info.FindField(name)) field->type->listAssets(member, assets);
    });
}
