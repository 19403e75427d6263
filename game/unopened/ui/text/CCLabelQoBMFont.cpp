/*
 * Keeps a label's own scale and its font size apart and gives the engine's label their product,
 * divided by bitmapFontSize.
 */
#include "game/unopened/ui/text/CCLabelQoBMFont.h"

#include "engine/base/Log.h"
#include "game/ui/text/BitmapFonts.h"

using namespace engine;

CCLabelQoBMFont* CCLabelQoBMFont::create(std::string_view text, float size) {
    auto* label = create(text, "Arial_Bold.fnt");
    label->setSystemFontSize(size);
    return label;
}

CCLabelQoBMFont* CCLabelQoBMFont::create(std::string_view text, std::string_view fontFile, float width,
                                         HorizontalAlignment alignment) {
    auto* label = make<CCLabelQoBMFont>();
    label->setFont(fontFile);
    label->setString(text);
    label->setDimensions({width, 0});
    label->setAlignment(alignment);
    return label;
}

CCLabelQoBMFont::CCLabelQoBMFont() { setFontSize(bitmapFontSize); }

void CCLabelQoBMFont::setScale(float scale) {
    // Kept without the font size's share, so that getScale returns what was set. At half of
    // bitmapFontSize, a scale of 2 reaches the engine's label as 1.
    m_ownScale = {scale, scale};
    Label::setScale(scale * m_size / bitmapFontSize);
}

void CCLabelQoBMFont::setScaleY(float scale) {
    m_ownScale.y = scale;
    Label::setScaleY(scale * m_size / bitmapFontSize);
}

float CCLabelQoBMFont::getScale() const {
    // When the two differ, the horizontal one is returned.
    if (m_ownScale.x != m_ownScale.y) logWarning("Don't know which to return!");
    return m_ownScale.x;
}
