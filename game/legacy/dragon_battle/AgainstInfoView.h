/*
 * Declares a popup whose alliance details are set once by init, while its countdown is renewed
 * each second.
 */
#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Describes the alliance that the player's will meet in the dragon battle.
class AgainstInfoView : public PopupBaseView {
public:
    static AgainstInfoView* create() { return engine::makeInitialised<AgainstInfoView>(); }
    // Returns false when the layout cannot be set, before a label or the flag is touched.
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTimeLeft();
    void showEnemy(const engine::Dictionary& enemy);

    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<engine::NineSlice> m_clickArea;
    CCSafeObject<engine::Node> m_flagNode;
    CCSafeObject<engine::Label> m_allianceNameTxt, m_leaderTxt, m_powerTxt, m_rankTxt, m_kingdomTxt, m_memberTxt, m_winTxt,
        m_timeTxt;
};
