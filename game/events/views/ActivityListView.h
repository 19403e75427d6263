#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// All events that run, are to come or are over.
class ActivityListView : public PopupBaseView {
public:
    static ActivityListView* create() { return engine::makeInitialised<ActivityListView>(); }
    bool init();

    /// Opens the screen that belongs to an event. One that has none is explained.
    static void openEvent(ActivityEventObj& event);
    /// Whether something is there to claim on an event's screen: only the roads of seven days have such rewards.
    static bool hasReward(const ActivityEventObj& event);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showEvents();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_tipTxt;
};
