/*
 * Draws a sprite through a shader that multiplies its colour by a matrix and then adds one value
 * to red, green and blue. The constructor sets both to have no effect, so a new sprite looks like
 * a plain one until setParam or setFilterMat is called. The create functions return null when
 * their texture or frame is missing.
 */
#include "game/ui/pictures/FilterSprite.h"

#include "engine/draw/TextureCache.h"

using namespace engine;

namespace {

// Colours come with their opacity multiplied in, so what is added to them must be too.
constexpr std::string_view fragment = R"(
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform mat4 filterMat;
uniform float filterVec;
void main() {
    vec4 color = filterMat * (v_color * texture2D(u_texture, v_texCoord));
    gl_FragColor = vec4(clamp(color.rgb + filterVec * color.a, 0.0, color.a), color.a);
}
)";

constexpr FilterSprite::Matrix unchanged{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

}  // namespace

FilterSprite::FilterSprite() : m_filter(ShaderState::fromSource("filter", {}, fragment)) {
    setFilterMat(unchanged);
    m_filter->setUniform("filterVec", 0);
    setShader(m_filter);
}

FilterSprite* FilterSprite::create(std::string_view file) {
    auto* texture = TextureCache::shared().get(file);
    if (!texture) return nullptr;
    auto* sprite = create();
    sprite->setTexture(texture);
    return sprite;
}

FilterSprite* FilterSprite::create(std::string_view file, const Rect& part) {
    auto* sprite = create(file);
    if (sprite) sprite->setTextureRect(part);
    return sprite;
}

FilterSprite* FilterSprite::createWithSpriteFrame(SpriteFrame* frame) {
    if (!frame) return nullptr;
    auto* sprite = create();
    sprite->setFrame(frame);
    return sprite;
}

FilterSprite* FilterSprite::createWithSpriteFrameName(std::string_view name) {
    return createWithSpriteFrame(FrameCache::shared().getFrame(name));
}

// The tint is applied before the matrix, so contrast and saturation work on the tinted picture.
void FilterSprite::setParam(Color3 color, float brightness, float contrast, float saturation) {
    setColor(color);
    // The three weights add up to 1, so a change of saturation leaves greys as they are.
    constexpr float luminance[] = {0.3086f, 0.6094f, 0.082f};
    Matrix matrix = unchanged;
    for (size_t from = 0; from < 3; ++from) {
        // Saturation 0 gives red, green and blue the same weighted sum, which is grey; 1 leaves
        // only the diagonal. Opacity's row and column stay unchanged.
        for (size_t to = 0; to < 3; ++to)
            matrix[from * 4 + to] = contrast * (luminance[from] * (1 - saturation) + (from == to ? saturation : 0));
    }
    setFilterMat(matrix);
    // Keeps middle grey in place: contrast 1.2 turns 0.5 into 0.6, and -0.1 brings it back.
    // Brightness comes on top.
    m_filter->setUniform("filterVec", (1 - contrast) * 0.5f + brightness);
}

// Leaves the added value as it was last set, so a matrix given after setParam still works with
// that call's brightness.
void FilterSprite::setFilterMat(const Matrix& matrix) {
    m_filter->setUniform("filterMat", matrix);
    markChanged();
}
