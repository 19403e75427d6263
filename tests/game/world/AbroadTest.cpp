/*
 * Checks which kingdom the game means while the map shows a foreign one. Each test starts with the
 * view at (300, 500) in kingdom 2, then opens views, follows advice or taps tiles. It looks at the
 * request sent, the view in front or the kingdom shown afterwards. Requests about the player must
 * carry his own kingdom, and those about another lord must carry that lord's. Opening a view must
 * not move the map by itself, while ways to a target must bring it home.
 */
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/alliance/territory/AllianceBannerManagerView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/WarLooks.h"
#include "game/base/LocalController.h"
#include "game/kingdom/court/CheckKingdomView.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/models/world/OfficeInfo.h"
#include "game/quests/advice/Advice.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Hud.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/lord/Profile.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldMap.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/throne/ZodiacAllInfoPopUpView.h"
#include "game/world/WorldTravel.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"

#include "tests/game/alliance/Wars.h"
#include "tests/game/app/Lords.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr int neighbour = 2, masterBuilder = 216005;

/// The player looks at another kingdom. What is about him, his alliance or his own kingdom stays so.
struct AbroadTest : MapGame {
    AbroadTest() { lookAbroad(); }
    static void lookAbroad() { lookAtTile({300, 500}, neighbour); }
    // Asks for the lord by his id, waits until the card has come, and goes on to its details.
    static void openCardOf(const std::string& lord) {
        RoleInfoView::createInfoByUid(lord);
        settle();
        tapAndWait(textFor(Text::profileDetails));
    }
};

TEST_F(AbroadTest, AKingRulesHisOwnKingdomAndNoOther) {
    appoint(server, OfficeInfo::king, server.uid());
    appoint(server, masterBuilder, "");
    // Lets the game hear of the two appointments before the court is opened.
    pass(1);
    auto fillOffice = [] { tapAll({"Master Builder", textFor(Text::appointToOffice)}); };
    open(ManagerKingdomView::create());
    fillOffice();
    // In his own kingdom the king gets a list of people to choose from.
    EXPECT_TRUE(front<AllianceInviteView>());
    popups().removeAllPopupView();

    // The foreign court is answered with no officers, so its office is shown as free too.
    answerWith("kingdom.officers", "{}");
    open(CheckKingdomView::create());
    fillOffice();
    // The same taps now bring a notice in place of the list.
    EXPECT_THAT(screen(), Contains(textFor(Text::onlyKingAppoints)));
}

TEST_F(AbroadTest, ALordsBadgeLeadsToTheCourtInWhichHeServes) {
    // Neither kingdom is the one shown, which is 2, so a request that took its number from the map
    // would be caught in both rounds.
    for (int kingdom : {homeKingdom, 3}) {
        auto* lord = make<PlayerInfo>();
        lord->uid = edda;
        lord->officer = std::to_string(masterBuilder);
        lord->selfServerId = kingdom;
        open(RoleInfoView::create(lord));
        tapPicture(rowFor(masterBuilder)->text("icon") + ".png");
        settle();
        EXPECT_TRUE(front<CheckKingdomView>());
        EXPECT_TRUE(sent.has("kingdom.officers", fmt::format(R"({{"serverId": {}}})", kingdom)));
        // Otherwise the first round's request would still be there in the second.
        sent.clear();
        popups().removeAllPopupView();
    }
}

TEST_F(AbroadTest, AnAlliesCardLeadsToTheAlliance) {
    openCardOf(edda);
    tapAndWait(textFor(Text::playerAlliance));
    EXPECT_TRUE(front<AllianceInfoView>());
}

TEST_F(AbroadTest, OnlyAnAllianceOfThePlayersOwnKingdomCanBeJoined) {
    // Only a player without an alliance is offered a way into one, so he leaves his first.
    setMembership(server, server.uid(), "", 0);
    fetchState();
    for (int recruit : {0, 1}) {
        for (int kingdom : {homeKingdom, neighbour}) {
            auto* alliance = make<AllianceInfo>();
            alliance->uid = "al_lance";
            alliance->recruit = recruit;
            alliance->serverId = kingdom;
            open(CheckAllianceInfoView::create(alliance));
            // An alliance that recruits openly is joined at once; the other takes applications.
            auto way = textFor(recruit ? Text::joinAlliance : Text::applyToAlliance);
            // The comparison counts as 1 or 0: the button is there once at home and not at all
            // abroad.
            EXPECT_EQ(std::ranges::count(screen(), way), kingdom == homeKingdom) << recruit;
            popups().removeAllPopupView();
        }
    }
}

TEST_F(AbroadTest, TheMinimapLeavesTheMapAloneUntilItIsAskedToMoveIt) {
    open(MinimapView::create(shownKingdom()));
    press(Key::Back);
    pass(1);
    EXPECT_EQ(shownKingdom(), neighbour);
    // The map may be off by up to two tiles from where it was looking.
    EXPECT_LE(view().getViewCenterTilePoint().distance({300, 500}), 2);
}

