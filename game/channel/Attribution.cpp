/*
 * Hands the start, events, revenue, pauses and resumes to one Java class by method name, without
 * looking at what the calls return; the start adds the fixed word "production".
 */
#include "game/channel/Attribution.h"

#include "game/base/java/JavaCall.h"

namespace Attribution {

namespace {
constexpr auto service = "org/vantor/sdk/Attribution";
}

void start(std::string_view appToken) { callJava(service, "start", appToken, "production"); }

void track(std::string_view event) { callJava(service, "trackEvent", event); }

void trackRevenue(std::string_view event, double amount, std::string_view currency) {
    callJava(service, "trackRevenue", event, amount, currency);
}

void onPause() { callJava(service, "onPause"); }

void onResume() { callJava(service, "onResume"); }

}  // namespace Attribution
