/*
 * Holds the state of the day's tasks and of the chests that their points open; both kinds can be
 * set up from a dictionary or from an id alone.
 */
#pragma once

#include "game/base/CCSafeObject.h"

#include "engine/base/Values.h"

#include <string>

/// A task of the day.
class DailyActiveItemInfo {
public:
    void initData(const engine::Dictionary* item);
    void initData(const std::string& id);
    void updateData(const engine::Dictionary* data, bool notify);

    std::string id;
    std::string name;
    std::string pic;
    std::string icon;
    std::string target;
    std::string desc;
    std::string goTaskGuide;
    int totalNum = 0;
    int totalTimes = 0;
    int times = 0;
    int num = 0;
    int point = 0;
    int accept1 = 0;
    int gotype = 0;
    int go = 0;
    int hasCom = 0;  // 1 when done
    int desc2 = 0;
    bool show = false;
    bool newlyCompleted = false;
};

/// A chest that the points of the day open.
class DailyActiveBoxInfo : public engine::Object {
public:
    void initData(const engine::Dictionary* data);
    void initData(const std::string& id);
    // A chest has no separate update: new data are read just as at the start.
    void updateData(const engine::Dictionary* data) { initData(data); }

    int point = 0;
    // Held by a safe pointer, so the object lives at least as long as the chest refers to it.
    CCSafeObject<engine::Object> info;
};
