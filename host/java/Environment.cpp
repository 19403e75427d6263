/*
 * Hands out and takes back the references through which native code holds Java objects: local ones
 * belong to the latest frame of their thread, global ones last until they are deleted. It also
 * notes the exception that waits on a thread.
 */
#include "host/java/Environment.h"

#include <stdexcept>

namespace java {

Environment::Environment() : JNIEnv{&nativeInterface()} {}

jobject Environment::newLocal(std::shared_ptr<Object> object) {
    if (!object) return nullptr;
    // The count covers all frames: 512 may be held, and the next one throws.
    if (localCount() == 512) throw std::logic_error("more than 512 local references: phones stop the game here");
    // The reference lies on the heap, so its address stays good when the frame grows.
    auto& reference = frames.back().emplace_back(new Reference{std::move(object), JNILocalRefType});
    return reinterpret_cast<jobject>(reference.get());
}

void Environment::deleteLocal(jobject reference) {
    if (!reference) return;
    for (auto frame = frames.rbegin(); frame != frames.rend(); ++frame) {
        for (auto held = frame->rbegin(); held != frame->rend(); ++held) {
            if (reinterpret_cast<jobject>(held->get()) != reference) continue;
            // A reverse iterator's `base()` is one element further on, so it is advanced first to
            // erase `held` itself.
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

jobject newGlobal(std::shared_ptr<Object> object) {
    if (!object) return nullptr;
    ++globalCount;
    return reinterpret_cast<jobject>(new Reference{std::move(object), JNIGlobalRefType});
}

void deleteGlobal(jobject reference) {
    if (!reference) return;
    --globalCount;
    delete reinterpret_cast<Reference*>(reference);
}

}  // namespace java
