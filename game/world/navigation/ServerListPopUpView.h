#pragma once

#include "game/world/navigation/KingdomOverview.h"

#include <deque>
#include <map>

/// The map of all kingdoms. A tap on one takes the world map there.
class ServerListPopUpView : public KingdomOverview {
public:
    static ServerListPopUpView* create() { return engine::makeInitialised<ServerListPopUpView>(); }
    bool init();

    /// Where a cell of the kingdoms' grid lies. Cells are scattered alike in each block of three by three.
    static engine::Vec2 getRealPt(int x, int y);

    void update(float) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onSingleTouchEnd(engine::Vec2 place) override;

    void layGround(int blocks);
    void arrangeKingdoms();
    void addServerCell(const ServerListInfo& kingdom);
    void addLines(int x, int y);
    void hideFarCells();

    std::deque<int> m_pending;  // kingdoms that are still to be drawn, the nearest to the player's first
    std::set<std::pair<int, int>> m_occupied;
    CCSafeObject<engine::Node> m_ground, m_paths, m_cells;
};
