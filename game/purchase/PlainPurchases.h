#pragma once

#include "engine/base/Callback.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// Purchases that are told in plain terms, not by a pack. The game opens no store for them: the app reports how each one ends.
/// Nothing in the game begins one.
class PlainPurchases {
public:
    struct Purchase {
        std::string productId, amount, gross, currency, description;
    };

    /// Notes how many the player has chosen of what he is buying.
    void setPayNumber(int productId, int count);
    /// Ends the purchase: the player has closed the view in which he was to choose how many.
    void resetPayStateIOS();

    // Nothing in the game calls these.
    void pay(Purchase purchase, engine::Callback* done, bool chooseCount);
    /// Buys gold in plain terms. `done` hears how the purchase has ended, as the app's number.
    void payForGold(int gold, const std::string& gross, const std::string& currency, engine::Callback* done);
    int getPayNumber() const { return m_payNumber; }

protected:
    /// Tells whoever has begun the purchase under way how it has ended, if it was for gold in plain terms.
    void payForGoldFinished(int resultType);
    /// Forgets the purchase under way, because the player has given it up or begins another. Whoever began it hears nothing.
    void forgetPurchase();

private:
    Purchase m_purchase;
    int m_payNumber = 1;
    CCSafeObject<engine::Callback> m_payDoneCallback;
};
