#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/throne/FightInfo.h"

/// A line of a war's history, or about a palace.
class FightInfoCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    FightInfoCell();
    void setData(const FightInfo& line);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::NineSlice> m_cellBg;
    CCSafeObject<engine::Label> m_timeTxt, m_contentTxt;
};

/// The board on which the state of a war is told: a countdown, a list, and two buttons.
class WarBoard : public PopupBaseView {
protected:
    bool init(bool hasButtons = true);
    void bindLayout(engine::LayoutBinder& layout) override;

    /// Counts down to a time of the map's clock; nothing is shown for one that is past.
    void showCountdown(std::string_view titleKey, double target);
    virtual void onHistoryClick() = 0;
    virtual void onKingRecordClick() {}

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoNode, m_historyNode;
    CCSafeObject<engine::Label> m_titleText, m_occupyTitle, m_noRecordText;
    CCSafeObject<engine::ControlButton> m_historyBtn, m_kingRecordBtn;

private:
    void onInfoClick();

    Sheets m_sheets{Sheet::newUI(2)};
    CCSafeObject<engine::Node> m_touchNode, m_listNode;
    CCSafeObject<engine::Label> m_timeTitle, m_timeText;
};
