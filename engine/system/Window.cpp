/*
 * Opens an SDL window with an OpenGL ES 2 context and turns SDL's events into touches, wheel turns
 * and keys. Mouse and fingers take the same path: their places become pixels, the surface turns
 * these into design units, and `Handles::touch` gives them small numbers for the dispatcher.
 * `open` builds things in the order that SDL demands, and the destructor takes them down in
 * reverse, also when `open` gives up halfway.
 */
#include "engine/system/Window.h"

#include "engine/draw/GraphicsContext.h"
#include "engine/input/EventDispatcher.h"
#include "engine/input/TextInput.h"
#include "engine/scene/Director.h"
#include "engine/system/DeskKeyboard.h"

#include <SDL.h>

namespace engine {

namespace {

/// Gives fingers small numbers: the lowest that is free, as long as they are down.
class Fingers {
public:
    static constexpr SDL_FingerID mouse = -1;

    // If fingers 0 and 1 are down and 0 lifts, the next to land becomes 0 while the other stays 1.
    // The list grows only when no place is free.
    int land(SDL_FingerID finger) {
        size_t place = find(free);
        if (place == m_down.size()) m_down.push_back(free);
        m_down[place] = finger;
        return int(place);
    }
    /// The number of a finger, or -1 when it is not down.
    int number(SDL_FingerID finger) const {
        size_t place = find(finger);
        return place == m_down.size() ? -1 : int(place);
    }
    void lift(int number) { m_down[size_t(number)] = free; }

private:
    // Marks a place without a finger. It has to differ from `mouse` and from the ids that SDL
    // gives to fingers.
    static constexpr SDL_FingerID free = INT64_MIN;

    size_t find(SDL_FingerID finger) const { return size_t(std::find(m_down.begin(), m_down.end(), finger) - m_down.begin()); }

    std::vector<SDL_FingerID> m_down;
};

/// Gives a window that is larger than the desktop a smaller size of the same shape.
void fitIntoDesktop(int& width, int& height) {
    constexpr int titleBar = 40;
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0) return;
    // A window of 1000 x 2000 on a usable desktop of 1920 x 1040 gets the scale (1040 - 40) / 2000
    // = 0.5 and becomes 500 x 1000. One scale for both sides keeps the shape.
    float scale = std::min(float(desktop.w) / float(width), float(desktop.h - titleBar) / float(height));
    if (scale <= 0 || scale >= 1) return;
    width = int(float(width) * scale);
    height = int(float(height) * scale);
}

/// Says what went wrong unless it went well.
bool succeeds(bool wentWell, std::string_view what) {
    if (!wentWell) logError("{}: {}", what, SDL_GetError());
    return wentWell;
}

void showIcon(SDL_Window* window, const std::string& file) {
    auto image = Image::load(file);
    // The surface borrows the pixels of `image` instead of copying them, so `image` must outlive
    // it. Being declared first, it does.
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> icon(
        SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), image.width, image.height, 32, image.width * 4,
                                           SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (icon) SDL_SetWindowIcon(window, icon.get());
}

/// Where it finds no display, SDL goes on with one that nobody sees.
bool hasDisplay() {
    // Needs the video subsystem to be running, since SDL names no driver before that.
    std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver != "offscreen" && driver != "dummy" && driver != "evdev") return true;
    logError("There is no display to show a window on.");
    return false;
}

}  // namespace

struct Window::Handles {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    Fingers fingers;
    DeskKeyboard keyboard;
    Vec2 pointer;  // where the mouse was seen last

    bool makeContext() {
        context = SDL_GL_CreateContext(window);
        return succeeds(context, "The graphics driver offers no OpenGL ES 2");
    }

    // A finger that lands outside the design gets no number, so its later moves and its lifting
    // are dropped as well. One that landed inside is followed even beyond the edge. Mouse moves
    // without a pressed button end here too, for want of a number.
    void touch(Uint32 phase, SDL_FingerID finger, Vec2 place) {
        auto& dispatcher = EventDispatcher::shared();
        if (phase == SDL_FINGERDOWN && !isInDesign(place)) return;
        if (phase == SDL_FINGERDOWN) return dispatcher.touchDown(fingers.land(finger), place);
        int number = fingers.number(finger);
        if (number < 0) return;
        if (phase == SDL_FINGERMOTION) return dispatcher.touchMove(number, place);
        // The number is freed after the dispatcher has heard of the lifting, so it can't go to
        // another finger in between.
        dispatcher.touchUp(number, place);
        fingers.lift(number);
    }
};

Window::Window() : m_handles(std::make_unique<Handles>()) {}