TEST_F(AbroadTest, TheWayHomeOnTheMinimapShowsAlliesAndIsTaken) {
    // One step to the right of home on the map of kingdoms.
    int eastOfHome = WorldGeometry::getServerIdByServerPoint(WorldGeometry::getServerPosById(homeKingdom) + Vec2{1, 0});
    lookAtTile({300, 500}, eastOfHome);
    auto* minimap = open(MinimapView::create(eastOfHome));
    tapPicture("minimap_arrow2.png");
    pass(0.3f);
    tapText(textFor(Text::confirm));
    pass(1.5f);
    ASSERT_EQ(minimap->getViewedKingdom(), homeKingdom);
    // Showing the home kingdom asks for the allies' places, and asks only once.
    EXPECT_EQ(sent.count("world.al.leader.pt"), 1);
    // Up to here only the minimap has moved; closing it takes the large map along.
    press(Key::Back);
    pass(1);
    EXPECT_EQ(shownKingdom(), homeKingdom);
}

TEST_F(AbroadTest, WhoIsSentToAHuntFindsItOnHisOwnMap) {
    // Listed before the loop, as the last way taps this march in the war list.
    Wars::list(server, {Wars::march(Wars::ofMonsters)});
    const std::pair<const char*, void (*)()> ways[] = {
        {"advice", [] { Advice::of(Advice::HuntGoblins).follow(); }},
        {"a daily task", [] { TaskGuideController::share()->goToQuestTarget(1, 3, "FieldMonster"); }},
        {"a march in the war list",
         [] {
             open(AllianceWarView::create());
             // The march is found by its target, written out as the list shows it.
             tapText(WarLooks::getPosStr(768001));
         }},
    };
    for (auto& [name, follow] : ways) {
        // Each way ends at home, so the next must be started from abroad again.
        lookAbroad();
        follow();
        EXPECT_TRUE(passUntil([] { return shownKingdom() == homeKingdom; }, 3)) << name;
        EXPECT_FALSE(isAnyViewOpen()) << name;
        // A guide left behind would still point at its target in the next round.
        TaskGuideController::share()->removeTaskGuide();
    }
}

TEST_F(AbroadTest, TheMilitiaIsGatheredInTheCity) {
    // The building is added on the server, so the game must fetch its state before the advice can
    // lead there.
    own(server, BuildingType::Iron, 18, 1);
    fetchState();
    Advice::of(Advice::GatherMilitia).follow();
    EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::City; }));
}

TEST_F(AbroadTest, TheThroneWarAmongTheEventsIsThatOfThePlayersKingdom) {
    open(ZodiacAllInfoPopUpView::create(true, true));
    // The request names kingdom 1, the player's, and not the 2 on the map.
    EXPECT_TRUE(sent.has("kingdom.throne.info", R"({"serverId": 1})"));
}

TEST_F(AbroadTest, AForeignBannerDoesNotLeadToThePlayersOwn) {
    Place site{neighbour, 360, 560};
    // The banner stands in the shown kingdom but belongs to another alliance.
    listAt(server.world("territory"), neighbour)
        .add(recordOf({{"uid", "b"}, {"type", 23}, {"pointId", site.index()}, {"allianceId", "al_wolves"}, {"stat", 3}}));
    tapTile(site.index(), neighbour);
    // Proves that the menu is open and filled, without which the next check would say nothing.
    ASSERT_TRUE(menu() && menu()->getButtonByState(TileButtonState::Details));
    EXPECT_FALSE(menu()->getButtonByState(TileButtonState::Banners));
}

TEST_F(AbroadTest, BannersStillTellHowFarFromTheCityTheyStand) {
    open(AllianceBannerManagerView::create());
    EXPECT_THAT(screen(), Contains(testing::EndsWith(textFor(Text::kilometres))));
}

TEST_F(AbroadTest, AWayThatIsNotTakenLeavesTheShownKingdomAlone) {
    // The way abroad is taken anew from outside the world, so the map must be gone first.
    view().leaveWorld();
    ASSERT_TRUE(passUntil([] { return !WorldMapView::instance(); }));
    pass(2);
    openWorld();
    // Asked for while another way is under way, this one is dropped.
    goToWorldTile(Tiles::ground, 3);  // the clouds of the first way are closing
    // Kingdom 3 must not be noted as shown before the map goes there, nor, as the last check
    // tells, after the first way has ended.
    EXPECT_EQ(shownKingdom(), homeKingdom);
    ASSERT_TRUE(passUntil([] { return WorldMapView::instance() != nullptr; }));
    EXPECT_EQ(shownKingdom(), homeKingdom);
}

}  // namespace
