#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/popups/ArcPopupBaseView.h"

class QueueInfo;

/// How far a batch of soldiers or forts is, with a button to finish it for gold.
class MakingSoldierView : public ArcPopupBaseView {
public:
    /// Null when none of the type are being made.
    static MakingSoldierView* create(const std::string& typeId, const QueueInfo& queue, int buildingKey) {
        return engine::makeInitialised<MakingSoldierView>(typeId, &queue, buildingKey);
    }
    bool init(const std::string& typeId, const QueueInfo* queue, int buildingKey);

    /// The usual price, from a curve of whole numbers.
    static int getGoldByTime(int seconds);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTitle();
    void countDown();
    void killCDClick();
    void returnToTraining();

    SoldierSheets m_sheets;
    int m_qid = 0, m_buildingKey = 0;
    bool m_hasOpened = false;  // while the view is being opened it can't be closed, though the time may be up
    CCSafeObject<engine::Node> m_soldierNode, m_fireNode;
    CCSafeObject<engine::Label> m_titleLabel, m_desLabel, m_timeTxt, m_inBtnGoldNum;
    CCSafeObject<engine::ProgressBar> m_timeProgress;
};
