#include "game/purchase/PayController.h"

#include "game/base/NotBuilt.h"

PayController* PayController::getInstance() {
    static PayController controller;
    return &controller;
}

void PayController::initGoogle() { notBuilt("open the app's store"); }
void PayController::checkPurchaseInfoList() { notBuilt("check earlier purchases"); }
void PayController::removeOrderCache(const std::string&) { notBuilt("forget an order"); }
void PayController::addToPurchaseIdList(const std::string&) { notBuilt("remember an order as delivered"); }
void PayController::setGoldExchangeSaleBoughtFlag(const std::string&, bool) { notBuilt("mark an offer as bought"); }
void PayController::checkPurchaseAgain() { notBuilt("look again at purchases that were never confirmed"); }
std::string PayController::getDollarText(const std::string&, const std::string&) const { return notBuilt("name a price"); }
void PayController::removeWebView() { notBuilt("close the page of a payment"); }
