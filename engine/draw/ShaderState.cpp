/*
 * Keeps a program's uniform values and textures by name and sends them to the chip when something
 * is drawn. The setters only store; `prepare` readies the textures before the picture begins, and
 * `apply` then selects the program and passes everything on. States may share one compiled program
 * while each has its own values.
 */
#include "engine/draw/ShaderState.h"

#include "engine/system/Files.h"

#include <GLES2/gl2.h>

namespace engine {

namespace {

// The weights add up to 1, so white stays white, while pure red becomes 0.299. Being a plain
// weighted sum, it also suits colours already multiplied by their alpha.
constexpr std::string_view greyFragment = R"(
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
void main() {
    vec4 color = v_color * texture2D(u_texture, v_texCoord);
    gl_FragColor = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
}
)";

// The count alone picks the type, so it must match the shader's declaration: four numbers are a
// vec4, not an array. Other counts, zero included, send nothing.
void setValues(int place, const std::vector<float>& values) {
    const float* first = values.data();
    switch (values.size()) {
        case 1: return glUniform1fv(place, 1, first);
        case 2: return glUniform2fv(place, 1, first);
        case 3: return glUniform3fv(place, 1, first);
        case 4: return glUniform4fv(place, 1, first);
        case 9: return glUniformMatrix3fv(place, 1, GL_FALSE, first);
        case 16: return glUniformMatrix4fv(place, 1, GL_FALSE, first);
    }
}

}  // namespace

ShaderState* ShaderState::create(std::string_view vertexPath, std::string_view fragmentPath) {
    auto name = std::string(vertexPath) + "+" + std::string(fragmentPath);
    // A known pair skips the files but still gets a new state, with no uniforms set.
    if (auto* known = Program::find(name)) return make<ShaderState>(known);

    auto vertex = vertexPath.empty() ? std::string() : Files::shared().read(vertexPath);
    auto fragment = Files::shared().read(fragmentPath);
    if (!vertex || !fragment) {
        logWarning("no shader {}", vertex ? fragmentPath : vertexPath);
        return nullptr;
    }
    return fromSource(name, *vertex, *fragment);
}

ShaderState* ShaderState::fromSource(std::string_view name, std::string_view vertex, std::string_view fragment) {
    return make<ShaderState>(Program::named(name, vertex, fragment));
}

// One state for all, so a uniform set on it would show in every grey sprite.
ShaderState* ShaderState::grey() {
    static Ref<ShaderState> grey = fromSource("grey", {}, greyFragment);
    return grey;
}

void ShaderState::setUniform(std::string_view name, float x) { setUniform(name, std::span(&x, 1)); }

void ShaderState::setUniform(std::string_view name, Vec2 value) {
    float values[] = {value.x, value.y};
    setUniform(name, values);
}

void ShaderState::setUniform(std::string_view name, float x, float y, float z, float w) {
    float values[] = {x, y, z, w};
    setUniform(name, values);
}

// Copies the numbers, so callers may pass temporary arrays; a shorter list replaces a longer one
// entirely.
void ShaderState::setUniform(std::string_view name, std::span<const float> values) {
    m_uniforms[std::string(name)].assign(values.begin(), values.end());
}

// Null removes the entry, which is why `prepare` and `apply` can use each stored texture
// unchecked.
void ShaderState::setTexture(std::string_view name, Texture* texture) {
    if (texture) m_textures[std::string(name)] = texture;
    else m_textures.erase(std::string(name));
}

void ShaderState::prepare() const {
    for (auto& [name, texture] : m_textures) texture->prepare();
}

bool ShaderState::apply(const float (&projection)[16], float time) const {
    if (!m_program->use()) return false;
    glUniformMatrix4fv(m_program->location("u_projection"), 1, GL_FALSE, projection);
    glUniform1i(m_program->location("u_texture"), 0);
    if (usesTime()) glUniform1f(m_program->location("u_time"), time);
    // Sent at every use, since another state with the same program may have left its own values
    // there.
    for (auto& [name, values] : m_uniforms) setValues(m_program->location(name), values);

    GLint unit = 0;
    for (auto& [name, texture] : m_textures) {
        // Unit 0 belongs to the material's texture, so two textures here take units 1 and 2.
        glActiveTexture(GLenum(GL_TEXTURE0 + ++unit));
        texture->bind();
        glUniform1i(m_program->location(name), unit);
    }
    // `Pass::bind` binds to whichever unit is active and counts on unit 0.
    glActiveTexture(GL_TEXTURE0);
    return true;
}

}  // namespace engine
