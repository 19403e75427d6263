#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/Program.h"
#include "engine/draw/Texture.h"

#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A shader program together with the values it is to run with. Sprites that share one are drawn together.
///
/// A vertex shader gets `a_position`, `a_texCoord`, `a_color` and `u_projection`, and hands `v_texCoord` and `v_color` on; a
/// fragment shader gets `u_texture`. Both may name `u_time` (seconds since the program began).
class ShaderState : public Object {
public:
    /// The program of two source files; each pair is compiled once. Without a vertex shader it is the usual one. Null when a
    /// file is missing.
    static ShaderState* create(std::string_view vertexPath, std::string_view fragmentPath);
    static ShaderState* fromSource(std::string_view name, std::string_view vertex, std::string_view fragment);
    /// What grey sprites share.
    static ShaderState* grey();

    explicit ShaderState(Program* program) : m_program(program) {}

    void setUniform(std::string_view name, float x);
    void setUniform(std::string_view name, Vec2 value);
    void setUniform(std::string_view name, float x, float y, float z, float w);
    /// Sets a uniform. Up to four numbers are a vector, 9 and 16 a matrix, column by column.
    void setUniform(std::string_view name, std::span<const float> values);
    void setTexture(std::string_view name, Texture* texture);
    bool usesTime() const { return m_program->usesTime(); }

    /// Brings the textures it names to the chip.
    void prepare() const;
    /// Makes the program the current one, its values set. Needs a graphics context; false when the program does not compile.
    bool apply(const float (&projection)[16], float time) const;

private:
    Ref<Program> m_program;
    std::map<std::string, std::vector<float>, std::less<>> m_uniforms;
    std::map<std::string, Ref<Texture>, std::less<>> m_textures;
};

}  // namespace engine
