#pragma once

#include <functional>
#include <memory>

namespace engine {

/// Runs a function on the main thread, at the beginning of the next frame. Callable from any thread.
void runOnMainThread(std::function<void()> task);

/// Functions that run on the main thread in the next frame, unless this object has died before: for an owner who must still be
/// there when they run.
class LaterWork {
public:
    void add(std::function<void()> task);

private:
    std::shared_ptr<bool> m_life = std::make_shared<bool>();
};

/// Runs `work` on another thread, then `done` on the main thread. `work` must not touch engine objects.
void runInBackground(std::function<void()> work, std::function<void()> done);

/// Waits until all work in the background is done, so that what follows it comes in the next frame however fast the machine is.
void finishBackgroundWork();

/// Runs all that has been handed over until now. The main loop calls it once a frame.
void runMainThreadTasks();

}  // namespace engine
