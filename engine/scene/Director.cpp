/*
 * Drives the running scene. A step hands out input and time first and draws last, so the picture
 * shows what that frame's input, timers and actions did. Whether anything is drawn depends on one
 * flag shared by all nodes, which their changes set and `picture` clears.
 */
#include "engine/scene/Director.h"

#include "engine/draw/Canvas.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "engine/system/Tasks.h"

namespace engine {

Director::Director() : m_canvas(std::make_unique<Canvas>()) {}
Director::~Director() = default;

Director& Director::shared() {
    static Director director;
    return director;
}

void Director::setWinSize(Size size) {
    if (size == m_winSize) return;
    m_winSize = size;
    renewPicture();
}

void Director::runScene(Scene* scene) {
    // Keeps the old scene alive through its exit and cleanup, as `m_scene` lets go of it at once.
    Ref<Scene> previous = m_scene;
    m_scene = scene;
    if (previous) {
        previous->exit();
        previous->cleanup();
    }
    if (m_scene) {
        m_ended = false;
        m_scene->enter();
    }
    renewPicture();
}

void Director::step(float seconds) {
    Clock::shared().step(seconds);
    EventDispatcher::shared().deliver();
    runMainThreadTasks();
    Scheduler::shared().step(seconds);
    // The scale is read after the timers ran, so a change made by one of them counts for this
    // frame's actions.
    ActionManager::shared().step(seconds * Scheduler::shared().timeScale());
    picture();
    releaseFrameObjects();
}

const Canvas& Director::picture() {
    // The flag is cleared before the visit, so a change made while drawing leads to another
    // picture next time.
    if (!std::exchange(Node::s_pictureChanged, false)) return *m_canvas;
    m_canvas->begin(m_winSize);
    if (m_scene) m_scene->visit(*m_canvas, {});
    ++m_pictureNumber;
    return *m_canvas;
}

void Director::pause() {
    // A second pause must stop here, or it would replace the lists that `resume` needs.
    if (std::exchange(m_paused, true)) return;
    m_pausedTimers = Scheduler::shared().pauseAll();
    m_pausedActions = ActionManager::shared().pauseAll();
}

void Director::resume() {
    if (!std::exchange(m_paused, false)) return;
    for (auto& target : std::exchange(m_pausedTimers, {})) Scheduler::shared().resumeTarget(target);
    for (auto& target : std::exchange(m_pausedActions, {})) ActionManager::shared().resumeTarget(target);
}

}  // namespace engine
