/*
 * Gives this process a JNI virtual machine: a function table that creates an Environment for a
 * thread when it first attaches and keeps it in thread-local storage. Asking for the environment
 * and making local references both go through that attach step, so callers need not attach first.
 */
#include "host/java/Machine.h"

#include "host/java/Environment.h"

#include <stdexcept>

namespace java {

namespace {

thread_local std::unique_ptr<Environment> current;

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
        // A thread that has not attached gets null here, whereas environment() would attach it.
        return current ? JNI_OK : JNI_EDETACHED;
    },
    .AttachCurrentThreadAsDaemon = attach,
};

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
    // The static keeps later calls from running JNI_OnLoad again, while the check below repeats.
    static jint version = JNI_OnLoad(machine(), nullptr);
    if (version != JNI_VERSION_1_6) throw std::logic_error("the game asks for an unknown version of JNI");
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
    // Pending is emptied before the throw, so the same exception does not surface again after the
    // next native call.
    if (auto exception = std::exchange(static_cast<Environment*>(environment())->pending, nullptr)) throw *exception;
}

}  // namespace java
