/*
 * Keeps shader programs by name and builds them on the graphics chip when they are first used.
 * Creating a program only stores its sources, so it needs no graphics context; `use` compiles and
 * links, and must have succeeded before `location` is asked. A failure is remembered with its
 * context, so that a broken program is not built again in every frame.
 */
#include "engine/draw/Program.h"

#include <GLES2/gl2.h>

namespace engine {

namespace {

constexpr std::string_view usualVertex = R"(
attribute vec2 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_projection;
varying vec4 v_color;
varying vec2 v_texCoord;
void main() {
    gl_Position = u_projection * vec4(a_position, 0.0, 1.0);
    v_color = a_color;
    v_texCoord = a_texCoord;
}
)";

constexpr std::string_view usualFragment = R"(
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
void main() {
    gl_FragColor = v_color * texture2D(u_texture, v_texCoord);
}
)";

constexpr std::string_view maskingFragment = R"(
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform float u_threshold;
void main() {
    if (v_color.a * texture2D(u_texture, v_texCoord).a <= u_threshold) discard;
    gl_FragColor = v_color;
}
)";

// The map holds a reference to each program and nothing here removes one, which keeps the plain
// pointers handed out valid.
std::unordered_map<std::string, Ref<Program>>& programs() {
    static std::unordered_map<std::string, Ref<Program>> programs;
    return programs;
}

template <auto getLength, auto getText>
std::string logOf(GLuint object) {
    GLint length = 0;
    getLength(object, GL_INFO_LOG_LENGTH, &length);
    // At least one character, so that an empty log still gives a valid string.
    std::string text(size_t(std::max(length, 1)), '\0');
    getText(object, length, nullptr, text.data());
    return text;
}

GLuint compileShader(GLenum kind, const std::string& source, const std::string& name) {
    GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    // A failed shader is still returned and attached; the link then fails, and that is where the
    // program is marked as broken.
    if (!compiled) logError("the shader {} does not compile: {}", name, logOf<glGetShaderiv, glGetShaderInfoLog>(shader).c_str());
    return shader;
}

}  // namespace

Program* Program::find(std::string_view name) {
    auto found = programs().find(std::string(name));
    return found == programs().end() ? nullptr : found->second.get();
}

Program* Program::named(std::string_view name, std::string_view vertex, std::string_view fragment) {
    auto& held = programs()[std::string(name)];
    // Sources count only at the first call: a known name returns the existing program, whatever
    // sources come with it.
    if (!held) held = make<Program>(name, vertex, fragment);
    return held;
}

Program* Program::usual() {
    static Program* program = named("usual", usualVertex, usualFragment);
    return program;
}

Program* Program::masking() {
    static Program* program = named("masking", usualVertex, maskingFragment);
    return program;
}

Program::Program(std::string_view name, std::string_view vertex, std::string_view fragment)
    : m_name(name),
      m_vertex(vertex.empty() ? usualVertex : vertex),
      m_fragment(fragment),
      m_usesTime(m_vertex.find("u_time") != std::string::npos || m_fragment.find("u_time") != std::string::npos) {}

Program::~Program() {
    if (m_program) glDeleteProgram(m_program.name);
}

void Program::compile() {
    // Locations belong to one linked program and may differ after the next link.
    m_locations.clear();
    GLuint program = glCreateProgram();
    for (GLuint shader :
         {compileShader(GL_VERTEX_SHADER, m_vertex, m_name), compileShader(GL_FRAGMENT_SHADER, m_fragment, m_name)}) {
        glAttachShader(program, shader);
        // Only marks the shader for deletion; GL frees it once the program it is attached to is
        // gone.
        glDeleteShader(shader);
    }
    // Bindings take effect at the next link, so they must come before it.
    glBindAttribLocation(program, Position, "a_position");
    glBindAttribLocation(program, Color, "a_color");
    glBindAttribLocation(program, TextureCoordinate, "a_texCoord");
    glLinkProgram(program);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) {
        m_program = ChipName(program);
        return;
    }
    logError("the program {} does not link: {}", m_name, logOf<glGetProgramiv, glGetProgramInfoLog>(program).c_str());
    glDeleteProgram(program);
    m_brokenIn = GraphicsContext::current();
}

bool Program::use() {
    // Without a context `current()` is 0, which equals the initial `m_brokenIn`, so nothing is
    // compiled then either.
    if (m_brokenIn == GraphicsContext::current()) return false;
    if (!m_program) compile();
    if (!m_program) return false;
    glUseProgram(m_program.name);
    return true;
}

int Program::location(const std::string& uniform) {
    // A missing uniform is remembered as -1 too, so GL is asked once for each name and link.
    auto [place, isNew] = m_locations.try_emplace(uniform, -1);
    if (isNew) place->second = glGetUniformLocation(m_program.name, uniform.c_str());
    return place->second;
}

}  // namespace engine
