#pragma once

#include "engine/base/Object.h"

#include <array>
#include <cstring>
#include <functional>

namespace engine {

/// Names a member function, so that two calls can be compared. Only equality means anything.
class MethodId {
public:
    MethodId() = default;
    template <class Class, class Result, class... Arguments>
    explicit MethodId(Result (Class::*method)(Arguments...)) {
        static_assert(sizeof method <= sizeof m_bytes);
        std::memcpy(m_bytes.data(), &method, sizeof method);
    }
    friend bool operator==(const MethodId&, const MethodId&) = default;

private:
    std::array<unsigned char, 16> m_bytes{};
};

/// A call that waits: a member function of an object, with or without one object as its argument, or a function on behalf
/// of an object. It keeps its target and its argument alive.
class Callback : public Object {
public:
    template <class Target, class Class>
    static Callback* create(Target* target, void (Class::*method)()) {
        return make<Callback>(target, MethodId(method), [=](Object*) { (static_cast<Class*>(target)->*method)(); });
    }
    template <class Target, class Class, class Argument>
    static Callback* create(Target* target, void (Class::*method)(Argument*), Object* argument = nullptr) {
        auto* callback = make<Callback>(target, MethodId(method), [=](Object* given) {
            (static_cast<Class*>(target)->*method)(dynamic_cast<Argument*>(given));
        });
        callback->setArgument(argument);
        return callback;
    }
    /// `target` may be null. The function must not own references that lead back to the callback.
    static Callback* create(Object* target, std::function<void(Object* argument)> function) {
        return make<Callback>(target, MethodId(), std::move(function));
    }

    Callback(Object* target, MethodId method, std::function<void(Object*)> function)
        : m_target(target), m_method(method), m_function(std::move(function)) {}

    void setArgument(Object* argument) { m_argument = argument; }
    Object* argument() const { return m_argument; }
    Object* target() const { return m_target; }
    MethodId method() const { return m_method; }

    /// Runs the call. Callback, target and argument outlive it, whatever it releases.
    void run() { runWith(m_argument); }
    /// Runs the call with another argument, for this time only.
    void runWith(Object* given) {
        Ref<Object> self = this, target = m_target, argument = given;
        m_function(argument);
    }

private:
    Ref<Object> m_target;
    MethodId m_method;
    std::function<void(Object*)> m_function;
    Ref<Object> m_argument;
};

}  // namespace engine
