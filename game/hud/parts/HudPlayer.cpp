/*
 * Shows the lord's state at the player's head and asks the server for a new level when the
 * experience is enough. followExperience runs on news of resources and again after a request that
 * brought a level, so several levels can follow one another. Its counters limit how often a
 * refused request is repeated. The VIP state renews itself: refreshVIPStatus schedules the moment
 * after the end, which calls it again. The badge is worked out anew from equipment, name, level
 * and skills whenever updateHeadTips is called.
 */
#include "game/hud/parts/HudPlayer.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Scheduler.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/HighestLevels.h"
#include "game/common/VipUtil.h"
#include "game/equipment/EquipmentController.h"
#include "game/hud/HudEffects.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/LordCommands.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/Hud.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr float headSize = 77;
constexpr int mostLevelRequests = 4;

// 150 of 200 gives 0.75, and more than the whole still gives 1. A whole of zero or less counts as
// full.
double shareOf(double amount, double whole) { return whole > 0 ? std::clamp(amount / whole, 0.0, 1.0) : 1; }

bool canWearMore() {
    // An empty site matters only if the player owns something that fits it.
    for (int site = 0; site < EquipmentInfo::sites; ++site)
        if (equipment().FindOnEquipBySite(site).empty() && equipment().IsExsitRealEquipBySite(site)) return true;
    return false;
}

bool canLearnSkills() {
    auto* lord = GeneralManager::getLord();
    return lord && generals().getTotalFreeSkillPoint(*lord) > 0;
}

}  // namespace

HudPlayer::HudPlayer(const HudNodes& nodes)
    : m_nodes(nodes), m_expBar(nodes.get<Sprite>("m_expBar")), m_stamineBar(nodes.get<Sprite>("m_stamineBar")) {
    nodes.bind("m_level", m_level, "m_vipText", m_vipText);
    observe(this, News::resourcesChanged, &HudPlayer::followExperience);  // a reward may have brought some
}

void HudPlayer::Bar::show(double share) {
    // The cut starts from the stored full rectangle. Cutting the present one would shrink the bar
    // further with every call.
    Rect cut = full;
    cut.size.width *= float(share);
    sprite->setTextureRect(cut);
}

void HudPlayer::showLevel() {
    bool isHighest = player().level >= highestLordLevel();
    m_level->setString(isHighest ? textFor(Text::maximumLevel) : CC_ITOA(player().level));
}

void HudPlayer::followExperience() {
    m_expBar.show(shareOf(double(player().exp), double(player().maxExp)));
    countEarnings();
    // Before the figures have arrived 0 >= 0 would look like a full bar, hence the test of maxExp.
    bool isLevelDue = player().maxExp > 0 && player().exp >= player().maxExp && player().level < highestLordLevel();
    if (isLevelDue && !m_isAskingForLevel && m_levelRequests < mostLevelRequests) askForLevel();
}

/// Allows one more request for a level whenever the lord has earned something, even if the server keeps refusing it.
void HudPlayer::countEarnings() {
    // A new level starts the count at 0. Otherwise changed experience lowers a full count of 4 to
    // 3, which allows one more request, and leaves a count of 2 alone.
    if (std::exchange(m_levelOfRequests, player().level) != player().level) m_levelRequests = 0;
    if (std::exchange(m_expOfRequests, player().exp) != player().exp)
        m_levelRequests = std::min(m_levelRequests, mostLevelRequests - 1);
}

void HudPlayer::askForLevel() {
    ++m_levelRequests;
    // Lets one request run at a time; the answer clears the flag, whether it is good or bad.
    m_isAskingForLevel = true;
    sendAndHear(new UserLevelCommand, this, [this, level = player().level](NetResult* result) {
        m_isAskingForLevel = false;
        bool isRefusal = !result->isSuccess() && result->getErrorCode() != NetResult::ConnectionLost;
        // Further requests stop until experience or level changes. A lost connection says nothing
        // about the rules and costs just the one attempt.
        if (isRefusal && player().exp == player().maxExp) m_levelRequests = mostLevelRequests;  // it wants more than a full bar
        // While the request was running followExperience could not ask, so it is called again
        // here, after the flag has been cleared.
        if (player().level > level) followExperience();  // news of it came first: there may be enough for another
    });
}

void HudPlayer::onUpdateStamine() {
    int most = state().worldConfig.monsterCount;
    // Without a known maximum the bar stays as it is, because shareOf would show it full.
    if (most != 0) m_stamineBar.show(shareOf(world().stamina, most));
}

void HudPlayer::refreshVIPStatus() {
    city().checkFreeTime(true);
    m_vipText->setString(VipUtil::getVipName(VipUtil::getVipLevel(player().score)));

    int64_t remaining = player().vipEndTime - gameTime();
    m_nodes.setVisible("m_sprVip", remaining > 0);
    m_nodes.setVisible("m_sprVipHui", remaining <= 0);
    // Drops the earlier wait, whose time is wrong once the VIP state has been extended.
    stopWaiting();
    constexpr int64_t surelyOver = 2;  // seconds after the end
    // With 10 seconds left this fires after 12, when the end has passed and the refresh shows the
    // other picture. If the state was prolonged meanwhile, the refresh simply waits again.
    if (remaining > 0) Scheduler::shared().scheduleOnce(this, &HudPlayer::onVipEnd, float(remaining + surelyOver));
}

void HudPlayer::stopWaiting() { Scheduler::shared().unschedule(this, &HudPlayer::onVipEnd); }

void HudPlayer::onChangePic() { showPortrait(m_nodes["m_pic"], player().uid, player().pic, player().picVer, headSize); }

void HudPlayer::updateHeadTips() {
    auto* badge = m_nodes["hongdian_tishi"];
    bool isWanted = canWearMore() || canChooseName() || state().lordInfo.levelUp < player().level || canLearnSkills();
    // Shaking starts when the badge turns from hidden to visible, so this must read the old state
    // before the next line changes it.
    if (isWanted && !badge->isVisible()) HudEffects::shakeNowAndThen(badge);
    badge->setVisible(isWanted);
    m_nodes.setVisible("m_equipGlowNode", equipment().isShowEquipTips(EquipmentController::any));
}
