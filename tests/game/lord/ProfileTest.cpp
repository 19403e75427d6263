/*
 * Opens the player's own profile and those of other lords, and uses what they offer: explanations,
 * rankings, equipment, medals, invitations and the way into an alliance. Another lord's profile is
 * asked of the server first and opens when the answer comes, so the helper waits before a test
 * looks at the screen. The first fixture plays Rowena; the one derived from it plays a newcomer,
 * who can still join an alliance.
 */
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/profile/MedalBadge.h"
#include "game/models/State.h"
#include "game/quests/honours/MedalNewView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Hud.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/lord/Profile.h"
#include "game/texts/mail/ChatWindow.h"
#include "host/server/people/Lords.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

struct ProfileTest : Story {
    explicit ProfileTest(std::string_view player = rowena) : Story(player) {}

    static void openProfileOf(const std::string& uid) {
        // This only asks for the profile. For an unknown lord no view appears, so callers must not
        // take one for granted.
        GeneralsPopupView::createInfoByUid(uid);
        hurry(1);
    }
    static void openCard() { tapAndWait(textFor(Text::profileDetails)); }
};

TEST_F(ProfileTest, StaminaIsExplainedWhileItIsPressed) {
    constexpr Vec2 stamina{226, 180};
    auto explains = Contains(testing::HasSubstr(textFor(Text::attacksUseStamina)));
    open(GeneralsPopupView::create());
    // Each press must show the text within 0.05 seconds and take it away as fast. A leftover of
    // the first press would spoil the second.
    for (int presses = 0; presses < 2; ++presses) {  // the second right after the first
        EventDispatcher::shared().touchDown(0, stamina);
        pass(0.05f);
        EXPECT_THAT(screen(), explains);
        EventDispatcher::shared().touchUp(0, stamina);
        pass(0.05f);
        EXPECT_THAT(screen(), Not(explains));
    }
}

TEST_F(ProfileTest, TheLeaderboardsAreOpenToAMiddlingCastle) {
    open(GeneralsPopupView::create());
    tapAndWait(textFor(Text::allianceRankings));
    EXPECT_THAT(screen(), Contains("Kingdom"));
}

TEST_F(ProfileTest, WhoIsNobodyHasNone) {
    openProfileOf("nobody");
    EXPECT_FALSE(front<GeneralsPopupView>());
}

TEST_F(ProfileTest, ShowsAnotherLordAndWhatHeWears) {
    openProfileOf(loner);
    EXPECT_THAT(screen(), Contains(lordOf(server, loner)->name));
    tap(front<GeneralsPopupView>()->getGuideNode("General_arm"));
    // The texts are read once, after the tap, and kept in the lambda. It is enough that one kind
    // of weapon, which is site 0, has its name among them.
    auto isNamed = [texts = screen()](auto& kind) {
        constexpr int weapon = 0;
        return kind.second.site == weapon && std::ranges::count(texts, CCCommonUtils::getNameById(std::to_string(kind.first)));
    };
    EXPECT_TRUE(std::ranges::any_of(equipment().m_equipTable, isNamed));
}

TEST_F(ProfileTest, InvitesALordWithoutAnAlliance) {
    // The server's reply is fixed, so this test covers what the game sends and announces, not
    // whether an invitation is allowed.
    answerWith("al.invite", "{}");
    takeRank(server, 3);
    openProfileOf(loner);
    tapAndWait("Invite");
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("al.invite", fmt::format(R"({{"playerId": "{}"}})", loner)));
    EXPECT_EQ(posted.count(News::lordInvited), 1);
}

TEST_F(ProfileTest, WhoeverHasJoinedAnAllianceMeanwhileIsNotInvited) {
    openProfileOf(loner);
    EXPECT_THAT(screen(), Contains("Invite"));
    // The lord joins while the answer is lost. The profile is already open and has to drop its
    // invitation when the connection is back.
    loseAnswerTo(server, [&] { setMembership(server, loner, "al_lance", 1); });
    EXPECT_THAT(screen(), Not(Contains("Invite")));
}

