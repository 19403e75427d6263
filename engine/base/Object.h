#pragma once

#include <concepts>
#include <cstdint>
#include <utility>

namespace engine {

class Object;

/// A registry that knows objects without keeping them alive: timers, listeners, observers. It is told when one of them dies.
class DeathWatcher {
public:
    DeathWatcher();
    virtual ~DeathWatcher();
    DeathWatcher(const DeathWatcher&) = delete;

protected:
    static void watch(Object* object);
    /// Hears that a watched object dies. It is already half destroyed: good for comparing addresses only.
    virtual void onDeath(Object* object) = 0;

    friend class Object;
};

/// Base of everything that is shared by counting references. A new object belongs to its creator (count 1).
/// An object belongs to one thread at a time, as a rule to the main one: another may build some by `new` and hand them over
/// whole.
class Object {
public:
    Object() = default;
    Object(const Object&) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

    void retain() { ++m_references; }
    void release();
    uint32_t referenceCount() const { return m_references; }

    /// Gives the creator's reference to the current frame: unless someone retains the object, it dies at the frame's end.
    void releaseAtFrameEnd();

private:
    friend class DeathWatcher;

    uint32_t m_references = 1;
    bool m_watched = false;
};

/// Releases what the frame borrowed. The main loop calls it once after drawing; tests call it between steps.
void releaseFrameObjects();

/// Retaining holder of an object: the ordinary way for a member, a list or a local to keep one alive.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(T* object) : m_object(object) { retainHeld(); }
    Ref(const Ref& other) : m_object(other.m_object) { retainHeld(); }
    Ref(Ref&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
    ~Ref() { releaseHeld(); }

    Ref& operator=(const Ref& other) { return *this = other.m_object; }
    Ref& operator=(Ref&& other) noexcept {
        Ref old(std::move(*this));
        m_object = std::exchange(other.m_object, nullptr);
        return *this;
    }
    Ref& operator=(T* object) {
        // What was held dies last: assigning it to itself is safe, and so is a destructor that looks here.
        Ref old(std::move(*this));
        m_object = object;
        retainHeld();
        return *this;
    }

    T* get() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }
    operator T*() const { return m_object; }

private:
    void retainHeld() {
        if (m_object) m_object->retain();
    }
    void releaseHeld() {
        if (m_object) m_object->release();
    }

    T* m_object = nullptr;
};

/// Makes an object that the frame's end releases, on the main thread. Every static `create` is a thin wrapper of this.
template <class T, class... Arguments>
T* make(Arguments&&... arguments) {
    T* object = new T(std::forward<Arguments>(arguments)...);
    object->releaseAtFrameEnd();
    return object;
}

/// Makes an object of a class whose `init` may fail: null when that returns false.
template <class T, class... Arguments>
T* makeInitialised(Arguments&&... arguments) {
    T* object = make<T>();
    return object->init(std::forward<Arguments>(arguments)...) ? object : nullptr;
}

}  // namespace engine
