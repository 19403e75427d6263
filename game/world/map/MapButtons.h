#pragma once

#include "engine/input/Touch.h"
#include "game/world/map/MapPart.h"

/// The buttons around the world map: the arrow that points home, and those that the HUD leaves to the map.
class MapButtons : public MapPart {
public:
    using MapPart::MapPart;

    void listen();
    void stopListening();
    /// Opens the player's bookmarks or, in a fight between kingdoms, the skills that take their place there.
    static void openBookmarks();

private:
    using Action = void (MapButtons::*)();

    Action buttonAt(const engine::Touch* touch) const;
    void onArrowClick();
    void onSearchClick();
    void onAllianceEventClick();
    void onGotoClick();
    void onHomeClick();
    void onMinimapClick();
    void switchMaps();

    engine::Ref<engine::TouchListener> m_buttonListener;
};