std::unique_ptr<Window> Window::open(const Settings& settings) {
    if (SDL_GL_GetCurrentContext()) {
        logError("There is a window already: what it shows would be drawn in the new one.");
        return nullptr;
    }
    // SDL reads this hint when the video subsystem starts, so it has to be set before.
    if (settings.headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // A finger is reported as what it is, not as a mouse too, and the other way round.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (!succeeds(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "There is no way to draw")) return nullptr;
    // Made only now because the destructor quits the video subsystem, which must have been
    // started. From here on, a plain return cleans up whatever exists.
    std::unique_ptr<Window> window(new Window);
    if (!settings.headless && !hasDisplay()) return nullptr;

    // These attributes count for windows and contexts made afterwards, so they precede both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE, SDL_GL_ALPHA_SIZE, SDL_GL_STENCIL_SIZE})
        SDL_GL_SetAttribute(channel, 8);

    auto& handles = *window->m_handles;
    int width = settings.width, height = settings.height;
    if (!settings.headless) fitIntoDesktop(width, height);
    handles.window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                      SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE);
    if (!succeeds(handles.window, "The window can't be opened") || !handles.makeContext()) return nullptr;
    if (!settings.icon.empty()) showIcon(handles.window, settings.icon);
    SDL_GL_SetSwapInterval(settings.headless ? 0 : 1);
    SDL_StopTextInput();  // a desktop begins with it
    // The size is asked for, not taken from the settings: a fine display has more pixels than
    // points, and the desktop may have made the window smaller.
    Size pixels = window->pixels();
    window->m_surface = std::make_unique<Surface>(pixels, settings.upright ? uprightDesign(pixels) : designOf(pixels));
    GraphicsContext::made();
    return window;
}

Window::~Window() {
    m_surface.reset();  // first: its renderer deletes its buffers in the context
    if (m_handles->context) {
        GraphicsContext::lost();
        SDL_GL_DeleteContext(m_handles->context);
    }
    if (m_handles->window) SDL_DestroyWindow(m_handles->window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::renewContext() {
    GraphicsContext::lost();
    // The handle is emptied at once, so that the destructor deletes nothing twice if no new
    // context can be made. After success, the surface compares contexts at its next drawing and
    // makes a new renderer.
    SDL_GL_DeleteContext(std::exchange(m_handles->context, nullptr));
    if (!m_handles->makeContext()) return false;
    GraphicsContext::made();
    return true;
}

Size Window::pixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_handles->window, &width, &height);
    return {float(width), float(height)};
}

/// The mouse and the keyboard count in points, which a fine display draws with several pixels.
float Window::pixelsPerPoint() const {
    // A window 640 points wide with 1280 pixels across gives 2.
    int width = 1;
    SDL_GetWindowSize(m_handles->window, &width, nullptr);
    return pixels().width / float(width);
}

/// Opens or closes the system's keyboard as the text input has a target or not.
void Window::followTextInput() {
    auto* target = TextInput::shared().getTarget();
    if (!target) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        return;
    }
    if (SDL_IsTextInputActive()) return;
    Rect field = target->getInputRect();
    // The design counts upwards and SDL downwards, so the upper left corner has the field's
    // greatest y. The second point is the lower right corner, and the difference is a positive
    // size.
    Vec2 corner = m_surface->pixelOf({field.minX(), field.maxY()}) / pixelsPerPoint();
    Vec2 size = m_surface->pixelOf({field.maxX(), field.minY()}) / pixelsPerPoint() - corner;
    SDL_Rect place{int(corner.x), int(corner.y), int(size.x), int(size.y)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

bool Window::readInput() {
    auto mouse = [&](Uint32 phase, int x, int y) {
        m_handles->pointer = m_surface->placeOf(Vec2{float(x), float(y)} * pixelsPerPoint());
        m_handles->touch(phase, Fingers::mouse, m_handles->pointer);
    };
    // SDL gives fingers as fractions of the window, so 0.5 on a width of 1080 pixels is pixel 540.
    // Mouse places come in points and are scaled by `pixelsPerPoint` instead.
    auto finger = [&](const SDL_TouchFingerEvent& touch) {
        auto [width, height] = m_surface->pixels();
        m_handles->touch(touch.type, touch.fingerId, m_surface->placeOf({touch.x * width, touch.y * height}));
    };

    // Comes before the events are read, so that text input already matches the target when they
    // are handled.
    followTextInput();
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: return false;
            case SDL_WINDOWEVENT: onWindowEvent(event.window.event); break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: finger(event.tfinger); break;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT) mouse(SDL_FINGERDOWN, event.button.x, event.button.y);
                break;
            case SDL_MOUSEMOTION: mouse(SDL_FINGERMOTION, event.motion.x, event.motion.y); break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) mouse(SDL_FINGERUP, event.button.x, event.button.y);
                break;
            case SDL_MOUSEWHEEL:
                // The wheel counts where the pointer was last seen, and does nothing over the
                // bars.
                if (event.wheel.preciseY != 0 && isInDesign(m_handles->pointer))
                    EventDispatcher::shared().wheelTurned(m_handles->pointer, event.wheel.preciseY);
                break;
            case SDL_KEYDOWN: m_handles->keyboard.press(event.key.keysym); break;
            case SDL_KEYUP: m_handles->keyboard.release(event.key.keysym); break;
            case SDL_TEXTINPUT: m_handles->keyboard.type(event.text.text); break;
        }
    }
    return true;
}

void Window::onWindowEvent(int event) {
    switch (event) {
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: m_isMinimised = true; break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_SHOWN: m_isMinimised = false; break;
        // Asks for the pixels again, because the event itself tells the size in points.
        case SDL_WINDOWEVENT_SIZE_CHANGED: m_surface->resize(pixels()); break;
        case SDL_WINDOWEVENT_EXPOSED: present(); break;
    }
}

// Given no place to put the event, SDL leaves it in the queue, where `readInput` finds it.
void Window::waitForInput() { SDL_WaitEvent(nullptr); }

void Window::present() {
    if (m_isMinimised) return;
    m_surface->draw();
    SDL_GL_SwapWindow(m_handles->window);
}

Image Window::capture() const { return m_surface->capture(); }

}  // namespace engine
