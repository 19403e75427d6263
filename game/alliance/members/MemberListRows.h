#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

/// The heading of a rank, or of the applicants. A tap posts `News::rankHeadingTapped`.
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
