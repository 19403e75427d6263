#pragma once

#include <SDL_keyboard.h>

namespace engine {

/// Turns what a window hears of a desk's keyboard into the event dispatcher's keys and texts, shortcuts among them.
class DeskKeyboard {
public:
    void press(SDL_Keysym key);
    void release(SDL_Keysym key) { m_modifiers = key.mod; }
    void type(const char* text);

private:
    Uint16 m_modifiers = KMOD_NONE;  // which were held at the last key
};

}  // namespace engine
