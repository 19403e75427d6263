#include "tests/game/screens/Comparing.h"

#include "game/net/NetController.h"
#include "game/ui/popups/WaitInterface.h"
#include "tests/game/ui/Reading.h"

#include <gtest/gtest.h>
#include <regex>

using namespace engine;

bool hasWheel(const Node* node) {
    return dynamic_cast<const WaitInterface*>(node) ||
           std::ranges::any_of(node->getChildren(), [](auto& child) { return hasWheel(child); });
}

std::vector<std::string> readScreen() {
    static const std::regex time(R"((\d{4}-\d\d-\d\d +)?(\d+d ?)?\d+:\d\d(:\d\d)?|\d+[dhm] ago)");
    const Node* view = PlayedGame::front();
    auto texts = textsOn(view ? view : Director::shared().getRunningScene());
    if (hasWheel()) texts.push_back("a waiting wheel");
    for (auto& text : texts) text = std::regex_replace(text, time, "#");
    std::ranges::sort(texts);
    return texts;
}

std::vector<std::string> without(const std::vector<std::string>& texts, const std::vector<std::string>& others) {
    std::vector<std::string> rest;
    std::ranges::set_difference(texts, others, std::back_inserter(rest));
    return rest;
}

void renewLine(PracticeServer& server) {
    server.loseConnection();
    PlayedGame::hurry(0.2f);
    transport().connect();
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(0.5f);
}

const std::set<std::string_view> restless{
    // Chance, and what goes on by itself
    "ActivityHistoryView", "ActivityHistoryView_alliances", "BattleScene", "ChangeNickNameView", "EquipSiteView",
    "EquipSiteView_forging", "ImperialScene", "ImperialScene_burningAtNight", "JoinRecAllianceTipView", "MonsterAttackDetailView",
    "PlayerTile", "QoAllianceShakeLayer", "RewardFlight", "SpeBuild", "TerritoryDetail_builders", "TerritoryDetail_mine",
    "TipsWithPicView", "VillageTileInfoPopUpView",
    // What the player has chosen stays, while a new screen begins with the most that is possible
    "AdvanceSoliderInfoView", "BattleView", "BattleView_campaign", "BattleView_monster", "BattleView_rally", "BattleView_relic",
    "ProductionSoldiersView_forts", "TerritoryDetail_store", "ToolNumSelectView",
    // Made up by their tables: the server knows nothing of it
    "ConfirmCoinView_scripted", "EnemyInfoMoreView", "FunBuild_castle", "FunBuild_farm", "FunBuild_upgrading",
    "GeneralsPopupView_medal", "Hud_kingdomFight", "LotteryAct2View", "Marches_far", "Marches_menu", "Marches_near",
    "Marches_winPoints", "Offer_payBackFarAlong", "RechargeACTVCell_scripted", "RoomButtons_six", "Tiles_alliance",
    "Tiles_badges", "Tiles_cities", "Tiles_monsters", "Tiles_palace", "Tiles_wealth", "WatchtowerView_alarm",
    // They lie over the city's buttons, which come back when the news of a level have closed
    "BattlefieldScene", "BattlefieldScene_brokenGate",
    // Its ring of buttons closes when the building has grown, as it does without fresh data
    "Hud_room"};

bool isCalm(const ScreenEntry& entry) { return isLoggedIn(entry) && !restless.contains(entry.name); }
