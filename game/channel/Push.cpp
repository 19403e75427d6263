/*
 * Passes requests by function name to the channel's push plug-in and logs the messages it reports.
 */
#include "game/channel/Push.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/channel/ChannelSdk.h"

using namespace engine;
using ChannelSdk::push;

void Push::startPush() {
    // Set before the start, so that a result reported while starting is heard.
    push().setListener(onActionResult);
    push().call("startPush");
}

void Push::closePush() { push().call("closePush"); }

void Push::setAlias(std::string_view alias) { push().call("setAlias", alias); }

void Push::delAlias(std::string_view alias) { push().call("delAlias", alias); }

// The plug-in is given tags as a list, even a single one.
void Push::setTags(std::string_view tag) { push().call("setTags", listOfOne(tag)); }

void Push::delTags(std::string_view tag) { push().call("delTags", listOfOne(tag)); }

void Push::onActionResult(const PluginResult& result) {
    constexpr int messageReceived = 0;
    logInfo("Push::onActionResult");
    if (result.code == messageReceived) logInfo("Push msg ={}", result.message);
}
