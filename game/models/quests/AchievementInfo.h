#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// An achievement: what it asks for and how far the player is.
class AchievementInfo : public engine::Object {
public:
    void setXmlData(const engine::Dictionary* item);
    void setXmlData(const std::string& id);

    /// Applies an entry of the server's list.
    void updateData(const engine::Dictionary* data);
    /// Sets by the castle's level whether players see it, and says whether that has changed.
    bool refreshVisibleFlag();
    /// Its name, and its level as a Roman numeral.
    std::string title() const;

    // Nothing in the game calls these.
    void initData(const engine::Dictionary* item) { setXmlData(item); }
    void initData(const std::string& id) { setXmlData(id); }
    /// Applies progress; a visible achievement counts as reached.
    void updateNumData(const engine::Dictionary* data);

    std::string series;
    std::string id;
    int state = 0;      // 1 is reached
    double target = 1;  // "para1"
    double num = 0;
    int show = 0;  // castle level that shows it
    int level = 0;
    int seriesNum = 0;  // `series` as a number
    std::string medal;
    std::string name;
    std::string description;
    std::string iconMain;                                           // "icon_main"
    std::string iconSub;                                            // "icon_sub"
    CCSafeObject<engine::Array> rewards = engine::Array::create();  // "reward"
    bool visible = false;
    double start = 0;  // server time
    double end = 0;    // server time
};

/// A medal that achievements earn.
class MedalInfo {
public:
    static constexpr int earningLevel = 3;  // the level of its series of achievements that earns the medal

    void setXmlData(const engine::Dictionary* item);
    void setXmlData(const std::string& id);
    void initData(const engine::Dictionary* item) { setXmlData(item); }
    void initData(const std::string& id) { setXmlData(id); }

    int id = 0;
    std::string name;
    std::string iconMain;  // "icon_main"
    std::string iconBase;  // "icon_base"
    std::string achievement;
    int isGot = 0;
    int level = 0;
    int iconSub = 0;  // "icon_sub"
};
