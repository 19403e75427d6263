#pragma once

#include "game/base/ProcessObject.h"

#include <string_view>

struct PluginResult;

/// Lets the channel send notices to the device: to one player by his alias, or to all who have a tag.
class Push : public ProcessObject<Push> {
public:
    void startPush();
    void setAlias(std::string_view alias);
    void setTags(std::string_view tag);

    // Nothing in the game calls these.
    void closePush();
    void delAlias(std::string_view alias);
    void delTags(std::string_view tag);

private:
    static void onActionResult(const PluginResult& result);
};
