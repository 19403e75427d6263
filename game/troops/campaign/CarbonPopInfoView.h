#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

/// One stage of the campaign: who waits there, what beating them brings, and the way into the fight.
class CarbonPopInfoView : public PopupBaseView {
public:
    /// Null for a quest that the data table lacks.
    static CarbonPopInfoView* create(int questId, bool canFight) {
        return engine::makeInitialised<CarbonPopInfoView>(questId, canFight);
    }
    bool init(int questId, bool canFight);

    engine::Node* getGuideNode(std::string_view) const { return m_fightButton; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showLock();
    void showEnemies(const std::string& troops);
    void showRewards(const engine::Array& rewards);
    void onFightClick();

    Sheets m_sheets{Sheet::newUI(2),    Sheet::newUI(3),    Sheet::common(200),
                    Sheet::common(201), Sheet::common(202), Sheet::common(203)};
    int m_questId = 0;
    bool m_canFight = false;
    CCSafeObject<engine::Label> m_name, m_description, m_fightText;
    CCSafeObject<engine::Node> m_board, m_enemyPlace, m_rewardTitle, m_rewardPlace, m_lockReason;
    CCSafeObject<engine::ControlButton> m_fightButton;
};
