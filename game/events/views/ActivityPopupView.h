#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// Advertises a running event to a player who has logged in.
class ActivityPopupView : public PopupBaseView {
public:
    /// Without an event of this id it leads to the list of all.
    static ActivityPopupView* create(const std::string& id) { return engine::makeInitialised<ActivityPopupView>(id); }
    bool init(const std::string& id);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void showTime();
    void onDetailsClick();

    Sheets m_sheets{Sheet::common(4)};
    CCSafeObject<ActivityEventObj> m_event;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Label> m_titleTxt, m_descTxt, m_timeTxt;
    CCSafeObject<engine::Node> m_iconNode;
};
