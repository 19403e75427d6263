/*
 * Fills one reward bar while it is being built. The layout is loaded first, since the next lines
 * need its picture and label.
 */
#include "game/unopened/mail/reports/ReportNormalRewardCell.h"

#include "game/base/text/NumberTexts.h"
#include "game/items/rewards/RewardController.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

ReportNormalRewardCell::ReportNormalRewardCell(int type, int64_t count, int value, int mode) {
    setLayout("ReportNormalRewardCell");
    showIcon(m_icon, rewardKeeper().getPicByType(type, value), 44);
    // "+" marks the count as a gain, in every mode but `bare`.
    m_count->setString((mode == bare ? "" : "+") + CC_CMDITOA(count));
}

void ReportNormalRewardCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_icon, m_count)); }
