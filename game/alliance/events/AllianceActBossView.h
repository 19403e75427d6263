#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// The event of the boss: counts down to it, and then leads to him and to the alliance's rallies.
class AllianceActBossView : public PopupBaseView {
public:
    static AllianceActBossView* create(const ActivityEventObj* event) {
        return engine::makeInitialised<AllianceActBossView>(event);
    }
    bool init(const ActivityEventObj* event);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Counts down to the boss, and then shows the buttons.
    void scheduleHandle();
    void onCloseClick() { closeSelf(); }
    /// Leads to the boss, to rally.
    void onJijie();
    /// Opens the alliance's attacks.
    void onLookTroops();
    /// Offers alliances to join.
    void onAddAlliance();

    Sheets m_sheets{Sheet::common(206)};
    int64_t m_startTime = 0, m_endTime = 0;
    CCSafeObject<engine::NineSlice> m_clickArea;
    CCSafeObject<engine::Node> m_readyNode, m_startNode;
    CCSafeObject<engine::Label> m_readyTime;
    CCSafeObject<engine::ControlButton> m_btnBattle, m_btnLook, m_btnAddAlliance;
};
