#pragma once

#include "game/base/CCSafeObject.h"

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// A quest: what it asks for and how far the player is.
class QuestInfo : public engine::Object {
public:
    /// Fills what the data table says of the quest.
    void parse(const engine::Dictionary* item);
    /// Fills how far the player is.
    void parseServerDic(const engine::Dictionary* data);

    std::string id;
    int state = 0;  // 1 is done, its reward not taken
    CCSafeObject<engine::Array> rewards;  // "reward", experience first
    std::string nameText;
    std::string name;  // text key
    std::string targetText;
    std::string guide;
    std::string icon1, icon2;
    std::string rewardshow;
    std::string arm;
    std::string name1;
    int type = 0, type1 = 0, type2 = 0;
    int idGroup = 0, idIndex = 0;  // the id's third and fourth digits from the end, and its last two
    int order = 0;  // "Order"
    int order1 = 0, order2 = 0;
    int64_t num = 0;
    int64_t para2 = 999999;  // the number to reach
    int currPhase = 0, maxPhase = 0;
    int go = 0, gotype = 0;
    std::string goTaskGuide;
    int profile = 0;
    double day = 0;
    int sdType = -1, dayType = -1;
};

/// A scene of the tutorial's story: who stands where and what they say.
class PlotInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* item);

    std::string id;
    int order = 0;
    int cover = 0;
    std::vector<std::string> seats;     // "seat"
    std::vector<std::string> figures;   // "figure"
    std::vector<std::string> contents;  // "content"
    std::vector<std::string> names;     // "name"
};

/// A step of the tutorial: on which screen, where the arrow points and what may be touched.
struct GuideInfo {
    void parse(const engine::Dictionary* item);

    std::string id;
    std::string interface;
    int order = 0;
    int plot = 0;
    int arrow = 0;
    std::string area;
    int operate = 0;
    int hide = 0;
    std::string fly;
    std::string display;
    std::string bling;
    bool enforce = false;
    std::string mark;
    std::string decide;
    std::string step;
    std::string transition;
    std::string open;
};
