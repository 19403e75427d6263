/*
 * Replays a canvas's recorded draw calls as OpenGL ES 2 calls. `handOver` copies vertices and
 * indices into one of three buffer pairs, then `drawCalls` walks the calls with a `Pass` that sets
 * the state for each. `draw` skips the copying while the picture number stays the same, whereas
 * `drawOntoTexture` always copies and then forgets the number, because both use the same buffers.
 * `handOver` has to come before `drawCalls`, which relies on the `turn` and `runs` it left behind.
 */
#include "engine/draw/Renderer.h"

#include "engine/draw/NarrowIndices.h"
#include "engine/draw/Program.h"
#include "engine/draw/ShaderState.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scheduler.h"

#include <array>
#include <bit>
#include <cstddef>
#include <cstring>
#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>
#include <optional>

namespace engine {

namespace {

/// In the order of `BlendFactor`.
constexpr GLenum blendFactors[] = {GL_ZERO,      GL_ONE,
                                   GL_SRC_COLOR, GL_ONE_MINUS_SRC_COLOR,
                                   GL_DST_COLOR, GL_ONE_MINUS_DST_COLOR,
                                   GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA,
                                   GL_DST_ALPHA, GL_ONE_MINUS_DST_ALPHA};

// Without a current context `glGetString` gives null, which counts as not having the extension.
bool chipHas(const char* extension) {
    auto* all = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    return all && std::strstr(all, extension);
}

// Stands in where a call has no texture: a colour multiplied by white stays as it is, so plain
// areas need no program of their own.
Texture* plainWhite() {
    static Ref<Texture> white = Texture::create({1, 1, {255, 255, 255, 255}});
    return white;
}

/// Where a picture goes: how large it is there and which way is up.
struct Target {
    // The canvas's own units; `pixels` divided by this is the scale that `setClip` applies.
    Size design;
    Size pixels;
    bool topRowFirst = false;
    Vec2 corner;  // of its pixels, within a larger target
};

/// One pass over a canvas's draw calls. It sets on the chip only what differs from the call before.
class Pass {
public:
    // Fills the matrix column by column so that design coordinates land in -1 to 1. With a width
    // of 800, x = 0 gives -1, 400 gives 0 and 800 gives 1. With `topRowFirst` y is mirrored: 0
    // gives 1 and the full height gives -1, which puts the top of the picture into the first row.
    Pass(const Canvas& canvas, const Target& target) : m_canvas(canvas), m_target(target) {
        float up = target.topRowFirst ? -1.f : 1.f;
        m_projection[0] = 2 / target.design.width;
        m_projection[5] = 2 * up / target.design.height;
        m_projection[12] = -1;
        m_projection[13] = -up;
        m_projection[15] = 1;
        glViewport(GLint(target.corner.x), GLint(target.corner.y), GLsizei(target.pixels.width), GLsizei(target.pixels.height));
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        glEnable(GL_BLEND);
    }
    // `glClear` obeys the scissor box and the colour mask, so either one left over from the last
    // call would spoil the next clearing.
    ~Pass() {
        glDisable(GL_SCISSOR_TEST);
        glDisable(GL_STENCIL_TEST);
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    }

    // The first call finds `m_last` null and sets everything. The program also depends on the step
    // and the threshold, since mask shapes run with another program than the material's.
    void set(const DrawCall& call) {
        if (!m_last || m_last->clip != call.clip) setClip(call.clip);
        if (!m_last || m_last->masks != call.masks || m_last->step != call.step) setMasks(call);
        if (!m_last || m_last->material.texture != call.material.texture) bind(call.material.texture);
        if (!m_last || m_last->material.blend != call.material.blend)
            glBlendFunc(blendFactors[int(call.material.blend.source)], blendFactors[int(call.material.blend.destination)]);
        if (!m_last || m_last->material.shader != call.material.shader || m_last->step != call.step ||
            m_last->alphaThreshold != call.alphaThreshold)
            setProgram(call);
        m_last = &call;
    }

private:
    static void bind(Texture* texture) { (texture ? texture : plainWhite())->bind(); }

    void setClip(int clip) {
        // A negative index means that the call is not clipped.
        if (clip < 0) return glDisable(GL_SCISSOR_TEST);
        const Rect& rect = m_canvas.clips()[size_t(clip)];
        float scaleX = m_target.pixels.width / m_target.design.width, scaleY = m_target.pixels.height / m_target.design.height;
        // Rounds the edges rather than the width, so that neighbouring areas meet without gap or
        // overlap. At a scale of 1.5 an area from 1 to 3 covers pixels 2 to 5, and one that starts
        // at 3 begins at 5.
        auto left = GLint(std::lround(rect.minX() * scaleX)), right = GLint(std::lround(rect.maxX() * scaleX));
        auto bottom = GLint(std::lround(rect.minY() * scaleY)), top = GLint(std::lround(rect.maxY() * scaleY));
        glEnable(GL_SCISSOR_TEST);
        // The scissor box counts from the target's first row. In a target 100 pixels high with the
        // top row first, a box whose top is at 80 starts at row 20.
        GLint firstRow = m_target.topRowFirst ? GLint(m_target.pixels.height) - top : bottom;
        glScissor(GLint(m_target.corner.x) + left, GLint(m_target.corner.y) + firstRow, right - left, top - bottom);
    }

