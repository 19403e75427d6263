#include "game/channel/Analytics.h"

#include "game/base/NotBuilt.h"

Analytics* Analytics::getInstance() {
    static Analytics analytics;
    return &analytics;
}

void Analytics::startSession() { notBuilt("begin a session of the statistics"); }
void Analytics::stopSession() { notBuilt("end a session of the statistics"); }
void Analytics::setAccount() { notBuilt("tell the statistics who plays"); }
void Analytics::onPurchase(const std::string&, const std::string&, int64_t, const std::string&) {
    notBuilt("tell the statistics what gold is spent on");
}
void Analytics::onChargeSuccess(std::string_view) { notBuilt("tell the statistics of a purchase"); }
void Analytics::onChargeFail(std::string_view, std::string_view) { notBuilt("tell the statistics of a purchase that failed"); }
