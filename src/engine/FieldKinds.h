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
    // The object at this path, seen from the one that is being read. Null: nothing is there, which is reported.
    virtual SceneObject* Find(const std::string& path) = 0;
    virtual void Complain(const std::string& mistake) = 0;
    void Expected(std::string_view what, Value found); // reports that `found` stands where `what` was expected
    bool skipsUnknown = false; // true: null values and members that match no field are ignored; false: they are reported
    std::shared_ptr<const void> Load(TypeId type, const std::string& path); // null: the path is empty, or its asset can't be read
    Entity* FindAs(TypeId type, std::string_view typeName, Value path); // the object at the path, or its component of this type
};

// Helps fields to copy themselves to a clone, where references to copied objects have to lead to the copies.
class FieldCopier {
public:
    virtual ~FieldCopier() = default;
    virtual Entity* TwinOf(Entity* original) = 0; // the copy of `original`; `original` itself if that isn't being copied
};

// How fields of type T are read from content. Some kinds have more functions: Write if JSON can hold the field, Copy if an
// assignment isn't enough for a clone, ListAssets if content names assets there, and IsNone for references.
template <class T> struct FieldKind;

template <class T> struct PlainKind {
    static void Read(T&, Value, FieldReader&);
    static void Write(const T& field, NewValue to) { to.Set(field); }
};
template <> struct FieldKind<float> : PlainKind<float> {};
template <> struct FieldKind<double> : PlainKind<double> {};
template <> struct FieldKind<int> : PlainKind<int> {};
template <> struct FieldKind<bool> : PlainKind<bool> {};
template <> struct FieldKind<std::string> : PlainKind<std::string> {};
template <> struct FieldKind<Vec> { static void Read(Vec&, Value, FieldReader&); };
template <> struct FieldKind<Rect> { static void Read(Rect&, Value, FieldReader&); };
template <> struct FieldKind<Colour> { static void Read(Colour&, Value, FieldReader&); };
template <> struct FieldKind<Argument> {
    static void Read(Argument&, Value, FieldReader&);
    static void Copy(Argument& to, const Argument& from, FieldCopier&);
};
template <> struct FieldKind<Action> { // an action: "Path/To/Target:Command", or { "target", "command", "value" or "object" }
    static void Read(Action&, Value, FieldReader&);
    static void Copy(Action& to, const Action& from, FieldCopier&);
};

int ReadMember(Value value, const std::string_view* names, int count, FieldReader& reader); // index into `names`; -1: none fits
template <class E>
requires std::is_enum_v<E>
struct FieldKind<E> { // an enumeration: content gives a member's name or number
    static void Read(E& field, Value value, FieldReader& reader) {
        int i = ReadMember(value, NAMES_OF<E>.data(), int(NAMES_OF<E>.size()), reader);
        if (i >= 0) field = E(i);
    }
    static void Write(E field, NewValue to) { to.Set(int(field)); }
};

template <class T> struct FieldKind<Ref<T>> { // a reference to an object, component or interface; T may be incomplete
    static void Read(Ref<T>& field, Value value, FieldReader& reader) {
        field = RefAccess::Make<T>(reader.FindAs(TYPE_ID<T>, TypeName<T>(), value));
    }
    static void Copy(Ref<T>& to, const Ref<T>& from, FieldCopier& copier) {
        to = RefAccess::Make<T>(copier.TwinOf(RefAccess::Target(from)));
    }
    static bool IsNone(const Ref<T>& field, std::string_view type) { return type == TypeName<T>() && !field; }
};

template <class T> struct FieldKind<std::shared_ptr<const T>> { // an asset: content gives its path
    static void Read(Asset<T>& field, Value value, FieldReader& reader) {
        field = std::static_pointer_cast<const T>(reader.Load(TYPE_ID<T>, value.Text()));
    }
    static void ListAssets(Value value, std::vector<AssetName>& assets) {
        if (value.IsText()) assets.push_back({TYPE_ID<T>, value.Text()});
    }
};

