#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/alliance/YuanJunSoldierCell.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListRows.h"

class AllianceWarDetailView;

/// A lord's troops in a rally or in the city that is attacked, or a place that is still free. A tap unfolds the
/// troops, or takes the place.
class AllianceTeamDetailCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;
    /// What an entry's `index` says. No list has a locked place.
    enum Kind : int { Member = 0, FreePlace = 2, LockedPlace = 3 };

    AllianceTeamDetailCell();
    void setData(YuanJunInfo* entry, AllianceWarDetailView* view);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showMember();
    void unfold();
    void updateTime();
    /// The key of the text that says what keeps the player from a free place; null for nothing.
    const char* whyNotToJoin() const;
    void onFreePlaceClick() const;
    void onSpeedClick();
    /// Asks whether to send these troops home.
    void onQianfanClick();

    SoldierSheets m_soldierSheets;
    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<YuanJunInfo> m_entry;
    AllianceWarDetailView* m_view = nullptr;
    CCSafeObject<engine::NineSlice> m_renderBg;
    CCSafeObject<engine::Node> m_unUseNode, m_scienceNode, m_moveNode, m_icon, m_funNode, m_soldierNode;
    CCSafeObject<engine::Label> m_tipTxt, m_scienceTxt, m_nameTxt, m_statusTxt, m_armyNum, m_numZhanli, m_proTxt;
    CCSafeObject<engine::Sprite> m_arrow;
    CCSafeObject<engine::ProgressBar> m_progress;
    CCSafeObject<engine::ControlButton> m_qianfanbtn;
};
