#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Geometry.h"
#include "game/base/CCSafeObject.h"
#include "game/models/items/ToolInfo.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

class AdvancePayment;

/// The pictures of a look for the city, with what they are checked by after their download. Either pair may be empty.
struct ToolCustomSkin {
    std::string mainChecksum, mainArt;
    std::string addedChecksum, addedArt;
};

/// How items are bought, where that is more than one plain purchase for gold.
struct PurchaseTerms {
    engine::Callback* done = nullptr;  // is called once the goods are there
    double cost = 0;                   // the whole price; 0 for the usual one
    bool quiet = false;                // a step of something else: the player is not told
    bool batch = false;                // the player has chosen how many
    bool withGold = true;              // false where his alliance's shop takes contribution
};

/// Whether the player has agreed to what the use of an item costs him, such as the status that it replaces.
enum class Consent { AskedFor, Given };

/// Where the travelling merchant is.
enum class Merchant : int { Arriving = 0, Present = 1, Gone = 2 };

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
    /// Sets how many of an item the player has, by a record with "itemId", "count" and "uuid".
    void addTool(const engine::Dictionary* item);
    /// Adds what a granted request has brought, or takes what it has cost, unless a push has told the count meanwhile.
    void changeCount(int itemId, int64_t change);
    void takeOne(int itemId) { changeCount(itemId, -1); }
    /// Takes an item that a granted request has used up, with a word to the player. False when he had none.
    bool takeUsed(int itemId);
    /// Reads an item that has been gained.
    void pushAddTool(const engine::Dictionary* item);
    /// Reads how many of an item the player has now.
    void pushDelTool(const engine::Dictionary* item);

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
    /// Uses items, and says whether it came to that. Where the use costs the player something that he has, he is asked first.
    bool useTool(int itemId, int num = 1, Consent consent = Consent::AskedFor);
    /// Pays with items for an order that is about to go out. The player reads that he has used them when the server has agreed.
    /// False when he has too few.
    bool takeAhead(AdvancePayment& payment, int itemId, int num = 1);
    /// What the use of items would cost the player of what he has or gets, as a question to him; empty for nothing.
    std::string warningBeforeUse(int itemId, int num = 1);
    /// Asks the player for his consent if `warningBeforeUse` has something to say; false when it has not.
    bool checkUseStateTool(int itemId, engine::Callback* onOk, int num = 1);
    /// The status in force that is of the same family as one of the data table; 0 for none.
    int runningStatusLike(const engine::Dictionary& status) const;
    /// Takes the server's answer to the use of so many of an item. News of how many are left may have come before.
    void retUseTool(const engine::Dictionary* params, int used = 1);
    bool useItemChnageName(int itemId, const std::string& newName, engine::Callback* onRenamed = nullptr);
    bool useItemChnagePic(int itemId, const std::string& picture);
    /// Lets an item that was gained fly into the bag.
    void flyToolReward(int itemId);

    // Buying. A purchase that fails raises "msg.tool.change", and when it was refused posts `News::purchaseRefused`.
    /// Says whether the request went out.
    bool buyTool(int itemId, int num, const PurchaseTerms& terms = {});
    /// Buys equipment for crystals.
    bool buyLongJingEquip(int itemId, int num, const PurchaseTerms& terms = {});
    void retBuyTool(const engine::Dictionary* params, bool quiet, int num);
    void retBuyLongJingEquip(const engine::Dictionary* params, bool quiet);
    void retHotItems(const engine::Dictionary* params);

    // The travelling merchant
    void initMerchanteInfo(const engine::Dictionary* data);
    void retMerchantItems(const engine::Dictionary* params);
    /// Buys the good at a position, from 1 on, on the terms that the player has seen. Says whether the request went out.
    bool buyMerchantTool(MerchantToolInfo good, int position, engine::Callback* done = nullptr);
    /// Takes over a good that was bought from the merchant. `position` is where it stood when it was asked for; his next offer
    /// takes its place.
    void retBuyMerchantTool(const engine::Dictionary* params, const MerchantToolInfo& bought, int position);
    /// Remembers the order of the goods, so that they keep their places from one visit to the next.
    void saveMerchanteIndex() const;
    Merchant getMerchante_state() const { return m_merchantState; }
    void setMerchante_state(Merchant state) { m_merchantState = state; }
    /// Whether new goods are being turned over.
    bool getMerchante_animation() const { return m_isMerchantTurning; }
    void setMerchante_animation(bool isTurning) { m_isMerchantTurning = isTurning; }
    /// The price of new goods above which the player is asked once more.
    int getMerchanteCostTip() const { return m_merchantCostTip; }

    // The material workshop
    bool startMakeTool(int itemId);
    /// Buys a place to wait in; `num` is how many things the workshop holds with it.
    bool addMakeToolQueue(int num);
    /// Takes away what waits at a place, from 1 on.
    bool cancelMakeTool(int index);
    /// Collects what the workshop's queue has made.
    bool getMakeTool(const std::string& queueUuid);
    /// Begins to make an item, once the server has agreed.
    void retMakeTool(const engine::Dictionary* params);
    /// Opens another place in the workshop.
    void endAddMakeToolQueue(engine::Dictionary* params);
    void endCancelMakeTool(const engine::Dictionary* params);
    /// Takes over what the workshop has made.
    void retGetMakeTool(const engine::Dictionary* params);

    // Statuses, and the looks that they give the city
    /// Tells the server each second of one status that is over, and ends the city's look when its time is up.
    void checkStat();
    /// Starts the city's own look while its status is in force.
    void checkMaincityCustom();
    /// Puts on the city's look if the pack of pictures that has come is that of the look.
    void setMaincityCustom(const std::string& pack);
    /// Ends the city's look.
    void resetMaincityCustom();
    /// Ends the look before its time; `done` hears the server's answer.
    void cancelCustomSkin(engine::Callback* done = nullptr);
    /// Whether the city has a look of its own whose pictures are here.
    bool canChangeSkin() const { return m_changeSkin && !m_maincitySkin.empty(); }
    const std::string& getMaincitySkin() const { return m_maincitySkin; }

    // Nothing in the game calls these.
    /// What a chest holds; null for what is no chest.
    const std::vector<ToolRewardInfo>* findToolRewards(int itemId) const;
    /// Buys an item at the price of the day's offer.
    bool buyHotTool(int itemId, int num, engine::Callback* done = nullptr);

    std::map<int, ToolInfo> m_toolInfos;  // by id

    // Ids in the order of their screens
    Ids m_page1Tools, m_page2Tools, m_page3Tools, m_page4Tools, m_allPageTools;  // by the page of the bag
    Ids m_pages1Tools, m_pages2Tools, m_pages3Tools, m_pagesOtherTools;          // by the shelf of the mall
    Ids m_type7Tools, m_type9Tools, m_type20Tools;                               // copies of the lists below
    std::map<int, Ids> m_typeTools;                                              // by `ToolType`
    Ids m_hotTools;
    Ids m_allianceShopTools;
    Ids m_makeTools;  // what the material workshop makes
    Ids m_newGoods;

    std::map<int, Ids> m_statusGroups;                              // statuses by family
    std::map<int, CCSafeObject<engine::Dictionary>> m_statusItems;  // in force, by kind: "startTime", "endTime", "id"
    std::map<int, ToolCustomSkin> m_customSkins;                    // by status

    int m_lastPushToolId = 0;  // the latest item that the server gave, or that the player has chosen in the bag

    std::vector<MerchantToolInfo> m_merchantGoods;  // as they are shown
    MerchantToolInfo m_merchantBestItem;
    double m_merchantRefreshTime = 0;  // when new goods come for nothing
    int m_merchantRefreshCost = 0;     // in gold

    std::map<std::string, std::string> m_skinConfig;  // the particles of the city's look

    // Nothing in the game reads these.
    std::map<int, std::vector<ToolRewardInfo>> m_toolRewards;  // what chests hold, by their ids
    std::vector<engine::Color3> m_toolColors;                  // by quality
    int64_t m_nextDayTime = 0;                                 // when daily offers begin anew
    bool m_exchangeSwitch = false;                             // whether gold packs are offered

private:
    void readColors();
    void readStatuses();
    void readGoods();
    void file(int id);
    static int familyOf(const engine::Dictionary& status);
    void putOnSkin();
    void takeOffSkin();

    Merchant m_merchantState = Merchant::Arriving;
    bool m_isMerchantTurning = false;
    int m_merchantCostTip = 0;

    std::string m_maincitySkin;
    bool m_changeSkin = false;
    double m_skinEnd = 0;  // game clock; 0 without a look
};

inline ToolController& tools() { return *ToolController::getInstance(); }

/// The record of an item, also of one that the player does not own.
inline ToolInfo& toolOf(int itemId) { return tools().getToolInfoById(itemId); }

/// The order in which the material workshop lists what it makes: by the first number of "make", the greatest first.
bool sortMakeTool(int a, int b);

bool sortMerchantItemsByOder(const MerchantToolInfo& a, const MerchantToolInfo& b);
