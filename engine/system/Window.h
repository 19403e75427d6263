#pragma once

#include "engine/base/Geometry.h"
#include "engine/system/Surface.h"

#include <memory>
#include <string>

namespace engine {

/// The program's window with its graphics context. It feeds the event dispatcher with input and shows the director's pictures.
class Window {
public:
    struct Settings {
        std::string title;
        int width = 640;  // pixels
        int height = 1136;
        bool headless = false;  // draws into memory; needs neither display nor graphics chip
        bool upright = false;   // a window of another shape than a phone's gets bars
        std::string icon = {};  // a picture file that the desktop shows beside the title
    };

    /// Null when there is no way to draw here, or a window already; the log says why. The director's window size follows: 640
    /// units wide, as high as the window's shape gives at first. It stays when the window is resized.
    static std::unique_ptr<Window> open(const Settings& settings);
    ~Window();

    /// Hands what the player did since the last call to the event dispatcher, and takes text while `TextInput` has a target.
    /// False once the player has closed the window.
    bool readInput();
    bool isMinimised() const { return m_isMinimised; }
    /// Sleeps until there is something for `readInput`.
    void waitForInput();
    /// Draws the director's picture.
    void present();
    /// What the window shows.
    Image capture() const;

    /// Goes on with a new graphics context in which nothing is left, as after a phone has taken the old one away.
    bool renewContext();

    const Renderer& renderer() const { return m_surface->renderer(); }

private:
    Window();

    Size pixels() const;
    float pixelsPerPoint() const;
    void followTextInput();
    void onWindowEvent(int event);

    struct Handles;
    std::unique_ptr<Handles> m_handles;
    std::unique_ptr<Surface> m_surface;
    bool m_isMinimised = false;
};

}  // namespace engine
