#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// Explains an alliance's resource point, tower or warehouse, and leads to the card of its owners.
class TerritoryTowerTipsView : public PopupBaseView {
public:
    static TerritoryTowerTipsView* create(const WorldCityInfo& tile, bool inOwnKingdom) {
        return engine::makeInitialised<TerritoryTowerTipsView>(tile, inOwnKingdom);
    }
    bool init(const WorldCityInfo& tile, bool inOwnKingdom);

    // Nothing in the game calls these.
    /// Asks whether to remove the tower.
    void secondConfirm();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    /// Null once the map has dropped it.
    const WorldCityInfo* findTile() const;
    /// Leads to the card of the owners.
    void onWithdrawBtnClick();
    void askForAlliance(int page);
    void showAllianceInfo(const engine::Dictionary& answer, int page);
    void onTipBtnClick();
    void withDraw();

    int m_mainIndex = 0;
    CCSafeObject<engine::NineSlice> m_buildBG;
    /// 1 is shown in the player's own kingdom, 2 in any other.
    CCSafeObject<engine::Node> m_node1, m_node2;
    CCSafeObject<engine::Label> m_TitleLabel1, m_TipLabel1, m_TitleLabel2, m_TipLabel2;
};
