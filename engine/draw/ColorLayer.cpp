/*
 * Draws one untextured rectangle over the node's content size, in the displayed colour and with
 * the layer's own blend.
 */
#include "engine/draw/ColorLayer.h"

#include "engine/scene/Director.h"

namespace engine {

ColorLayer* ColorLayer::create(Color4 color, Size size) { return make<ColorLayer>(color, size); }

ColorLayer* ColorLayer::create(Color4 color) { return create(color, Director::shared().getWinSize()); }

ColorLayer::ColorLayer(Color4 color, Size size) {
    setPlacedByCorner(true);
    // The alpha is split off into the node's opacity: a colour with alpha 128 is stored as its
    // opaque form and opacity 128.
    setColor(color.opaque());
    setOpacity(color.a);
    setContentSize(size);
}

void ColorLayer::setBlend(Blend blend) { change(m_blend, blend); }

void ColorLayer::draw(Canvas& canvas, const Transform& world) {
    canvas.rectangle({nullptr, nullptr, m_blend}, world, Rect({}, getContentSize()), displayedColor());
}

}  // namespace engine
