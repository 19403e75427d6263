#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <vector>

/// How far a quest or an achievement is.
namespace QuestState {
enum : int { Open = 0, Finished = 1, Claimed = 2 };
}

namespace QuestType {
enum : int {
    Main = 1,
    Side = 2,
    Uncounted = 3,  // does not fill the stage chest
    CrossKingdom = 4,
    FirstRoad = 5,  // the two roads of seven days
    SecondRoad = 6,
    Campaign = 7,
};
}

namespace QuestId {
inline constexpr auto First = "2100101";
inline constexpr auto Rating = "2900101", Like = "2900102", GoldStore = "2900103";  // done outside the kingdom
}  // namespace QuestId

/// A quest: what it asks for and how far the player is.
class QuestInfo : public engine::Object {
public:
    static constexpr int buildingLevel = 1;  // the `type1` of a quest to build or upgrade
    static constexpr int endOfRoad = 8;      // the `dayType` of the chest that follows a road's seven days

    /// Fills what the data table says of the quest.
    void parse(const engine::Dictionary* item);
    /// Fills how far the player is.
    void parseServerDic(const engine::Dictionary* data);

    bool isFinished() const { return state == QuestState::Finished; }
    bool asksForBuilding() const { return type1 == buildingLevel; }

    // Nothing in the game calls these.
    /// From 0 to 1.
    float progress() const { return num >= para2 ? 1 : num <= 0 ? 0 : float(num) / float(para2); }

    std::string id;
    int state = QuestState::Open;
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
    int order = 0;                 // "Order"
    int order1 = 0, order2 = 0;
    int64_t num = 0;
    int64_t para2 = 999999;  // the number to reach: out of reach where the table names none
    int currPhase = 0, maxPhase = 0;
    int go = 0, gotype = 0;
    std::string goTaskGuide;
    int profile = 0;
    double day = 0;
    int sdType = -1, dayType = -1;
    int typeCount = 0;            // how many quests there are of its type
    bool finishShown = false;     // the player has been told that it is finished
    bool isBeingClaimed = false;  // the server has not answered yet
};
