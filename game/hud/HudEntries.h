#pragma once

#include "game/hud/HudNodes.h"

class HudQuestBar;

/// What the player opens from the HUD.
class HudEntries : public engine::Object {
public:
    HudEntries(const HudNodes& nodes, HudQuestBar& questBar) : m_nodes(nodes), m_questBar(questBar) {}

    // The player and his goods
    void onFaceClick();
    void onVipBtnClick();
    void onStatusClick();
    void onGoldBuyBtnClick();
    void onWoodClick();
    void onFoodClick();
    void onMilitiaClick();
    /// No item brings silver: the player is told where to earn it.
    void onSilverClick();
    void onMonthCardClick();
    void onAchievementClick();
    /// For testers: another account.
    void gameChange();

    // Quests and advice
    void onQuestIconClick();
    void onQuestBarClick();
    void onNewUserHelpClick();

    // The bottom bar
    void onHomeOrWorldClick();
    void onStoreBtnClick();
    void onAllianceBtnClick();
    void showAllianceHelp();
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

    // Nothing in the game calls these.
    void onShowGeneralView();

private:
    void showHideNewUserHelpDialog();
    void sureToHideNewUserHelp();

    const HudNodes& m_nodes;
    HudQuestBar& m_questBar;
};
