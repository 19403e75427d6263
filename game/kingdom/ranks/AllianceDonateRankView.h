#pragma once

#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The members of the alliance by what they have donated: today, this week and ever.
class AllianceDonateRankView : public PopupBaseView {
public:
    static AllianceDonateRankView* create() { return engine::makeInitialised<AllianceDonateRankView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    enum Period { Today, Week, Ever, PeriodCount };

    void fill();
    void onTab(int period);
    /// Asks for the chosen ranking.
    void getRankData();
    void updateInfo();
    void onTimer();
    /// Removes a member from the rankings.
    void refreshDataByUid(const std::string& uid);

    Tabs m_tabs;
    std::array<int64_t, PeriodCount> m_askedAt{};  // game clock; 0 for never
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_todayBtn, m_weekBtn, m_historyBtn;
    CCSafeObject<engine::Node> m_timeNode, m_infoList;
    CCSafeObject<engine::Label> m_timeTitleText, m_timeLeftText;
};
