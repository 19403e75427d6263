/*
 * Fills rows for scouted and found rewards and for lost soldiers, with explored rewards recast as
 * the type, value and count that the scouting row takes.
 */
#include "game/mail/reports/ReportLines.h"

#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"

using namespace engine;

// For an item, value is its id and count the amount. For other types value is the amount itself,
// and count is ignored.
void DetectRewardPreviewCell::setData(int type, int64_t value, int64_t count, const std::string& before) {
    MailFigureRow::setData(rewardKeeper().getNameByType(type, int(value)),
                           before + CC_CMDITOA(type == Resource::Item ? count : value),
                           rewardKeeper().getPicByType(type, int(value)));
}

void ExploreRewardPreviewCell::setData(int type, int itemId, int64_t value) {
    // A positive itemId outranks the type: itemId 7 with value 3 shows "+3" of item 7.
    if (itemId > 0) DetectRewardPreviewCell::setData(Resource::Item, itemId, value, "+");
    else DetectRewardPreviewCell::setData(type, value, 0, "+");
}

void ExploreLossPreviewCell::setData(const std::string& armId, int64_t count) {
    MailFigureRow::setData(CCCommonUtils::getNameById(armId), CC_CMDITOA(count));
}
