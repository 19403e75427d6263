#pragma once

#include "game/push/PushBase.h"

/// The gold store has new offers.
class GoldExchangePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// An offer of the gold store has been bought, or is to be shown otherwise.
class GoldExchangeOldPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A payment has reached the server.
class PayPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The travelling merchant has come.
class MerchantePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The answer to a check of an order that had already been given up.
class LateVerdictPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
