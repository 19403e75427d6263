#pragma once

#include <functional>

namespace engine {

/// Runs a function on the main thread, at the beginning of the next frame. Callable from any thread.
void runOnMainThread(std::function<void()> task);

/// Runs `work` on a thread of its own accord, then `done` on the main thread. `work` must not touch engine objects.
void runInBackground(std::function<void()> work, std::function<void()> done);

/// Waits until all work in the background is done, so that what follows it comes in the next frame however fast the machine is.
void finishBackgroundWork();

/// What the main loop calls once a frame: runs all that has been handed over until now.
void runMainThreadTasks();

}  // namespace engine
