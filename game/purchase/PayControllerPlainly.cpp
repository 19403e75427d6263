// Purchases that are told in plain terms. The game opens no store for them: it waits for the result that the app reports.

#include "engine/base/Log.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/purchase/PayController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr auto plainGold = "todo";  // the product id of a sum of gold

// The numbers are the app's own. They arrive as the plain `type` of `onPayCallback` and go on
// unchanged to whoever began the purchase, so renumbering them here would misread the reports.
enum ResultType : int { NotInitialised = 1, Failed = 2, Cancelled = 3, Finished = 4 };

}  // namespace

void PayController::pay(Purchase purchase, Callback* done, bool chooseCount) {
    if (!beginPayment()) return;
    m_purchase = std::move(purchase);
    m_payDoneCallback = done;
    // A count chosen for an earlier purchase must not carry over to this one.
    m_payNumber = 1;
    if (chooseCount) openPopup(ToolNumSelectView::create(intOf(m_purchase.productId), ToolNumSelectView::GoldPack));
}

void PayController::payForGold(int gold, String gross, String currency, Callback* done) {
    auto amount = std::to_string(gold);
    pay({plainGold, amount, gross, currency, amount + " Gold"}, done, false);
}

void PayController::setPayNumber(int productId, int count) {
    // A count for another product is ignored. A sum of gold stays at 1, because `plainGold` is no
    // number and can't equal one.
    if (m_purchase.productId == std::to_string(productId)) m_payNumber = count;
}

void PayController::resetPayStateIOS() {
    m_payNumber = 1;
    m_payState = Idle;
    m_purchase = {};
    m_payDoneCallback = nullptr;
}

void PayController::onPayCallback(int type, String message) {
    // The store's answer counts once: a second 4 would find `StoreHasAnswered`, which the first
    // one set, and go no further.
    if (m_payState == StoreHasAnswered) return logInfo("pay callback state error: {} state can't callback!", int(m_payState));
    switch (type) {
        case NotInitialised: logInfo("pay callback : not init"); break;
        case Failed: logInfo("pay callback : pay failed! with error:{}", message); break;
        case Cancelled: logInfo("pay callback : pay canceled!"); break;
        case Finished: logInfo("pay callback : pay finished!"); break;
        default: return logInfo("pay callback type error!");
    }
    if (type != Finished) endWithoutPayment();
    else if (m_payState == Started) m_payState = StoreHasAnswered;  // its receipt is still to come
    if (m_purchase.productId == plainGold) payForGoldFinished(type);
}

void PayController::payForGoldFinished(int resultType) {
    // The callback is taken out before it runs, so it hears one result at most, and a purchase
    // that it begins keeps its own callback.
    if (auto done = std::exchange(m_payDoneCallback, nullptr)) done->runWith(IntValue::create(resultType));
}
