#pragma once

#include "engine/base/Object.h"

/// Buys gold from the app's store.
class PayController : public engine::Object {
public:
    static PayController* getInstance();

    void initGoogle();
    /// Sends again what was paid for but never confirmed.
    void checkPurchaseInfoList();
    /// Looks again at purchases that were never confirmed.
    void checkPurchaseAgain();
};
