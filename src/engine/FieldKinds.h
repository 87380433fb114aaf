#pragma once
#include "engine/Asset.h"
#include "engine/ClassInfo.h"
#include "engine/Colour.h"
#include "engine/Event.h"
#include "engine/Vec.h"

// Helps fields to read themselves from content: finds the objects and assets that they name, and reports mistakes.
class FieldReader {
public:
    virtual ~FieldReader() = default;
    virtual SceneObject* Find(const std::string& path) = 0; // seen from the object being read; complains if nothing is there
    virtual void Complain(const std::string& mistake) = 0;
    void Expected(std::string_view what, Value found);
    bool skipsUnknown = false; // ignores null and members that match no field, instead of complaining
    std::shared_ptr<const void> Load(TypeId type, const std::string& path);
    Entity* FindAs(TypeId type, std::string_view typeName, Value path);
};

// Helps fields to copy themselves to a clone, where references to copied objects have to lead to the copies.
class FieldCopier {
public:
    virtual ~FieldCopier() = default;
    virtual Entity* TwinOf(Entity* original) = 0; // the copy of `original`, or itself if it isn't being copied
};

// How fields of type T are read from content; Copy, if more than an assignment is needed to copy them; Write, if JSON can hold
// them.
template <class T> struct Kind;

template <class T> struct PlainKind {
    static void Read(T&, Value, FieldReader&);
    static void Write(const T& field, NewValue to) { to.Set(field); }
};
template <> struct Kind<float> : PlainKind<float> {};
template <> struct Kind<double> : PlainKind<double> {};
template <> struct Kind<int> : PlainKind<int> {};
template <> struct Kind<bool> : PlainKind<bool> {};
template <> struct Kind<std::string> : PlainKind<std::string> {};
template <> struct Kind<Vec> { static void Read(Vec&, Value, FieldReader&); };
template <> struct Kind<Rect> { static void Read(Rect&, Value, FieldReader&); };
template <> struct Kind<Colour> { static void Read(Colour&, Value, FieldReader&); };
template <> struct Kind<Argument> {
    static void Read(Argument&, Value, FieldReader&);
    static void Copy(Argument& to, const Argument& from, FieldCopier&);
};
template <> struct Kind<Action> { // written "Path/To/Target:Command", or { "target", "command", "value" or "object" }
    static void Read(Action&, Value, FieldReader&);
    static void Copy(Action& to, const Action& from, FieldCopier&);
};

int ReadMember(Value value, const std::string_view* names, int count, FieldReader& reader); // index into names; -1: none fits
template <class E>
requires std::is_enum_v<E>
struct Kind<E> { // content gives a member's name or its number
    static void Read(E& field, Value value, FieldReader& reader) {
        int i = ReadMember(value, NAMES_OF<E>.data(), int(NAMES_OF<E>.size()), reader);
        if (i >= 0) field = E(i);
    }
    static void Write(E field, NewValue to) { to.Set(int(field)); }
};

template <class T> struct Kind<Ref<T>> { // to an object, component or interface; T may be incomplete
    static void Read(Ref<T>& field, Value value, FieldReader& reader) {
        field = Handle::Make<T>(reader.FindAs(&TypeKey<T>::key, TypeName<T>(), value), &TypeKey<T>::key);
    }
    static void Copy(Ref<T>& to, const Ref<T>& from, FieldCopier& copier) {
        to = Handle::Make<T>(copier.TwinOf(Handle::Target(from)), &TypeKey<T>::key);
    }
    static bool IsNone(const Ref<T>& field, std::string_view type) { return type == TypeName<T>() && !field; }
};

template <class T> struct Kind<std::shared_ptr<const T>> { // content gives the asset's path
    static void Read(Asset<T>& field, Value value, FieldReader& reader) {
        field = std::static_pointer_cast<const T>(reader.Load(&TypeKey<T>::key, value.Text()));
    }
    static void ListAssets(Value value, std::vector<AssetName>& assets) {
        if (value.IsText()) assets.push_back({&TypeKey<T>::key, value.Text()});
    }
};

template <class T> void CopyField(T& to, const T& from, FieldCopier& copier) {
    if constexpr (requires { Kind<T>::Copy(to, from, copier); })
        Kind<T>::Copy(to, from, copier);
    else
        to = from;
}

template <class T> struct Kind<std::vector<T>> { // content may give a single value for a list of one
    static void Read(std::vector<T>& field, Value value, FieldReader& reader) {
        field.clear();
        std::size_t count = value.IsList() ? value.Size() : value ? 1 : 0;
        for (std::size_t i = 0; i < count; i++) {
            T item{};
            Kind<T>::Read(item, value.IsList() ? value[i] : value, reader);
            field.push_back(std::move(item));
        }
    }
    static void Write(const std::vector<T>& field, NewValue to) requires requires(const T& item) { Kind<T>::Write(item, to); }
    {
        to.SetList();
        for (const T& item : field) Kind<T>::Write(item, to.Add());
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, FieldCopier& copier) {
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); i++) CopyField<T>(to[i], from[i], copier);
    }
    static void ListAssets(Value value, std::vector<AssetName>& assets) {
        if constexpr (requires { Kind<T>::ListAssets(value, assets); }) {
            if (!value.IsList()) Kind<T>::ListAssets(value, assets);
            for (std::size_t i = 0; value.IsList() && i < value.Size(); i++) Kind<T>::ListAssets(value[i], assets);
        }
    }
};

