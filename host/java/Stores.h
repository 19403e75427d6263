#pragma once

#include "engine/system/Tasks.h"
#include "host/java/Class.h"
#include "host/server/store/Orders.h"

class PracticeServer;

/// The app's stores, which take no money. Like real ones they answer when the call that asked has returned, and report an order
/// again until the game has closed it, unless the game must keep that store's orders itself.
class Stores {
public:
    enum class Outcome { Succeeds, IsCancelled, Fails, Hangs };
    enum class Shop { Google, Channel, Web };
    struct OpenOrder {
        Shop shop;
        Order order;
        std::string buyer;  // his uid: nobody else hears of it again
    };

    /// `channel` is where the app was published.
    explicit Stores(PracticeServer& server, std::string channel = {});

    std::string channel;  // "tstore", "amazon", "cafebazaar" and "tencent" have their own stores; the others use the N-store
    Outcome outcome = Outcome::Succeeds;
    std::vector<OpenOrder> openOrders;  // paid, and not closed by the game
    bool isWebPageOpen = false;

private:
    void defineGooglePlay();
    void defineChannelStore();
    void sell(Shop shop, const std::string& packId, const std::string& buyer, const std::string& receiver = {});
    void close(const std::string& orderId);
    void report(Shop shop, const Order& order);
    void reportAgain(Shop shop, const std::string& player);
    void tellOfFailure(Shop shop);

    void reportToGoogle(const Order& order);
    void reportToChannel(const Order& order);
    void reportToServer(const Order& order);
    std::string priceOf(const std::string& packId) const;

    PracticeServer& m_server;
    int m_ordersTaken = 0;
    engine::LaterWork m_later;
    java::Class m_googlePlay{"com/example/android/trivialdrivesample/pay/GooglePayUtil"};
    java::Class m_payment{"org/jor/Qo/Payment"};
    java::Class m_platform{"org/vantor/ext/CppCallJava"};
    java::Class m_activity{"org/jor/Qo/Qo"};
};
