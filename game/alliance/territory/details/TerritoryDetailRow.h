#pragma once

#include "game/alliance/territory/details/Warehouse.h"
#include "game/alliance/YuanJunSoldierCell.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListRows.h"

/// Base of the rows below an alliance's building: a lord, whose row opens, or a place for one.
class TerritoryDetailRow : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    TerritoryDetailRow() { setLayout("TerritoryInfoDetailCell"); }

protected:
    static constexpr float pictureSize = 78;

    // Each of these three begins anew, with a closed row.
    void showLord(const std::string& name, const std::string& figure, const std::string& status, bool isOpen);
    void showPlace(const std::string& invitation, bool isFull = false);
    void showResearchNote() { showFace(m_scienceNode); }

    /// Shows the soldiers of an open row, with a button below them if they may be sent home.
    void showSoldiers(const YuanJunInfo& troops, bool maySendHome = false);
    /// Shows the goods that a lord has stored, in his open row.
    void showGoods(const WarehouseGoods& goods);
    static std::string troopsFigure(int64_t soldiers);

    void bindLayout(engine::LayoutBinder& layout) override;
    /// Asks whether to send the troops home.
    virtual void onQianfanClick() {}

    CCSafeObject<engine::Node> m_icon;

private:
    void showFace(engine::Node* face);
    /// Makes room below the lord.
    void unfold(float height);

    SoldierSheets m_soldierSheets;
    CCSafeObject<engine::Node> m_renderBg, m_unUseNode, m_scienceNode, m_moveNode, m_arrow, m_resNode, m_soldierNode,
        m_sendHomeBtn;
    CCSafeObject<engine::Sprite> m_joinNode;
    CCSafeObject<engine::Label> m_tipTxt, m_nameTxt, m_statusTxt, m_armyNum;
    std::array<CCSafeObject<engine::Label>, 4> m_goods;
};
