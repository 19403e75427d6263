#pragma once

#include "engine/base/Object.h"

#include <string>

/// Buys gold from the app's store.
class PayController : public engine::Object {
public:
    static PayController* getInstance();

    void initGoogle();
    /// A pack's price as the player's store names it.
    std::string getDollarText(const std::string& dollar, const std::string& packId) const;
    /// Sends again what was paid for but never confirmed.
    void checkPurchaseInfoList();
    /// Closes the web page on which the player has paid.
    void removeWebView();

    // What becomes of an order
    void removeOrderCache(const std::string& order);
    void addToPurchaseIdList(const std::string& order);
    void setGoldExchangeSaleBoughtFlag(const std::string& packId, bool bought);
    /// Looks again at purchases that were never confirmed.
    void checkPurchaseAgain();
};
