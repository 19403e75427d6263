#include "host/java/Machine.h"

#include "host/java/Environment.h"

#include <atomic>
#include <fmt/format.h>
#include <stdexcept>

namespace java {

namespace {

thread_local std::unique_ptr<Environment> current;
std::atomic<size_t> globalCount = 0;
std::mutex recorderMutex;
CallRecorder* recorder = nullptr;

jint attach(JavaVM*, JNIEnv** result, void*) {
    if (!current) current = std::make_unique<Environment>();
    *result = current.get();
    return JNI_OK;
}

const JNIInvokeInterface invokeInterface{
    .reserved0 = nullptr,
    .reserved1 = nullptr,
    .reserved2 = nullptr,
    .DestroyJavaVM = [](JavaVM*) -> jint { return JNI_ERR; },
    .AttachCurrentThread = attach,
    .DetachCurrentThread = [](JavaVM*) -> jint {
        current.reset();
        return JNI_OK;
    },
    .GetEnv = [](JavaVM*, void** result, jint) -> jint {
        *result = current ? static_cast<JNIEnv*>(current.get()) : nullptr;
        return current ? JNI_OK : JNI_EDETACHED;
    },
    .AttachCurrentThreadAsDaemon = attach,
};

std::string textOf(const Value& value) {
    return std::visit(
        []<class T>(const T& held) -> std::string {
            if constexpr (std::same_as<T, std::monostate>) return "";
            else if constexpr (std::same_as<T, jboolean>) return held ? "true" : "false";
            else if constexpr (std::is_arithmetic_v<T>) return fmt::format("{}", held);
            else if (!held) return "null";
            else if (dynamic_cast<const String*>(held.get())) return '"' + held->toString() + '"';
            else return held->toString();
        },
        value);
}

}  // namespace

JavaVM* machine() {
    static JavaVM machine{&invokeInterface};
    return &machine;
}

JNIEnv* environment() {
    JNIEnv* result;
    machine()->AttachCurrentThread(&result, nullptr);
    return result;
}

void loadGame() {
    environment();
    static jint version = JNI_OnLoad(machine(), nullptr);
    if (version != JNI_VERSION_1_6) throw std::logic_error("the game asks for an unknown version of JNI");
}

Environment::Environment() : JNIEnv{&nativeInterface()} {}

jobject Environment::newLocal(std::shared_ptr<Object> object) {
    if (!object) return nullptr;
    if (localCount() == 512) throw std::logic_error("more than 512 local references: phones stop the game here");
    auto& reference = frames.back().emplace_back(new Reference{std::move(object), JNILocalRefType});
    return reinterpret_cast<jobject>(reference.get());
}

void Environment::deleteLocal(jobject reference) {
    if (!reference) return;
    for (auto frame = frames.rbegin(); frame != frames.rend(); ++frame) {
        for (auto held = frame->rbegin(); held != frame->rend(); ++held) {
            if (reinterpret_cast<jobject>(held->get()) != reference) continue;
            frame->erase(std::next(held).base());
            return;
        }
    }
    throw std::logic_error("a local reference is deleted that this thread does not hold");
}

size_t Environment::localCount() const {
    size_t count = 0;
    for (auto& frame : frames) count += frame.size();
    return count;
}

void Environment::throwNew(std::string className, std::string message) {
    pending = std::make_shared<Exception>(std::move(className), std::move(message));
}

jobject newGlobal(std::shared_ptr<Object> object, jobjectRefType type) {
    if (!object) return nullptr;
    ++globalCount;
    return reinterpret_cast<jobject>(new Reference{std::move(object), type});
}

void deleteGlobal(jobject reference) {
    if (!reference) return;
    --globalCount;
    delete reinterpret_cast<Reference*>(reference);
}

size_t localReferences() { return static_cast<Environment*>(environment())->localCount(); }

size_t globalReferences() { return globalCount; }

jobject newLocalReference(std::shared_ptr<Object> object) {
    return static_cast<Environment*>(environment())->newLocal(std::move(object));
}

std::shared_ptr<Object> objectOf(jobject reference) {
    return reference ? reinterpret_cast<Reference*>(reference)->object : nullptr;
}

void throwPending() {
    if (auto exception = std::exchange(static_cast<Environment*>(environment())->pending, nullptr)) throw *exception;
}

CallRecorder::CallRecorder() {
    std::lock_guard lock(recorderMutex);
    m_outer = std::exchange(recorder, this);
}

CallRecorder::~CallRecorder() {
    std::lock_guard lock(recorderMutex);
    recorder = m_outer;
}

void record(const Method& method, std::span<const Value> arguments) {
    std::lock_guard lock(recorderMutex);
    if (!recorder || method.className == "java/lang/Object") return;  // by these the game only learns what was thrown
    std::string texts;
    for (auto& argument : arguments) texts += (texts.empty() ? "" : ", ") + textOf(argument);
    recorder->m_calls.push_back(
        fmt::format("{}.{}({})", method.className.substr(method.className.rfind('/') + 1), method.name, texts));
}

}  // namespace java
