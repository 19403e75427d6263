#include "host/java/Stores.h"

#include "engine/system/Tasks.h"
#include "game/purchase/PaymentExports.h"
#include "host/java/Machine.h"
#include "host/server/PracticeServer.h"
#include "host/server/store/GoldPacks.h"

using java::callNative;
using String = std::string;

namespace {

/// The signature of a method that takes so many texts, then `more`, and has no result.
std::string taking(int texts, std::string_view more = {}) {
    std::string signature = "(";
    while (texts-- > 0) signature += "Ljava/lang/String;";
    return fmt::format("{}{})V", signature, more);
}

std::string now() { return std::to_string(ServerTime::now()); }

std::string productOf(const Order& order) { return "org.jor.tavrel." + order.packId; }

}  // namespace

Stores::Stores(PracticeServer& server, std::string channel) : channel(std::move(channel)), m_server(server) {
    defineGooglePlay();
    defineChannelStore();
}

void Stores::defineGooglePlay() {
    m_payment.method("callPayInit", "()V", [this] {
        later([this] {
            std::string prices;
            for (auto& pack : recordsIn(*goldPacks(m_server)))
                prices += pack->text("product_id") + ":" + priceOf(pack->text("id")) + ";";
            callNative(Java_com_brask_of_PayGoogle_nativeCallPayInfo, prices);
        });
    });
    m_payment.method("callBuyGold", taking(3),
                     [this](String, String pack, String receiver) { sell(pack, receiver, &Stores::reportToGoogle); });
    m_googlePlay.method("doGooglePay", taking(2), [this](String pack, String) { sell(pack, "", &Stores::reportToGoogle); });
    m_googlePlay.method("getPriceforPay", "(Ljava/lang/String;)Ljava/lang/String;",
                        [this](String pack) { return priceOf(pack); });
    m_googlePlay.method("onConsumeCallback", taking(2, "I"), [this](String order, String, int) { close(order); });
    m_googlePlay.method("checkPurchaseAgain", taking(1), [this](String) {
        reportAgain(&Stores::reportToGoogle);
        later([] { callNative(Java_org_vantor_ext_Native_nativeEnableQueryHistoryPurchase); });
    });
}

void Stores::defineChannelStore() {
    m_platform.method("getPublishChannel", "()Ljava/lang/String;", [this] { return channel; });
    m_platform.method("payClicked", taking(4),
                      [this](String pack, String, String, String) { sell(pack, "", &Stores::reportToChannel); });
    m_platform.method("payClickedToUser", taking(5), [this](String pack, String, String, String, String receiver) {
        sell(pack, receiver, &Stores::reportToChannel);
    });
    m_platform.method("onConsumeCallback", taking(1, "I"), [this](String order, int) { close(order); });
    m_platform.method("queryHistoryPurchase", "()V", [this] { reportAgain(&Stores::reportToChannel); });

    m_platform.method("payClicked", taking(5), [this](String pack, String, String, String, String) {
        isWebPageOpen = true;
        sell(pack, "", &Stores::reportToServer);
    });
    m_activity.method("getInstance", "()Lorg/jor/Qo/Qo;", [] { return std::make_shared<java::Object>("org/jor/Qo/Qo"); });
    m_activity.method("removeWebView", "()V", [this](java::Object&) { isWebPageOpen = false; });
}

void Stores::later(std::function<void()> work) {
    engine::runOnMainThread([life = std::weak_ptr(m_life), work = std::move(work)] {
        if (!life.expired()) work();
    });
}

void Stores::sell(const std::string& packId, const std::string& receiver, Report report) {
    if (outcome == Outcome::Hangs) return;
    bool isGoogle = report == &Stores::reportToGoogle;
    if (outcome == Outcome::Succeeds) {
        Order order{fmt::format("{}{}-{}", isGoogle ? "G" : "C", now(), ++m_ordersTaken), packId, receiver};
        if (isGoogle || channel == "cafebazaar" || channel == "tencent") openOrders.push_back(order);
        return later([=, this] { (this->*report)(order); });
    }
    int failure = outcome == Outcome::Fails ? -1 : 1;
    if (isGoogle) later([=] { callNative(Java_org_jor_Qo_Payment_nativeCallPayFailed, failure, "nothing was paid"); });
    else later([] { callNative(Java_org_vantor_ext_Native_nativeAndroidPaymentFail); });
}

void Stores::close(const std::string& orderId) {
    std::erase_if(openOrders, [&](auto& order) { return order.id() == orderId; });
}

void Stores::reportAgain(Report report) {
    later([=, this] {
        for (auto& order : std::vector(openOrders))
            if (order.number.starts_with('G') == (report == &Stores::reportToGoogle)) (this->*report)(order);
    });
}

void Stores::reportToGoogle(const Order& order) {
    callNative(Java_com_example_android_trivialdrivesample_pay_GooglePayUtil_nativeGetGooglePayInfo, order.id(), now(),
               productOf(order), "org.jor.tavrel", order.receipt(), false);
}

void Stores::reportToChannel(const Order& order) {
    auto id = order.id(), receipt = order.receipt();
    auto pack = order.receiver.empty() ? order.packId : order.packId + "_" + order.receiver;
    if (channel == "tstore") callNative(Java_org_vantor_ext_Native_nativeTstorePaymentSuccess, id, receipt, pack);
    else if (channel == "tencent") callNative(Java_org_vantor_ext_Native_nativeTencentPaymentSuccess, id, receipt, pack);
    else if (channel == "cafebazaar")
        callNative(Java_org_vantor_ext_Native_nativeCafebazaarPaymentSuccess, id, receipt, productOf(order), pack);
    else if (channel == "amazon")
        callNative(Java_org_vantor_ext_Native_nativeAmazonPaymentSuccess, "CONSUMABLE", now(), productOf(order), receipt, id,
                   pack);
    else callNative(Java_org_vantor_ext_Native_nativeNstorePaymentSuccess, id, receipt, pack);
}

/// The web portal tells the server, not the game.
void Stores::reportToServer(const Order& order) {
    close(order.id());
    auto* verdict = deliverOrder(m_server, order);
    if (!verdict) return;
    verdict->set("buy_gold_pack", 1);
    m_server.push("push.pay", verdict);
}

std::string Stores::priceOf(const std::string& packId) const {
    auto* pack = goldPack(m_server, packId);
    return pack ? "$" + pack->text("dollar") : "";
}
