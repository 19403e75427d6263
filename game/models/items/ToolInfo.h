#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <map>
#include <string>

/// What an item is for.
namespace ToolType {
enum : int {
    SpeedUp = 2,
    Resource = 3,
    Status = 4,     // starts a state for some time: its first parameter is the state
    Equipment = 9,  // bought with crystal; its description is put together from its properties
    AllianceMonster = 12,
    Artifact = 20,
};
}

/// A kind of item, and how many of it the player has.
class ToolInfo : public engine::Object {
public:
    ToolInfo() = default;
    explicit ToolInfo(const engine::Dictionary* item);

    /// Takes what the player has of the item. Not silent, a growing count makes it a new one in the bag.
    void SetInfoFromServer(const engine::Dictionary* data, bool silent = false);
    void setInfoServerShop(const engine::Dictionary* data);
    void setInfoServerAllianceShop(const engine::Dictionary* data);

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
    engine::Dictionary* toDic() const;

    int itemId = 0;  // "id"
    std::string uuid;
    std::string icon;
    std::string description;  // text key; equipment tells its properties instead
    int page = 0;
    int type = 0;
    int type2 = 0;
    int use = 0;
    int orderNum = 0;  // "order_num"
    int color = 0;
    float price = 0;
    float priceAll = 0;  // "price_all"
    int lv = 0;
    int lvLimit = 0;  // "lv_limit"
    int alLv = 0;     // "al_lv": alliance level that sells it
    int allianceShopValue = 0;
    int onsale = 0;
    std::string sales;
    int useall = 0;
    int hotPrice = 0;
    double priceHot = 0;  // "price_hot"
    int hotNum = 0;
    bool isHot = false;
    bool hotOnSale = false;
    int isShow = 0;                       // "is_show"
    int giftFlag = 1;                     // 0 when "is_gift" is 1
    int make1 = 0, make2 = 0, make3 = 0;  // "make"
    std::map<int, std::string> paras;     // the parts of "para", numbered from 1
    std::string para1, para2, para3;
    int pages = 0;
    int storeOrder = 0;     // "store_order"
    int allianceOrder = 0;  // "alliance_order"
    int pagehot = 0;
    float priceCrystal = 0;  // "price_crystal"
    std::string crystalKey;  // the data-table item with the properties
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
    MerchantToolInfo() = default;
    explicit MerchantToolInfo(const engine::Dictionary* data) { SetInfoFromServer(data); }
    void SetInfoFromServer(const engine::Dictionary* data);

    int itemId = 0;
    int num = 0;
    int itemNum = 0;
    int64_t price = 0;
    int priceType = 0;
    int priceHot = 0;  // "price_hot"
    int order = 0;
    int color = 0;
    int type = 1;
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
