/*
 * Does the work behind `callJava` and `JavaObject::call`. A JavaCall opens a frame for local
 * references, finds the class, gathers arguments with their signature, runs the method and closes
 * the frame. When there is no class or an argument can't be converted, `m_class` is null and `run`
 * gives nothing, so callers need no tests in between. What Java throws in a search or a call is
 * cleared here, because JNI allows hardly any call while an exception is pending. Threads share
 * the virtual machine, but each has its own environment.
 */
#include "game/base/java/JavaCall.h"

#include "engine/base/Log.h"
#include "engine/base/Unicode.h"

#include <mutex>
#include <set>

namespace {

JavaVM* machine = nullptr;
constexpr jint referencesOfCall = 16;  // room for at least so many

// Calls Java itself, so no exception may be pending; `clearException` clears it first.
std::string describe(JNIEnv* environment, jobject exception) {
    jmethodID toString = environment->GetMethodID(environment->GetObjectClass(exception), "toString", "()Ljava/lang/String;");
    auto description = static_cast<jstring>(environment->CallObjectMethod(exception, toString));
    if (!environment->ExceptionCheck()) return textFromJava(environment, description);
    environment->ExceptionClear();
    return "an exception that can't describe itself";
}

jobject causeOf(JNIEnv* environment, jobject exception) {
    jmethodID getCause = environment->GetMethodID(environment->GetObjectClass(exception), "getCause", "()Ljava/lang/Throwable;");
    jobject cause = getCause ? environment->CallObjectMethod(exception, getCause) : nullptr;
    // Covers a search or a `getCause` that has thrown; with nothing pending it does nothing.
    environment->ExceptionClear();
    return cause;
}

/// Ends what Java threw, and says what it was.
std::string clearException(JNIEnv* environment) {
    // Needs a pending exception, as `describe` doesn't test for null. The reference must be
    // fetched before the clearing, after which Java no longer gives it.
    jthrowable exception = environment->ExceptionOccurred();
    environment->ExceptionClear();
    auto description = describe(environment, exception);
    if (jobject cause = causeOf(environment, exception)) description += ", caused by " + describe(environment, cause);
    return description;
}

/// Logs each missing class or method once. An app need not have them all, but one may be there with another signature.
void reportAbsence(const std::string& what) {
    static std::mutex mutex;
    static auto& reported = *new std::set<std::string>;  // other threads may still call at the program's end
    std::unique_lock lock(mutex);
    // `insert` tells whether the text is new. The log is written after the lock is released, so
    // other threads don't wait for it.
    bool isNews = reported.insert(what).second;
    lock.unlock();
    if (isNews) engine::logInfo("Java has no {}", what);
}

/// Ends a search that has failed. A class whose initialiser throws is a fault.
void endSearch(JNIEnv* environment, std::string_view className, const std::string& wanted) {
    auto failure = clearException(environment);
    // Of "java.lang.NoSuchMethodError: no static method" the part before the colon is left, and
    // `ends_with` passes over the package. Without a colon the whole text is compared.
    auto kind = std::string_view(failure).substr(0, failure.find(':'));
    for (auto absence : {"NoClassDefFoundError", "ClassNotFoundException", "NoSuchMethodError"})
        if (kind.ends_with(absence)) return reportAbsence(wanted);
    engine::logError("Java's {} can't be initialised: {}", className, failure);
}

// `resultType` is the first letter of the result's signature. Objects and arrays, 'L' and '[',
// take the default, so a further primitive type needs a case of its own, here and in `callObject`.
jvalue callStatic(JNIEnv* environment, jclass type, jmethodID method, char resultType, const jvalue* arguments) {
    switch (resultType) {
        // The empty jvalue lets `run` tell a void method that has run from a call that failed.
        case 'V': return environment->CallStaticVoidMethodA(type, method, arguments), jvalue{};
        case 'Z': return {.z = environment->CallStaticBooleanMethodA(type, method, arguments)};
        case 'I': return {.i = environment->CallStaticIntMethodA(type, method, arguments)};
        case 'J': return {.j = environment->CallStaticLongMethodA(type, method, arguments)};
        case 'F': return {.f = environment->CallStaticFloatMethodA(type, method, arguments)};
        case 'D': return {.d = environment->CallStaticDoubleMethodA(type, method, arguments)};
        default: return {.l = environment->CallStaticObjectMethodA(type, method, arguments)};
    }
}

jvalue callObject(JNIEnv* environment, jobject object, jmethodID method, char resultType, const jvalue* arguments) {
    switch (resultType) {
        case 'V': return environment->CallVoidMethodA(object, method, arguments), jvalue{};
        case 'Z': return {.z = environment->CallBooleanMethodA(object, method, arguments)};
        case 'I': return {.i = environment->CallIntMethodA(object, method, arguments)};
        case 'J': return {.j = environment->CallLongMethodA(object, method, arguments)};
        case 'F': return {.f = environment->CallFloatMethodA(object, method, arguments)};
        case 'D': return {.d = environment->CallDoubleMethodA(object, method, arguments)};
        default: return {.l = environment->CallObjectMethodA(object, method, arguments)};
    }
}

}  // namespace

/// Keeps the virtual machine. Java calls this when it loads the game's library.
extern "C" jint JNI_OnLoad(JavaVM* loader, void*) {
    machine = loader;
    // The JNI version the library asks for; the calls of GetEnv below name the same one.
    return JNI_VERSION_1_6;
}

