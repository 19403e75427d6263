#pragma once

#include "host/java/Class.h"

namespace java {

/// Writes down, while it lives, each call that the game makes, as `Jni.cancelNotification(987)`.
class CallRecorder {
public:
    CallRecorder();
    ~CallRecorder();
    CallRecorder(const CallRecorder&) = delete;

    /// The calls since the last time this was asked.
    std::vector<std::string> take() { return std::exchange(m_calls, {}); }

private:
    friend void record(const Method& method, std::span<const Value> arguments);

    std::vector<std::string> m_calls;
    CallRecorder* m_outer;
};

/// Tells the recorder, if there is one, of a call.
void record(const Method& method, std::span<const Value> arguments);

}  // namespace java