TEST_F(ProfileTest, ALordKeepsHisMedalsWhileAnotherIsLookedAt) {
    auto lords = allLords(server);
    // Compares the lords by castle level and yields copies, so both stay valid however the
    // server's lords change.
    auto [lowest, highest] = std::ranges::minmax(lords, {}, &Lord::castleLevel);
    // Leaves the card and the medals open on top of the profile, which is why everything is closed
    // before the second reading.
    auto readMedals = [] {
        openCard();
        tapAndWait(shown<MedalBadge>());
        return textsOn(front());
    };
    openProfileOf(highest.uid);
    auto medals = readMedals();
    popups().removeAllPopupView();

    openProfileOf(highest.uid);
    // The second profile lies on top of the first. After going back, the one beneath must still
    // show its own lord's medals and not those loaded last.
    openProfileOf(lowest.uid);
    popups().goBackPopupView();
    hurry(1);
    EXPECT_EQ(readMedals(), medals);
}

struct NewcomerProfileTest : ProfileTest {
    NewcomerProfileTest() : ProfileTest(newcomer) {}

    /// An alliance that takes everybody, and one whose officers choose.
    static constexpr auto openToAll = "al_tide", choosy = "al_lance";

    // Takes the first member, so the alliance must have one.
    void openMemberOf(const char* alliance) { openProfileOf(membersOf(server, alliance).front().uid); }
    // Static like its counterpart for the card, so that a test can go through both ways as plain
    // function pointers.
    static void openAllianceFromProfile() {
        tapText("Alliance");
        hurry(1);
    }
    static void openAllianceFromCard() {
        openCard();
        tapAndWait(textFor(Text::playerAlliance));
    }
    static void joinAlliance() {
        tapAndWait(textFor(Text::joinAlliance));
        hurry(1);
        // Expects the open alliance, so this helper suits only tests that began with one of its
        // members.
        EXPECT_EQ(ownAlliance().uid, openToAll);
    }
};

TEST_F(NewcomerProfileTest, ReadsTheHonoursOfALordWhoPlaysOnTheSameDevice) {
    // Both have now played on this device and the newcomer plays again. What was stored for Rowena
    // must not be mixed up with what he reads about her.
    server.changePlayer(rowena);
    server.changePlayer(newcomer);
    openProfileOf(rowena);
    openCard();
    EXPECT_THAT(screen(), testing::IsSupersetOf({textFor(Text::lordAchievements) + " 15%", textFor(Text::lordMedals) + " 1"}));
    tapAndWait(shown<MedalBadge>());
    EXPECT_TRUE(front<MedalNewView>());
}

TEST_F(NewcomerProfileTest, JoinsTheAllianceOfALordWhoseProfileHeReads) {
    openMemberOf(openToAll);
    openAllianceFromProfile();
    joinAlliance();
}

TEST_F(NewcomerProfileTest, JoinsTheAllianceOfALordWhoseCardHeReads) {
    openMemberOf(openToAll);
    openAllianceFromCard();
    joinAlliance();
}

TEST_F(NewcomerProfileTest, AnApplicationIsRememberedWhileTheProfileIsOpen) {
    openMemberOf(choosy);
    openAllianceFromProfile();
    tapAndWait(textFor(Text::applyToAlliance));
    popups().removeLastPopupView();  // the message that may go with it
    // Each round first goes back to the profile from the alliance view still open, then enters by
    // the other way. Both have to know of the application.
    for (auto* openAlliance : {openAllianceFromProfile, openAllianceFromCard}) {
        popups().goBackPopupView();
        hurry(1);
        openAlliance();
        EXPECT_THAT(screen(), Contains(textFor(Text::withdrawApplication)));
    }
}

}  // namespace