// Only asks: unlike `javaEnvironment`, it doesn't attach the thread.
bool isKnownToJava() {
    JNIEnv* environment = nullptr;
    return machine && machine->GetEnv(reinterpret_cast<void**>(&environment), JNI_VERSION_1_6) == JNI_OK;
}

JNIEnv* javaEnvironment() {
    if (!machine) return nullptr;
    JNIEnv* environment = nullptr;
    // Java's own threads leave here, as do those attached earlier. Java's own must not reach
    // `attachment`, whose destructor would detach them.
    if (machine->GetEnv(reinterpret_cast<void**>(&environment), JNI_VERSION_1_6) == JNI_OK) return environment;
    if (machine->AttachCurrentThread(&environment, nullptr) != JNI_OK) return nullptr;
    struct Attachment {
        ~Attachment() { machine->DetachCurrentThread(); }
    };
    static thread_local Attachment attachment;  // a thread must not end while Java still knows it
    return environment;
}

std::string textFromJava(JNIEnv* environment, jstring text) {
    if (!text) return {};
    // Counts UTF-16 units, two for an emoji. JNI's own UTF functions use a modified UTF-8, in
    // which an emoji becomes two surrogates of three bytes each.
    std::vector<jchar> units(environment->GetStringLength(text));
    environment->GetStringRegion(text, 0, jsize(units.size()), units.data());
    return engine::utf8Of(std::u16string(units.begin(), units.end()));
}

// When Java can't make the string, this is null with an exception pending, which `add` clears.
jstring textToJava(JNIEnv* environment, std::string_view text) {
    auto units = engine::utf16Of(text);
    return environment->NewString(reinterpret_cast<const jchar*>(units.data()), jsize(units.size()));
}

JavaObject::~JavaObject() {
    // A local reference belongs to one thread, so the object must end on the thread where it
    // began. After a move it holds null.
    if (m_reference) javaEnvironment()->DeleteLocalRef(m_reference);
}

JavaCall::JavaCall(const char* className) : m_environment(javaEnvironment()), m_className(className) {
    if (!m_environment) return;
    // The frame frees the call's references together. On a thread that doesn't return to Java they
    // would otherwise pile up.
    m_environment->PushLocalFrame(referencesOfCall);
    m_class = m_environment->FindClass(className);
    if (!m_class) endSearch(m_environment, className, fmt::format("class {}", className));
}

JavaCall::JavaCall(const JavaObject& receiver) : m_environment(javaEnvironment()), m_receiver(receiver.get()) {
    if (!m_environment) return;
    m_environment->PushLocalFrame(referencesOfCall);
    // A receiver that holds null leaves `m_class` null too, so `run` calls nothing.
    if (m_receiver) m_class = m_environment->GetObjectClass(m_receiver);
}

JavaCall::~JavaCall() {
    // After `keep` the environment is null, because the frame is closed already and must not be
    // popped twice.
    if (m_environment) m_environment->PopLocalFrame(nullptr);
}

void JavaCall::add(std::string_view text) {
    // A class is found only where there is an environment, so this one test covers both.
    jstring converted = m_class ? textToJava(m_environment, text) : nullptr;
    if (m_class && !converted) {
        engine::logError("Java takes no text of {} bytes: {}", text.size(), clearException(m_environment));
        m_class = nullptr;  // so `run` calls nothing
    }
    add("Ljava/lang/String;", {.l = converted});
}

// Signature and values grow together, so arguments must be added in the order of Java's
// parameters.
void JavaCall::add(std::string_view signature, jvalue value) {
    m_signature += signature;
    m_arguments.push_back(value);
}

std::optional<jvalue> JavaCall::run(const char* name, std::string_view resultSignature) {
    if (!m_class) return std::nullopt;
    // An int and a text, with a text as result, make "(ILjava/lang/String;)Ljava/lang/String;".
    // The signature is closed for good here, so a JavaCall serves for one `run`.
    m_signature += ')';
    m_signature += resultSignature;
    jmethodID method = m_receiver ? m_environment->GetMethodID(m_class, name, m_signature.c_str())
                                  : m_environment->GetStaticMethodID(m_class, name, m_signature.c_str());
    if (!method) {
        // A static method is reported like "static org/jor/Qo/Jni.cancelNotification(I)V"; with a
        // receiver no class name is known.
        auto owner = m_receiver ? "" : fmt::format("static {}.", m_className);
        endSearch(m_environment, m_className, fmt::format("method {}{}{}", owner, name, m_signature));
        return std::nullopt;
    }
    jvalue result = m_receiver ? callObject(m_environment, m_receiver, method, resultSignature[0], m_arguments.data())
                               : callStatic(m_environment, m_class, method, resultSignature[0], m_arguments.data());
    // Asked before the result is used, for after an exception its value means nothing.
    m_hasReturned = !m_environment->ExceptionCheck();
    if (m_hasReturned) return result;
    engine::logError("Java's {}.{} threw {}", m_className, name, clearException(m_environment));
    return std::nullopt;
}

/// Carries a result out of the call's frame, into the caller's.
jobject JavaCall::keep(jobject reference) { return std::exchange(m_environment, nullptr)->PopLocalFrame(reference); }
