#include "game/lord/identity/CheckedTextView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

bool CheckedTextView::initEditor(const Look& look) {
    if (!setLayout("ChangeNickName")) return false;
    m_look = look;
    m_nameLabel->setString(textFor(look.titleKey));
    m_editBox->setMaxLength(look.mostTyped);
    m_editBox->setCapitals(Capitals::Sentences);
    m_editBox->setDelegate(this);
    showCost();
    closeOnTapOutside(m_bg);
    refillAfter(this, StateKind::Goods, &CheckedTextView::showCost);
    observe("InputFieldMultiLine.close", &CheckedTextView::validate);
    observe("changeNameBack", &CheckedTextView::validate);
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
    check(m_editBox->getText());
}

void CheckedTextView::check(const std::string& text) {
    m_verdict = Verdict::Awaited;
    validate();
    auto* command = createCheck(text);
    if (!command) return;
    sendAndHear(command, this, [this, text](NetResult* result) {
        if (text == m_editBox->getText()) takeVerdict(*result);
    });
}

/// A check that gets no answer keeps nobody from trying: the change itself is checked again.
void CheckedTextView::takeVerdict(const NetResult& result) {
    if (result.getErrorCode() == NetResult::ServerError) return;
    m_verdict = result.getParams()->integer("exist") == -1 ? Verdict::Taken : Verdict::Free;
    validate();
}

int CheckedTextView::lengthOf(const std::string& text) const { return state().getInputStrLength(text); }

const char* CheckedTextView::refusalOf(const std::string& text) const {
    if (text.empty()) return nullptr;
    if (text.starts_with('(')) return Text::nameBeginsWithBracket;
    if (isTooShort(lengthOf(text))) return Text::nameIsTooShort;
    if (lengthOf(text) > m_look.mostCounted) return Text::inputIsTooLong;
    return m_verdict == Verdict::Taken ? Text::nameIsTaken : nullptr;
}

void CheckedTextView::validate() {
    constexpr Color3 brown{96, 49, 0}, red{200, 30, 20};
    auto text = m_editBox->getText();
    auto* refusal = refusalOf(text);
    bool isAccepted = !refusal && m_verdict == Verdict::Free;
    m_okBtn->setEnabled(isAccepted);
    m_acceptedMark->setVisible(isAccepted);
    m_refusedMark->setVisible(refusal != nullptr);
    m_msgLabel->setString(refusal ? textFor(refusal)
                                  : textFor(Text::charactersLeft, CC_CMDITOA(m_look.mostCounted - lengthOf(text))));
    m_msgLabel->setColor(refusal ? red : brown);
}
