#pragma once

#include "game/hud/HudNodes.h"

/// What the player opens from the HUD.
class HudEntries : public engine::Object {
public:
    explicit HudEntries(const HudNodes& nodes) : m_nodes(nodes) {}

    // The player and his goods
    void onFaceClick();
    void onVipBtnClick();
    void onStatusClick();
    void onGoldBuyBtnClick();
    void onWoodClick();
    void onFoodClick();
    void onMilitiaClick();
    void onMonthCardClick();

    // The bottom bar
    void onHomeOrWorldClick();
    void onStoreBtnClick();
    void onAllianceBtnClick();
    void onMailClick();
    void onConfigSetBtnClick();
    void onActivityClick();

    // What lies ahead in city and kingdom
    void onWatchClick();
    void onFireClick();
    void onWallClick();
    void onWarClick();
    void onVillageClick();
    void onKingsGiftClick();
    void onZodiacClick();
    void onBannersClick();
    void allancewanfa001();
    void onUnlockClick();
    void onTestFeedBackClick();
    void onGooglePlayClick();
    void onRechargeBtnClick();
    void onLotteryClick();
    void onKingdomFightClick();
    void btnZodiac();

    // The world map
    void onFaveBtnClick();
    void onWorldFindClick();

private:
    const HudNodes& m_nodes;
};
