#pragma once

#include "game/world/navigation/KingdomOverview.h"
#include "game/world/navigation/MinimapMarkers.h"

/// A whole kingdom at a glance, between its neighbours. A tap takes the world map there.
class MinimapView : public KingdomOverview {
public:
    static MinimapView* create(int kingdom) { return engine::makeInitialised<MinimapView>(kingdom); }
    bool init(int kingdom);

    engine::Node* getGuideNode(std::string_view name) const;
    void goBack() override;

    // Nothing in the game calls these.
    int getViewedKingdom() const { return m_kingdom; }
    /// Where a tile of that kingdom is in the window.
    engine::Vec2 getPlaceOfTile(engine::Vec2 tile) const { return m_markers->toWorld(MinimapMarkers::placeOf(tile)); }
    /// Goes on to the map of all kingdoms. None of the minimap's own buttons does.
    void openServerList();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onSingleTouchEnd(engine::Vec2 place) override;

    void showSelfCity();
    /// Where the map lies when a place, counted from the kingdom's middle, is seen close up in the middle of the window.
    engine::Vec2 positionZoomedOn(engine::Vec2 place) const;

    void fill();
    void refresh();
    void showLegend();
    void showTitle();
    void showCountdown();
    void onMemberPoints(const engine::Dictionary* params);
    void onMembersClick();
    void onNamesClick();
    void moveBack();

    // The neighbouring kingdoms (MinimapViewNeighbours.cpp)
    void addKingdomPictures();
    void addEdgeGlow();
    void addArrows();
    void showNeighbours();
    /// The kingdom that lies so many cells from the viewed one; 0 where none is open.
    int kingdomAt(engine::Vec2 cells) const;
    void askToBrowse(engine::Vec2 cells);
    void browse(engine::Vec2 cells);
    void arriveIn(int kingdom);

    int m_kingdom = 0;
    bool m_hasJumped = false;  // the world map has gone where the player has tapped
    MinimapInfo m_info;
    CCSafeObject<MinimapMarkers> m_markers = engine::make<MinimapMarkers>();
    std::vector<std::pair<engine::Vec2, CCSafeObject<engine::Node>>> m_pictures;  // by their cell, from the viewed one
    CCSafeObject<engine::Node> m_middle, m_land, m_arrows, m_pointer;
    CCSafeObject<engine::Node> m_warBanner, m_legend, m_membersOff, m_namesOff, m_spinner;
    CCSafeObject<engine::Label> m_kingdomName, m_kingName, m_warState, m_warTime;
};
