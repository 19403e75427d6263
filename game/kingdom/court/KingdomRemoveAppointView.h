#pragma once

#include "game/models/world/OfficeInfo.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/Kingdoms.h"

/// One office: what it does, and who holds it or how it can be filled.
class KingdomRemoveAppointView : public PopupBaseView {
public:
    static KingdomRemoveAppointView* create(OfficeInfo* office, int kingdom = ownKingdom()) {
        return engine::makeInitialised<KingdomRemoveAppointView>(office, kingdom);
    }
    bool init(OfficeInfo* office, int kingdom);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showVacancy();
    void freshTime();
    bool isThrone() const { return m_office->id == OfficeInfo::king; }
    /// Says that nobody may hold the office now, and since when; nothing when somebody may.
    std::string barredText() const;
    /// What keeps the player from doing what only a king does; empty for nothing.
    std::string obstacleToRule(const char* onlyForKing) const;

    void onProfileClick();
    void onMailClick();
    void onDismissClick();
    /// Leads to the lords who may be given the office.
    void onGoWorldClick();

    Sheets m_sheets{Sheet::common(310)};
    CCSafeObject<OfficeInfo> m_office;
    int m_kingdom = 0;
    CCSafeObject<engine::NineSlice> m_clickArea;
    CCSafeObject<engine::Label> m_titleTxt, m_nameTxt, m_effectsTxt, m_introTxt;
    CCSafeObject<engine::Sprite> m_iconBg;
    CCSafeObject<engine::Node> m_iconNode, m_btnNode;
    CCSafeObject<engine::ControlButton> m_goBtn, m_mailBtn, m_btnNode3;  // the third dismisses the holder
};
