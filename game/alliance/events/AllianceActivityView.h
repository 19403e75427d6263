#pragma once

#include "game/alliance/events/SiegePhase.h"
#include "game/base/CCSafeObject.h"
#include "game/base/DueNews.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The siege of monsters: when it is, how it goes, and for officers the button that calls them.
class AllianceActivityView : public PopupBaseView {
public:
    static AllianceActivityView* create() { return engine::makeInitialised<AllianceActivityView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void askForSiege();
    void getInfoCallBack(NetResult* result);
    /// Follows the siege, each second.
    void scheduleHandle();
    void freshView();
    void showWave();
    void showTimes();
    void followWaves();

    void onCloseClick() { closeSelf(); }
    void onInfoClick();
    void onCheckReward();
    /// Opens the alliance's defence.
    void onBattleDetail();
    /// Asks whether to start the siege.
    void onBattleClick();
    /// Starts the siege.
    void confirmFun();
    void battleCMDCallBack(NetResult* result);
    /// Leads to the monsters' lair.
    void goToWorld();

    Sheets m_sheets{Sheet::common(206)};
    SiegePhase m_phase = SiegePhase::Unknown;
    bool m_hasAnswer = false;
    DueNews m_nextWave;
    CCSafeObject<ListView> m_monsters;
    CCSafeObject<engine::NineSlice> m_clickArea;
    /// `m_bTxt1` counts the wave, 2 its monsters, 3 tells the lair's place and 4 the next wave.
    CCSafeObject<engine::Label> m_titleTxt, m_readyTime, m_readyTip, m_startTxt, m_bTxt1, m_bTxt3, m_bTxt2, m_bTxt4;
    CCSafeObject<engine::Node> m_loadingNode, m_readyNode, m_startNode, m_detailNode, m_coordinateNode, m_sNode;
    CCSafeObject<engine::ControlButton> m_btnBattle;
};
