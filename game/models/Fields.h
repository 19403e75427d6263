#pragma once

#include "engine/base/Values.h"

#include <array>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

// How records fill themselves from a reply or a row of the data table: a table of keys and the members they feed.
//
//     readAll(data, {{"uid", uid}, {"level", level}, {"endTime", gameClock(endTime)}});
//
// A number that is too large for its member makes no sense and reads as 0, and a time beyond any date as one in 2087: nothing
// overflows where it is used.

/// A member that holds seconds, which arrive as milliseconds.
template <class T>
struct SecondsMember {
    T& member;
    bool onGameClock;
};
/// A server time, kept on the game clock; 0 stays 0.
template <class T>
SecondsMember<T> gameClock(T& member) {
    return {member, true};
}
/// A server time or a duration, kept as it is but in whole seconds.
template <class T>
SecondsMember<T> seconds(T& member) {
    return {member, false};
}

struct SmallMember {
    int& member;
};
/// An id, a kind or a level by which other numbers are worked out. One of more than seven digits reads as 0.
inline SmallMember small(int& member) { return {member}; }

/// One key and the member that it feeds: a text, a number, a truth value, or a holder of a dictionary or an array.
class Field {
public:
    template <class T>
    Field(const char* key, T& member) : m_key(key), m_member(&member), m_store(store<T>), m_fits(isOfKind<T>) {}
    template <class T>
    Field(const char* key, SecondsMember<T> seconds)
        : m_key(key),
          m_member(&seconds.member),
          m_store(seconds.onGameClock ? storeSeconds<T, true> : storeSeconds<T, false>),
          m_fits(isOfKind<T>) {}
    Field(const char* key, SmallMember small) : m_key(key), m_member(&small.member), m_store(storeSmall), m_fits(isPlain) {}

    const char* key() const { return m_key; }
    /// Whether there is an object, and of the member's kind.
    bool fits(const engine::Object* object) const { return m_fits(object); }
    /// Stores an object's value in the member. Null, and an object of another kind, make it 0, false, "" or null.
    void take(engine::Object* object) const { m_store(m_member, object); }

private:
    template <class T>
    static bool isOfKind(const engine::Object* object) {
        if constexpr (requires(T holder) { holder.get(); })
            return dynamic_cast<const std::remove_pointer_t<decltype(T().get())>*>(object);
        else return isPlain(object);
    }
    template <class T>
    static void store(void* member, engine::Object* object) {
        auto& variable = *static_cast<T*>(member);
        auto* value = dynamic_cast<engine::Value*>(object);
        if constexpr (requires { variable.get(); }) variable = dynamic_cast<decltype(variable.get())>(object);
        else if (!value) variable = T{};
        else if constexpr (std::same_as<T, int64_t>) variable = wholeNumber(*value);
        else if constexpr (std::same_as<T, int>) variable = integer(*value, INT32_MAX - 1);
        else if constexpr (std::floating_point<T>) variable = T(number(*value));
        else value->copyTo(variable);
    }
    template <class T, bool onGameClock>
    static void storeSeconds(void* member, engine::Object* object) {
        *static_cast<T*>(member) = T(wholeSeconds(object, onGameClock));
    }
    static bool isPlain(const engine::Object* object);
    static int64_t wholeSeconds(engine::Object* milliseconds, bool onGameClock);
    static void storeSmall(void* member, engine::Object* object);
    static int64_t wholeNumber(const engine::Value& value);
    static int integer(const engine::Value& value, int most);
    static double number(const engine::Value& value);

    const char* m_key;
    void* m_member;
    void (*m_store)(void* member, engine::Object* object);
    bool (*m_fits)(const engine::Object* object);
};

/// Reads what each key holds into its member; where nothing stands it becomes 0, false, "" or null.
void readAll(const engine::Dictionary* data, std::initializer_list<Field> fields);
/// Reads only what is there: members whose key is missing or holds a value of another kind keep their value.
void readPresent(const engine::Dictionary* data, std::initializer_list<Field> fields);
/// Reads only what is filled: members whose key is missing or holds an empty text keep their value.
void readFilled(const engine::Dictionary* data, std::initializer_list<Field> fields);

/// Fills the elements from prefix + "1", prefix + "2" …; what is missing is 0.
template <class T, size_t count>
void readNumbered(const engine::Dictionary* data, const std::string& prefix, std::array<T, count>& elements) {
    for (size_t i = 0; i < count; ++i) readAll(data, {{(prefix + std::to_string(i + 1)).c_str(), elements[i]}});
}
/// Stores prefix + "1", prefix + "2" … under their numbers, up to the first that is missing.
template <class T>
void readNumbered(const engine::Dictionary* data, const std::string& prefix, std::map<int, T>& entries) {
    for (int number = 1; data; ++number) {
        T value{};
        if (!data->readIfPresent(prefix + std::to_string(number), value)) return;
        entries[number] = std::move(value);
    }
}
