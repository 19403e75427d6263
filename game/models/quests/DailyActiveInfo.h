#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// A task of the day.
class DailyActiveItemInfo {
public:
    void initData(const engine::Dictionary* item);
    void initData(const std::string& id);
    void updateData(const engine::Dictionary* data, bool notify);
    /// The share of today's times that is done, from 0 to 1.
    float progress() const { return totalTimes > 0 ? std::clamp(float(times) / float(totalTimes), 0.f, 1.f) : times > 0; }

    std::string id;
    std::string name;
    std::string pic;
    std::string icon = "Ranking_icon.png";
    std::string target;
    std::string desc;
    std::string goTaskGuide;
    int totalNum = 0;    // how much has to be done each time
    int totalTimes = 0;  // how often it counts today
    int times = 0;       // how often it is done
    int num = 0;         // how much is done for the next time
    int point = 0;       // what each time earns
    int accept1 = 0;     // castle level that opens the task
    int gotype = 0;
    int go = 0;
    int hasCom = 0;  // 1 when done
    int desc2 = 0;
    bool show = false;
    bool newlyCompleted = false;  // by a push, and the screen has not shown it yet
    bool isLocked = false;        // the castle is too small
    bool isNewUnlock = false;     // the castle's last level has opened the task
};

/// A chest that the points of the day open.
class DailyActiveBoxInfo {
public:
    enum State : int { Closed = 0, Ready = 1, Opened = 2 };

    void initData(const engine::Dictionary* data);
    void initData(const std::string& id);

    // Nothing in the game calls these.
    void updateData(const engine::Dictionary* data) { initData(data); }

    int state = Closed;
    int point = 0;
    CCSafeObject<engine::Array> info = engine::Array::create();  // its rewards
};
