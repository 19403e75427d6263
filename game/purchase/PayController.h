#pragma once

#include "engine/base/Object.h"

#include <string>

/// Buys gold from the app's store.
class PayController : public engine::Object {
public:
    static PayController* getInstance();

    void initGoogle();
    /// Sends again what was paid for but never confirmed.
    void checkPurchaseInfoList();

    // What becomes of an order
    void removeOrderCache(const std::string& order);
    void addToPurchaseIdList(const std::string& order);
    void setGoldExchangeSaleBoughtFlag(const std::string& packId, bool bought);
    /// Looks again at purchases that were never confirmed.
    void checkPurchaseAgain();
};
