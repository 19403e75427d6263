#include "host/java/Stores.h"

#include "game/purchase/PaymentExports.h"
#include "host/java/Machine.h"
#include "host/server/PracticeServer.h"
#include "host/server/store/GoldPacks.h"

using java::callNative;
using String = std::string;

namespace {

/// What a store tells the game when somebody has paid.
struct Payment {
    std::string id, receipt, sku, pack, time;
};

/// How the store of a channel behaves.
struct ChannelStore {
    std::string_view channel;
    bool keepsOrders;  // open until the game closes them, and reports them again
    void (*report)(const Payment& paid);
};

/// The last one stands for all other channels.
constexpr ChannelStore channelStores[] = {
    {"tstore", false,
     [](const Payment& paid) {
         callNative(Java_org_vantor_ext_Native_nativeTstorePaymentSuccess, paid.id, paid.receipt, paid.pack);
     }},
    {"tencent", true,
     [](const Payment& paid) {
         callNative(Java_org_vantor_ext_Native_nativeTencentPaymentSuccess, paid.id, paid.receipt, paid.pack);
     }},
    {"cafebazaar", true,
     [](const Payment& paid) {
         callNative(Java_org_vantor_ext_Native_nativeCafebazaarPaymentSuccess, paid.id, paid.receipt, paid.sku, paid.pack);
     }},
    {"amazon", false,
     [](const Payment& paid) {
         callNative(Java_org_vantor_ext_Native_nativeAmazonPaymentSuccess, "CONSUMABLE", paid.time, paid.sku, paid.receipt,
                    paid.id, paid.pack);
     }},
    {"", false,
     [](const Payment& paid) {
         callNative(Java_org_vantor_ext_Native_nativeNstorePaymentSuccess, paid.id, paid.receipt, paid.pack);
     }},
};

const ChannelStore& storeOf(std::string_view channel) {
    auto* last = std::end(channelStores) - 1;
    return *std::find_if(channelStores, last, [=](auto& store) { return store.channel == channel; });
}

/// The lord who plays, whom the game tells when it is asked.
std::string lordAtPlay() { return callNative(Java_org_jor_Qo_Pay_nativeGetUserUid); }

}  // namespace

Stores::Stores(PracticeServer& server, std::string channel) : channel(std::move(channel)), m_server(server) {
    defineGooglePlay();
    defineChannelStore();
}

void Stores::defineGooglePlay() {
    m_payment.method("callPayInit", [this] {
        m_later.add([this] {
            std::string prices;
            for (auto& pack : recordsIn(*goldPacks(m_server)))
                prices += pack->text("product_id") + ":" + priceOf(pack->text("id")) + ";";
            callNative(Java_com_brask_of_PayGoogle_nativeCallPayInfo, prices);
        });
    });
    m_payment.method("callBuyGold",
                     [this](String, String pack, String receiver) { sell(Shop::Google, pack, lordAtPlay(), receiver); });
    m_googlePlay.method("doGooglePay", [this](String pack, String buyer) { sell(Shop::Google, pack, buyer); });
    m_googlePlay.method("getPriceforPay", [this](String pack) { return priceOf(pack); });
    m_googlePlay.method("onConsumeCallback", [this](String order, String, int) { close(order); });
    m_googlePlay.method("checkPurchaseAgain", [this](String player) {
        reportAgain(Shop::Google, player);
        m_later.add([] { callNative(Java_org_vantor_ext_Native_nativeEnableQueryHistoryPurchase); });
    });
}

