#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

/// Members give wood, gold or items to the alliance's funds, and earn contribution.
class AllianceDonateView : public ArcPopupBaseView {
public:
    static AllianceDonateView* create() { return engine::makeInitialised<AllianceDonateView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    void askForLevels();
    /// Lists the donations on offer.
    void updateDonateInfo(const engine::Dictionary& params);
    /// Thanks the player for a donation.
    void updateDonateBack();
    void showPrices();
    void showStanding();
    void onRankingClick();

    CCSafeObject<ListView> m_list;
    /// The player's points, the alliance's, the donations left, and the thanks.
    CCSafeObject<engine::Label> m_text1, m_text2, m_text3, m_text4;
    CCSafeObject<engine::Node> m_panel1;
};
