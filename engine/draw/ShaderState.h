#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/Texture.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Program;

/// A shader program together with the values it is to run with. Sprites that share one are drawn together.
///
/// A vertex shader gets `a_position`, `a_texCoord`, `a_color` and `u_projection`; a fragment shader `u_texture` and, where
/// it names it, `u_time` (seconds since the program began).
class ShaderState : public Object {
public:
    /// The program of two source files; each pair is compiled once.
    static ShaderState* create(std::string_view vertexPath, std::string_view fragmentPath);
    static ShaderState* fromSource(std::string_view name, std::string_view vertex, std::string_view fragment);
    /// What grey sprites share.
    static ShaderState* grey();

    void setUniform(std::string_view name, float x);
    void setUniform(std::string_view name, Vec2 value);
    void setUniform(std::string_view name, float x, float y, float z, float w);
    void setTexture(std::string_view name, Texture* texture);
    bool usesTime() const;

    /// Makes the program the current one, its values set. Needs a graphics context.
    void apply(const float (&projection)[16], float time) const;

private:
    Ref<Program> m_program;
    std::map<std::string, std::vector<float>, std::less<>> m_uniforms;
    std::map<std::string, Ref<Texture>, std::less<>> m_textures;
};

}  // namespace engine