    // The stencil counts how many masks cover a pixel, and a call touches only pixels whose count
    // equals its `masks`. A `Raise` call with 0 turns 0 into 1 where its shape lies, `Inside`
    // calls with 1 then draw only there, and a lowering call with 1 takes it back to 0. Mask
    // shapes change the count but write no colour.
    void setMasks(const DrawCall& call) {
        bool draws = call.step == MaskStep::Inside;
        auto shown = GLboolean(draws);
        glColorMask(shown, shown, shown, shown);
        if (draws && call.masks == 0) return glDisable(GL_STENCIL_TEST);
        glEnable(GL_STENCIL_TEST);
        glStencilFunc(GL_EQUAL, call.masks, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, GLenum(draws ? GL_KEEP : call.step == MaskStep::Raise ? GL_INCR : GL_DECR));
    }

    // Mask shapes ignore the material's shader. For the rest, a shader that is absent or can't be
    // applied gives way to the usual program, so the call is still drawn.
    void setProgram(const DrawCall& call) {
        if (call.step != MaskStep::Inside) {
            setPlain(Program::masking());
            glUniform1f(Program::masking()->location("u_threshold"), call.alphaThreshold);
            return;
        }
        auto* shader = call.material.shader;
        if (!shader || !shader->apply(m_projection, float(Scheduler::shared().now()))) setPlain(Program::usual());
    }

    // Uniforms go to the program in use, so `use` must come first. The sampler reads unit 0, where
    // `bind` puts the material's texture.
    void setPlain(Program* program) {
        program->use();
        glUniformMatrix4fv(program->location("u_projection"), 1, GL_FALSE, m_projection);
        glUniform1i(program->location("u_texture"), 0);
    }

    const Canvas& m_canvas;
    const Target m_target;
    float m_projection[16] = {};
    // Points into the canvas's calls, which must stay in place during the pass.
    const DrawCall* m_last = nullptr;
};

// Takes effect on the vertex buffer bound at this moment; the pointers are byte offsets into it.
// Index 0 then means `firstVertex`, which lets 16-bit indices reach vertices beyond the first
// 65536.
void pointAttributes(uint32_t firstVertex) {
    auto at = [&](size_t offset) { return reinterpret_cast<const void*>(firstVertex * sizeof(Vertex) + offset); };
    glVertexAttribPointer(Program::Position, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, x)));
    glVertexAttribPointer(Program::TextureCoordinate, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, u)));
    // Normalized: a byte of 255 reaches the shader as 1.0.
    glVertexAttribPointer(Program::Color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
}

}  // namespace

/// A buffer of the chip's that only grows, and then by far: getting new memory costs more than filling it, and a busy map
/// outgrows what it had every few seconds.
class ChipBuffer {
public:
    explicit ChipBuffer(GLenum kind) : m_kind(kind) {
        GLuint name = 0;
        glGenBuffers(1, &name);
        m_name = ChipName(name);
    }
    ChipBuffer(const ChipBuffer&) = delete;
    ~ChipBuffer() {
        if (m_name) glDeleteBuffers(1, &m_name.name);
    }

    void bind() const { glBindBuffer(m_kind, m_name.name); }
    // Leaves the buffer bound. Capacity is rounded up to a power of two: 5000 bytes reserve 8192,
    // and later contents up to that size only overwrite the beginning.
    template <class T>
    void fill(std::span<const T> content) {
        bind();
        if (content.size_bytes() > m_capacity) {
            m_capacity = std::bit_ceil(content.size_bytes());
            glBufferData(m_kind, GLsizeiptr(m_capacity), nullptr, GL_STREAM_DRAW);
        }
        glBufferSubData(m_kind, 0, GLsizeiptr(content.size_bytes()), content.data());
    }

private:
    GLenum m_kind;
    ChipName m_name;
    size_t m_capacity = 0;
};

// The two are filled and drawn from as a pair, since the indices refer to these vertices.
struct Buffers {
    ChipBuffer vertices{GL_ARRAY_BUFFER};
    ChipBuffer indices{GL_ELEMENT_ARRAY_BUFFER};
};

