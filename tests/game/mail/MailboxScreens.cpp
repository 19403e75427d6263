/*
 * Lists the mail views that can be put on the screen by name, each with a function that opens it
 * in the wanted state. The table is built when the program starts, but its functions run only when
 * they are called.
 */
#include "game/base/News.h"
#include "game/items/ItemId.h"
#include "game/mail/letters/ChooseUserView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/mailbox/MailSystemListPopUp.h"
#include "game/mail/News.h"
#include "game/models/mail/MailTypes.h"
#include "tests/game/app/Lords.h"
#include "tests/game/screens/Screens.h"

namespace {

void openMailbox() { openFullView(MailPopUpView::create(0)); }

// An entry without options is opened with the default game; the newcomer's entry names another
// player for the same view.
const Screens mailbox{
    {"MailPopUpView", openMailbox},
    {"MailPopUpView_managed",
     [] {
         // The mailbox has to be open first, because the news that switches it to marking is meant
         // for a view that is already there.
         openMailbox();
         post(News::mailSelectionOpened, engine::IntValue::create(1));
     }},
    {"MailPopUpView_newcomer", openMailbox, {.player = PlayedGame::newcomer}},
    {"MailSystemListPopUp_reports", [] { openFullView(MailSystemListPopUp::create(MailTab::Reports)); }},
    {"MailSystemListPopUp_notices", [] { openFullView(MailSystemListPopUp::create(MailTab::Notices)); }},
    {"MailWritePopUpView", [] { openFullView(MailWritePopUpView::create()); }},
    {"MailWritePopUpView_thanks", [] { openFullView(MailWritePopUpView::create("Osmund", "", "mail_of_kind_28")); }},
    {"MailWritePopUpView_gift", [] { openFullView(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift)); }},
    {"ChooseUserView", [] { openFullView(ChooseUserView::create(USER_SOURCE::Alliance, 0, "", edda)); }},
};

}  // namespace
