/*
 * Builds the king's page on CourtView, which reaches it through the overrides, while the refresh
 * methods answer to news. All of them meet in three chances and one method that shows them.
 */
#pragma once

#include "game/kingdom/court/CourtView.h"
#include "game/kingdom/court/ResourceFocusPanel.h"

/// What a king can do for his kingdom. Its name, banner and palace he may change once in his reign.
class ManagerKingdomView : public CourtView {
public:
    static ManagerKingdomView* create() { return engine::makeInitialised<ManagerKingdomView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    HudTitle hudTitle() const override { return HudTitle::Building; }
    void fill();
    void getOfficersData(NetResult* result) override;
    void addFirstRows(ListRows& rows) override;

    void refreshKingdomName();
    void refreshKingdomBanner(const std::string& banner);
    void refreshKingdomPalace(const std::string& palace);
    void showChances();
    std::string obstacleTo(bool mayChange) const;
    bool tellIfChanceIsGone(bool mayChange) const;

    void onChangeNameClick();
    void onBannerClick();
    void onPalaceClick();

    // The palace as the server or the news last named it.
    std::string m_palace;
    // False has two meanings: the change was made, or the server hasn't answered yet. Code that
    // tells the player why must go through obstacleTo.
    bool m_mayRename = false, m_mayChangeBanner = false, m_mayChangePalace = false;
    // Null where the device isn't a pad, so check it before each use.
    CCSafeObject<ResourceFocusPanel> m_resNode;
    CCSafeObject<engine::Node> m_flagNode, m_flagArea, m_bannerAni, m_palaceArea, m_palaceAni, m_lightNode;
    CCSafeObject<engine::ControlButton> m_nameBtn;
};
