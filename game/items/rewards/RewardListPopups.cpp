/*
 * Lists rewards in a popup above one button, with a title that fits where they come from. The
 * shared setup loads the layout and puts in a general title, so it has to run before the view
 * chooses another one and fills the rows. Pressing the button runs the callback, if one was set,
 * and then closes the popup.
 */
#include "game/items/rewards/RewardListPopups.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/VipUtil.h"
#include "game/items/rewards/RewardTile.h"
#include "game/texts/events/SignIn.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

void BoxInfoCell::setData(const Reward& reward) {
    showFramedReward(m_icon, reward, 76);
    m_infoTTF->setString(reward.fullName());
    m_numTTF->setString(amountText(reward.amount));
}

void BoxInfoCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_icon, m_infoTTF, m_numTTF)); }

bool RewardListPopup::initList() {
    if (!setLayout("DailyActiveBoxInfoView")) return false;
    m_vipLv->setString(textFor(Text::rewardListTitle));
    closeOnTapOutside(m_touchNode);
    return true;
}

void RewardListPopup::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_listNode, m_okBtn));
    layout.member("vip_shuoming", m_vipShuoming);
    layout.member("vip_lv", m_vipLv);
    layout.handler("onOkClick", this, &RewardListPopup::onOkClick);
}

void RewardListPopup::setCallback(std::function<void()> onOk, std::string_view title) {
    m_onOk = std::move(onOk);
    m_okBtn->setTitle(title);
}

void RewardListPopup::onOkClick() {
    if (m_onOk) m_onOk();
    closeSelf();
}

bool RewardShowInfoView::init(const std::vector<Reward>& rewards, int mode) {
    if (!initList()) return false;
    // One number tells three cases apart, with `beforeDays` at 100: mode 3 is VIP level 3 and mode
    // 107 is day 7. Modes 0 and 100 match neither, so the general title stays.
    bool isDay = mode > beforeDays, isVipLevel = mode > 0 && mode < beforeDays;
    m_vipShuoming->setVisible(isVipLevel);
    if (isVipLevel) m_vipLv->setString(textFor(Text::vipLevelGift, VipUtil::getVipName(mode)));
    if (isDay) m_vipLv->setString(textFor(Text::welcomeGiftDay, CC_ITOA(mode - beforeDays)));
    auto* list = ListView::create(m_listNode);
    list->setBoard(m_touchNode);
    list->show<BoxInfoCell>(rewards);
    return true;
}

void RewardShowInfoView::openToLook(const std::vector<Reward>& rewards, int mode) {
    auto* view = create(rewards, mode);
    // The view can still be left once its button is hidden, as initList() has arranged for a tap
    // outside to close it.
    if (view) view->setbuttonVisible(false);
    openPopup(view);
}
