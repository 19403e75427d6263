#pragma once

#include <cstdint>

namespace engine {

/// Numbers the graphics contexts that the program has had. Textures, programs and buffers belong to one of them and are gone
/// with it: a phone may take the context away whenever the game leaves the screen.
class GraphicsContext {
public:
    /// 0 while there is none.
    static uint32_t current() { return s_current; }

    /// Notes that there is a new, empty context, and tells of it by the event "event_renderer_recreated", unless it is the first.
    static void made();
    static void lost() { s_current = 0; }

private:
    static inline uint32_t s_current = 0;
};

/// What the graphics chip calls one of its objects, worth something only as long as its context lives.
struct ChipName {
    uint32_t name = 0;
    uint32_t context = 0;

    ChipName() = default;
    explicit ChipName(uint32_t name) : name(name), context(GraphicsContext::current()) {}
    explicit operator bool() const { return name != 0 && context == GraphicsContext::current(); }
};

}  // namespace engine
