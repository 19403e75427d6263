/*
 * Supplies colours, names, frames, prices and lists for items. Colour, name and frame share the
 * quality scale from 0 to 6, but each has its own answer for a number outside it. The other
 * functions start from an item's id or from the "goods" table.
 */
#include "game/common/Items.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/lord/EquipInfo.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/events/EventScreens.h"

#include <algorithm>
#include <functional>

using namespace engine;

namespace CCCommonUtils {

Color3 getItemColor(int quality) {
    switch (quality) {
        case 0: return {227, 227, 227};
        case 1: return {36, 255, 0};
        case 2: return {0, 132, 255};
        case 3: return {246, 0, 255};
        case 4: return {255, 138, 0};
        case 5: return {255, 210, 0};
        case 6: return {255, 0, 0};
        default: return {255, 255, 255};
    }
}

std::string getColorName(int quality) {
    // The names have consecutive keys, so quality 3 reads 119046. Outside the scale the name is
    // empty.
    constexpr int keyOfWhite = 119043;
    return quality < 0 || quality > 6 ? std::string() : textFor(std::to_string(keyOfWhite + quality));
}

// Frames are numbered from 1: quality 0 gives tool_1.png and 6 gives tool_7.png. Outside the scale
// it is tool_1.png.
std::string getToolBgByColor(int quality) { return fmt::format("tool_{}.png", quality < 0 || quality > 6 ? 1 : quality + 1); }

Color3 getToolColorByItemId(int itemId) {
    int quality = rowFor(itemId)->integer("color");
    return quality >= 1 && quality <= 8 ? Color3{0, 255, 0} : Color3{250, 235, 180};
}

int getGoldBuyItem(const std::string& itemId) { return rowFor(itemId)->integer("price"); }

// The id alone decides, and both ends of the range belong to it.
bool isEquip(int itemId) { return itemId >= 1000000 && itemId <= 1999999; }

Array* getTypeArray(int kind) {
    std::vector<Dictionary*> open;
    int castleLevel = city().getMainCityLv();
    for (auto& [id, element] : *groupFor("goods")) {
        auto* item = castDict(element);
        // The kind is compared only for items that start a state, so other types with the same
        // "type2" stay out.
        bool isOfKind = item->integer("type") == ToolType::Status && item->integer("type2") == kind;
        if (isOfKind && item->integer("lv") <= castleLevel) open.push_back(item);
    }
    // The highest "order_num" comes first, and items with equal numbers keep the order of the
    // table.
    std::ranges::stable_sort(open, std::greater(), [](auto* item) { return item->integer("order_num"); });
    auto* rows = Array::create();
    for (auto* item : open) rows->add(item);
    return rows;
}

std::string getItemPropStr(const EquipInfo& equipment, const std::string& property, const std::string& value) {
    if (property.empty()) return {};
    constexpr int keyBeforeFirst = 105800;
    // An attr1 of "3" reads the name under key 105803.
    auto name = textFor(std::to_string(keyBeforeFirst + integerOf(equipment.attr1)));
    bool isFull = equipment.attrLevel1 >= rowFor(equipment.itemId)->integer("max");
    // The text table has words for events under these two keys, not what is meant here.
    return textFor(Text::siegeNotAnnounced, name, value) + (isFull ? textFor(Text::eventScore) : "");
}

}  // namespace CCCommonUtils
