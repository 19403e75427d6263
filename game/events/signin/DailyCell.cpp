/*
 * Draws one day of the sign-in calendar and, at a tap, opens a popup that names its gift. Both
 * read port().dailyRewards through the same helpers, so they agree on the frame and on the reward,
 * the first of the day's list. Where findDay gives null, the cell stays bare and the popup's init
 * fails.
 */
#include "game/events/signin/DailyCell.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/PortActController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/texts/events/SignIn.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// Null where the calendar has no reward.
const DailyRwdInfo* findDay(int day) {
    auto& days = port().dailyRewards;
    // A day with an empty list counts as missing, because rewardOf reads the first entry without a
    // check.
    return days.contains(day) && !days.at(day)->reward->empty() ? days.at(day).get() : nullptr;
}

Reward rewardOf(const DailyRwdInfo& day) { return Reward::promised(day.reward->dictionary(0)); }
// There are frames from 0 to 3: a multiple of 5 takes "kuang3.png", a negative one "kuang0.png".
std::string frameOf(const DailyRwdInfo& day) { return fmt::format("kuang{}.png", std::clamp(day.multiple, 0, 3)); }

std::string descriptionOf(const Reward& reward) {
    // Other resources and unknown items get an empty description.
    auto* item = reward.type == Resource::Item ? tools().findTool(reward.id) : nullptr;
    return item ? item->getDescription() : std::string();
}

}  // namespace

DailyCell::DailyCell(int day) {
    setLayout("qiandaoCell");
    setAnchorPoint({0, 0});
    // Comes after setLayout, since it fills the nodes that the layout binds.
    setData(day);
    onTap(m_touchNode, [day] { openPopup(DailyRwdPop::create(day)); });
}

void DailyCell::bindLayout(LayoutBinder& layout) {
    layout.member("weiqiandao", m_weiqiandao);
    layout.members(BY_NAME(m_touchNode, m_bgNode, m_picNode, m_numLabel, m_dayLabel, m_flashSpr, m_particleNode));
}

/// A day has two rewards, the second for VIPs. Whichever is taken first counts the day as signed.
DailyCell::State DailyCell::stateOf(int day) {
    // If signInDay is 5 and only the VIP reward was taken today, 4 days count as taken, and day 5
    // can still be claimed. Once the ordinary reward is taken too, day 5 is Taken, and day 6 is
    // ToCome until signedToday falls.
    int taken = port().signInDay - (!port().signedToday && port().vipSignedToday);
    return day <= taken ? State::Taken : day == taken + 1 && !port().signedToday ? State::ToClaim : State::ToCome;
}

void DailyCell::setData(int day) {
    auto* info = findDay(day);
    if (!info) return;
    bool isTaken = stateOf(day) == State::Taken, isDue = stateOf(day) == State::ToClaim;
    showIcon(m_bgNode, frameOf(*info), 100)->setGrey(isTaken);
    auto* icon = showIcon(m_picNode, rewardOf(*info).picture(), 70);
    icon->setGrey(isTaken);
    icon->setOpacity(isTaken ? 122 : 255);
    m_numLabel->setString(amountText(rewardOf(*info).amount));
    m_dayLabel->setString(textFor(Text::signInDay, CC_ITOA(day)));
    m_flashSpr->setVisible(isTaken);
    m_weiqiandao->setVisible(isDue);
    if (isDue) addParticles(m_particleNode, "LandingChest", 3);
}

bool DailyRwdPop::init(int day) {
    auto* info = findDay(day);
    // The day is checked before the layout is loaded, as everything below reads from it.
    if (!info || !setLayout("qiandaoTips")) return false;
    auto reward = rewardOf(*info);
    showIcon(m_bgNode, frameOf(*info), 124);
    showIcon(m_picNode, reward.picture(), 90);
    m_nameLabel->setString(reward.amount > 1 ? reward.name() + " " + amountText(reward.amount) : reward.name());
    m_desLabel->setString(descriptionOf(reward));
    closeOnTapOutside(m_touchNode);
    return true;
}

void DailyRwdPop::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_bgNode, m_picNode, m_nameLabel, m_desLabel));
}
