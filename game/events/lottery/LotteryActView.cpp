#include "game/events/lottery/LotteryActView.h"

#include "game/base/LocalController.h"
#include "game/events/lottery/LotteryAct2View.h"
#include "game/events/lottery/LotteryDraws.h"
#include "game/events/LotteryController.h"
#include "game/events/News.h"
#include "game/net/NetResult.h"
#include "game/texts/events/EventScreens.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

#include <numbers>

using namespace engine;
using namespace engine::actions;

namespace {

/// The sectors follow each other clockwise from the top.
Vec2 placeOf(size_t sector) {
    constexpr float radius = 196;
    float angle = 2 * std::numbers::pi_v<float> * float(sector) / float(lottery().getLotteryReward().size());
    return {radius * std::sin(angle), radius * std::cos(angle)};
}

/// The sector of a prize, or else one of its kind; beyond the last for none.
size_t sectorOf(const LotteryPrize& prize) {
    auto& wheel = lottery().getLotteryReward();
    auto found = std::ranges::find(wheel, prize);
    if (found == wheel.end()) found = std::ranges::find(wheel, prize.id, &LotteryPrize::id);
    return size_t(found - wheel.begin());
}

bool haveCardsBegun() { return lottery().lotteryInfo.type == LotteryActInfo::Cards; }

}  // namespace

bool LotteryActView::init() {
    if (!setLayout("LotteryActView")) return false;
    setTitleName(textFor(Text::lotteryWheel));
    showSectors();
    observe(News::wheelTurned, &LotteryActView::onDrawn);
    everySecond(&LotteryActView::showPrice);
    return true;
}

void LotteryActView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_light, m_sectorNode, m_turnBtn, m_priceTxt, m_resultTxt, m_moneyTxt));
    layout.handler("onTurnClick", this, &LotteryActView::onTurnClick);
    layout.handler("openShop", this, &LotteryActView::openShop);
}

void LotteryActView::showSectors() {
    for (size_t sector = 0; auto& prize : lottery().getLotteryReward()) {
        auto* holder = make<Node>();
        holder->setPosition(placeOf(sector++));
        showLotteryPrize(holder, prize, 66);
        m_sectorNode->addChild(holder);
    }
}

/// Shows what a turn costs, and the player's chips. Cards that wait are opened for nothing. A wheel that turns does not give away
/// that it will lead to them.
void LotteryActView::showPrice() {
    if (m_turnBtn->isEnabled())
        m_priceTxt->setString(haveCardsBegun() ? textFor(Text::lotteryIsFree) : lotteryPriceText(LotteryActInfo::Wheel));
    m_moneyTxt->setString(lotteryMoneyText(LotteryActInfo::Wheel));
}

void LotteryActView::openShop() { openLotteryShop(LotteryActInfo::Wheel); }

/// Turns the wheel, or opens the cards: a chest may have been won by a turn whose answer was lost.
void LotteryActView::onTurnClick() {
    if (haveCardsBegun()) openCards();
    else startLotteryDraw(LotteryActInfo::Wheel);
}

void LotteryActView::onDrawn(NetResult& result) {
    constexpr size_t rounds = 2;
    constexpr float fastest = 0.03f, slowing = 0.2f;
    auto prize = lottery().lotteryInfo.wheelPrize;
    if (!result.isSuccess() || prize.count <= 0) return;
    m_turnBtn->setEnabled(false);
    showPrice();
    size_t sectors = lottery().getLotteryReward().size(), last = rounds * sectors + sectorOf(prize);
    m_light->setVisible(sectorOf(prize) < sectors);
    if (!m_light->isVisible()) return showResult(prize);

    m_resultTxt->setString("");
    std::vector<TimedAction*> steps;
    for (size_t step = 0; step <= last; ++step)
        steps.insert(steps.end(), {place(placeOf(step)), delay(fastest + slowing * std::pow(float(step) / float(last), 4.f))});
    steps.push_back(call([this, prize] { showResult(prize); }));
    m_light->stopAllActions();
    m_light->runAction(sequence(steps));
}

void LotteryActView::endTurn(const LotteryPrize& prize) {
    m_turnBtn->setEnabled(true);
    showPrice();
    if (prize.id != LotteryPrize::chest)
        m_resultTxt->setString(textFor(Text::itemReceived, LotteryPrizes::getLotteryName(prize.id, prize.count)));
}

void LotteryActView::showResult(const LotteryPrize& prize) {
    endTurn(prize);
    if (prize.id != LotteryPrize::chest) return;
    lottery().tellWheelPrize();
    openCards();
}

/// Ends a turn that is still shown: whoever leaves while the light runs reads at once what he has won.
void LotteryActView::onExit() {
    if (m_turnBtn->isEnabled()) return;
    auto prize = lottery().lotteryInfo.wheelPrize;
    if (prize.count <= 0) return;  // he has logged out
    m_light->stopAllActions();
    m_light->setPosition(placeOf(sectorOf(prize)));
    endTurn(prize);
    lottery().tellWheelPrize();
}

void LotteryActView::openCards() {
    closeSelf();
    openFullView(LotteryAct2View::create());
}
