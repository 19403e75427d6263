#pragma once

#include "game/ui/lists/ListView.h"

/// The chests that time spent in the game opens, one after the other: a page of the port.
class TimeExchangeView : public CCAniNode {
public:
    /// Fills a room; without one, what the port's tabs leave of the window.
    static TimeExchangeView* create(engine::Size room = {}) { return engine::makeInitialised<TimeExchangeView>(room); }
    bool init(engine::Size room);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showChests();
    void requestData();
    void checkTime();
    void onClickTipBtn();

    int64_t m_waitsUntil = 0;  // for new data, which are then asked for again
    int m_reachableLevel = 0;
    Sheets m_sheets{Sheet::common(11)};
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<ListView> m_list;
};
