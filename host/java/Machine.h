#pragma once

#include "host/java/Class.h"

namespace java {

/// The virtual machine that runs inside this process.
JavaVM* machine();

/// The calling thread's way into it; attaches the thread when that has not happened yet.
JNIEnv* environment();

/// Does what Java does when it loads the game's library: the game learns of the machine. Once; defining a class does it too.
void loadGame();

// Counts of what native code refers to. One that does not go back to its old number tells of a leak.
/// Those of the calling thread.
size_t localReferences();
/// Those that hold on all threads until they are deleted.
size_t globalReferences();

/// The references that native code gets for one call from Java; they end with it.
class LocalFrame {
public:
    LocalFrame() : m_environment(environment()) { m_environment->PushLocalFrame(16); }
    ~LocalFrame() { m_environment->PopLocalFrame(nullptr); }
    LocalFrame(const LocalFrame&) = delete;

private:
    JNIEnv* m_environment;
};

jobject newLocalReference(std::shared_ptr<Object> object);
std::shared_ptr<Object> objectOf(jobject reference);
/// Throws the exception that native code has left pending, if there is one.
void throwPending();

/// Calls one of the game's exported functions as Java does, with C++ values:
///
///     java::callNative(Java_org_vantor_ext_Native_nativeSetConfig, "language", "de");
template <class Result, class Receiver, class... Parameters, class... Arguments>
auto callNative(Result (*function)(JNIEnv*, Receiver, Parameters...), const Arguments&... arguments) {
    auto toNative = []<class Parameter, class Argument>(std::type_identity<Parameter>, Argument argument) {
        if constexpr (std::is_pointer_v<Parameter>) {
            auto value = Conversion<Argument>::toJava(argument);
            return static_cast<Parameter>(newLocalReference(std::get<std::shared_ptr<Object>>(value)));
        } else {
            return Parameter(argument);
        }
    };
    LocalFrame frame;
    if constexpr (std::is_void_v<Result>) {
        function(environment(), nullptr, toNative(std::type_identity<Parameters>(), arguments)...);
        throwPending();
    } else {
        Result result = function(environment(), nullptr, toNative(std::type_identity<Parameters>(), arguments)...);
        throwPending();
        if constexpr (std::same_as<Result, jstring>) return Conversion<std::string>::toCpp(objectOf(result));
        else if constexpr (std::is_pointer_v<Result>) return objectOf(result);
        else return result;
    }
}

}  // namespace java
