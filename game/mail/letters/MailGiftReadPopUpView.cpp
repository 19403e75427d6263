/*
 * Shows a gift that another player has sent: the sender, the heading, his words and one row for
 * the item. The base view asks for these parts through the overridden methods. Whether the reward
 * has been taken decides both how the row looks and what the main button does: first it collects
 * the gift, afterwards it opens a letter of thanks.
 */
#include "game/mail/letters/MailGiftReadPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/rewards/Reward.h"
#include "game/mail/letters/MailGiftCell.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailRows.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

class GiftRow : public ListRow {
public:
    GiftRow() { setLayout("MailGiftReadView"); }

    void setData(const Reward& gift, bool isCollected) {
        // The icon must be in its place before the colouring below, which goes through the
        // children that this call has put into the node.
        MailGiftView::addToolIcon(gift.id, m_giftNode, m_rewardTitle, m_rewardDesc);
        // A single item shows no number: 1 gives an empty text, 2 gives "2".
        m_numLabel->setString(gift.amount < 2 ? "" : CC_CMDITOA(gift.amount));
        if (!isCollected) return;  // nothing is ever given back
        m_taken->setVisible(true);
        for (auto& picture : m_giftNode->getChildren()) picture->setColor(collectedColor);
        m_rewardTitle->setColor(collectedColor);
        m_rewardDesc->setColor(collectedColor);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_giftNode, m_numLabel, m_rewardTitle, m_rewardDesc, m_taken));
    }

    CCSafeObject<Node> m_giftNode, m_taken;
    CCSafeObject<Label> m_numLabel, m_rewardTitle, m_rewardDesc;
};

}  // namespace

bool MailGiftReadPopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return initWithMail(mail, textFor(Text::mailTitle));
}

void MailGiftReadPopUpView::addHead(ListRows& rows) {
    constexpr int longestTitle = 60;
    rows.add<MailSenderRow>(&mail());
    if (!mail().title.empty()) rows.add<MailHeading>(shortened(mail().title, longestTitle));
}

void MailGiftReadPopUpView::addContents(ListRows& rows) {
    addMailText(rows, plainRuns(mail().showContent));
    // Shows the first reward alone, and no row if there is none or its id is 0. The row is drawn
    // as collected as soon as the mail has nothing left to take.
    if (auto gifts = rewardsOfMail(mail()); !gifts.empty() && gifts.front().id != 0)
        rows.add<GiftRow>(gifts.front(), !mail().hasRewardToTake());
}

MailReadingView::MainAction MailGiftReadPopUpView::mainAction() {
    if (mail().hasRewardToTake()) return {textFor(Text::acceptGift), [this] { collectReward(); }};
    return {textFor(Text::sayThanksForGift), [this] {
                // The mail's uid goes along as the one to give thanks for. In the writer this
                // locks the receiver, puts in the opening words and addresses the letter by the
                // sender's uid.
                popups().addPopupInViewWithAnim(MailWritePopUpView::create(mail().oldName, "", mail().uid, mail().fromUid));
            }};
}
