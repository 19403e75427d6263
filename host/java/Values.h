#pragma once

#include "engine/base/Unicode.h"

#include <concepts>
#include <jni.h>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace java {

/// An object of the Java side. A C++ class that derives from it gives a Java class its state.
class Object {
public:
    explicit Object(std::string className) : m_className(std::move(className)) {}
    virtual ~Object() = default;

    const std::string& className() const { return m_className; }
    virtual std::string toString() const { return m_className; }

private:
    std::string m_className;
};

class String final : public Object {
public:
    explicit String(std::u16string text) : Object("java/lang/String"), text(std::move(text)) {}
    std::string toString() const override { return engine::utf8Of(text); }

    const std::u16string text;
};

template <class T>
class Array final : public Object {
public:
    Array(std::string className, std::vector<T> elements) : Object(std::move(className)), elements(std::move(elements)) {}

    std::vector<T> elements;
};

/// An exception of Java's. What a method of the host throws, the game meets over JNI; what the game's code leaves pending is
/// thrown at whoever called it.
class Exception : public Object {
public:
    Exception(std::string className, std::string message) : Object(std::move(className)), message(std::move(message)) {}
    std::string toString() const override { return className() + ": " + message; }

    std::string message;
};

/// Whatever an argument, a result or a field can be. Nothing at all stands for `void`.
using Value = std::variant<std::monostate, jboolean, jbyte, jchar, jshort, jint, jlong, jfloat, jdouble, std::shared_ptr<Object>>;

/// How a C++ type travels to Java and back: numbers as they are, texts as UTF-8, vectors as arrays, objects as shared pointers.
/// `Plain` is the type that a `Value` holds for it.
template <class T>
struct Conversion;

template <class T>
requires std::is_arithmetic_v<T>
struct Conversion<T> {
    using Plain = std::conditional_t<std::same_as<T, bool>, jboolean, std::conditional_t<std::same_as<T, char16_t>, jchar, T>>;

    static constexpr const char* signature = std::same_as<Plain, jboolean> ? "Z"
                                             : std::same_as<Plain, jbyte>  ? "B"
                                             : std::same_as<Plain, jchar>  ? "C"
                                             : std::same_as<Plain, jshort> ? "S"
                                             : std::same_as<Plain, jint>   ? "I"
                                             : std::same_as<Plain, jlong>  ? "J"
                                             : std::same_as<Plain, jfloat> ? "F"
                                                                           : "D";
    static Value toJava(T value) { return Plain(value); }
    static T toCpp(const Value& value) { return T(std::get<Plain>(value)); }
};

template <>
struct Conversion<void> {
    static constexpr const char* signature = "V";
};

template <>
struct Conversion<std::string> {
    using Plain = std::shared_ptr<Object>;

    static constexpr const char* signature = "Ljava/lang/String;";
    static Value toJava(const std::string& text) { return std::make_shared<String>(engine::utf16Of(text)); }
    static std::string toCpp(const Value& value) {
        auto& text = std::get<Plain>(value);
        return text ? text->toString() : "";
    }
};

template <>
struct Conversion<const char*> : Conversion<std::string> {};

template <std::derived_from<Object> T>
struct Conversion<std::shared_ptr<T>> {
    using Plain = std::shared_ptr<Object>;

    static constexpr const char* signature = "Ljava/lang/Object;";
    static Value toJava(std::shared_ptr<T> object) { return Plain(std::move(object)); }
    static std::shared_ptr<T> toCpp(const Value& value) { return std::dynamic_pointer_cast<T>(std::get<Plain>(value)); }
};

template <class T>
struct Conversion<std::vector<T>> {
    using Plain = std::shared_ptr<Object>;
    using Element = typename Conversion<T>::Plain;

    static constexpr const char* signature = "[";
    static Value toJava(const std::vector<T>& values) {
        std::vector<Element> elements;
        for (const auto& value : values) elements.push_back(std::get<Element>(Conversion<T>::toJava(value)));
        return std::make_shared<Array<Element>>(std::string("[") + Conversion<T>::signature, std::move(elements));
    }
    static std::vector<T> toCpp(const Value& value) {
        std::vector<T> result;
        auto array = std::dynamic_pointer_cast<Array<Element>>(std::get<Plain>(value));
        if (!array) return result;
        for (const auto& element : array->elements) result.push_back(Conversion<T>::toCpp(element));
        return result;
    }
};

}  // namespace java
