#pragma once
#include <functional>
#include <string>

// A node of a JSON text, without the JSON library's headers. A node that is missing, or of another kind than asked for, gives
// `otherwise`.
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
    bool IsNull() const; // false for a missing node

    std::size_t Size() const; // number of items or members
    Value operator[](std::size_t i) const;
    Value operator[](int i) const { return (*this)[std::size_t(i)]; }
    Value operator[](const char* name) const;
    void Each(const std::function<void(const std::string& name, Value)>& visit) const; // visits an object's members in order

    std::string Source() const; // the node's JSON for error texts, 60 characters at most

private:
    const void* node;
};

// A node of a JSON text that is being written; null until something is set.
class NewValue {
public:
    explicit NewValue(void* node) : node(node) {}

    void Set(int number);
    void Set(double number);
    void Set(bool flag);
    void Set(const std::string& text);
    void SetList();                        // makes the node an empty list
    void SetObject();                      // makes the node an empty object
    NewValue Add();                        // appends an item to a list; nodes of earlier items become invalid
    NewValue Add(const std::string& name); // appends a member to an object

private:
    void* node;
};
