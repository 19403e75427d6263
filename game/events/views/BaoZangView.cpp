/*
 * Shows the workers, the waiting time and the rewards of the treasure mine, and sends a worker or
 * digs by commands to the server. Everything is drawn from the shared treasureMine() state, which
 * fill shows at once and, for a connected player, again after the server has been asked. Sending a
 * worker redraws only the mine, digging the rewards as well. The mine is also redrawn each second,
 * so its buttons follow the clock.
 */
#include "game/events/views/BaoZangView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/common/VipUtil.h"
#include "game/events/commands/MineCommands.h"
#include "game/events/SocialController.h"
#include "game/events/views/MineFriendsView.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool BaoZangView::init(bool afterOffer) {
    if (!setLayout("BaoZangView")) return false;
    setTitleName(textFor(Text::treasureMine));
    m_isAfterOffer = afterOffer;
    m_list = ListView::create(m_rewardNode);
    fillBy(&BaoZangView::fill);
    everySecond(&BaoZangView::showMine);
    return true;
}

void BaoZangView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_progress, m_minerTxt, m_timeTxt, m_rewardNode, m_sendBtn, m_digBtn));
    layout.handler("onSendClick", this, &BaoZangView::onSendClick);
    layout.handler("onDigClick", this, &BaoZangView::onDigClick);
    layout.handler("onFriendsClick", this, &BaoZangView::onFriendsClick);
}

void BaoZangView::goBack() {
    // Copied before the base class closes the view, since a member must not be read once the view
    // may be gone.
    bool isAfterOffer = m_isAfterOffer;
    PopupBaseView::goBack();
    if (isAfterOffer) VipUtil::showVIPActiveView();
}

/// Shows the mine, and asks the server for it if the player is connected with the social network: then it belongs to his account
/// there.
void BaoZangView::fill() {
    showAll();
    if (isFacebookConnected()) sendAndThen(new FBGetGlodMineCommand, this, &BaoZangView::showAll);
}

void BaoZangView::showAll() {
    showMine();
    showTreasure();
}

void BaoZangView::showMine() {
    int64_t now = gameTime();
    // Workers beyond the need are not counted: 7 where 5 are needed show as 5 of 5.
    int needed = treasureMine().xml_miner, present = std::min(treasureMine().miner, needed);
    m_minerTxt->setString(textFor(Text::mineWorkers, CC_ITOA(present), CC_ITOA(needed)));
    m_progress->setPercent(percentOf(present, needed));
    // mineTime is a moment of the game clock, so the clock is taken from it to get the seconds
    // left. The text is emptied when the mine is not resting.
    m_timeTxt->setString(
        treasureMine().isResting() ? textFor(Text::mineOpensAgain, CC_SECTOA(int64_t(treasureMine().mineTime) - now)) : "");
    // A worker can be sent if the mine is not resting, still lacks workers and helpTime has come.
    // No news is needed for the last: the next redraw after that moment enables the button.
    m_sendBtn->setEnabled(!treasureMine().isResting() && present < needed && treasureMine().helpTime <= double(now));
    m_digBtn->setEnabled(treasureMine().canDig());
}

void BaoZangView::showTreasure() { m_list->show<RewardTile>(treasureMine().rewards.get()); }

void BaoZangView::onFriendsClick() { openPopup(MineFriendsView::create()); }

void BaoZangView::onSendClick() { sendAndWait(new FBSendWorkerCommand, m_sendBtn, this, &BaoZangView::showMine); }

void BaoZangView::onDigClick() { sendAndWait(new FBMineDigCommand, m_digBtn, this, &BaoZangView::onDug); }

void BaoZangView::onDug() {
    CCCommonUtils::flyWarning(textFor(Text::mineTreasureDug));
    showAll();
}
