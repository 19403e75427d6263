#pragma once

#include "game/base/ProcessObject.h"
#include "game/purchase/PlainPurchases.h"
#include "game/ui/popups/Whereabouts.h"

#include <string>

class CommandBase;
class GoldExchangeItem;
class NetResult;
struct CachedOrder;

/// Buys gold with money. The app's store takes the payment and hands back a receipt, the server verifies that, and
/// `payParseData` delivers what the server grants. `News::packBought` is posted for a pack that has come, `News::paymentFailed`
/// when the store is out of order.
class PayController : public ProcessObject<PayController>, public PlainPurchases {
public:
    using String = const std::string&;
    enum PayState : int { Idle = 0, Started = 1, StoreHasAnswered = 2 };

    // Starting a purchase
    /// Wakes the store's Java part.
    void initGoogle();
    void callPayment(const GoldExchangeItem* pack);
    void callPaymentToFriend(const GoldExchangeItem* pack, String toUid);
    /// Buys a pack through the web portal, by one of the ways to pay there.
    void payTelvo(String itemId, String dollar, String goldDollar, String uid, String channel);
    /// Closes the web page on which the player has paid.
    void removeWebView();
    /// Leaves for Google's store.
    void payGoogle(String productId);
    void payAndroidToUid(String itemId, String dollar, String goldDollar, String uid, String toUid);
    /// Whether the player has paid for a pack since he logged in, and the server has not said yet what becomes of that. Until
    /// then he can't buy it again. For a gift the pack is named as in `CachedOrder`.
    bool isUnconfirmed(String pack) const;
    /// Ends a purchase for which the store has told that nothing was paid. As long as the player is in the store, that may be a
    /// late word about an earlier visit, and he may still pay.
    void endWithoutPayment();
    /// Hears from the app how the purchase under way has ended, whichever that is. A receipt comes separately.
    void onPayCallback(int type, String message);
    /// Lets a player who is back from a store, which may never answer, begin another purchase. A late answer still counts.
    void comeBack();
    /// Remembers the pack, for the stores whose receipts don't name it.
    void setItemId(String packId);
    /// Sets whether a one-time offer counts as bought, which nobody can buy then. Other packs have no such flag.
    void setGoldExchangeSaleBoughtFlag(String packId, bool bought);

    /// A pack's price as the player's store names it.
    std::string getDollarText(String dollar, String packId) const;
    /// Tells the player that a purchase has failed: he may not be logged in to his store.
    void showErrorDialog() const;

    /// Begins a purchase. False while another is under way: what the app reports of a purchase doesn't say which one it means.
    bool beginPayment();
    void setPayState(PayState state) { m_payState = state; }
    /// Where the player was when he left for a store.
    const Whereabouts& placeOfPurchase() const { return m_placeOfPurchase; }

    // The stores' receipts
    /// Takes a receipt of Google's store.
    void callPaymentCheck(String orderId, String purchaseTime, String productId, String purchaseData, String signature);
    void callPaymentTstoreSendGoods(String txid, String receipt, String packId);
    void callPaymentNstoreSendGoods(String paymentSeq, String nonce, String packId);
    void callPaymentAmazonSendGoods(String productType, String purchaseTime, String sku, String amazonUserId, String orderId,
                                    String packId);
    void callPaymentCafebazaarSendGoods(String orderId, String purchaseToken, String sku, String packId);
    void callPaymentTencentSendGoods(String orderId, String openId, String packId);

    // What was paid for but never confirmed, see `OrderCache`
    /// Sends the next such order again. When none is left, the store is asked for its own.
    void checkPurchaseInfoList();
    /// Sends all such orders again but those that were passed over: the server may never have heard of them.
    void checkLostOrders();
    /// Has Google Play look for such orders of its own.
    void checkPurchaseAgain();
    /// Closes an order that the server has settled, and gives the next its turn.
    void addToPurchaseIdList(String orderId);
    /// Passes over an order that the server won't settle during this log-in. Those behind it don't wait for that.
    void passOver(String orderId);
    /// Takes the answer to a check that was given up.
    void takeLateAnswer(engine::Dictionary* reply);

    // Nothing in the game calls these.
    void payAndroid(String itemId, String dollar, String goldDollar, String uid);
    PayState getPayState() const { return m_payState; }
    /// Who gets what is being bought; empty for the player himself.
    String getDonateUID() const { return m_donateUID; }
    void callPaymentIOSSendGoods(String orderId, String signedData, String productId, String packId);
    void onPayCancel() { m_payState = Idle; }

private:
    /// Opens a store, and says whether it has opened. The time that the player spends there is no pause of the game.
    bool leaveFor(const std::function<bool()>& openStore);
    void beginVisit(String packId, String receiver = {});
    /// Notes that nothing was paid at the latest visit to a store. A store may say so twice, or when somebody else plays: that
    /// ends no earlier visit.
    void endVisit();
    void payAtChannelStore(String itemId, String dollar, const std::function<bool()>& openStore);
    /// Has `buy` buy a pack, unless the player has just paid for it. If he may have done so at an earlier log-in he is asked.
    void buyOnce(const GoldExchangeItem& pack, String receiver, std::function<void(const GoldExchangeItem&)> buy);
    void buyForOneself(const GoldExchangeItem& pack);
    void buyForFriend(const GoldExchangeItem& pack, String toUid);
    /// Whether the server has not settled an order for the pack, whenever that was, and the player has not agreed to pay again.
    bool hasOrder(String pack) const;
    void tellAndCheckAgain(String pack);

    /// Keeps what a store says was paid, and has the server verify it. Somebody else's order waits until he plays.
    void takeReceipt(CachedOrder order);
    /// Has the server verify a kept order. False for one that can't be sent: of an unknown store, or a gift for nobody.
    bool verifyCached(const CachedOrder& order);
    /// What has the server verify an order, or null.
    CommandBase* checkOf(const CachedOrder& order);
    /// How the orders of a store are verified.
    struct Verification;
    /// Null for a store that the game does not know.
    static const Verification* verificationAt(std::string_view store);
    void onCallPaymentCheckCallback(NetResult* result);  // for Google's store
    /// Ends a purchase at the App Store, which the server has judged.
    void onCallPaymentServerCallback(NetResult* result);
    void onCallPaymentAndroidCallback(NetResult* result);  // for all other stores
    /// Asks the store for earlier purchases.
    void checkHistoryPurchase();

    PayState m_payState = Idle;
    int64_t m_startedAt = 0;  // by the device's clock
    Whereabouts m_placeOfPurchase;
    std::string m_customer;       // the uid of who has gone to a store last, until that says that he has paid nothing
    bool m_endsOnReturn = false;  // the store has said that nothing was paid, but the player is still there
    std::string m_itemId;
    std::string m_donateUID;
};

inline PayController& payments() { return *PayController::getInstance(); }
