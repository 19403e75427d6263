#pragma once

#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The way into the dragon battle: offers what the alliance can do at its present stage.
class DragonBattleJoinView : public PopupBaseView {
public:
    static DragonBattleJoinView* create() { return engine::makeInitialised<DragonBattleJoinView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void getData(NetResult* result);
    void showBtn();
    void onClickJoin();
    void onClickInfo();
    void onClickHelp();
    void onManageClick();
    void onWarRankClick();

    Sheets m_sheets{Sheet::common(512)};
    CCSafeObject<engine::Node> m_moveNode, m_endNode;
    CCSafeObject<engine::Label> m_startTime, m_endTime;
    CCSafeObject<engine::ControlButton> m_joinBtn, m_infoBtn, m_manageBtn;
};
