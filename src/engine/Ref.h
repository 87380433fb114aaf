#pragma once
#include "engine/TypeName.h"
#include <concepts>
#include <cstdint>
#include <stdexcept>

// Base of everything that can be destroyed while others still refer to it.
class Entity {
public:
    Entity();
    virtual ~Entity();
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;

    virtual void* As(TypeId) { return nullptr; } // the entity cast to this type; null: the entity is of another type

private:
    void End(); // makes all references to this entity read as none; called by the destructor at the latest
    template <class T> friend class Ref;
    friend struct RefAccess;
    friend class Lifecycle;
    // An entity has a slot to itself, which a later entity takes over with a new life number. A reference with another life
    // number than its slot has now reads as none.
    std::uint32_t slot, life;
    static const std::uint32_t* lives; // present life number of each slot
};

// Thrown when a reference is used whose target is gone. The engine logs it, ends the call, and goes on.
struct NoneError : std::runtime_error {
    explicit NoneError(std::string_view wanted);
    std::string wanted; // name of the target's type
};

// A reference that reads as none once its target has been destroyed. Trivially copyable, so that lists of references are copied
// fast and routines can hold them across a wait. The target's type may be incomplete or an interface.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(U* target) : pointer(target) {
        if (!target) return;
        slot = target->slot;
        life = target->life;
    }
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : pointer(other.pointer), slot(other.slot), life(other.life) {}

    T* Get() const { return pointer && Entity::lives[slot] == life ? pointer : nullptr; }
    T* operator->() const {
        if (T* target = Get()) return target;
        throw NoneError(TypeName<T>());
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    template <class U> friend class Ref;
    friend struct RefAccess;
    T* pointer = nullptr;
    std::uint32_t slot = 0, life = 0;
};

// Converts between references and entities where T may be only declared.
struct RefAccess {
    template <class T> static Ref<T> Make(Entity* target) { // none: the target isn't a T, or is null
        Ref<T> made;
        if (void* pointer = target ? target->As(TYPE_ID<T>) : nullptr) {
            made.pointer = static_cast<T*>(pointer);
            made.slot = target->slot;
            made.life = target->life;
        }
        return made;
    }
    template <class T> static Entity* Target(const Ref<T>& ref) { return ref ? At(ref.slot) : nullptr; }
    static std::uint32_t Slot(const Entity& entity) { return entity.slot; } // a small number that no other living entity has

private:
    static Entity* At(std::uint32_t slot);
};