struct Renderer::Implementation {
    // In turns, since the chip may still be drawing from the last ones.
    std::array<Buffers, 3> buffers;
    // The pair filled last, which is also the one to draw from.
    size_t turn = 0;
    // Plain OpenGL ES 2 promises indices of at most 16 bits. Asking here means that a context must
    // be current when the renderer is made.
    bool knowsWideIndices = chipHas("GL_OES_element_index_uint");
    std::optional<uint64_t> heldPicture;  // its number
    std::vector<uint16_t> narrow;
    // Made by `handOver` only where wide indices are missing, and kept because an unchanged
    // picture is drawn from them again.
    std::vector<NarrowRun> runs;
    Statistics statistics;

    // Moves on before filling, so the pair drawn from last is left alone and gets new content only
    // two handovers later.
    void handOver(const Canvas& canvas) {
        turn = (turn + 1) % buffers.size();
        buffers[turn].vertices.fill(canvas.vertices());
        if (knowsWideIndices) return buffers[turn].indices.fill(canvas.indices());
        runs = narrowIndices(canvas, narrow);
        buffers[turn].indices.fill(std::span<const uint16_t>(narrow));
    }

    void drawCalls(const Canvas& canvas, const Target& target) {
        // Must precede `pointAttributes`, which ties the attributes to the bound vertex buffer.
        buffers[turn].vertices.bind();
        buffers[turn].indices.bind();
        for (GLuint attribute : {Program::Position, Program::Color, Program::TextureCoordinate})
            glEnableVertexAttribArray(attribute);
        Pass pass(canvas, target);
        auto& calls = canvas.calls();
        if (knowsWideIndices) {
            // Wide indices count from the start of the buffer, so one setting serves all calls.
            pointAttributes(0);
            for (auto& call : calls) {
                pass.set(call);
                glDrawElements(GL_TRIANGLES, GLsizei(call.indexCount), GL_UNSIGNED_INT,
                               reinterpret_cast<const void*>(call.firstIndex * sizeof(uint32_t)));
            }
        } else {
            // Several runs may belong to one call; `set` then finds nothing changed, and only the
            // attributes move.
            for (auto& run : runs) {
                pass.set(calls[run.call]);
                pointAttributes(run.firstVertex);
                glDrawElements(GL_TRIANGLES, GLsizei(run.indexCount), GL_UNSIGNED_SHORT,
                               reinterpret_cast<const void*>(run.firstIndex * sizeof(uint16_t)));
            }
        }
        statistics = {knowsWideIndices ? calls.size() : runs.size(), canvas.vertices().size()};
    }
};

Renderer::Renderer() : m(std::make_unique<Implementation>()) {}
Renderer::~Renderer() = default;

void Renderer::prepare(const Canvas& canvas) {
    for (auto& call : canvas.calls()) {
        if (call.material.texture) call.material.texture->prepare();
        if (call.material.shader) call.material.shader->prepare();
    }
}

void Renderer::draw(const Canvas& canvas, Size design, Rect pixels, uint64_t pictureNumber) {
    // Comes before the number is compared: if a texture is painted through `drawOntoTexture` here,
    // the held number is gone and this picture is handed over again.
    prepare(canvas);
    glClearColor(0, 0, 0, 1);
    // Masks count up from a stencil of 0.
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    if (m->heldPicture != pictureNumber) m->handOver(canvas);
    m->heldPicture = pictureNumber;
    m->drawCalls(canvas, {.design = design, .pixels = pixels.size, .corner = pixels.origin});
}

// Colour is not cleared, and the canvas must have gone through `prepare` already. Resetting the
// number makes the next `draw` hand its picture over again, as the current buffers now hold this
// one.
void Renderer::drawOntoTexture(const Canvas& canvas, Size size) {
    m->handOver(canvas);
    m->heldPicture.reset();
    glClear(GL_STENCIL_BUFFER_BIT);
    m->drawCalls(canvas, {size, size, true});
}

// OpenGL delivers the bottom row first, so the rows are copied in reverse: of three, 2, 1, 0. Four
// bytes per pixel fit the pack alignment of 4, so rows have no padding.
Image Renderer::capture(Size pixels) const {
    Image image{int(pixels.width), int(pixels.height), {}};
    size_t row = size_t(image.width) * 4;
    std::vector<uint8_t> upsideDown(row * size_t(image.height));
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    image.pixels.reserve(upsideDown.size());
    // Tests before it decrements, which lets the unsigned counter reach row 0 and skips the loop
    // at height 0.
    for (size_t y = size_t(image.height); y-- > 0;)
        image.pixels.insert(image.pixels.end(), &upsideDown[y * row], &upsideDown[y * row] + row);
    return image;
}

Renderer::Statistics Renderer::lastFrame() const { return m->statistics; }

}  // namespace engine
