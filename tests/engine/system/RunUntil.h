#pragma once

#include "engine/system/Tasks.h"

#include <chrono>
#include <functional>
#include <thread>

namespace tests {

/// Lets what other threads hand over happen until something has come true; false when it takes too long.
inline bool runUntil(const std::function<bool()>& isDone, std::chrono::milliseconds longest = std::chrono::seconds(10)) {
    for (auto end = std::chrono::steady_clock::now() + longest; !isDone() && std::chrono::steady_clock::now() < end;) {
        engine::runMainThreadTasks();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isDone();
}

}  // namespace tests
