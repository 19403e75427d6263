/*
 * Lets the king type a new name for his kingdom, has the server check it while he types, and sends
 * it after two confirmations. Each edit restarts a short delay that ends in checkName(), and
 * judge() shows the verdict and sets the button. On success the name is written into the king's
 * office, which the caller shares, before the news goes out.
 */
#include "game/kingdom/court/KingdomNameChangeView.h"

#include "game/alliance/joining/NameCheck.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/News.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

bool KingdomNameChangeView::init(OfficeInfo* king) {
    // Without a king there is no office to hold the name, so the view is not made.
    if (!king || !setLayout("KingdomNameChangeView")) return false;
    m_king = king;
    closeOnTapOutside(m_clickArea);
    m_tip2->setString(textFor(Text::kingdomNameLength) + " " + textFor(Text::kingdomNameOnce));
    m_editBox->setPlaceholder(king->kingdomName);
    m_editBox->setCapitals(Capitals::Sentences);
    m_editBox->setDelegate(this);
    judge(false);
    return true;
}

void KingdomNameChangeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_editBox, m_nameOkNode, m_tip2, m_nameBtn));
    layout.handler("onChangeNameClick", this, &KingdomNameChangeView::onChangeNameClick);
}

/// Asks the server about the name when the king pauses.
void KingdomNameChangeView::editBoxChanged(EditBox*, const std::string& text) {
    using namespace actions;
    // Text that is not empty counts as fit until the server says otherwise.
    judge(!text.empty());
    // Drops the check still pending for the previous text. With letters typed at 0 and 0.3
    // seconds, the first check never runs and a single request goes out at 0.7.
    m_nameOkNode->stopAllActions();
    if (!text.empty()) m_nameOkNode->runAction(sequence({delay(0.4f), call([this] { checkName(); })}));
}

void KingdomNameChangeView::checkName() {
    auto name = m_editBox->getText();
    sendAndThen(new KingdomCheckNameCommand(name), this, [this, name](NetResult* result) {
        // A reply about text that has since been edited is ignored, so a slow answer cannot judge
        // a newer name.
        if (name == m_editBox->getText()) judge(result->getParams()->flag("success"));
    });
}

void KingdomNameChangeView::judge(bool isFit) {
    m_nameBtn->setEnabled(isFit);
    showVerdict(m_nameOkNode, isFit);
}

void KingdomNameChangeView::onChangeNameClick() {
    // Fixed here, so that the name shown in the question is the one sent after the second
    // confirmation and stored on success.
    m_candidate = m_editBox->getText();
    YesNoDialog::show(textFor(Text::askToNameKingdom, m_candidate), Callback::create(this, &KingdomNameChangeView::confirmFun1));
}

void KingdomNameChangeView::confirmFun1() {
    YesNoDialog::show(textFor(Text::askKingdomNameAgain), Callback::create(this, &KingdomNameChangeView::confirmFun2));
}

void KingdomNameChangeView::confirmFun2() {
    sendAndWait(KingdomExecCommand::rename(m_candidate), this, &KingdomNameChangeView::modifyNameSuccess);
}

void KingdomNameChangeView::modifyNameSuccess() {
    // Set before the news is posted, so that a listener reading this office finds the new name.
    m_king->kingdomName = m_candidate;
    post(News::kingdomRenamed);
    closeSelf();
}
