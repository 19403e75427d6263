#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Renderer.h"

#include <memory>
#include <string>

namespace engine {

/// The program's window with its graphics context. It feeds the director with input and shows its pictures.
class Window {
public:
    struct Settings {
        std::string title;
        int width = 640;   // pixels
        int height = 1136;
        bool headless = false;  // draws into memory; needs neither display nor graphics chip
    };

    /// Null when there is no way to draw here; the log says why. The director's window size follows: 640 units wide, as high
    /// as the window's shape gives.
    static std::unique_ptr<Window> open(const Settings& settings);
    ~Window();

    /// Hands what the player did since the last call to the event dispatcher. False once the player has closed the window.
    bool readInput();
    /// Draws the director's picture.
    void present();
    Image capture() const;

    const Renderer& renderer() const { return *m_renderer; }

private:
    Window() = default;

    struct Handles;
    std::unique_ptr<Handles> m_handles;
    std::unique_ptr<Renderer> m_renderer;
};

}  // namespace engine
