#include "engine/base/Object.h"

#include <vector>

namespace engine {

namespace {

// A dying object's count. Destructors may hand `this` around (retain, release) without a second death.
constexpr uint32_t dying = 1u << 30;

std::vector<Object*>& frameObjects() {
    static std::vector<Object*> objects;
    return objects;
}

std::vector<DeathWatcher*>& deathWatchers() {
    // Never destroyed: the last objects die after the program's end, and still look here.
    static auto& watchers = *new std::vector<DeathWatcher*>;
    return watchers;
}

/// Destroys an object. Its end may end what it held, and so on: data from outside can be nested deeper than the stack would bear.
/// From some depth on the dying wait until those around them are gone. Each thread looks after its own.
void end(Object* object) {
    constexpr int deepest = 200;
    static thread_local int depth = 0;
    static thread_local std::vector<Object*>* waiting = nullptr;  // the outermost call's
    if (depth == deepest) return waiting->push_back(object);

    std::vector<Object*> postponed;
    if (depth == 0) waiting = &postponed;
    ++depth;
    delete object;
    while (!postponed.empty()) {
        auto* next = postponed.back();
        postponed.pop_back();
        delete next;
    }
    --depth;
}

}  // namespace

DeathWatcher::DeathWatcher() { deathWatchers().push_back(this); }

DeathWatcher::~DeathWatcher() { std::erase(deathWatchers(), this); }

void DeathWatcher::watch(Object* object) { object->m_watched = true; }

Object::~Object() {
    if (!m_watched) return;
    for (auto* watcher : deathWatchers()) watcher->onDeath(this);
}

void Object::release() {
    if (--m_references != 0) return;
    m_references = dying;
    end(this);
}

void Object::releaseAtFrameEnd() { frameObjects().push_back(this); }

void releaseFrameObjects() {
    auto& objects = frameObjects();
    // Destructors may add objects while we walk: by index, to the very end.
    for (size_t i = 0; i < objects.size(); ++i) objects[i]->release();
    objects.clear();
}

}  // namespace engine
