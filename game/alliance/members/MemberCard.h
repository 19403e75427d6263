#pragma once

#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListRows.h"

/// Base of the rows that show a player with his portrait, his power and how long he has been away.
class MemberCard : public ListRow {
protected:
    void setCardLayout(std::string_view name);
    void showMember(AllianceInfoMember* member);
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<AllianceInfoMember> m_member;
    CCSafeObject<engine::Node> m_headIcon;

private:
    void showPresence();

    CCSafeObject<engine::Node> m_onLineBg;
    CCSafeObject<engine::Label> m_nameTxt, m_powerTxt, m_powerValue, m_offLineTime;
};
