/*
 * Reads prizes from text and finds their names, descriptions and pictures. An id is first looked
 * up among the counted prizes, which are resources and lottery money; failing that, it is treated
 * as a multiplier, the chest, a piece of equipment or an item. The lookup must come first, because
 * the counted prizes have small ids of their own that the general name and icon functions are not
 * asked about.
 */
#include "game/events/model/LotteryPrizes.h"

#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/events/Events.h"
#include "game/ui/pictures/ItemIcons.h"

#include <map>

using namespace engine;

namespace {

constexpr auto font = "pve_fnt_boss.fnt";
constexpr auto chestPicture = "Lottery_baoxiang.png";

/// A prize that is counted.
struct CountedPrize {
    const char* name;
    const char* picture;
    // The same picture serves in both places unless a second one is given.
    const char* bannerPicture = picture;
    const char* description = nullptr;
};

constexpr CountedPrize chips{Text::lotteryChips, "Lottery_bargaining-chip1.png", "item409.png", Text::chipsPayWheelTurns};
constexpr CountedPrize diamonds{Text::lotteryDiamonds, "Lottery_bargaining-chip2.png", "item410.png", Text::diamondsPayCards};

const CountedPrize* findCounted(int id) {
    // Built at the first call and never changed after, so the pointers handed out stay valid.
    static const std::map<int, CountedPrize> all = {
        {Resource::Wood, {Text::resourceWood, "ui_wood.png"}},
        {Resource::Stone, {Text::resourceStone, "ui_stone.png"}},
        {Resource::Iron, {Text::resourceIron, "ui_iron.png"}},
        {Resource::Food, {Text::resourceFood, "ui_food.png"}},
        {Resource::Silver, {Text::lotterySilver, "ui_steel.png", "ui_silver.png"}},
        {Resource::Gold, {Text::resourceGold, "ui_gold.png", "Lottery_gold.png"}},
        {RewardType::Chip, chips},
        {RewardType::Diamond, diamonds},
        {6, chips},  // on the wheel and the cards they have numbers of their own
        {7, diamonds},
    };
    return all.contains(id) ? &all.at(id) : nullptr;
}

/// The name of a multiplier, an item or a piece of equipment.
std::string titleOf(int id) {
    if (int factor = LotteryPrize::factorOf(id)) return amountText(factor);
    return CCCommonUtils::isEquip(id) ? nameAndLevel(equipment().getKind(id)) : CCCommonUtils::getNameById(std::to_string(id));
}

// The caller picks the field through a pointer to member, so icons for the wheel and for banners
// share one lookup.
std::string pictureOf(int id, const char* CountedPrize::*picture) {
    if (auto* counted = findCounted(id)) return counted->*picture;
    return id == LotteryPrize::chest ? chestPicture : CCCommonUtils::getIcon(id);
}

}  // namespace

std::vector<LotteryPrize> LotteryPrize::allIn(std::string_view text) {
    std::vector<LotteryPrize> prizes;
    // A count below 1 is raised to 1, so "3:0" still gives one piece.
    for (auto& [id, count] : rowsIn<int, int64_t>(text, "|:", rows::OrMore)) prizes.push_back({id, std::max<int64_t>(count, 1)});
    return prizes;
}

int LotteryPrize::factorOf(int id) {
    constexpr int firstId = 200, factors[] = {2, 3, 5, 10, 15, 20};
    // The id's distance from 200 is the index: 203 gives factors[3], which is 10. 206 lies past
    // the end and gives 0, which callers read as "no multiplier".
    return id >= firstId && id < firstId + std::ssize(factors) ? factors[id - firstId] : 0;
}

std::string LotteryPrizes::getLotteryName(int id, int64_t count) {
    if (auto* counted = findCounted(id)) return CC_CMDITOA(count) + " " + textFor(counted->name);
    // Counted prizes put the amount before the name, items and equipment after it. A multiplier's
    // title is already its amount, so the count is left out.
    return LotteryPrize::factorOf(id) ? titleOf(id) : titleOf(id) + " " + amountText(count);
}

LotteryPrizes::Description LotteryPrizes::getItemDes(const LotteryPrize& prize) {
    if (auto* counted = findCounted(prize.id)) {
        // Chips and diamonds have a text on their use, so their title is the bare name. The other
        // counted prizes put the amount in the title and leave the text empty.
        if (counted->description) return {textFor(counted->name), textFor(counted->description)};
        return {getLotteryName(prize.id, prize.count), ""};
    }
    return {titleOf(prize.id),
            textFor(LotteryPrize::factorOf(prize.id) ? Text::lotteryMultiplierEffect : rowFor(prize.id)->text("description"))};
}

std::string LotteryPrizes::getLotteryIcon(int id) { return pictureOf(id, &CountedPrize::picture); }

std::string LotteryPrizes::getIcon(int id) { return pictureOf(id, &CountedPrize::bannerPicture); }

Label* LotteryPrizes::getLabelBMfont(int id) {
    int factor = LotteryPrize::factorOf(id);
    return Label::create(factor ? amountText(factor) : "", font);
}

// The badge depends on the id alone; the prize's count is shown by showLotteryPrize().
void LotteryPrizes::addCountInfo(Node* picture, const LotteryPrize& prize) { CCCommonUtils::addItemBadge(picture, prize.id); }
