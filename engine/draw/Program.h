#pragma once

#include "engine/base/Object.h"
#include "engine/draw/GraphicsContext.h"

#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {

/// A shader program, compiled at its first use and again when the graphics context was lost.
class Program : public Object {
public:
    enum Attribute : uint32_t { Position, Color, TextureCoordinate };

    /// What pictures without a shader of their own are drawn with.
    static Program* usual();
    /// What masks are drawn with: pixels whose alpha is not above `u_threshold` are dropped.
    static Program* masking();
    /// The program known by a name, made from the sources at the first call. An empty vertex source means the usual one.
    static Program* named(std::string_view name, std::string_view vertex, std::string_view fragment);
    /// Null when no program has that name yet.
    static Program* find(std::string_view name);

    Program(std::string_view name, std::string_view vertex, std::string_view fragment);
    ~Program() override;

    /// Makes it the current program. False when it does not compile, which is logged once per context.
    bool use();
    /// Where a uniform of the current program is set, or -1.
    int location(const std::string& uniform);
    bool usesTime() const { return m_usesTime; }

private:
    void compile();

    std::string m_name, m_vertex, m_fragment;
    bool m_usesTime;
    ChipName m_program;
    uint32_t m_brokenIn = 0;  // the context in which it failed
    std::unordered_map<std::string, int> m_locations;
};

}  // namespace engine
