/*
 * Fills the rows that several reports share: a resource gained, a named number, and soldiers of
 * one type with picture and rank. The last two can mark a number as approximate, which figureOf
 * does by putting "~" before it.
 */
#include "game/mail/reports/ReportCells.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"

using namespace engine;

namespace {

std::string figureOf(int64_t amount, bool isApproximate) { return (isApproximate ? "~" : "") + CC_CMDITOA(amount); }

}  // namespace

void ResourceRewardPreviewCell::setData(int type, int64_t amount) {
    MailFigureRow::setData(rewardKeeper().getNameByType(type), " + " + CC_CMDITOA(amount),
                           rewardKeeper().getPicByType(type, int(amount)));
}

void OccupyLossPreviewCell::setData(std::string_view name, int64_t amount, bool isApproximate) {
    MailFigureRow::setData(name, figureOf(amount, isApproximate));
}

void DetectArmyCell::setData(const std::string& armyId, int64_t count, bool isApproximate) {
    m_nunText->setString(count < 0 ? "" : figureOf(count, isApproximate));
    m_nameText->setString(CCCommonUtils::getNameById(armyId));
    bool isKnown = !rowFor(armyId)->text("icon").empty();
    showIcon(m_headPicNode, isKnown ? CCCommonUtils::getIcon(armyId) : "no_iconFlag.png", 104);
    // Runs for unknown types too, so that no rank is left from soldiers shown here before.
    m_levelNode->removeAllChildren();
    if (isKnown) m_levelNode->addChild(CCCommonUtils::getRomanSprite(rowFor(armyId)->integer("rank")));
}

void DetectArmyCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_headPicNode, m_levelNode, m_nameText, m_nunText));
}
