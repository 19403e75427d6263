/*
 * Turns one reward entry into a name, an icon and a count. The "type" decides how "value" is read:
 * as the id of a keepsake, as a table with an item's id and number, or as a plain number. All
 * three ways end in `show`.
 */
#include "game/alliance/events/AllianceActivityRewardCell.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

constexpr int keepsake = 17;  // a reward of which there is just one

// The table steps in when the id has no name of its own, so a name that is found wins. An id in
// neither place gives an empty name.
std::string nameOfKeepsake(const std::string& id) {
    constexpr std::pair<const char*, const char*> withoutRow[] = {
        {"502600", Text::magicStone}, {"502601", Text::greaterMagicStone}, {"502602", Text::supremeMagicStone}};
    auto name = CCCommonUtils::getNameById(id);
    for (auto [known, key] : withoutRow)
        if (name.empty() && id == known) return textFor(key);
    return name;
}

}  // namespace

AllianceActivityRewardCell::AllianceActivityRewardCell() { setLayout("ActivityRewardCell"); }

void AllianceActivityRewardCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_iconNode, m_nameTxt, m_numTxt)); }

void AllianceActivityRewardCell::setData(const Dictionary* reward) {
    int type = reward->integer("type");
    // Its "value" is an id, not an amount, so the count stays blank.
    if (type == keepsake) return show(nameOfKeepsake(reward->text("value")), CCCommonUtils::getIcon(reward->text("value")), "");
    auto* item = reward->dictionary("value");
    // An item with id 200 and num 3 gives value 200 and count 3. For other types the number serves
    // as both: 500 gives value 500 and count 500. `item` is read for items alone.
    int value = type == Resource::Item ? item->integer("id") : reward->integer("value");
    int64_t count = type == Resource::Item ? item->integer64("num") : reward->integer64("value");
    show(rewardKeeper().getNameByType(type, value), rewardKeeper().getPicByType(type, value), amountText(count));
}

void AllianceActivityRewardCell::show(const std::string& name, const std::string& icon, const std::string& count) {
    m_nameTxt->setString(name);
    m_numTxt->setString(count);
    showIcon(m_iconNode, icon, 45);
}
