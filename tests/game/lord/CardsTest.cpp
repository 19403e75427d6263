/*
 * Checks the cards and menus that show a lord to himself and to others: translated words,
 * invitations, the description of a celebrity, and blocking, removing and writing to an ally. The
 * tests tap what is on the screen, then look at the screen, at the requests sent or at the state.
 * Several of them let the server and the game disagree on purpose, to see which one the card
 * believes.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/ChatLineActions.h"
#include "game/lord/cards/PlayerInfoBtnPopUpView.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/LordCommands.h"
#include "game/lord/News.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/ChatWindow.h"
#include "host/server/people/Lords.h"
#include "host/server/player/User.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::Contains;
using testing::Not;
using namespace std::literals;

namespace {

struct CardsTest : Story {
    void openCardOf(const char* lord) {
        // Opens the card as the chat does: the server's reply about the lord goes to the callback
        // that chat lines use.
        ChatLineActions::getUserInfoCallback(ask(new GetUserInfoCommand(lord)));
        settle();
    }
};

TEST_F(CardsTest, ALordsWordsGiveWayToTheirOwnTranslationOnly) {
    // The news carries only a text and not whose it is. The card therefore ignores one that comes
    // before its own translate button was tapped, and takes the next one after the tap.
    openAsPopup(QoSupermanTip::create(false, "Arma virumque cano"));
    post(News::cardTextTranslated, boxed("Of another lord"s));  // asked for on his card, which is closed
    EXPECT_THAT(screen(), Contains("Arma virumque cano"));
    tapPicture("card_translate.png");
    post(News::cardTextTranslated, boxed("I sing of arms and of the man"s));
    EXPECT_THAT(screen(), Contains("I sing of arms and of the man"));
}

TEST_F(CardsTest, AnInvitationIsAnnouncedOnlyWhenTheServerAgrees) {
    takeRank(server, 3);
    openCardOf(loner);
    // The first invitation is refused, so no "al.msg" may follow it. Confirming puts the refusal's
    // dialog away, and the second invitation, which the server accepts, sends exactly one.
    refuse("al.invite", "name_taken");
    tapAndWait(textFor(Text::invitePlayer));
    EXPECT_EQ(sent.count("al.msg"), 0);
    tapAndWait(textFor(Text::confirm));
    answerWith("al.invite", "{}");
    tapAndWait(textFor(Text::invitePlayer));
    EXPECT_EQ(sent.count("al.msg"), 1);
}

TEST_F(CardsTest, AKingdomIsCalledAsOnTheMap) {
    open(RoleInfoView::create(&player()));
    EXPECT_THAT(screen(), Contains("Kingdom: Ashmoor"));
}

TEST_F(CardsTest, ARefusedDescriptionStaysInItsBoxOnly) {
    player().gmFlag = PlayerGrade::Celebrity;
    state().roleInfoSwitch = 1;
    open(RoleInfoView::create(&player()));
    tapPicture("card_verified.png");
    settle();
    // The game goes on believing that he is a celebrity while the server's flag changes. "Singer"
    // is saved under the flag, then "Impostor" is refused without it. After the card's box is
    // closed and opened again, the last accepted text must be back.
    for (int gradeOnServer : {+PlayerGrade::Celebrity, 0}) {
        userOf(server).set("gmFlag", gradeOnServer);
        tapAndWait(textFor(Text::editText));
        typeAnew(gradeOnServer ? "Singer" : "Impostor");
        tapAndWait(textFor(Text::saveChanges));
    }
    tapAndWait(textFor(Text::confirm));
    EXPECT_THAT(screen(), Contains(testing::HasSubstr("Impostor"))) << "it can be worded anew";
    tap(Vec2{320, 150});
    EXPECT_THAT(screen(), Not(Contains(testing::HasSubstr("Impostor"))));
    tapPicture("card_verified.png");
    settle();
    EXPECT_THAT(screen(), Contains("Singer"));
}

TEST_F(CardsTest, TheMenuBlocksUnblocksAndRemoves) {
    auto ally = *lordOf(server, wulfric);
    auto openMenu = [&](const std::string& expectedName = {}) {
        auto* member = AllianceDonateInfo::create();
        member->update(describeLord(server, ally), 0);
        openAsPopup(PlayerInfoBtnPopUpView::createForAlly(member, expectedName));
    };
    openMenu();
    // Blocking asks for a confirmation, unblocking takes effect with a single tap.
    tapAndWait(textFor(Text::blockPlayer));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(state().chatShieldInfo.isShield(ally.uid));
    openMenu();
    tapAndWait(textFor(Text::unblockPlayer));
    EXPECT_FALSE(state().chatShieldInfo.isShield(ally.uid));

    takeRank(server, AllianceRank::Officer);
    openMenu();
    tapAndWait(textFor(Text::removeMember));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("al.kick", fmt::format(R"({{"playerId": "{}"}})", ally.uid)));

    takeRank(server, 3);
    // The member's name differs from the expected one, as after a renaming. Together with rank 3
    // this leaves no removal in the menu, and writing a mail leads to a warning instead, since
    // mail goes by name.
    openMenu("Somebody else");
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::removeMember))));
    tapAndWait(textFor(Text::writeMail));
    EXPECT_THAT(screen(), Contains(textFor(Text::mailMissesRenamedLord)));
    popups().removeAllPopupView();
    openMenu("Somebody else");
    tapAndWait(textFor(Text::viewProfile));
    EXPECT_TRUE(front<GeneralsPopupView>()) << "he is known by his uid";
}

}  // namespace
