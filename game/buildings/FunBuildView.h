#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <optional>

/// Tells about a building: what it is for, what it offers, and what its next level opens.
class FunBuildView : public ArcPopupBaseView {
public:
    /// Null for a key without a building.
    static FunBuildView* create(int buildingKey) { return engine::makeInitialised<FunBuildView>(buildingKey); }
    bool init(int buildingKey);
    void updateInfo();

    // Nothing in the game calls these. The layout has no buttons for them.
    void onYesDestroy();
    /// Asks whether to call off the work in the building.
    void onFirstCancelQueue();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void showPicture();
    void onMoreClick();
    /// Calls the work off.
    void onLastCancelQueue();
    /// Whether it is too late to cancel the work, which the player is told once.
    bool tellIfWorkHasEnded();

    int m_buildingKey = 0;
    std::optional<int> m_qid;  // of the work in the building
    Sheets m_sheets{Sheet::newUI(5), Sheet::newUI(9)};
    /// `m_yulantu` shows the building.
    CCSafeObject<engine::Node> m_mainNode, m_yulantu, m_infoList, m_listBox;
    CCSafeObject<engine::Label> m_nameLabel, m_lvLabel, m_nextMsgLabel, m_noticeLabel;
    CCSafeObject<ListView> m_list;
};
