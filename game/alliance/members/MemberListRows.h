#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

/// The heading of a rank, or of the applicants. A tap posts "alliance_rank_title_click".
class AllianceInfoMembersCell : public ListRow {
public:
    AllianceInfoMembersCell() { setLayout("AllianceInfoMembersCell"); }
    void setData(int rank, const std::string& title, int members, bool isOpen);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    int m_rank = 0;
    CCSafeObject<engine::Node> m_rankIcon;
    CCSafeObject<engine::Label> m_titleTxt, m_numTxt;
    CCSafeObject<engine::Sprite> m_arrow;
};

// Nothing in the game uses this class.
/// A small heading of a rank.
class AllianceTitleRankCell : public ListRow {
public:
    AllianceTitleRankCell() { setLayout("AllianceTitleRankCell"); }
    void setData(int rank, const std::string& title);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Label> m_rankTxt, m_titleTxt;
};

// Nothing in the game uses this class.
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
