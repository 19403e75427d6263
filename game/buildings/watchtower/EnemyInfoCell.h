#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/models/world/EnemyInfo.h"
#include "game/ui/lists/ListRows.h"

/// A march in the watchtower's list: who comes, why, and when he arrives.
class EnemyInfoCell : public ListRow {
public:
    EnemyInfoCell();
    void setData(const std::string& uuid, int buildingKey);

    void onTapped() override { onClickWatchBtn(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { schedule(&EnemyInfoCell::onEnterFrame, 1); }
    void onEnterFrame(float);
    void showProgress(const EnemyInfo& march);
    void showRallyProgress(const EnemyInfo& march);

    void onClickWatchBtn();
    void onMoreClick();

    std::string m_uuid;
    int m_buildingKey = 0;
    /// `m_node2` is shown for a rally, `m_node1` for any other march.
    CCSafeObject<engine::Node> m_picNode, m_node1, m_node2;
    CCSafeObject<engine::Label> m_nameLabel, m_timeLabel, m_barLabel, m_titleLabel0, m_barLabel0, m_barLabel1;
    /// `m_bar0` fills while a rally gathers, `m_bar1` while it marches.
    CCSafeObject<engine::ProgressBar> m_bar, m_bar0, m_bar1;
};
