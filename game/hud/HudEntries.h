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
    /// Tells the player where to earn silver: no item brings it.
    void onSilverClick();
    void onMonthCardClick();
    /// Only notes a battle: achievements open elsewhere.
    void onAchievementClick();
    /// Leads testers to another account.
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
    /// Opens the sheet for suggestions.
    void onConfigSetBtnClick();
    /// Opens the settings.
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
    /// Opens the event against monsters on the alliance's territory.
    void allancewanfa001();
    void onUnlockClick();
    void onTestFeedBackClick();
    void onGooglePlayClick();
    /// Lists all activities.
    void onRechargeBtnClick();
    void onLotteryClick();
    void onKingdomFightClick();
    /// Opens the alliance's territory event.
    void btnZodiac();

    // The world map
    void onFaveBtnClick();
    void onWorldFindClick();

    // Nothing in the game calls these.
    /// Says that this can't be done here.
    void onShowGeneralView();

private:
    void showHideNewUserHelpDialog();
    void sureToHideNewUserHelp();

    const HudNodes& m_nodes;
    HudQuestBar& m_questBar;
};
