#pragma once

#include "game/base/CCSafeObject.h"

namespace engine {
class Node;
}

/// `CommandBase::waitOver` for commands that a controller sends: all that are sent while this lives share one wheel, over a node
/// or the whole screen, which ends with the last of them. When none is sent, none is seen.
///
///     Waiting waiting(m_instantButton);
///     city().startUpFunBuild(key, gold, true, 0);
class Waiting {
public:
    explicit Waiting(engine::Node* node = nullptr);
    ~Waiting();
    Waiting(const Waiting&) = delete;

    /// A wheel that turns as long as the answer is held.
    static CCSafeObject<engine::Object> showWheel(engine::Node* node);
    /// The wheel for a command that is sent now, or null.
    static engine::Object* currentWheel() { return s_current ? s_current->m_wheel.get() : nullptr; }

private:
    static inline Waiting* s_current = nullptr;

    Waiting* m_outer;
    CCSafeObject<engine::Object> m_wheel;
};
