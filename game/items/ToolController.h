#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/ToolInfo.h"

#include "engine/base/Callback.h"
#include "engine/base/Geometry.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// The pictures of a look for the city, with what they are checked by after their download. Either pair may be empty.
struct ToolCustomSkin {
    std::string mainChecksum, mainArt;
    std::string addedChecksum, addedArt;
};

/// Keeper of the items: every kind that the game knows, how many the player has of each, what chests hold, and what happens when
/// an item is used.
///
/// Changes are told by engine events: "msg.tool.change" when a count has changed, "msg_refreash_tool_data" when an item was used.
class ToolController : public engine::Object {
public:
    using Ids = std::vector<int>;

    static ToolController* getInstance();
    ToolController();

    /// The record of an item, made empty when the id is new.
    ToolInfo& getToolInfoById(int id) { return m_toolInfos[id]; }
    /// Null when the catalogue has no such item.
    ToolInfo* findTool(int id);

    // What the server says of the player's items
    void initToolData(const engine::Dictionary* data);
    void initToolReward(const engine::Dictionary* data);
    /// Sets how many the player has. An empty uuid changes nothing.
    void addTool(int itemId, int count, const std::string& uuid = {});
    void pushAddTool(const engine::Dictionary* item);
    void pushDelTool(const engine::Dictionary* item);

    /// What a chest holds; null for what is no chest.
    const std::vector<ToolRewardInfo>* findToolRewards(int itemId) const;

    // The items that the bag marks as new
    void addToNewGoodsList(int itemId);
    void removeFromNewGoodsList(int itemId);

    /// Whether an item needs a newer app; the player is told so.
    bool isNewVersionGoods(std::string_view version) const;
    /// How many kinds of items the player has in the bag.
    static int getTotalCountInBag();
    /// An item at hand that speeds a kind of work up; -1 for none.
    int getSPDItem(int kind) const;
    /// How many materials of a family the player has, in all ten qualities.
    int getMateCntByType(int firstId) const;

    // Using items
    /// Uses items, and says whether it came to that. Without `send` they have been spent by another request already. `confirmed`
    /// when the player has agreed to replace a status of the same family.
    bool useTool(int itemId, int num = 1, bool send = true, bool confirmed = false);
    /// Asks whether the item may replace a status that is in force; false when there is nothing to ask.
    bool checkUseStateTool(int itemId, engine::Callback* onOk);
    void onOkUse();
    void retUseTool(const engine::Dictionary* params);
    bool useItemChnageName(int itemId, const std::string& newName);
    bool useItemChnagePic(int itemId, const std::string& picture);
    /// Lets an item that was gained fly into the bag.
    void flyToolReward(int itemId);

    /// Buys items and calls `done` once they are there. `cost` is the whole price, 0 for the usual one; `origin` names the screen.
    bool buyTool(int itemId, int num, engine::Callback* done, float cost, bool quiet, bool batch, const std::string& origin, int gold);
    void retBuyTool(const engine::Dictionary* params, bool quiet, int num);
    /// Collects what a queue of the material workshop has made.
    bool getMakeTool(const std::string& queueUuid);
    void initMerchanteInfo(const engine::Dictionary* data);
    /// Starts the city's own look while its status is in force.
    void checkMaincityCustom();

    std::map<int, ToolInfo> m_toolInfos;  // by id
    std::map<int, std::vector<ToolRewardInfo>> m_toolRewards;
    std::vector<engine::Color3> m_toolColors;  // by quality

    // Ids in the order of their screens
    Ids m_page1Tools, m_page2Tools, m_page3Tools, m_page4Tools, m_allPageTools;
    Ids m_pages1Tools, m_pages2Tools, m_pages3Tools, m_pagesOtherTools;
    Ids m_type7Tools, m_type9Tools, m_type20Tools;
    std::map<int, Ids> m_typeTools;
    Ids m_hotTools;
    Ids m_allianceShopTools;
    Ids m_makeTools;  // what the material workshop makes
    Ids m_newGoods;

    std::map<int, Ids> m_statusGroups;                                 // statuses by family
    std::map<int, CCSafeObject<engine::Dictionary>> m_statusItems;     // in force, by kind: "startTime", "endTime", "id"
    std::map<int, CCSafeObject<engine::Array>> m_kindArrays;           // filled and emptied by the screens of status items
    std::map<int, ToolCustomSkin> m_customSkins;                       // by status

    int m_useStateToolId = 0;   // waits for the player's word to replace a status
    int m_useStateToolCount = 0;
    int m_lastPushToolId = 0;   // the latest item that the server gave
    int m_storeCellFlag = 0;    // 99 or 0, by the store's cells
    int64_t m_nextDayTime = 0;  // when daily offers begin anew
    bool m_exchangeSwitch = false;  // whether gold packs are offered
    CCSafeObject<engine::Callback> m_callBackFunc;  // of the purchase under way

private:
    void spend(ToolInfo& item, int num);
    void readColors();
    void readStatuses();
    void readGoods();
    void file(int id);
};

/// The order in which the material workshop lists what it makes: by the first number of "make", the greatest first.
bool sortMakeTool(int a, int b);
