/*
 * Forwards what a player does to the channel's ad-tracking plug-in, calling its functions by name.
 * Registration, login and payment go out unasked, while level-ups, begun payments and new roles
 * are sent only if the plug-in says it knows them.
 */
#include "game/channel/AdTracking.h"

#include "engine/base/Log.h"
#include "game/channel/ChannelSdk.h"

using ChannelSdk::adTracking;

bool AdTracking::isFunctionSupported(std::string_view name) const {
    bool isSupported = adTracking().isFunctionSupported(name);
    engine::logDebug("isFunctionSupported {:d}", isSupported);
    return isSupported;
}

void AdTracking::onRegister(std::string_view userId) { adTracking().call("onRegister", userId); }

void AdTracking::onLogin(const Report& report) { adTracking().call("onLogin", report); }

void AdTracking::onPay(const Report& report) { adTracking().call("onPay", report); }

void AdTracking::onCreateRole() {
    trackIfSupported("onCreateRole", {{"User_Id", "userid"}, {"Role_Id", "roleid"}, {"Role_Name", "rolename"}});
}

void AdTracking::trackEvent() {
    adTracking().call("trackEvent", "TEST", Report{{"User_Id", "userid"}});
    for (auto* event : {"event_1", "event_2", "onCustEvent1", "onCustEvent2"}) adTracking().call("trackEvent", event);
}

// The event's name is looked up as a function, but what is called is "trackEvent" with that name
// in front: trackEvent("onLevelUp", report).
void AdTracking::trackIfSupported(std::string_view event, const Report& report) {
    if (isFunctionSupported(event)) adTracking().call("trackEvent", event, report);
}