template <class... A> struct Kind<Event<A...>> {
    static void Read(Event<A...>& field, Value value, FieldReader& reader) {
        Kind<std::vector<Action>>::Read(field.actions, value, reader);
    }
    static void Copy(Event<A...>& to, const Event<A...>& from, FieldCopier& copier) {
        Kind<std::vector<Action>>::Copy(to.actions, from.actions, copier);
        to.areActionsOn = from.areActionsOn;
    }
};

// For plain records: structs with a method Describe.
ClassInfo DescribeRecord(std::string_view name, void* sample, void (*describe)(void* sample, Fields& fields));
void ReadRecord(const ClassInfo& info, void* record, Value value, FieldReader& reader);
void WriteRecord(const ClassInfo& info, const void* record, NewValue to);
void CopyRecord(const ClassInfo& info, void* to, const void* from, FieldCopier& copier);
void ListRecordAssets(const ClassInfo& info, Value value, std::vector<AssetName>& assets);

template <class T>
requires requires(T& record, Fields& fields) { record.Describe(fields); }
struct Kind<T> {
    static const ClassInfo& Info() {
        static T sample{};
        static const ClassInfo info = DescribeRecord(
            TypeName<T>(), &sample, [](void* sample, Fields& fields) { static_cast<T*>(sample)->Describe(fields); });
        return info;
    }
    static void Read(T& field, Value value, FieldReader& reader) { ReadRecord(Info(), &field, value, reader); }
    static void Write(const T& field, NewValue to) { WriteRecord(Info(), &field, to); }
    static void Copy(T& to, const T& from, FieldCopier& copier) {
        to = from;
        CopyRecord(Info(), &to, &from, copier);
    }
    static void ListAssets(Value value, std::vector<AssetName>& assets) { ListRecordAssets(Info(), value, assets); }
};

template <class T> const FieldType& FieldTypeOf() {
    static constexpr FieldType type = {
        [](void* field, Value value, FieldReader& reader) { Kind<T>::Read(*static_cast<T*>(field), value, reader); },
        [](const void* field, NewValue to) {
            if constexpr (requires { Kind<T>::Write(*static_cast<const T*>(field), to); })
                return Kind<T>::Write(*static_cast<const T*>(field), to), true;
            return false;
        },
        [](void* to, const void* from, FieldCopier& copier) {
            CopyField<T>(*static_cast<T*>(to), *static_cast<const T*>(from), copier);
        },
        [](Value value, std::vector<AssetName>& assets) {
            if constexpr (requires { Kind<T>::ListAssets(value, assets); }) Kind<T>::ListAssets(value, assets);
        },
        [](const void* field, std::string_view type) {
            if constexpr (requires { Kind<T>::IsNone(*static_cast<const T*>(field), type); })
                return Kind<T>::IsNone(*static_cast<const T*>(field), type);
            return false;
        }};
    return type;
}

// These convert the argument of a command to its parameter's type; false: it doesn't fit.
bool TakeArgument(float& value, const Argument& given);
bool TakeArgument(int& value, const Argument& given);
bool TakeArgument(bool& value, const Argument& given);
bool TakeArgument(std::string& value, const Argument& given);
Entity* ObjectPart(const Argument& given, TypeId type);
std::shared_ptr<const void> AssetArgument(const Argument& given, TypeId type);

template <class T> bool TakeArgument(Ref<T>& value, const Argument& given) { // the given object itself, or a component of it
    value = Handle::Make<T>(ObjectPart(given, &TypeKey<T>::key), &TypeKey<T>::key);
    return bool(value);
}
template <class T> bool TakeArgument(Asset<T>& value, const Argument& given) { // given by its path
    value = std::static_pointer_cast<const T>(AssetArgument(given, &TypeKey<T>::key));
    return value != nullptr;
}

template <class T> inline constexpr Argument::Kind ARGUMENT_KIND = Argument::TEXT; // for texts, and assets by their path
template <> inline constexpr Argument::Kind ARGUMENT_KIND<int> = Argument::INTEGER;
template <> inline constexpr Argument::Kind ARGUMENT_KIND<float> = Argument::NUMBER;
template <> inline constexpr Argument::Kind ARGUMENT_KIND<bool> = Argument::FLAG;
template <class T> inline constexpr Argument::Kind ARGUMENT_KIND<Ref<T>> = Argument::OBJECT;
