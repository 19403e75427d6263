#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

/// Spends win points on the skills of a fight between kingdoms.
class UseCKFSkillView : public PopupBaseView {
public:
    static UseCKFSkillView* create() { return engine::makeInitialised<UseCKFSkillView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    void refreshData();
    void cellClick(const std::string& skillId);
    void refreshQueue();
    /// Lists marches that can be sped up.
    void initQueueData();

    Sheets m_sheets{Sheet::common(105), Sheet::common(500)};
    int m_chosen = 0;  // a skill
    CCSafeObject<ListView> m_skills, m_queues;
    CCSafeObject<engine::Node> m_listContainer, m_clickArea, m_speedNode, m_speedArea, m_list, m_sprL, m_sprR;
    CCSafeObject<engine::Label> m_numTxt;
};
