/*
 * Passes the user's name and two fixed reports to the channel's crash plug-in by function name.
 */
#include "game/channel/Crash.h"

#include "game/channel/ChannelSdk.h"

using ChannelSdk::crash;

void Crash::setUserIdentifier(std::string_view name) { crash().call("setUserIdentifier", name); }

void Crash::reportException() { crash().call("reportException", "message", "exception"); }

void Crash::leaveBreadcrumb() { crash().call("leaveBreadcrumb", "bread"); }
