#pragma once

#include "engine/draw/ColorLayer.h"

/// The shadow over a kingdom that is not the player's.
class QoMapMaskLayer : public engine::ColorLayer {
public:
    static QoMapMaskLayer* create(engine::Color4 color, float width, float height) {
        return engine::make<QoMapMaskLayer>(color, engine::Size{width, height});
    }
    using ColorLayer::ColorLayer;

    int getserverId() const { return m_serverId; }
    void setserverId(int kingdom) { m_serverId = kingdom; }

private:
    int m_serverId = 0;
};

/// One mask for each of the three by three kingdoms in the map's view.
namespace KingdomMasks {

void build(engine::Node& layer);
/// Lays the masks around the kingdom that is looked at. The player's native kingdom stays bright.
void show(engine::Node& layer);

}  // namespace KingdomMasks
