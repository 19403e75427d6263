/*
 * Describes kinds of items and how many of each the player has, and reads the merchant's goods and
 * the contents of items. A ToolInfo is first built from its definition, which also splits "para"
 * and puts together the description of equipment. SetInfoFromServer later adds the player's count
 * and may replace parameters. Names and descriptions are stored as text keys and looked up when
 * asked for, except for the finished text of equipment.
 */
#include "game/models/items/ToolInfo.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/equipment/News.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"
#include "game/models/items/RewardInfo.h"
#include "game/texts/items/Items.h"

#include <algorithm>

using namespace engine;

namespace {

/// A whole number that an int can take back: the largest would be rounded up beyond it.
float priceIn(const Dictionary* item, std::string_view key) { return float(std::min(item->integer(key), 2'000'000'000)); }

}  // namespace

ToolInfo::ToolInfo(const Dictionary* item) {
    readAll(item, {{"id", itemId},
                   {"name", name},
                   {"icon", icon},
                   {"description", description},
                   {"page", page},
                   {"type", type},
                   {"type2", type2},
                   {"use", use},
                   {"order_num", orderNum},
                   {"color", color},
                   {"lv", lv},
                   {"lv_limit", lvLimit},
                   {"al_lv", alLv},
                   {"onsale", onsale},
                   {"sales", sales},
                   {"useall", useall},
                   {"price_hot", priceHot},
                   {"is_show", isShow},
                   {"pages", pages},
                   {"store_order", storeOrder},
                   {"alliance_order", allianceOrder},
                   {"pagehot", pagehot},
                   {"kind", kind},
                   {"time", time},
                   {"speed", speed},
                   {"icon_lv", iconLv},
                   {"version", version},
                   {"para", para}});
    price = priceIn(item, "price");
    priceAll = priceIn(item, "price_all");
    giftFlag = item->integer("is_gift") != 1;

    // If "make" does not give three whole numbers, all of them become -1 instead of the 0 that a
    // default ToolInfo has.
    auto make = fieldsIn<int, int, int>(item->text("make"), "|", rows::OrMore);
    std::tie(make1, make2, make3) = make.value_or(std::tuple(-1, -1, -1));

    auto parts = CCCommonUtils::splitString(para, ";");
    // The key is worked out before the new entry exists, so numbering starts at 1: "10;20;30"
    // gives 1 to 10, 2 to 20 and 3 to 30.
    for (auto& part : parts) paras[int(paras.size()) + 1] = part;
    // Only exactly three parts fill these fields; with two or four, the parts are found in paras
    // alone.
    if (parts.size() == 3) {
        para1 = parts[0];
        para2 = parts[1];
        para3 = parts[2];
    }

    // This has to follow the reading above, since it depends on type, para and color. crystalKey
    // must be set before describeProperties, which finds its row by it. An empty result keeps the
    // text key as the description.
    if (type == ToolType::Equipment) {
        priceCrystal = priceIn(item, "price_crystal");
        crystalKey = para;
        if (auto properties = describeProperties(); !properties.empty()) description = properties;
    }
}

/// Better pieces have more lines: those still to be found out show as question marks.
std::string ToolInfo::describeProperties() const {
    auto names = CCCommonUtils::splitString(rowFor(crystalKey)->text("show1"), "|");
    auto values = CCCommonUtils::splitString(rowFor(crystalKey)->text("num1"), "|");
    if (names.empty()) return {};  // materials are of the same type
    // A property that lacks either its name or its value gives an empty string, so lists of
    // unequal length are cut to the shorter one.
    auto property = [&](size_t index, const char* end) {
        if (index >= std::min(names.size(), values.size())) return std::string();
        return textFor(names[index]) + " +" + values[index] + "%" + end;
    };
    auto hidden = [] { return textFor(Text::crystalHiddenPower) + "???\n"; };

    // Color 1 shows the first property alone, color 3 the first, a hidden line and the second, and
    // color 5 all three properties with two hidden lines between them.
    auto text = property(0, "\n");
    if (color > 1) text += hidden();
    if (color > 2) text += property(1, "\n");
    if (color > 3) text += hidden();
    if (color > 4) text += property(2, "");
    return text;
}

void ToolInfo::SetInfoFromServer(const Dictionary* data, bool silent) {
    int count = AdvancePayment::itemsLeft(itemId, data->integer("count"));
    // The silent way stores the count directly, so the item is not marked as new and no news is
    // posted. Both ways keep the count from falling below 0.
    if (silent) CNT = std::max(count, 0);
    else setCNT(count);
    readAll(data, {{"uuid", uuid}});
    readPresent(data, {{"para1", para1}, {"para2", para2}, {"para3", para3}});
    readNumbered(data, "para", paras);
}

// The old count is compared before it is overwritten: going from 3 to 5 marks the item as new,
// going from 5 to 3 does not. A count of -2 is stored as 0 and takes the item off the list of new
// goods. The news goes out last, when the count and the list are up to date, and also when the
// count stays the same.
void ToolInfo::setCNT(int count) {
    if (count > CNT) tools().addToNewGoodsList(itemId);
    CNT = std::max(count, 0);
    if (CNT == 0) tools().removeFromNewGoodsList(itemId);
    post(News::belongingsChanged);
}

std::string ToolInfo::getName() const {
    // Only a "para" made of digits alone is an amount: "5000" is put into the name, "1;2" is not.
    // Emptiness needs its own test, because an empty text has no other characters either.
    bool hasAmount = type == ToolType::Resource && !para.empty() && para.find_first_not_of("0123456789") == std::string::npos;
    return hasAmount ? textFor(name, CC_CMDITOA(integerOf(para))) : textFor(name);
}

std::string ToolInfo::getDescription() const {
    // The price is tested first, so that items without a crystal price do not build the properties
    // just to compare them.
    if (priceCrystal > 0 && description == describeProperties()) return description;  // no key of a text
    auto text = type == ToolType::Artifact ? textFor(description, CC_CMDITOA(speed)) : textFor(description);
    // A key without a text is shown as it stands.
    return text.empty() ? description : text;
}

std::string ToolInfo::getActId() const {
    // Only the form "a;57" names an activity, here 57. Another first part or another number of
    // parts gives an empty string.
    auto parts = CCCommonUtils::splitString(para, ";");
    return parts.size() == 2 && parts[0] == "a" ? parts[1] : std::string();
}

int64_t ToolInfo::getSpeedUpSeconds() const { return numberAt<int64_t>(para, ";", 2); }

bool isItemKind(int kind) { return kind > Resource::Crystal; }

// Crystal is the one resource whose number is exchanged for a reward type of its own; those below
// it keep their number, and all above it become the item type.
int rewardTypeOf(int kind) {
    if (isItemKind(kind)) return Resource::Item;
    return kind == Resource::Crystal ? int(RewardType::Crystal) : kind;
}

void MerchantToolInfo::SetInfoFromServer(const Dictionary* data) {
    readAll(data, {{"itemId", itemId},
                   {"num", num},
                   {"itemNum", itemNum},
                   {"price", price},
                   {"priceType", priceType},
                   {"price_hot", priceHot},
                   {"color", color}});
    // The type 0 means a resource, so goods without a type are made items explicitly.
    type = data->has("type") ? data->integer("type") : int(ItemGood);
}

int MerchantToolInfo::rewardType() const {
    if (type == EquipmentGood) return RewardType::Equipment;
    // For a resource good, itemId holds the number of a resource and not of an item, so it goes
    // through rewardTypeOf.
    return type == ItemGood ? int(Resource::Item) : rewardTypeOf(itemId);
}

ToolRewardInfo::ToolRewardInfo(const Dictionary* data) {
    // The type is read first because it decides the shape of "value": a record with id and number
    // for an item, a plain number for anything else.
    readAll(data, {{"type", type}});
    if (type == Resource::Item) readAll(data->dictionary("value"), {{"id", itemId}, {"num", num}});
    else readAll(data, {{"value", num}});
}

// Nothing in the game calls these.

void ToolInfo::setInfoServerShop(const Dictionary* data) {
    readPresent(data, {{"lv", lv}});
    readAll(data, {{"pagehot", pagehot}});
}

void ToolInfo::setInfoServerAllianceShop(const Dictionary* data) { readPresent(data, {{"lv", lv}, {"al_lv", alLv}}); }

// Numbers are stored as decimal text, and the name and description as they stand, without the
// lookup of getName and getDescription.
Dictionary* ToolInfo::toDic() const {
    auto* result = Dictionary::create();
    result->set("itemId", std::to_string(itemId));
    result->set("cnt", std::to_string(CNT));
    result->set("name", name);
    result->set("des", description);
    return result;
}
