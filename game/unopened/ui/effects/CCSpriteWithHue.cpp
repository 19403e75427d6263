/*
 * Draws a sprite through a shader that multiplies its colours by a hue matrix. `setHue` only
 * stores the angle and marks the sprite as changed; each `draw` rebuilds the matrix and sends it
 * with the opacity before the sprite itself is drawn. `init` fails without a texture or shader, so
 * those steps can rely on the shader being there.
 */
#include "game/unopened/ui/effects/CCSpriteWithHue.h"

#include "engine/draw/TextureCache.h"

#include <array>
#include <cmath>

using namespace engine;

namespace {

using Matrix = std::array<float, 9>;  // row by row

Matrix aboutX(float sine, float cosine) { return {1, 0, 0, 0, cosine, sine, 0, -sine, cosine}; }
Matrix aboutY(float sine, float cosine) { return {cosine, 0, -sine, 0, 1, 0, sine, 0, cosine}; }
Matrix aboutZ(float sine, float cosine) { return {cosine, sine, 0, -sine, cosine, 0, 0, 0, 1}; }

Matrix operator*(const Matrix& left, const Matrix& right) {
    // The sums below add to the entries, so they must start at zero.
    Matrix product{};
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column)
            for (size_t i = 0; i < 3; ++i) product[row * 3 + column] += left[row * 3 + i] * right[i * 3 + column];
    return product;
}

/// Sets the grey axis upright, turns about it, and lays it back.
Matrix hueMatrix(double hue) {
    constexpr float rootOfHalf = 0.70710677f, rootOfThird = 0.57735026f, rootOfTwoThirds = 0.81649661f;
    // Read from left to right with the colour as a row: grey (1, 1, 1) becomes (1, 0, 1.414), then
    // (0, 0, 1.732). The turn about Z leaves that alone, and the last two factors undo the first
    // two, so grey comes back unchanged.
    return aboutX(rootOfHalf, rootOfHalf) * aboutY(-rootOfThird, rootOfTwoThirds) *
           aboutZ(float(std::sin(hue)), float(std::cos(hue))) * aboutY(rootOfThird, rootOfTwoThirds) *
           aboutX(-rootOfHalf, rootOfHalf);
}

}  // namespace

CCSpriteWithHue* CCSpriteWithHue::create(std::string_view file) { return create(TextureCache::shared().get(file)); }

bool CCSpriteWithHue::init(Texture* texture) {
    setTexture(texture);
    return texture && initShader();
}

void CCSpriteWithHue::setHue(float hue) {
    m_hue = hue;
    markChanged();
}

/// Draws the sprite with the opacity that cascades from above, which is known only now.
void CCSpriteWithHue::draw(Canvas& canvas, const Transform& world) {
    updateColorMatrix();
    updateAlpha();
    Sprite::draw(canvas, world);
}

bool CCSpriteWithHue::initShader() {
    m_hueShader = ShaderState::create("hueChange.vsh", "hueChange.fsh");
    setShader(m_hueShader);
    return m_hueShader != nullptr;
}

void CCSpriteWithHue::updateColorMatrix() {
    auto matrix = hueMatrix(m_hue);
    // The opacity goes into the matrix as well as into `u_alpha`. At hue 0 and an alpha of 51, the
    // diagonal is about 0.2.
    for (auto& entry : matrix) entry *= alpha();
    m_hueShader->setUniform("u_hue", matrix);
}

void CCSpriteWithHue::updateAlpha() { m_hueShader->setUniform("u_alpha", alpha()); }
