/*
 * Lists the screens about a lord, his identity and his chests under the names by which they are
 * opened one at a time. Each entry pairs a name with a function that fills a view with fixed data
 * and opens it, full or as a popup. Where a view looks different for oneself and for others, a
 * second entry ends in "_stranger".
 */
#include "engine/system/Json.h"
#include "game/items/bag/ComposeView.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/mall/BatchBuyItemView.h"
#include "game/kingdom/court/CountryChooseFlagView.h"
#include "game/lord/cards/PlayerInfoBtnPopUpView.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/identity/ChangeAutograghView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/identity/FallChangeView.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/models/world/RankInfo.h"
#include "game/settings/CDkeyPopUpView.h"
#include "host/server/player/Rewards.h"
#include "tests/game/app/Lords.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

void openStrangersCard() {
    // A separate PlayerInfo, so that the lord who plays stays untouched. The figures agree with
    // each other: the four powers 123456 + 246912 + 370368 + 493831 add up to 1234567, and 494
    // attacks and 164 defenses won make 658 battles.
    auto* player = make<PlayerInfo>();
    player->updateInfo(parseJsonDictionary(R"({"uid": "7", "name": "Osmund the Longwinded", "level": 21, "power": 1234567,
        "playerPower": 123456, "sciencePower": 246912, "buildingPower": 370368, "armyPower": 493831,
        "battleWin": 658, "attackWin": 494, "defenseWin": 164, "battleLose": 120, "attackLose": 60, "detectNum": 329,
        "armyKill": 98765, "armyDead": 18000, "armyCure": 9000, "serverId": 1, "gmFlag": 11, "pic": "g012"})"));
    player->officer = std::to_string(OfficeInfo::king);
    openFullView(RoleInfoView::create(player, {.achievedPercent = "42", .medalCount = "2", .medalId = "9201"}));
}

void openMenu() {
    auto* member = AllianceDonateInfo::create();
    member->name = "Osmund";
    member->uid = osmund;
    openPopup(PlayerInfoBtnPopUpView::createForAlly(member));
}

void openChest(PlayedGame& game) {
    // The rewards are really granted on the server, and what grant returns is wrapped as
    // "itemEffectObj" with a "reward" inside, the shape from which ChestUseView reads them. That
    // is why this opener needs the game while the others take no argument.
    auto* found = grant(game.server, *rewardsOf("0,0,1234567|7,200201,2|5,0,30|6,0,5"));
    openPopup(ChestUseView::create(recordOf({{"itemEffectObj", recordOf({{"reward", found}})}})));
}

// An entry may also name the player for whom it is opened, as ChangeAutograghView does with the
// newcomer.
const Screens cards{
    {"RoleInfoView", [] { openFullView(RoleInfoView::create(&player())); }},
    {"RoleInfoView_stranger", openStrangersCard},
    {"QoSupermanTip", [] { openPopup(QoSupermanTip::create(true, "")); }},
    {"QoSupermanTip_stranger", [] { openPopup(QoSupermanTip::create(false, "I sing of arms and of the man.")); }},
    {"PlayerInfoBtnPopUpView", openMenu},
    {"ChangeNickNameView", [] { openPopup(ChangeNickNameView::create()); }},
    {"ChangeAutograghView", [] { openPopup(ChangeAutograghView::create()); }, {.player = PlayedGame::newcomer}},
    {"FallChangeView", [] { openPopup(FallChangeView::create("7")); }},
    {"ChangePicView", [] { openPopup(ChangePicView::create()); }},
    {"CountryChooseFlagView", [] { openFullView(CountryChooseFlagView::create()); }},
    {"CDkeyPopUpView", [] { openPopup(CDkeyPopUpView::create()); }},
    {"BatchBuyItemView", [] { openFullView(BatchBuyItemView::create(200663, 12)); }},
    {"ChestUseView", openChest},
    {"ChestRDView", [] { openPopup(ChestRDView::create(rewardsOf("0,0,500|7,200201,2|5,0,30"), 3)); }},
    {"ComposeView", [] { openPopup(ComposeView::create(200511)); }},
};

}  // namespace
