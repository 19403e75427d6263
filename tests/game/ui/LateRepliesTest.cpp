#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/mail/MailController.h"
#include "game/mail/MailWritePopUpView.h"
#include "game/models/State.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Story.h"

namespace {

using LateReplies = Story;

TEST_F(LateReplies, ANewNameClosesOnlyThePopupThatAskedForIt) {
    ServerCity(server).addItem(ItemId::Rename, 1);
    ToolController::getInstance()->getToolInfoById(ItemId::Rename).setCNT(1);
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
    EXPECT_EQ(popups().getCurrentPopupView(), other);
}

TEST_F(LateReplies, ALetterThatHasGoneLeavesTheNextOneOnTheTable) {
    server.delay = 1;
    MailController::getInstance()->sendMail({.toName = "Godric", .contents = "Hail"});
    openFullView(MailWritePopUpView::create());
    hurry(2);
    EXPECT_EQ(posted.count("mail_send_success"), 1);
    EXPECT_TRUE(dynamic_cast<MailWritePopUpView*>(popups().getCurrentPopupView()));
}

}  // namespace
