#include "game/alliance/economy/AllianceResourceTradeView.h"
#include "game/base/News.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/chat/ChatLineActions.h"
#include "game/events/ActivityCommands.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/kingdom/court/KingdomMailView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/MailController.h"
#include "game/mail/reports/SharedReports.h"
#include "game/models/State.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"

using namespace engine;

namespace {

using LateReplies = Story;

TEST_F(LateReplies, ANewNameClosesOnlyThePopupThatAskedForIt) {
    ServerCity(server).addItem(ItemId::Rename, 1);
    toolOf(ItemId::Rename).setCNT(1);
    CCSafeObject<PopupBaseView> asker = ChangeNickNameView::create(), other = TipsView::create("Wait for me");
    auto before = player().name;
    openPopup(asker);
    hurry(0.5f);
    server.delay = 1;
    tapText("Rename");
    openPopup(other);
    hurry(2);
    EXPECT_NE(player().name, before);
    EXPECT_FALSE(asker->isRunning());
    EXPECT_EQ(front(), other);
}

TEST_F(LateReplies, ALetterThatHasGoneLeavesTheNextOneOnTheTable) {
    open(MailWritePopUpView::create("Godric", "", "mail_of_kind_28"));
    server.delay = 1;
    tapPicture("icon_op_mail.png");
    popups().goBackPopupView();
    openFullView(MailWritePopUpView::create());
    mails().setChatRoomInfo("Knights", "Godric", godric);
    hurry(2);
    EXPECT_EQ(posted.count("mail_send_success"), 1);
    EXPECT_TRUE(front<MailWritePopUpView>());
    EXPECT_EQ(mails().m_pendingRoomName, "Knights");
}

TEST_F(LateReplies, AKingsLetterThatHasGoneLeavesTheDialogAboveIt) {
    open(KingdomMailView::create("g012_role.png", "Ravens of the North", "Rowena"));
    auto* dialog = TipsView::create("Wait for me");
    openPopup(dialog);
    post("mail_send_success");
    EXPECT_EQ(front(), dialog);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

TEST_F(LateReplies, GoodsThatHaveLeftCloseOnlyTheScreenThatSentThem) {
    auto* ally = make<PlayerInfo>();
    ally->pointId = 580000;
    auto* trade = AllianceResourceTradeView::create(ally);
    openFullView(trade);
    trade->updateTradeValue(Resource::Wood, 100);
    hurry(0.5f);
    answerWith("world.march", "{}");
    server.delay = 1;
    tap(trade->findNode("m_btnTrade"));
    openFullView(MailWritePopUpView::create());
    hurry(2);
    EXPECT_EQ(sent.count("world.march"), 1);
    EXPECT_TRUE(front<MailWritePopUpView>());
    popups().goBackPopupView();
    EXPECT_FALSE(isAnyViewOpen());
}

/// What the player asks to see, and the server has to answer before it can be shown.
const std::pair<const char*, void (*)()> requests[] = {
    {"another lord", [] { GeneralsPopupView::createInfoByUid(edda); }},
    {"his taxes", [] { CollectionInfoView::open(true); }},
    {"an ally to send goods to",
     [] {
         AllianceResourceTradeView::createResurceTradeByUid({edda, 580000, 20});
     }},
    {"a writer's alliance", [] { ChatLineActions::joinAlliance(edda, true); }},
    {"a shared battle", [] { SharedReports::viewBattleReport(edda, "report"); }},
    {"the boss of an event", [] { (new GetACTBossCommand)->sendAndRelease(); }},
};

TEST_F(LateReplies, LeadNobodyOnWhoWritesALetterByThen) {
    answerWith("mail.read", R"({"result": [{"winner": "7"}]})");
    server.delay = 0.5f;
    for (auto& [what, ask] : requests) {
        SCOPED_TRACE(what);
        ask();
        auto* letter = open(MailWritePopUpView::create());
        settle();
        EXPECT_EQ(front(), letter);
        popups().removeAllPopupView();
    }
    EXPECT_TRUE(isInCity());
}

TEST_F(LateReplies, OpenNothingInAnotherScene) {
    server.delay = 2;
    GeneralsPopupView::createInfoByUid(edda);
    scenes().gotoScene(SceneController::World);
    hurry(3);
    EXPECT_TRUE(isInWorld());
    EXPECT_FALSE(isAnyViewOpen());
}

}  // namespace
