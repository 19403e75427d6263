#pragma once

#include "engine/base/Callback.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// Purchases that are told in plain terms, not by a pack. The game opens no store for them: the app reports how each one ends.
class PlainPurchases {
public:
    struct Purchase {
        std::string productId, amount, gross, currency, description;
    };

    /// The player has chosen how many.
    void setPayNumber(int productId, int count);
    /// The player has chosen nothing.
    void resetPayStateIOS();

    // Nothing in the game calls these.
    void pay(Purchase purchase, engine::Callback* done, bool chooseCount);
    /// `done` hears how it has ended, as the app's number.
    void payForGold(int gold, const std::string& gross, const std::string& currency, engine::Callback* done);
    int getPayNumber() const { return m_payNumber; }

protected:
    /// The purchase under way has ended. If it was for gold in plain terms, whoever began it hears how.
    void payForGoldFinished(int resultType);
    /// The player has given it up, or another purchase takes its place. Whoever began it hears nothing.
    void forgetPurchase();

private:
    Purchase m_purchase;
    int m_payNumber = 1;
    CCSafeObject<engine::Callback> m_payDoneCallback;
};
