#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/models/quests/QuestInfo.h"
#include "game/ui/lists/ListRows.h"

/// A task of a road or of the fight between kingdoms: how far it is, what it brings, and the way to it or to its reward.
class EventTaskCell : public ListRow {
public:
    EventTaskCell();
    void setData(QuestInfo* task);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showRewards();
    void showState();
    void onClaimClick();
    void onGoClick();

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<QuestInfo> m_task;
    CCSafeObject<engine::Label> m_nameTxt, m_numTxt, m_stateTxt;
    CCSafeObject<engine::ProgressBar> m_progress;
    CCSafeObject<engine::Node> m_rewardNode;
    CCSafeObject<engine::ControlButton> m_btnReward, m_btnGoTo;
};
