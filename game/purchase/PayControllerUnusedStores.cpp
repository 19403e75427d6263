// Nothing in the game calls these: a channel store's own payment for oneself, and the App Store's receipt.

#include "game/base/java/JavaCall.h"
#include "game/purchase/Billing.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/PayController.h"

void PayController::payAndroid(String itemId, String dollar, String goldDollar, String uid) {
    setItemId(itemId);
    m_donateUID.clear();
    payAtChannelStore(itemId, dollar,
                      [&] { return callJava(Billing::channelStore, "payClicked", itemId, dollar, goldDollar, uid); });
}

void PayController::callPaymentIOSSendGoods(String orderId, String signedData, String productId, String packId) {
    takeReceipt({CachingStore::AppStore, orderId, signedData, productId, packId});
}
