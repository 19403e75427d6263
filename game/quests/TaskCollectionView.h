#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

#include <optional>

class AchievementNewPopUpView;
class DailyActiveView;

/// Quests and daily tasks, each on a tab. It opens at the one that is asked for, else where a reward waits, else where it was
/// left.
class TaskCollectionView : public PopupBaseView {
public:
    enum Tab { Daily, Quests };

    static TaskCollectionView* create(std::optional<Tab> asked = {}) {
        return engine::makeInitialised<TaskCollectionView>(asked);
    }
    TaskCollectionView();
    ~TaskCollectionView() override;
    bool init(std::optional<Tab> asked);

    /// Finds a node for the tutorial: "wine" is the tab of the daily tasks, and "AC_back" the HUD's way back. All else is asked
    /// of the page that is shown.
    engine::Node* getGuideNode(std::string_view area);
    void goBack() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    void onEnter() override { showBadges(); }
    void onExit() override;
    void updateInfo();
    void showBadges();
    void onClickStoreBtn();  // the tab of the daily tasks
    void onClickBagBtn();    // that of the quests
    void onCloseClick() { closeSelf(); }

    Tabs m_tabs;
    CCSafeObject<AchievementNewPopUpView> m_questView;
    CCSafeObject<DailyActiveView> m_dailyView;
    /// `m_bagNode` holds the page of the quests, `m_mallNode` that of the daily tasks.
    CCSafeObject<engine::Node> m_bagNode, m_mallNode, m_ActivityPlace;
    CCSafeObject<engine::ControlButton> m_TaskBtn, m_ActivityBtn;
    CCSafeObject<engine::Sprite> m_TaskNode, m_ActivityNode;
    CCSafeObject<engine::Label> m_TaskNum, m_ActivityNum;
};
