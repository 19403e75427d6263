#pragma once

#include "host/java/Machine.h"
#include "host/java/Registry.h"

#include <atomic>

namespace java {

/// What a `jobject` points to.
struct Reference {
    std::shared_ptr<Object> object;
    jobjectRefType type;
};

/// What a `JNIEnv*` points to: one attached thread.
struct Environment : JNIEnv {
    Environment();

    jobject newLocal(std::shared_ptr<Object> object);
    void deleteLocal(jobject reference);
    size_t localCount() const;
    void throwNew(std::string className, std::string message);

    std::vector<std::vector<std::unique_ptr<Reference>>> frames{1};  // of local references, the latest last
    std::shared_ptr<Exception> pending;                              // thrown, and not cleared yet
};

/// The functions behind every `JNIEnv`.
const JNINativeInterface& nativeInterface();

inline std::atomic<size_t> globalCount = 0;  // references that hold until they are deleted
jobject newGlobal(std::shared_ptr<Object> object);
void deleteGlobal(jobject reference);

}  // namespace java
