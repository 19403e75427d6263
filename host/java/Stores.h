#pragma once

#include "engine/system/Tasks.h"
#include "host/java/Class.h"
#include "host/server/store/Orders.h"

class PracticeServer;

/// The app's stores, which take no money. Like real ones they answer when the call that asked has returned, and report an order
/// again until the game has closed it, unless the game must keep that store's orders itself.
class Stores {
public:
    enum class Outcome { Succeeds, IsCancelled, Fails, Hangs, TakesLong };
    enum class Shop { Google, Channel, Web };
    /// What the receipts of the channels' stores name: the pack and its product, the product alone, or neither.
    enum class Naming { Pack, Product, Nothing };
    struct Sale {
        Shop shop;
        Order order;
        std::string buyer;  // the uid of the lord who has paid: only he hears of the sale again
        std::string product, time;
    };

    /// `channel` is where the app was published.
    explicit Stores(PracticeServer& server, std::string channel = {});

    std::string channel;  // "tstore", "amazon", "cafebazaar" and "tencent" have their own stores; the others use the N-store
    Outcome outcome = Outcome::Succeeds;
    Naming naming = Naming::Pack;
    std::vector<Sale> sold;
    std::vector<Sale> openOrders;  // paid, and not closed by the game
    std::vector<Sale> slowSales;   // paid, but the game doesn't hear of it yet
    bool isWebPageOpen = false;
    int secondsBehind = 0;  // of the stores' clock, behind the server's

    void confirmSlowSales();

private:
    void defineGooglePlay();
    void defineChannelStore();
    void sell(Shop shop, const std::string& packId, const std::string& buyer, const std::string& receiver = {});
    std::string now() const;
    void close(const std::string& orderId);
    void confirm(const Sale& sale);
    void report(const Sale& sale);
    void reportAgain(Shop shop, const std::string& player);
    void tellOfFailure(Shop shop);

    void reportAsGoogle(const Sale& sale);
    void reportAsChannel(const Sale& sale);
    void reportToServer(const Sale& sale);
    std::string productOf(const std::string& packId) const;
    std::string priceOf(const std::string& packId) const;

    PracticeServer& m_server;
    int m_ordersTaken = 0;
    engine::LaterWork m_later;
    java::Class m_googlePlay{"com/example/android/trivialdrivesample/pay/GooglePayUtil"};
    java::Class m_payment{"org/jor/Qo/Payment"};
    java::Class m_platform{"org/vantor/ext/CppCallJava"};
    java::Class m_activity{"org/jor/Qo/Qo"};
};