template <class T> void CopyField(T& to, const T& from, FieldCopier& copier) {
    if constexpr (requires { FieldKind<T>::Copy(to, from, copier); })
        FieldKind<T>::Copy(to, from, copier);
    else
        to = from;
}

template <class T> struct FieldKind<std::vector<T>> { // a list: content may give a single value for a list of one
    static void Read(std::vector<T>& field, Value value, FieldReader& reader) {
        field.clear();
        std::size_t count = value.IsList() ? value.Size() : value ? 1 : 0;
        for (std::size_t i = 0; i < count; i++) {
            T item{};
            FieldKind<T>::Read(item, value.IsList() ? value[i] : value, reader);
            field.push_back(std::move(item));
        }
    }
    static void Write(const std::vector<T>& list, NewValue to) requires requires(const T& item) { FieldKind<T>::Write(item, to); }
    {
        to.SetList();
        for (const T& item : list) FieldKind<T>::Write(item, to.Add());
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, FieldCopier& copier) {
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); i++) CopyField<T>(to[i], from[i], copier);
    }
    static void ListAssets(Value value, std::vector<AssetName>& assets) {
        if constexpr (requires { FieldKind<T>::ListAssets(value, assets); }) {
            if (!value.IsList()) FieldKind<T>::ListAssets(value, assets);
            for (std::size_t i = 0; value.IsList() && i < value.Size(); i++) FieldKind<T>::ListAssets(value[i], assets);
        }
    }
};

template <class... A> struct FieldKind<Event<A...>> {
    static void Read(Event<A...>& field, Value value, FieldReader& reader) {
        FieldKind<std::vector<Action>>::Read(field.actions, value, reader);
    }
    static void Copy(Event<A...>& to, const Event<A...>& from, FieldCopier& copier) {
        FieldKind<std::vector<Action>>::Copy(to.actions, from.actions, copier);
        to.areActionsOn = from.areActionsOn;
    }
};

// ---- Plain records: structs with a method Describe
ClassInfo DescribeRecord(std::string_view name, void* sample, void (*describe)(void* sample, Fields& fields));
void ReadRecord(const ClassInfo& info, void* record, Value value, FieldReader& reader);
void WriteRecord(const ClassInfo& info, const void* record, NewValue to);
void CopyRecord(const ClassInfo& info, void* to, const void* from, FieldCopier& copier);
void ListRecordAssets(const ClassInfo& info, Value value, std::vector<AssetName>& assets);

template <class T>
requires requires(T& record, Fields& fields) { record.Describe(fields); }
struct FieldKind<T> {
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

// The functions of FieldKind<T> for a field whose type is known only at run time.
template <class T> const FieldType& FieldTypeOf() {
    static constexpr FieldType type = {
        [](void* field, Value value, FieldReader& reader) { FieldKind<T>::Read(*static_cast<T*>(field), value, reader); },
        [](const void* field, NewValue to) {
            constexpr bool CAN_WRITE = requires(const T& plain) { FieldKind<T>::Write(plain, to); };
            if constexpr (CAN_WRITE) FieldKind<T>::Write(*static_cast<const T*>(field), to);
            return CAN_WRITE;
        },
        [](void* to, const void* from, FieldCopier& copier) {
            CopyField<T>(*static_cast<T*>(to), *static_cast<const T*>(from), copier);
        },
        [](Value value, std::vector<AssetName>& assets) {
            if constexpr (requires { FieldKind<T>::ListAssets(value, assets); }) FieldKind<T>::ListAssets(value, assets);
        },
        [](const void* field, std::string_view type) {
            if constexpr (requires { FieldKind<T>::IsNone(*static_cast<const T*>(field), type); })
                return FieldKind<T>::IsNone(*static_cast<const T*>(field), type);
            return false;
        }};
    return type;
}
