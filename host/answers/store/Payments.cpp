#include "host/server/PracticeServer.h"
#include "host/server/store/GoldPacks.h"
#include "host/server/store/Orders.h"

using namespace engine;

namespace {

enum Status : int { Delivered = 0, Forged = 1, NothingToDeliver = 2 };

/// Whether a store means this pack. Google Play knows it by the name of its product, the others by its id, which a gift's
/// receiver may follow.
bool isNameOf(const Dictionary& pack, const std::string& name, bool isAtGoogle) {
    return isAtGoogle ? name == pack.text("product_id") : name.substr(0, name.find('_')) == pack.text("id");
}

/// Whether a request has the order's receipt, and says nothing else of it than the store does.
bool proves(PracticeServer& server, const Dictionary& request, const std::string& receipt, const Order& order) {
    auto* pack = goldPack(server, order.packId);
    bool isItsPack = !request.has("itemId") || !pack || isNameOf(*pack, request.text("itemId"), request.has("packageName"));
    bool isItsReceiver = !request.has("toUID") || request.text("toUID") == order.receiver;
    return receipt == order.receipt() && isItsPack && isItsReceiver;
}

Dictionary* verify(PracticeServer& server, const Dictionary& request, const char* orderKey, const char* receiptKey) {
    auto id = request.text(orderKey);
    auto without = [&](int status) { return recordOf({{"status", status}, {"orderId", id}}); };
    auto order = Order::called(id);
    if (!order) return without(NothingToDeliver);
    if (!proves(server, request, request.text(receiptKey), *order)) return without(Forged);
    auto* verdict = deliverOrder(server, *order);
    return verdict ? verdict : without(NothingToDeliver);
}

/// Judges an order of Google's. The reply only lets the store close it: the game hears the verdict by a push.
void payAtGoogle(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* verdict = verify(server, request, "orderId", "purchaseToken");
    reply.params = copyOf(*verdict, {"status", "orderId"});
    reply.push("push.pay", verdict);
}

void payAtChannel(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto store = request.text("pf");
    reply.params = verify(server, request, "orderId",
                          store == "nstore"    ? "nonce"
                          : store == "tencent" ? "openid"
                                               : "purchaseToken");
}

void answerStore(PracticeServer& server, const char* command, const char* orderKey, const char* receiptKey) {
    server.on(command,
              [=, &server](auto& request, Reply& reply) { reply.params = verify(server, request, orderKey, receiptKey); });
}

const Answers answers([](PracticeServer& server) {
    server.on("pay", payAtGoogle);
    server.on("pay.android", payAtChannel);
    answerStore(server, "pay.ios", "orderId", "sSignedData");
    answerStore(server, "pay.tstore", "txid", "signdata");
    answerStore(server, "pay.amazon", "orderId", "amazonUserId");
    server.onTime(takeGoldGifts);
});

}  // namespace
