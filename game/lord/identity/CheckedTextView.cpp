/*
 * Runs a line of text that is judged twice, by rules known here and by the server. Each change of
 * the line goes through `check`, which resets the verdict, asks the server with the command of the
 * derived class, and hands the answer to `takeVerdict`. `showVerdict` then sets the marks, the
 * message and the confirm button from the text and the verdict together. A derived class must call
 * `initEditor` before it writes a text, since the limits and the titles are stored there.
 */
#include "game/lord/identity/CheckedTextView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/RefusalText.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/News.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/News.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

bool CheckedTextView::initEditor(const Look& look) {
    if (!setLayout("ChangeNickName")) return false;
    // Must be stored before `showCost` runs and before a text is judged, as both read it.
    m_look = look;
    m_nameLabel->setString(textFor(look.titleKey));
    m_editBox->setMaxLength(look.mostTyped);
    m_editBox->setCapitals(Capitals::Sentences);
    m_editBox->setDelegate(this);
    showCost();
    closeOnTapOutside(m_bg);
    refillAfter(this, StateKind::Goods, &CheckedTextView::showCost);
    // Both kinds of news only draw the verdict again for the text as it stands; neither asks the
    // server.
    observe(News::textBoxLowered, &CheckedTextView::showVerdict);
    observe(News::renamingAnswered, &CheckedTextView::showVerdict);
    return true;
}

void CheckedTextView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_nameLabel, m_editBox, m_refusedMark, m_acceptedMark, m_msgLabel, m_okBtn, m_costNode,
                           m_goldNode, m_itemNode, m_btnText, m_goldNum));
    layout.member("btn_shaizi", m_diceBtn);
    layout.handler("onOkBtnClick", this, &CheckedTextView::onOkBtnClick);
    layout.handler("Btnshaizi", this, &CheckedTextView::onDiceClick);
}

void CheckedTextView::showCost() {
    // A look without a priced key has no price at all, and its title stands on the button itself.
    // With one, the title moves to `m_btnText`, and the gold is shown only while the rename item
    // is lacking.
    bool hasPrice = m_look.pricedButtonKey, costsGold = hasPrice && !hasRenameItem();
    CCCommonUtils::setButtonTitle(m_okBtn, hasPrice ? "" : textFor(m_look.buttonKey));
    CCCommonUtils::setButtonSprite(m_okBtn, costsGold ? "bnt_02.png" : "btn_green3.png");
    m_okBtn->setBackground(CCLoadSprite::getSF("Btn_grey.png"), ControlState::Disabled);
    m_costNode->setVisible(hasPrice);
    m_btnText->setString(textFor(costsGold ? m_look.pricedButtonKey : m_look.buttonKey));
    m_goldNode->setVisible(costsGold);
    m_itemNode->setVisible(!costsGold);
    if (costsGold) showGoldPrice(m_goldNum, renamePrice());
}

void CheckedTextView::write(const std::string& text) {
    m_editBox->setText(text);
    // Reads the text back from the box. If the box cut it to its limit, an answer about the uncut
    // text would never match in `check` and would be dropped.
    check(m_editBox->getText());
}

void CheckedTextView::check(const std::string& text) {
    // Reset before asking, so that a verdict on the former text cannot enable the button for this
    // one.
    m_verdict = Verdict::Awaited;
    showVerdict();
    auto* command = createCheck(text);
    if (!command) return;
    // The text is captured by value, because the answer comes after this method has returned. An
    // answer about "Ann" is dropped if the line reads "Anna" by then.
    sendAndHear(command, this, [this, text](NetResult* result) {
        if (text == m_editBox->getText()) takeVerdict(*result);
    });
}

void CheckedTextView::takeVerdict(const NetResult& result) {
    constexpr int taken = -1;
    auto* answer = result.getParams();
    if (result.getErrorCode() == NetResult::ServerError) m_refusal = refusalText(answer->text("errorCode"));
    else m_refusal = answer->integer("exist") == taken ? textFor(Text::nameIsTaken) : "";
    // A refusal outweighs the rest: an answer with `exist` at -1 refuses the name even if the
    // request itself succeeded. Without a refusal, success means Free and a failed request means
    // Missed.
    m_verdict = !m_refusal.empty() ? Verdict::Refused : result.isSuccess() ? Verdict::Free : Verdict::Missed;
    showVerdict();
}

int CheckedTextView::lengthOf(const std::string& text) const { return state().getInputStrLength(text); }

// The rules known here come first and the server's refusal last, so a text that breaks one of them
// is refused whatever the server said. The limit itself is allowed: with 32, a length of 32 passes
// and 33 is too long. An empty text draws no message and depends on the verdict alone.
std::string CheckedTextView::refusalOf(const std::string& text) const {
    if (text.empty()) return "";
    if (text.starts_with('(')) return textFor(Text::nameBeginsWithBracket);
    if (isTooShort(lengthOf(text))) return textFor(Text::nameIsTooShort);
    if (lengthOf(text) > m_look.mostCounted) return textFor(m_look.tooLongKey);
    return m_verdict == Verdict::Refused ? m_refusal : "";
}

void CheckedTextView::showVerdict() {
    constexpr Color3 brown{96, 49, 0}, red{200, 30, 20};
    auto text = m_editBox->getText();
    auto refusal = refusalOf(text);
    bool isRefused = !refusal.empty(), isFree = !isRefused && m_verdict == Verdict::Free;
    // Awaited keeps the button disabled, while Missed enables it without the mark of acceptance.
    m_okBtn->setEnabled(isFree || (!isRefused && m_verdict == Verdict::Missed));
    m_acceptedMark->setVisible(isFree);
    m_refusedMark->setVisible(isRefused);
    // With a limit of 32 and a length of 5 the message counts 27 left. It never goes below zero,
    // as a longer text is refused.
    m_msgLabel->setString(isRefused ? refusal : textFor(Text::charactersLeft, CC_CMDITOA(m_look.mostCounted - lengthOf(text))));
    m_msgLabel->setColor(isRefused ? red : brown);
}