void Stores::defineChannelStore() {
    m_platform.method("getPublishChannel", [this] { return channel; });
    m_platform.method("payClicked", [this](String pack, String, String, String buyer) { sell(Shop::Channel, pack, buyer); });
    m_platform.method("payClickedToUser", [this](String pack, String, String, String buyer, String receiver) {
        sell(Shop::Channel, pack, buyer, receiver);
    });
    m_platform.method("onConsumeCallback", [this](String order, int) { close(order); });
    m_platform.method("queryHistoryPurchase", [this] { reportAgain(Shop::Channel, lordAtPlay()); });

    // With one text more it means the web portal.
    m_platform.method("payClicked", [this](String pack, String, String, String buyer, String) {
        isWebPageOpen = true;
        sell(Shop::Web, pack, buyer);
    });
    m_activity.method("getInstance", "()Lorg/jor/Qo/Qo;", [] { return std::make_shared<java::Object>("org/jor/Qo/Qo"); });
    m_activity.method("removeWebView", [this](java::Object&) { isWebPageOpen = false; });
}

void Stores::sell(Shop shop, const std::string& packId, const std::string& buyer, const std::string& receiver) {
    if (outcome == Outcome::Hangs) return;
    if (outcome == Outcome::IsCancelled || outcome == Outcome::Fails) return tellOfFailure(shop);
    Order order{fmt::format("{}{}-{}", shop == Shop::Google ? "G" : "C", now(), ++m_ordersTaken), packId, receiver};
    Sale sale{shop, order, buyer, productOf(packId), now()};
    sold.push_back(sale);
    if (outcome == Outcome::TakesLong) return slowSales.push_back(sale);
    confirm(sale);
}

void Stores::confirm(const Sale& sale) {
    if (sale.shop == Shop::Google || storeOf(channel).keepsOrders) openOrders.push_back(sale);
    m_later.add([=, this] { report(sale); });
}

void Stores::confirmSlowSales() {
    for (auto& sale : std::exchange(slowSales, {})) confirm(sale);
}

void Stores::tellOfFailure(Shop shop) {
    constexpr int outOfOrder = -1, cancelled = 1;
    int failure = outcome == Outcome::Fails ? outOfOrder : cancelled;
    if (shop == Shop::Google)
        m_later.add([=] { callNative(Java_org_jor_Qo_Payment_nativeCallPayFailed, failure, "nothing was paid"); });
    else m_later.add([] { callNative(Java_org_vantor_ext_Native_nativeAndroidPaymentFail); });
}

std::string Stores::now() const { return std::to_string(ServerTime::now() - secondsBehind * ServerTime::second); }

void Stores::close(const std::string& orderId) {
    std::erase_if(openOrders, [&](auto& open) { return open.order.id() == orderId; });
}

void Stores::report(const Sale& sale) {
    switch (sale.shop) {
        case Shop::Google: return reportAsGoogle(sale);
        case Shop::Channel: return reportAsChannel(sale);
        case Shop::Web: return reportToServer(sale);
    }
}

void Stores::reportAgain(Shop shop, const std::string& player) {
    m_later.add([=, this] {
        for (auto& open : std::vector(openOrders))
            if (open.shop == shop && open.buyer == player) report(open);
    });
}

void Stores::reportAsGoogle(const Sale& sale) {
    callNative(Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeGetGooglePayInfo, sale.order.id(), sale.time,
               sale.product, "org.jor.tavrel", sale.order.receipt(), false);
}

void Stores::reportAsChannel(const Sale& sale) {
    auto& order = sale.order;
    auto pack = order.receiver.empty() ? order.packId : order.packId + "_" + order.receiver;
    if (naming != Naming::Pack) pack.clear();
    auto sku = naming == Naming::Nothing ? "sku" : sale.product;
    storeOf(channel).report({order.id(), order.receipt(), sku, pack, sale.time});
}

/// Reports a sale to the server, not to the game, as the web portal does.
void Stores::reportToServer(const Sale& sale) {
    close(sale.order.id());
    auto* verdict = deliverOrder(m_server, sale.order);
    if (!verdict) return;
    verdict->set("buy_gold_pack", 1);
    m_server.push("push.pay", verdict);
}

std::string Stores::productOf(const std::string& packId) const {
    auto* pack = goldPack(m_server, packId);
    return pack ? pack->text("product_id") : "";
}

std::string Stores::priceOf(const std::string& packId) const {
    auto* pack = goldPack(m_server, packId);
    return pack ? "$" + pack->text("dollar") : "";
}
