#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"

/// The level of the player's alliance and its buildings, of which officers may place one on a tile.
class AllianceTerritoryView : public MembersOnlyView {
public:
    static AllianceTerritoryView* create(int tileIndex, bool fromBlankTile) {
        return engine::makeInitialised<AllianceTerritoryView>(tileIndex, fromBlankTile);
    }
    bool init(int tileIndex, bool fromBlankTile);

    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void fill();

    void updateAllianceInfo();
    void updateInfo(engine::Dictionary& reply);
    void refresh(int unfoldedKind);
    void addKind(ListRows& rows, int kind) const;

    /// Asks whether to promote the alliance, or says what it lacks.
    void onjinjieBtnClick();
    void onTipBtnClick();
    /// Explains promotions.
    void onshuomingtanhao();

    Sheets m_sheets{Sheet::common(7), Sheet::common(206), Sheet::common(504), Sheet::common(200)};
    int m_tileIndex = 0;
    bool m_isFromBlankTile = false;
    int m_unfoldedKind = TerritoryKind::None;
    TerritoryOverview m_overview;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_baoleiQizhi, m_infoList;
    /// The alliance's level, its territory, and how much of that the next level needs.
    CCSafeObject<engine::Label> m_wangguo, m_lingdiZhi, m_xuqiuZhi;
};
