/*
 * Keeps one purchase told in plain terms, together with its count and its callback, and leaves the
 * state of the payment to `PayController`. A purchase is stored only if `beginPayment` allows it.
 * Its result goes to the callback once, and only for a sum of gold. A reset drops the callback
 * unheard.
 */
#include "game/purchase/PlainPurchases.h"

#include "game/items/use/ToolNumSelectView.h"
#include "game/purchase/PayController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr auto plainGold = "todo";  // the product id of a sum of gold

}  // namespace

void PlainPurchases::pay(Purchase purchase, Callback* done, bool chooseCount) {
    if (!payments().beginPayment()) return;
    // Stored before the view opens, because `setPayNumber` accepts a count only for the product
    // kept here.
    m_purchase = std::move(purchase);
    m_payDoneCallback = done;
    if (chooseCount) openPopup(ToolNumSelectView::create(intOf(m_purchase.productId), ToolNumSelectView::GoldPack));
}

void PlainPurchases::payForGold(int gold, const std::string& gross, const std::string& currency, Callback* done) {
    auto amount = std::to_string(gold);
    pay({plainGold, amount, gross, currency, amount + " Gold"}, done, false);
}

void PlainPurchases::setPayNumber(int productId, int count) {
    if (m_purchase.productId == std::to_string(productId)) m_payNumber = count;
}

void PlainPurchases::resetPayStateIOS() {
    forgetPurchase();
    payments().setPayState(PayController::Idle);
}

void PlainPurchases::payForGoldFinished(int resultType) {
    if (m_purchase.productId != plainGold) return;
    if (auto done = std::exchange(m_payDoneCallback, nullptr)) done->runWith(IntValue::create(resultType));
}

void PlainPurchases::forgetPurchase() {
    m_purchase = {};
    m_payNumber = 1;
    m_payDoneCallback = nullptr;
}
