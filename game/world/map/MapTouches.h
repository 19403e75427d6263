#pragma once

#include "game/ui/viewport/VqViewport.h"
#include "game/world/map/MapPart.h"

/// What taps, drags and pinches on the map mean.
class MapTouches : public MapPart, public ITouchDelegate {
public:
    using MapPart::MapPart;

private:
    void onEndScroll(engine::Vec2 place) override;
    void onSingleTouchBegin(engine::Vec2 place) override;
    void onSingleTouchEnd(engine::Vec2 place) override;
    void onEndZoom(float scale) override;
    using ITouchDelegate::onSingleTouchBegin;
    using ITouchDelegate::onSingleTouchEnd;

    std::optional<engine::Vec2> m_touchTilePoint;  // where the finger has landed
};
