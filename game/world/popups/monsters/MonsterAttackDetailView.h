#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class MonsterSearchResultInfo;

/// What has befallen the player's march in the ruins on a tile, and how far it has come.
class MonsterAttackDetailView : public PopupBaseView {
public:
    static MonsterAttackDetailView* create(int index) { return engine::makeInitialised<MonsterAttackDetailView>(index); }
    bool init(int index);
    int getIndex() const { return m_index; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void fill();
    void requestDetail();
    void initView();  // shows everything anew
    /// Shows what a stage has brought.
    void onDataBack(MonsterSearchResultInfo& result);
    void showResults();
    void refreshMaze();
    /// Draws the flags of the stages anew.
    void refreshFlag();
    void addFlag(int stage, engine::Vec2 place);
    /// Shows each second how far the exploration has come, and closes the view when it has ended.
    void updateViewTime();
    void endExploration();

    void onReturnClick();
    void confirmReturn();

    int m_index = 0;
    Sheets m_sheets{Sheet::common(206)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ProgressBar> m_cdProgress;
    CCSafeObject<engine::Node> m_downBG, m_scrollContainer, m_bgContainer, m_flagNode;
    CCSafeObject<engine::Label> m_progressLabel, m_timeLabel, m_stageTime;
};
