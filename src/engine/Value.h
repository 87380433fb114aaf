#pragma once
#include <functional>
#include <string>

// A node of a JSON text, read without the JSON library's headers. Everything may be asked of every node: what isn't there, or is
// of another kind, gives the other value.
class Value {
public:
    explicit Value(const void* node = nullptr) : node(node) {}
    explicit operator bool() const { return node != nullptr; }

    double Number(double otherwise = 0) const;
    bool Flag(bool otherwise = false) const;
    std::string Text(const std::string& otherwise = {}) const;

    bool IsNumber() const;
    bool IsInteger() const; // 2, but not 2.0
    bool IsFlag() const;
    bool IsText() const;
    bool IsList() const;
    bool IsObject() const;
    bool IsNull() const; // there, as null

    std::size_t Size() const;
    Value operator[](std::size_t i) const;
    Value operator[](int i) const { return (*this)[std::size_t(i)]; }
    Value operator[](const char* name) const;
    void Each(const std::function<void(const std::string& name, Value)>& visit) const; // members, in their order

    std::string Source() const; // as JSON, cut short: for error texts

private:
    const void* node;
};

// A node of a JSON text that is being written. It begins as null.
class NewValue {
public:
    explicit NewValue(void* node) : node(node) {}

    void Set(int number);
    void Set(double number);
    void Set(bool flag);
    void Set(const std::string& text);
    void SetList();                        // without items as yet
    void SetObject();                      // without members as yet
    NewValue Add();                        // a list's next item; ends the use of the one before
    NewValue Add(const std::string& name); // an object's next member

private:
    void* node;
};
