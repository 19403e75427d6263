// How a channel that has a store of its own is paid.

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/channel/AdTracking.h"
#include "game/channel/Analytics.h"
#include "game/channel/PluginChannel.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/store/GoldPacks.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

constexpr auto stillPaying = Text::paymentStillRunning, cannotPay = Text::paymentNotPossible;
constexpr auto goldForChannels = "钻石", noneForChannels = "无";  // whatever the player's language
constexpr auto channelThatNeverWaits = "jinli";                   // for the end of one payment before the next

void say(std::string_view key) { CCCommonUtils::flyText(textFor(key)); }

// Only a missing key brings `otherwise`; a key that is there with an empty value gives back the
// empty text.
std::string valueOr(const PluginValues& values, const std::string& key, const std::string& otherwise) {
    auto found = values.find(key);
    return found != values.end() ? found->second : otherwise;
}

/// What statistics and advertisers both hear of a payment, and what only one of them does.
PluginValues paymentReport(const std::string& order, const std::string& amount, PluginValues more) {
    // `insert` leaves keys that `more` already holds, so a caller's own value would win over the
    // common one.
    more.insert({{"Order_Id", order}, {"Currency_Amount", amount}, {"Currency_Type", "CNY"}, {"Payment_Type", "paytype"}});
    return more;
}

PluginValues advertisersReport(const std::string& order, const std::string& amount) {
    return paymentReport(order, amount,
                         {{"User_Id", state().platformUID}, {"Payment_Time", CCCommonUtils::timeStampToDHM(unixTime())}});
}

/// The text that tells why nothing was paid; null for a result that is no failure.
const char* failureOf(int result) {
    switch (result) {
        case ChannelPayResult::Fail: return Text::purchaseNotConfirmed;
        case ChannelPayResult::Cancel: return Text::paymentCancelled;
        case ChannelPayResult::NetworkError:
        case ChannelPayResult::InfoIncomplete: return Text::paymentFailed;
        // Success, and also any code that the channel adds beyond those listed.
        default: return nullptr;
    }
}

}  // namespace

void PluginChannel::pay(const std::string& productId, const std::string& packId, const std::string& price,
                        const std::string& productName) {
    // `m_canPay` is false from `payMode` until a known result or `resetPayState`.
    if (!m_canPay && getCustomParam() != channelThatNeverWaits) return say(stillPaying);
    if (m_payPlugins.empty()) return say(cannotPay);
    if (player().uid.empty() || player().name.empty()) return;
    // The pack has to be known here, since its name becomes the description that the plug-in gets.
    auto* pack = GoldPacks::find(packId);
    if (!pack) return say(cannotPay);

    // Filled before `describePayment`, which reads it. `m_payInfo` outlives this call: `payMode`
    // sends it, and `onPayResult` falls back on it.
    m_payment = {productId, packId, price, productName};
    m_payInfo = describePayment(pack->name);
    // Has to precede `payMode`: it sets `m_canPay` to true and would otherwise undo the lock of
    // the payment just begun.
    resetPayState();
    // With several plug-ins the purchase waits in `m_payInfo`, and `m_canPay` stays true, until
    // `payMode` is called with the chosen one.
    if (m_payPlugins.size() == 1) payMode(m_payPlugins.begin()->first);
}

PluginValues PluginChannel::describePayment(const std::string& descriptionKey) const {
    // "EXT" carries the pack's id through the payment; `onPayResult` reads it back to know which
    // pack the result is about.
    return {{"Product_Id", m_payment.productId},
            {"Product_Name", m_payment.productName},
            {"Product_Price", m_payment.price},
            {"Product_Count", "1"},
            {"Product_Desc", textFor(descriptionKey)},
            {"Coin_Name", goldForChannels},
            {"Coin_Rate", "10"},
            {"Role_Id", player().uid},
            {"Role_Name", player().name},
            {"Role_Grade", std::to_string(player().level)},
            {"Role_Balance", std::to_string(player().gold)},
            {"Vip_Level", std::to_string(player().vipLevel)},
            {"Party_Name", player().isInAlliance() ? ownAlliance().name : noneForChannels},
            {"Server_Id", deviceStore().text("server_id")},
            {"Server_Name", player().serverName},
            {"EXT", m_payment.packId}};
}

void PluginChannel::payMode(const std::string& pluginId) {
    auto found = m_payPlugins.find(pluginId);
    if (found == m_payPlugins.end()) return;
    // Set only once the plug-in is found, so an unknown id blocks nothing. Set before the call,
    // because a plug-in that reports its result within the call would otherwise have its release
    // overwritten.
    m_canPay = false;
    found->second.call("payForProduct", m_payInfo);
    logInfo("orderId ={}", found->second.call("getOrderId"));
}

std::string PluginChannel::startToPay() {
    if (m_payPlugins.size() != 1) return {};
    auto order = m_payPlugins.begin()->second.call("getOrderId");
    // The order is returned whether or not it is reported. Without an order number or with an
    // incomplete payment there is nothing to report yet, and `m_payment` is kept for a later call.
    if (order.empty() || m_payment.productId.empty() || m_payment.packId.empty() || m_payment.price.empty()) return order;
    // Emptying `m_payment` makes the report happen once per purchase: a second call finds no
    // product id and just returns the order.
    auto payment = std::exchange(m_payment, {});
    Analytics::getInstance()->onChargeRequest(
        paymentReport(order, payment.price, {{"Product_Name", payment.productName}, {"Virtual_Currency_Amount", "100"}}));
    AdTracking::getInstance()->onStartToPay(advertisersReport(order, payment.price));
    return order;
}

void PluginChannel::resetPayState() {
    ChannelSdk::resetPayState();
    m_canPay = true;
}

void PluginChannel::onPayResult(const PluginResult& result) {
    logInfo("onPayResult, {}", result.code);
    // What the plug-in reports goes first, then what it was asked for, then an empty text. A
    // result without "EXT" thus still finds the pack through `m_payInfo`.
    auto toldOrAsked = [&](const std::string& key) { return valueOr(result.info, key, valueOr(m_payInfo, key, "")); };
    auto packId = toldOrAsked("EXT");
    if (result.code == ChannelPayResult::Success) {
        // Advertisers hear of the pack in place of an order.
        AdTracking::getInstance()->onPay(advertisersReport(packId, toldOrAsked("Product_Price")));
        m_canPay = true;
    } else if (auto* failure = failureOf(result.code)) {
        // A payment that didn't go through must not leave its pack marked as bought.
        payments().setGoldExchangeSaleBoughtFlag(packId, false);
        say(failure);
        m_canPay = true;
    }
}

void PluginChannel::requestProducts() {
    logInfo("payRequest");
    constexpr auto appStore = "92";
    // The products arrive later in `onRequestResult`, through the listener that `loadPlugins`
    // sets.
    if (m_payPlugins.contains(appStore)) m_payPlugins.at(appStore).call("requestProducts", "PD_10005");
    else logInfo("iap iphone isn't find!");
}

void PluginChannel::onRequestResult(const std::vector<PluginValues>& products) {
    logInfo("get all iap-iphone products info:{}", products.size());
    if (products.empty()) return;
    // Only the last product of the list counts, and a field that it lacks becomes empty. The rest
    // of `m_payInfo` stays, until the next `pay` replaces it all.
    m_payInfo["Product_Id"] = valueOr(products.back(), "productidentify", "");
    m_payInfo["Product_Price"] = valueOr(products.back(), "price", "");
}
