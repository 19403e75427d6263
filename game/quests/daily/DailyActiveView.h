#pragma once

#include "game/base/CCSafeObject.h"
#include "game/quests/daily/DailyPointBar.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// What to do today, and what it brings.
class DailyActiveView : public PopupBaseView {
public:
    /// With a room it is a page of another screen.
    static DailyActiveView* create(engine::Size room = {}) { return engine::makeInitialised<DailyActiveView>(room); }
    bool init(engine::Size room);

    engine::Node* getGuideNode(std::string_view area) const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void requestData(float = 0);
    void reloadData();
    void showTasks();
    void followPoints();
    void tick();

    // Tasks that were finished since the player last looked
    /// Lets the points fly from finished tasks.
    void cellCallBack(float);
    void flyPoints(engine::Vec2 from);
    void endCelebration(float);

    int m_points = 0;  // as they are shown
    bool m_isCelebrating = false;
    std::vector<std::string> m_taskIds;
    CCSafeObject<DailyPointBar> m_bar;
    CCSafeObject<ListView> m_list;
    /// The day's points, and when new tasks come.
    CCSafeObject<engine::Label> m_numTTF1, m_titleTTF0;
    CCSafeObject<engine::Node> m_scrollNode, m_listNode, m_particleNode;
};
