#pragma once

#include "engine/base/Object.h"

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {

class Array;
class Dictionary;

/// A piece of data as it travels between the data table, the game state and the servers.
/// Every kind reads as every other: numbers from text and back, "true" and "1" are true, and what makes no sense is 0, false
/// or "".
class Value : public Object {
public:
    virtual std::string text() const { return {}; }
    virtual int64_t integer64() const { return 0; }
    virtual double number() const { return 0; }
    virtual bool flag() const { return integer64() != 0; }
    /// False for dictionaries and arrays, which stand for no text and no number.
    virtual bool isPlain() const { return true; }
    /// The value as a whole number, held within the 32-bit range.
    int32_t integer() const;
    /// Writes the value into a variable of any plain kind.
    template <class T>
    void copyTo(T& variable) const {
        if constexpr (std::same_as<T, std::string>) variable = text();
        else if constexpr (std::same_as<T, bool>) variable = flag();
        else if constexpr (std::floating_point<T>) variable = T(number());
        else if constexpr (sizeof(T) < sizeof(int64_t)) variable = T(integer());
        else variable = T(integer64());
    }
    /// A deep copy that the frame's end releases.
    virtual Value* clone() const = 0;
};

/// Whether an object is of just this kind, not of a class derived from it.
template <class T>
bool isExactly(const Object* object) {
    return object && typeid(*object) == typeid(T);
}

class TextValue final : public Value {
public:
    explicit TextValue(std::string_view text) : m_text(text) {}
    static TextValue* create(std::string_view text) { return make<TextValue>(text); }

    const std::string& string() const { return m_text; }
    std::string text() const override { return m_text; }
    int64_t integer64() const override;
    double number() const override;
    bool flag() const override;
    Value* clone() const override { return create(m_text); }

private:
    std::string m_text;
};

/// Converts as a text value does: leading digits count, the rest is ignored.
int64_t integerOf(std::string_view text);
int intOf(std::string_view text);  // the largest or smallest int where the number lies beyond it
double numberOf(std::string_view text);
bool flagOf(std::string_view text);

std::string textOf(int64_t number);
std::string textOf(double number);

/// One plain number or truth value. Each kind stays apart, since a server is told which one it gets.
template <class T>
class NumberValue final : public Value {
public:
    explicit NumberValue(T value) : m_value(value) {}
    static NumberValue* create(T value) { return make<NumberValue>(value); }

    T value() const { return m_value; }
    std::string text() const override {
        if constexpr (std::same_as<T, bool>) return m_value ? "true" : "false";
        else if constexpr (std::floating_point<T>) return textOf(double(m_value));
        else return textOf(int64_t(m_value));
    }
    int64_t integer64() const override;
    double number() const override { return double(m_value); }
    bool flag() const override { return m_value != T{}; }
    Value* clone() const override { return create(m_value); }

private:
    T m_value;
};

using IntValue = NumberValue<int32_t>;
using LongValue = NumberValue<int64_t>;
using FloatValue = NumberValue<float>;
using DoubleValue = NumberValue<double>;
using BoolValue = NumberValue<bool>;

/// The value object for a plain C++ value: texts, numbers and truth values find their kind, objects stay themselves.
inline Object* boxed(Object* object) { return object; }
inline Object* boxed(std::nullptr_t) { return nullptr; }
inline Object* boxed(std::string_view text) { return TextValue::create(text); }
inline Object* boxed(const std::string& text) { return TextValue::create(text); }
inline Object* boxed(const char* text) { return TextValue::create(text ? text : ""); }
inline Object* boxed(bool value) { return BoolValue::create(value); }
inline Object* boxed(float value) { return FloatValue::create(value); }
inline Object* boxed(double value) { return DoubleValue::create(value); }
template <std::integral T>
Object* boxed(T value) {
    if constexpr (sizeof(T) < sizeof(int64_t)) return IntValue::create(int32_t(value));
    else return LongValue::create(int64_t(value));
}

/// What dictionaries and arrays share: reading the value at a key or an index as the kind that is wanted.
/// Missing values and values of a wrong kind read as 0, false, "" or an empty container, never as null.
template <class Container, class Key>
class ValueReading {
public:
    std::string text(Key key) const { return read(key, &Value::text); }
    int32_t integer(Key key) const { return read(key, &Value::integer); }
    int64_t integer64(Key key) const { return read(key, &Value::integer64); }
    double number(Key key) const { return read(key, &Value::number); }
    bool flag(Key key) const { return read(key, &Value::flag); }
    Dictionary* dictionary(Key key) const { return contained<Dictionary>(key); }
    Array* array(Key key) const { return contained<Array>(key); }

    /// Copies a value into a variable only where there is a plain one, and says whether there was.
    template <class T>
    bool readIfPresent(Key key, T& variable) const {
        auto* value = valueAt(key);
        if (!value || !value->isPlain()) return false;
        value->copyTo(variable);
        return true;
    }

private:
    const Value* valueAt(Key key) const { return dynamic_cast<const Value*>(static_cast<const Container*>(this)->object(key)); }
    template <class T>
    T read(Key key, T (Value::*reader)() const) const {
        auto* value = valueAt(key);
        return value ? (value->*reader)() : T{};
    }
    template <class T>
    T* contained(Key key) const {
        auto* held = dynamic_cast<T*>(static_cast<const Container*>(this)->object(key));
        return held ? held : T::create();
    }
};

/// A dictionary's key: text, or a number that stands for its decimal text.
class DictionaryKey {
public:
    DictionaryKey(const char* text) : m_text(text) {}
    DictionaryKey(const std::string& text) : m_text(text) {}
    DictionaryKey(std::string_view text) : m_text(text) {}
    template <std::integral T>
    DictionaryKey(T number) : m_text(m_digits, writeDigits(int64_t(number))) {}
    DictionaryKey(const DictionaryKey&) = delete;

    std::string_view text() const { return m_text; }

private:
    size_t writeDigits(int64_t number);

    char m_digits[24];
    std::string_view m_text;
};

/// Values by key, in the order they were put in. Replacing a key's value moves it to the end.
class Dictionary : public Value, public ValueReading<Dictionary, const DictionaryKey&> {
public:
    struct Entry {
        std::string key;
        Ref<Object> value;
    };

    static Dictionary* create() { return make<Dictionary>(); }

    using ValueReading::flag, ValueReading::integer, ValueReading::integer64, ValueReading::number, ValueReading::text;

    /// The object at a key, or null.
    Object* object(const DictionaryKey& key) const;
    template <class T>
    T* as(const DictionaryKey& key) const {
        return dynamic_cast<T*>(object(key));
    }
    bool has(const DictionaryKey& key) const { return object(key) != nullptr; }

    /// Stores a value; setting null removes the key.
    template <class T>
    void set(const DictionaryKey& key, const T& value) {
        setObject(key, boxed(value));
    }
    void remove(const DictionaryKey& key);
    void clear();

    size_t size() const { return m_entries.size() - m_removed; }
    bool empty() const { return size() == 0; }
    std::vector<std::string> keys() const;

    bool isPlain() const override { return false; }
    Value* clone() const override;

    /// Walks the entries as `for (auto& [key, value] : dictionary)`. Do not change the dictionary meanwhile.
    class Iterator {
    public:
        Iterator(const Entry* at, const Entry* end) : m_at(at), m_end(end) { skipRemoved(); }
        const Entry& operator*() const { return *m_at; }
        const Entry* operator->() const { return m_at; }
        Iterator& operator++() {
            ++m_at;
            skipRemoved();
            return *this;
        }
        bool operator==(const Iterator& other) const { return m_at == other.m_at; }

    private:
        void skipRemoved() {
            while (m_at != m_end && !m_at->value) ++m_at;
        }

        const Entry* m_at;
        const Entry* m_end;
    };
    Iterator begin() const { return {m_entries.data(), m_entries.data() + m_entries.size()}; }
    Iterator end() const { return {m_entries.data() + m_entries.size(), m_entries.data() + m_entries.size()}; }

private:
    static constexpr uint32_t none = UINT32_MAX;

    void setObject(const DictionaryKey& key, Object* value);
    uint32_t find(std::string_view key) const;
    void addToIndex(uint32_t position);
    void tidy();

    std::vector<Entry> m_entries;   // a removed entry keeps its place, without value, until the next tidying
    std::vector<uint32_t> m_index;  // hash table of positions; empty while a plain walk is faster
    uint32_t m_removed = 0;
};

/// Objects in a row. It may hold empty slots; loops stop at the first.
class Array : public Value, public ValueReading<Array, size_t> {
public:
    static Array* create() { return make<Array>(); }

    using ValueReading::flag, ValueReading::integer, ValueReading::integer64, ValueReading::number, ValueReading::text;

    /// The object at an index; null for an empty slot and outside the array.
    Object* object(size_t index) const { return index < m_objects.size() ? m_objects[index].get() : nullptr; }
    template <class T>
    T* as(size_t index) const {
        return dynamic_cast<T*>(object(index));
    }
    Object* last() const { return m_objects.empty() ? nullptr : m_objects.back().get(); }

    template <class T>
    void add(const T& value) {
        m_objects.emplace_back(boxed(value));
    }
    void insert(size_t index, Object* object);
    void replace(size_t index, Object* object);
    void remove(const Object* object);
    void removeAt(size_t index);
    void clear() { m_objects.clear(); }

    size_t size() const { return m_objects.size(); }
    bool empty() const { return m_objects.empty(); }
    /// The place of an object, or -1.
    int indexOf(const Object* object) const;
    bool contains(const Object* object) const { return indexOf(object) >= 0; }
    template <class Less>
    void sort(Less less) {
        std::stable_sort(m_objects.begin(), m_objects.end(), less);
    }

    bool isPlain() const override { return false; }
    Value* clone() const override;

    const Ref<Object>* begin() const { return m_objects.data(); }
    const Ref<Object>* end() const;

protected:
    std::vector<Ref<Object>> m_objects;
};

/// An array whose elements are integers, told apart because servers take it as its own kind.
class IntArray final : public Array {
public:
    static IntArray* create() { return make<IntArray>(); }
    Value* clone() const override;
};

}  // namespace engine
