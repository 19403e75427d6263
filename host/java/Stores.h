#pragma once

#include "host/java/Class.h"
#include "host/server/store/Orders.h"

class PracticeServer;

/// The app's stores, which take no money. Like real ones they answer when the call that asked has returned, and report an order
/// again until the game has closed it, unless the game must keep that store's orders itself.
class Stores {
public:
    enum class Outcome { Succeeds, IsCancelled, Fails, Hangs };

    /// `channel` is where the app was published.
    explicit Stores(PracticeServer& server, std::string channel = {});

    std::string channel;  // "tstore", "amazon", "cafebazaar" and "tencent" have their own stores; the others use the N-store
    Outcome outcome = Outcome::Succeeds;
    std::vector<Order> openOrders;  // paid, and not closed by the game
    bool isWebPageOpen = false;

private:
    using Report = void (Stores::*)(const Order&);

    void defineGooglePlay();
    void defineChannelStore();
    void later(std::function<void()> work);
    void sell(const std::string& packId, const std::string& receiver, Report report);
    void close(const std::string& orderId);
    void reportAgain(Report report);

    void reportToGoogle(const Order& order);
    void reportToChannel(const Order& order);
    void reportToServer(const Order& order);
    std::string priceOf(const std::string& packId) const;

    PracticeServer& m_server;
    int m_ordersTaken = 0;
    std::shared_ptr<bool> m_life = std::make_shared<bool>();  // what comes later ends with it
    java::Class m_googlePlay{"com/example/android/trivialdrivesample/pay/GooglePayUtil"};
    java::Class m_payment{"org/jor/Qo/Payment"};
    java::Class m_platform{"org/vantor/ext/CppCallJava"};
    java::Class m_activity{"org/jor/Qo/Qo"};
};
