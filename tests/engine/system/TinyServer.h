#pragma once

#include "engine/system/Tasks.h"
#include "host/server/WebServer.h"

#include <chrono>

namespace tests {

using TinyServer = WebServer;
inline std::string page(const std::string& status, const std::string& body) { return WebServer::page(status, body); }

/// Lets what other threads hand over happen until something has come true; false when it takes too long.
inline bool runUntil(const std::function<bool()>& isDone, std::chrono::milliseconds longest = std::chrono::seconds(10)) {
    for (auto end = std::chrono::steady_clock::now() + longest; !isDone() && std::chrono::steady_clock::now() < end;) {
        engine::runMainThreadTasks();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isDone();
}

}  // namespace tests
