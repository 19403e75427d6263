/*
 * Records what nodes draw and replays it into a texture later. `paint` and `clear` only fill a
 * waiting canvas and need no graphics context; `prepare` creates the texture if necessary, draws
 * what waits and empties the canvas. Reading the pixels prepares first, so it includes everything
 * painted so far.
 */
#include "engine/draw/RenderTexture.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

namespace engine {

namespace {

/// Makes a texture the target of all drawing for as long as it lives.
class TextureTarget {
public:
    TextureTarget(GLuint texture, Size size) {
        // Remembered because targets can nest and the frame buffer drawn to before need not be
        // number 0.
        glGetIntegerv(GL_FRAMEBUFFER_BINDING, &m_previous);
        glGenFramebuffers(1, &m_frame);
        glBindFramebuffer(GL_FRAMEBUFFER, m_frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
        glGenRenderbuffers(1, &m_stencil);
        glBindRenderbuffer(GL_RENDERBUFFER, m_stencil);
        // One buffer serves as both depth and stencil, and it has the texture's size.
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8_OES, GLsizei(size.width), GLsizei(size.height));
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_stencil);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, m_stencil);
    }
    ~TextureTarget() {
        glBindFramebuffer(GL_FRAMEBUFFER, GLuint(m_previous));
        glDeleteRenderbuffers(1, &m_stencil);
        glDeleteFramebuffers(1, &m_frame);
    }

    bool isReady() const {
        return expect(glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE, "a texture to paint onto");
    }

private:
    GLint m_previous = 0;
    GLuint m_frame = 0;
    GLuint m_stencil = 0;
};

}  // namespace

// Whole pixels and at least one each way: 100.7 by 0.5 becomes 100 by 1.
PaintedTexture::PaintedTexture(Size size)
    : Texture(Size{std::max(std::floor(size.width), 1.f), std::max(std::floor(size.height), 1.f)}) {
    forgetPainted();
}

void PaintedTexture::forgetPainted() {
    m_waiting.begin(m_size);
    m_kept.clear();
}

void PaintedTexture::clear(Color4 color) {
    forgetPainted();
    // One and Zero replace what is there, alpha included, instead of blending with it. Whatever
    // waited would be covered, so it is dropped first.
    m_waiting.rectangle({nullptr, nullptr, {BlendFactor::One, BlendFactor::Zero}}, {}, Rect({}, m_size), color);
}

void PaintedTexture::paint(Node* node) {
    if (!expect(node, "a node to paint")) return;
    size_t known = m_waiting.calls().size();
    node->visit(m_waiting, {});
    for (size_t i = known; i < m_waiting.calls().size(); ++i) {
        auto& material = m_waiting.calls()[i].material;
        // The node may be gone before the picture is drawn; these references keep its textures and
        // shaders alive until then.
        m_kept.emplace_back(material.texture);
        m_kept.emplace_back(material.shader);
    }
}

void PaintedTexture::prepare() {
    // A new texture starts with zeros, fully transparent, since GL leaves unset contents
    // undefined.
    if (!m_name) handOver(std::vector<uint8_t>(size_t(m_size.width * m_size.height) * 4).data());
    if (m_waiting.calls().empty()) return;
    // Taken out first: the picture may show this very texture.
    Canvas picture = std::exchange(m_waiting, {});
    // Held to the end of the function, past the drawing that needs these objects.
    auto kept = std::exchange(m_kept, {});
    forgetPainted();
    Renderer renderer;
    Renderer::prepare(picture);
    TextureTarget target(m_name.name, m_size);
    if (target.isReady()) renderer.drawOntoTexture(picture, m_size);
}

Image PaintedTexture::read() {
    if (!GraphicsContext::current()) return {};
    prepare();
    // The target that `prepare` used is already released, so the texture is bound once more for
    // reading.
    TextureTarget target(m_name.name, m_size);
    if (!target.isReady()) return {};
    Image image{int(m_size.width), int(m_size.height), std::vector<uint8_t>(size_t(m_size.width * m_size.height) * 4)};
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    return image;
}

RenderTexture::RenderTexture(Size size) : m_texture(make<PaintedTexture>(size)), m_sprite(Sprite::create(m_texture)) {}

void RenderTexture::paintRunningScene() {
    if (auto* scene = Director::shared().getRunningScene()) paint(scene);
}

}  // namespace engine
