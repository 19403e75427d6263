#include "game/channel/PluginChannel.h"

#include "game/base/NotBuilt.h"

PluginChannel* PluginChannel::getInstance() {
    static PluginChannel channel;
    return &channel;
}

void PluginChannel::loadPlugins() { notBuilt("start the channel's plug-ins"); }
std::string PluginChannel::startToPay() { return notBuilt("go on with a payment"); }
void PluginChannel::Exit() { notBuilt("ask the channel to end the game"); }
void PluginChannel::resetPayState() { notBuilt("end the channel's purchase"); }
