#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/world/map/MapPart.h"

/// What stays on the screen while the map moves: the arrow that points home, and the wheel that turns while tiles come.
class MapOverlay : public MapPart {
public:
    explicit MapOverlay(WorldMapView& view);

    // The overlay is hidden while views are open
    void hideGUI();
    void showGUI();
    /// Shows or hides the HUD; the arrow keeps clear of it.
    void updateGUI(bool visible);
    void updateDirection();
    /// Keeps the arrow below the HUD's list of marches, which reaches from the window's upper left corner to this place.
    void keepClearOfMarches(engine::Vec2 corner);
    void showLoading(bool isLoading);
    bool isLoading() const { return m_loadingSprite->isVisible(); }

    engine::Node* getDirectionArrow() const { return m_directionArrow; }

    // Nothing in the game calls these.
    /// Shows clouds over all kingdoms but the player's.
    void onShowAndHideCloud();

private:
    engine::Vec2 placeOfArrow(engine::Vec2 fromCity) const;

    engine::Ref<engine::Sprite> m_directionArrow, m_loadingSprite;
    engine::Ref<engine::Label> m_distanceLabel;
    engine::Rect m_freeViewRect;
    engine::Vec2 m_marchesCorner;
};
