/*
 * Keeps a picture in memory until the graphics chip can take it and uploads it at the first
 * `prepare` or `bind`. The setters call no GL function, so they work without a context: they mark
 * the settings stale, and the next `bind` sends them to the texture it has just made current.
 */
#include "engine/draw/Texture.h"

#include <GLES2/gl2.h>

namespace engine {

Texture::Texture(Image image, std::string_view path)
    : m_size{float(image.width), float(image.height)}, m_image(std::move(image)), m_path(path) {}

Texture::~Texture() {
    if (m_name) glDeleteTextures(1, &m_name.name);
}

void Texture::setSmooth(bool smooth) {
    m_smooth = smooth;
    m_settingsStale = true;
}

void Texture::setWrap(TextureWrap wrap) {
    m_wrap = wrap;
    m_settingsStale = true;
}

void Texture::handOver(const uint8_t* pixels) {
    if (!m_name) {
        GLuint name = 0;
        glGenTextures(1, &name);
        m_name = ChipName(name);
        // A new GL texture starts with a filter that expects mipmaps, which are not made here, so
        // ours must be sent again.
        m_settingsStale = true;
    }
    glBindTexture(GL_TEXTURE_2D, m_name.name);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, GLsizei(m_size.width), GLsizei(m_size.height), 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void Texture::prepare() {
    if (m_name) return;
    if (m_image.empty() && !m_path.empty()) m_image = Image::load(m_path);
    // Read again after a lost context, the file may be gone or another one.
    bool fits = float(m_image.width) == m_size.width && float(m_image.height) == m_size.height;
    // Zeroed pixels of the old size, 800 bytes for 10 by 20, keep `m_size` true.
    if (!fits || m_image.empty())
        m_image = {int(m_size.width), int(m_size.height), std::vector<uint8_t>(size_t(m_size.width * m_size.height) * 4)};
    handOver(m_image.pixels.data());
    // Pixels without a file stay, as nothing else could restore them.
    if (!m_path.empty()) m_image = {};
}

void Texture::bind() {
    prepare();
    glBindTexture(GL_TEXTURE_2D, m_name.name);
    if (std::exchange(m_settingsStale, false)) {
        GLint filter = m_smooth ? GL_LINEAR : GL_NEAREST;
        GLint wrap = m_wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    }
}

}  // namespace engine
