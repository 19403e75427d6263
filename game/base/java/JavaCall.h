#pragma once

#include <concepts>
#include <jni.h>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Turns Java's texts into the game's, and back. Every character survives both ways, emoji too.
std::string textFromJava(JNIEnv* environment, jstring text);
jstring textToJava(JNIEnv* environment, std::string_view text);

/// The calling thread's way into Java; null where there is no Java. A thread that Java does not know becomes known by this.
JNIEnv* javaEnvironment();
bool isKnownToJava();

/// What a Java method gave: nothing when it does not exist or has thrown. For a method without result, whether it has run.
template <class Result>
using JavaResult = std::conditional_t<std::is_void_v<Result>, bool, std::optional<Result>>;

/// An object of the app's Java part, held during a call on one thread. Each Java class that the game handles derives its own
/// kind from it, which says how signatures name the class:
///
///     struct JavaCollection : JavaObject {
///         using JavaObject::JavaObject;
///         static constexpr std::string_view signature = "Ljava/util/Collection;";
///     };
class JavaObject {
public:
    /// Takes over a local reference.
    explicit JavaObject(jobject reference) : m_reference(reference) {}
    JavaObject(JavaObject&& other) noexcept : m_reference(std::exchange(other.m_reference, nullptr)) {}
    JavaObject& operator=(JavaObject&& other) noexcept {
        std::swap(m_reference, other.m_reference);
        return *this;
    }
    ~JavaObject();

    jobject get() const { return m_reference; }

    /// Calls a method of the object, see `callJava`.
    template <class Result = void, class... Arguments>
    JavaResult<Result> call(const char* method, const Arguments&... arguments) const;

private:
    jobject m_reference;
};

/// One call in the making: collects arguments with their signature, and frees what the call leaves behind.
class JavaCall {
public:
    explicit JavaCall(const char* className);
    explicit JavaCall(const JavaObject& receiver);
    ~JavaCall();
    JavaCall(const JavaCall&) = delete;

    void add(bool value) { add("Z", {.z = value}); }
    void add(int32_t value) { add("I", {.i = value}); }
    void add(int64_t value) { add("J", {.j = value}); }
    void add(float value) { add("F", {.f = value}); }
    void add(double value) { add("D", {.d = value}); }
    void add(std::string_view text);
    void add(const std::string& text) { add(std::string_view(text)); }
    void add(const char* text) { add(std::string_view(text)); }
    template <std::derived_from<JavaObject> T>
    void add(const T& object) {
        add(T::signature, {.l = object.get()});
    }

    template <class Result>
    JavaResult<Result> run(const char* method) {
        if constexpr (std::is_void_v<Result>) return run(method, "V").has_value();
        else if constexpr (std::same_as<Result, bool>)
            return converted<Result>(run(method, "Z"), [](jvalue value) { return value.z != 0; });
        else if constexpr (std::same_as<Result, int32_t>)
            return converted<Result>(run(method, "I"), [](jvalue value) { return value.i; });
        else if constexpr (std::same_as<Result, int64_t>)
            return converted<Result>(run(method, "J"), [](jvalue value) { return value.j; });
        else if constexpr (std::same_as<Result, float>)
            return converted<Result>(run(method, "F"), [](jvalue value) { return value.f; });
        else if constexpr (std::same_as<Result, double>)
            return converted<Result>(run(method, "D"), [](jvalue value) { return value.d; });
        else if constexpr (std::same_as<Result, std::string>) {
            return converted<Result>(run(method, "Ljava/lang/String;"),
                                     [&](jvalue value) { return textFromJava(m_environment, static_cast<jstring>(value.l)); });
        } else {
            auto value = run(method, Result::signature);
            return value && value->l ? std::optional<Result>(std::in_place, keep(value->l)) : std::nullopt;
        }
    }
    bool findsClass() const { return m_class; }
    /// Tells a method that has given null from one that is missing or has thrown.
    bool hasReturned() const { return m_hasReturned; }

private:
    template <class Result, class Convert>
    static std::optional<Result> converted(const std::optional<jvalue>& value, Convert convert) {
        return value ? std::optional<Result>(convert(*value)) : std::nullopt;
    }
    void add(std::string_view signature, jvalue value);
    std::optional<jvalue> run(const char* method, std::string_view resultSignature);
    jobject keep(jobject reference);

    JNIEnv* m_environment;
    jclass m_class = nullptr;
    jobject m_receiver = nullptr;  // null for a static method
    const char* m_className = "";
    std::string m_signature = "(";
    std::vector<jvalue> m_arguments;
    bool m_hasReturned = false;
};

/// Calls a static method of the app's Java part. Its signature follows from the C++ types of arguments and result:
///
///     callJava("org/jor/Qo/Jni", "cancelNotification", 987);
///     auto model = callJava<std::string>("org/vantor/ext/Device", "getHandSetInfo").value_or("");
template <class Result = void, class... Arguments>
JavaResult<Result> callJava(const char* className, const char* method, const Arguments&... arguments) {
    JavaCall call(className);
    (call.add(arguments), ...);
    return call.run<Result>(method);
}

template <class Result, class... Arguments>
JavaResult<Result> JavaObject::call(const char* method, const Arguments&... arguments) const {
    JavaCall call(*this);
    (call.add(arguments), ...);
    return call.run<Result>(method);
}
