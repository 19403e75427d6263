#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/scene/Scene.h"

#include <memory>
#include <vector>

namespace engine {

class Canvas;

/// Holds the running scene and lets it live, frame by frame.
class Director {
public:
    static constexpr int framesPerSecond = 60;
    static constexpr float frameSeconds = 1.f / framesPerSecond;

    static Director& shared();

    /// The size of the whole window in the design's units.
    Size getWinSize() const { return m_winSize; }
    void setWinSize(Size size);

    void runScene(Scene* scene);
    Scene* getRunningScene() const { return m_scene; }

    /// Runs one frame: input, work brought back from other threads, timers, actions, then the scene's picture if it changed;
    /// objects released in this frame die.
    void step(float seconds = frameSeconds);

    /// The picture of the running scene, made anew only when something changed.
    const Canvas& picture();
    /// Has the next picture made anew though no node has changed.
    void renewPicture() { Node::s_pictureChanged = true; }
    /// Counts the pictures made: whoever hands them over knows by it whether there is a new one.
    uint64_t pictureNumber() const { return m_pictureNumber; }

    /// Stops all timers and actions that run at present. Drawing and touches go on, and so does what starts later, such as
    /// a dialog that says why the game stands still.
    void pause();
    void resume();
    bool isPaused() const { return m_paused; }

    /// Ends the main loop with this frame: the program wants to stop. The next scene that runs begins anew.
    void end() { m_ended = true; }
    bool hasEnded() const { return m_ended; }

private:
    Director();
    ~Director();

    Size m_winSize{640, 960};
    Ref<Scene> m_scene;
    std::unique_ptr<Canvas> m_canvas;
    uint64_t m_pictureNumber = 0;
    bool m_paused = false;
    bool m_ended = false;
    std::vector<Ref<Object>> m_pausedTimers;
    std::vector<Ref<Node>> m_pausedActions;
};

}  // namespace engine
