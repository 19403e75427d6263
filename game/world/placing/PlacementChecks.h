#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

/// Tells what a banner on a tile costs, in the alliance's points or in gold, and orders it.
class TerritoryCheckTile : public PopupBaseView {
public:
    static TerritoryCheckTile* create(int point, const std::string& flag) {
        return engine::makeInitialised<TerritoryCheckTile>(point, flag);
    }
    bool init(int point, const std::string& flag);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void setBanner();
    void payWithPoints() { order(false); }
    void payWithGold() { order(true); }
    void order(bool withGold);

    Sheets m_sheets{Sheet::common(7)};
    int m_point = 0;
    std::string m_flag;
    CCSafeObject<engine::Label> m_points, m_gold, m_number, m_count;
};

/// Tells what the alliance's boss costs, and calls it to a tile.
class AllianceBossCheckTile : public PopupBaseView {
public:
    static AllianceBossCheckTile* create(int point) { return engine::makeInitialised<AllianceBossCheckTile>(point); }
    bool init(int point);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void setBoss();
    void order();

    Sheets m_sheets{Sheet::common(200)};
    int m_point = 0;
    CCSafeObject<engine::Node> m_panel, m_picture;
    CCSafeObject<engine::Label> m_name, m_price;
};
