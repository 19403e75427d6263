/*
 * Plays the card game of the lottery. The lottery controller holds the deck and the drawn cards;
 * each card asks it for the prize at its own position and turns itself when there is one. News of
 * a draw reaches both the cards and the view, which then updates the hidden prizes, the price and
 * the buttons. Giving up the game leads back to the wheel.
 */
#include "game/events/lottery/LotteryAct2View.h"

#include "game/base/LocalController.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/events/lottery/LotteryActView.h"
#include "game/events/lottery/LotteryDraws.h"
#include "game/events/LotteryController.h"
#include "game/events/model/LotteryPrizes.h"
#include "game/events/News.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/events/EventScreens.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace engine::actions;

namespace {

bool isGameOn() { return lottery().lotteryInfo.type == LotteryActInfo::Cards; }

/// Turns over when the lottery knows its prize.
class LotteryCard : public CCAniNode {
public:
    /// Positions count from 1.
    explicit LotteryCard(int position) : m_position(position) {
        setLayout("LotteryCard");
        setAnchorPoint({0, 0});
        // A card drawn earlier lies open from the start, without turning. showFace() also sets the
        // flag, so the observers below leave it alone.
        if (auto prize = lottery().getReward2Map(position)) showFace(*prize);
        onTap(this, &LotteryCard::onTapped);
        observe(News::cardTurned, &LotteryCard::turnIfDrawn);
        everySecond(&LotteryCard::turnIfDrawn);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_turnNode, m_back, m_face, m_picNode)); }

    void showFace(const LotteryPrize& prize) {
        m_isTurned = true;
        m_back->setVisible(false);
        m_face->setVisible(true);
        showLotteryPrize(m_picNode, prize, 100);
    }

    void turnIfDrawn() {
        auto prize = lottery().getReward2Map(m_position);
        // Called by the news and each second. The flag is set before the animation starts, or a
        // second call could start it again; without a prize it stays unset.
        if (!prize || std::exchange(m_isTurned, true)) return;
        // The card narrows to nothing in 0.15 seconds, changes its side while it can't be seen,
        // and widens again.
        m_turnNode->runAction(sequence({scaleTo(0.15f, 0, 1), call([this, prize] { showFace(*prize); }), scaleTo(0.15f, 1)}));
    }

    void onTapped() {
        // A drawn card explains its prize, even after the game has ended. A hidden one starts a
        // draw, but only while the game is on.
        if (auto prize = lottery().getReward2Map(m_position)) {
            auto [title, text] = LotteryPrizes::getItemDes(*prize);
            openPopup(TipsNewView::create(title, text.empty() ? title : text, HorizontalAlignment::Center));
        } else if (isGameOn()) {
            startLotteryDraw(LotteryActInfo::Cards, m_position);
        }
    }

    int m_position;
    bool m_isTurned = false;
    CCSafeObject<Node> m_turnNode, m_picNode;
    CCSafeObject<NineSlice> m_back, m_face;
};

}  // namespace

bool LotteryAct2View::init() {
    constexpr int columns = 3;
    if (!setLayout("LotteryAct2View")) return false;
    setTitleName(textFor(Text::lotteryCards));
    for (int i = 0; i < int(LotteryController::cardCount); ++i) {
        auto* card = make<LotteryCard>(i + 1);
        // Three cards to a row, with rows going down: the card at position 5 has i = 4 and lies in
        // column 1 of row 1, both counted from 0.
        card->setPosition(card->getContentSize().width * float(i % columns), -card->getContentSize().height * float(i / columns));
        m_cardNode->addChild(card);
    }
    showDeck();
    observe(News::cardTurned, &LotteryAct2View::onDrawn);
    everySecond(&LotteryAct2View::showPrice);
    return true;
}

void LotteryAct2View::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_deckNode, m_cardNode, m_priceTxt, m_moneyTxt, m_cancelBtn, m_backBtn));
    layout.handler("onCancelClick", this, &LotteryAct2View::onCancelClick);
    layout.handler("openWheel", this, &LotteryAct2View::openWheel);
    layout.handler("openShop", this, &LotteryAct2View::openShop);
}

/// Shows the prizes that are still hidden.
void LotteryAct2View::showDeck() {
    constexpr float widest = 90;
    // A copy, so that the lottery's own deck stays whole. Each drawn card removes one equal prize:
    // from A, A, B a drawn A leaves A, B.
    auto hidden = lottery().lotteryInfo.deck;
    for (auto& [position, card] : lottery().lotteryInfo.drawn)
        if (auto found = std::ranges::find(hidden, card.prize); found != hidden.end()) hidden.erase(found);

    // The prizes share the width but stand at most 90 apart, and the row is centred. In a width of
    // 600, four prizes stand at 165, 255, 345 and 435. The 1 avoids a division by zero when none
    // is hidden.
    float distance = std::min(m_deckNode->getContentSize().width / std::max(float(hidden.size()), 1.f), widest);
    float x = (m_deckNode->getContentSize().width - distance * (float(hidden.size()) - 1)) / 2;
    m_deckNode->removeAllChildren();
    for (auto& prize : hidden) {
        auto* holder = make<Node>();
        holder->setPositionX(std::exchange(x, x + distance));
        showLotteryPrize(holder, prize, 50);
        m_deckNode->addChild(holder);
    }
}

void LotteryAct2View::showPrice() {
    m_priceTxt->setString(isGameOn() ? textFor(Text::lotteryNextCard, lotteryPriceText(LotteryActInfo::Cards))
                                     : textFor(Text::lotteryAllCardsTurned));
    m_moneyTxt->setString(lotteryMoneyText(LotteryActInfo::Cards));
    // The two buttons exclude each other: giving up while the game is on, going back when it
    // isn't.
    m_cancelBtn->setVisible(isGameOn());
    m_backBtn->setVisible(!isGameOn());
}

void LotteryAct2View::openShop() { openLotteryShop(LotteryActInfo::Cards); }

// Deck and price are redrawn even after a failed draw; the message needs both success and a known
// prize.
void LotteryAct2View::onDrawn(NetResult& result) {
    showDeck();
    showPrice();
    int multiple = result.getParams()->dictionary("rewards")->integer("multiple");
    if (auto prize = lottery().getReward2Map(result.getParams()->integer("position")); prize && result.isSuccess())
        CCCommonUtils::flyWarning(
            textFor(Text::itemReceived, LotteryPrizes::getLotteryName(prize->id, prize->count * std::max(multiple, 1))));
}

void LotteryAct2View::onCancelClick() {
    if (auto* dialog = YesNoDialog::show(textFor(Text::askToAbandonCards), Callback::create(this, &LotteryAct2View::giveUp)))
        dialog->showCancelButton();
}

// The wheel opens with the answer to the command, not with the click.
void LotteryAct2View::giveUp() { sendAndWait(new LotteryCanCelCmd, this, &LotteryAct2View::openWheel); }

void LotteryAct2View::openWheel() {
    if (!isRunning()) return;  // the player has gone on to something else
    closeSelf();
    openFullView(LotteryActView::create());
}
