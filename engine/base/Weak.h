#pragma once

#include "engine/base/Object.h"

#include <memory>

namespace engine {

/// Becomes false when the object dies.
std::shared_ptr<const bool> lifeOf(Object* object);

/// Points to an object without keeping it alive, and is null once that has died. The pointer may be to an interface, such as
/// a delegate: then the object behind it counts. What is no object at all must outlive its pointers.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T* target) : m_target(target), m_object(dynamic_cast<Object*>(target)) {
        if (m_object) m_life = lifeOf(m_object);
    }

    T* get() const { return m_life && !*m_life ? nullptr : m_target; }
    operator T*() const { return get(); }
    T* operator->() const { return get(); }
    /// Keeps the object alive as long as the result is held: for the time of a call to it.
    Ref<Object> keep() const { return get() ? m_object : nullptr; }
    /// Calls a method of the target if that lives, and keeps it until the method returns.
    template <class Owner, class... Parameters, class... Arguments>
    void call(void (Owner::*method)(Parameters...), Arguments&&... arguments) const {
        Ref<Object> kept = keep();
        if (T* target = get()) (target->*method)(std::forward<Arguments>(arguments)...);
    }

private:
    T* m_target = nullptr;
    Object* m_object = nullptr;
    std::shared_ptr<const bool> m_life;
};

}  // namespace engine
