#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

/// A small heading of a rank.
class AllianceTitleRankCell : public ListRow {
public:
    AllianceTitleRankCell() { setLayout("AllianceTitleRankCell"); }
    void setData(int rank, const std::string& title);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Label> m_rankTxt, m_titleTxt;
};

/// Buttons to end a list of members with: mail to all, the rights, and leaving.
class AllianceMembersFooter : public ListRow {
public:
    AllianceMembersFooter() { setLayout("AllianceMembersFooter"); }
    void setData();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onBtnClick1();
    void onBtnClick2();
    void onBtnClick4();

    CCSafeObject<engine::ControlButton> m_btn4;
};
