#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <map>
#include <string>

/// What an item is for: its "type".
namespace ToolType {
enum : int {
    Token = 0,  // is exchanged in an activity
    SpeedUp = 2,
    Resource = 3,  // its "type2" is one of `Resource` or `ResourceItem`
    Status = 4,    // starts a state for some time: its first parameter is the state, its "type2" a `StatusKind`
    Chest = 5,
    Boost = 8,       // lets a producer or all villages yield more for some time
    Equipment = 9,   // bought with crystal; its description is put together from its properties
    WorldItem = 11,  // is placed on the world map
    AllianceMonster = 12,
    Piece = 13,  // is put together with others
    Artifact = 20,
};
}

/// What a resource item brings, beside the goods of `Resource`.
namespace ResourceItem {
enum : int { Gold = 10, VipPoints = 11, Stamina = 13, MoreFood = 14, Chips = 15, Diamonds = 16 };
}

/// What a status item does.
namespace StatusKind {
enum : int { Protection = 1, Fog = 4, CitySkin = 100 };
}

/// Whether a number names an item. Prices and the merchant's goods name what they are counted in by such a number: a `Resource`
/// up to `Crystal`, and above it an item.
bool isItemKind(int kind);
/// The type that rewards have for such a number.
int rewardTypeOf(int kind);

/// A kind of item, and how many of it the player has.
class ToolInfo : public engine::Object {
public:
    ToolInfo() = default;
    explicit ToolInfo(const engine::Dictionary* item);

    /// Takes what the player has of the item. Not silent, a growing count makes it a new one in the bag.
    void SetInfoFromServer(const engine::Dictionary* data, bool silent = false);

    int getCNT() const { return CNT; }
    void setCNT(int count);
    const std::string& getPara() const { return para; }
    const std::string& getVersion() const { return version; }
    std::string getName() const;
    std::string getDescription() const;
    /// The activity that the item belongs to; empty for none.
    std::string getActId() const;
    /// How many seconds a speed-up item saves: its third parameter.
    int64_t getSpeedUpSeconds() const;
    /// Whether it protects the player's city.
    bool isShield() const { return type == ToolType::Status && type2 == StatusKind::Protection; }

    // Nothing in the game calls these.
    void setInfoServerShop(const engine::Dictionary* data);
    void setInfoServerAllianceShop(const engine::Dictionary* data);
    engine::Dictionary* toDic() const;

    int itemId = 0;  // "id"
    std::string uuid;
    std::string icon;
    std::string description;  // text key; equipment tells its properties instead
    int page = 0;             // of the bag
    int type = 0;
    int type2 = 0;
    int use = 0;
    int orderNum = 0;  // "order_num"
    int color = 0;
    float price = 0;
    float priceAll = 0;  // "price_all"
    int lv = 0;
    int lvLimit = 0;            // "lv_limit"
    int alLv = 0;               // "al_lv": alliance level that sells it
    int allianceShopValue = 0;  // how many the alliance's shop has
    int onsale = 0;
    std::string sales;
    int useall = 0;
    int hotPrice = 0;     // of the day's offer
    double priceHot = 0;  // "price_hot"
    int hotNum = 0;       // how many are left of that offer
    bool isHot = false;
    bool hotOnSale = false;
    int isShow = 0;                       // "is_show"
    int giftFlag = 1;                     // 0 when "is_gift" is 1
    int make1 = 0, make2 = 0, make3 = 0;  // "make": a material's order in the workshop, its seconds and its gold
    std::map<int, std::string> paras;     // the parts of "para", numbered from 1
    std::string para1, para2, para3;
    int pages = 0;          // of the store
    int storeOrder = 0;     // "store_order"
    int allianceOrder = 0;  // "alliance_order"
    int pagehot = 0;
    float priceCrystal = 0;  // "price_crystal"
    std::string crystalKey;  // the data table's row with the properties
    int kind = 0;
    int64_t time = 0;
    int speed = 0;
    std::string iconLv;  // "icon_lv"
    int CNT = 0;         // "count"
    std::string para;
    std::string version;
    std::string name;  // text key

private:
    std::string describeProperties() const;
};

/// An offer of the travelling merchant.
class MerchantToolInfo : public engine::Object {
public:
    enum Type : int { ResourceGood = 0, ItemGood = 1, EquipmentGood = 2 };

    MerchantToolInfo() = default;
    explicit MerchantToolInfo(const engine::Dictionary* data) { SetInfoFromServer(data); }
    void SetInfoFromServer(const engine::Dictionary* data);
    /// The kind of reward that the goods would be.
    int rewardType() const;

    int itemId = 0;  // an item, or a resource
    int num = 0;
    int itemNum = 0;
    int64_t price = 0;
    int priceType = 0;
    int priceHot = 0;  // "price_hot"
    int order = 0;
    int color = 0;
    int type = ItemGood;
};

/// One thing that an item contains.
class ToolRewardInfo : public engine::Object {
public:
    ToolRewardInfo() = default;
    explicit ToolRewardInfo(const engine::Dictionary* data);

    int type = 0;     // see Resource
    int itemId = 0;   // of an item, "value" "id"
    int64_t num = 0;  // "value", or its "num" for an item
};
