/*
 * Shows a shaking button over a building while a reward can be taken, and hides it on the news
 * that it was taken. The shared base loads the button and sends its taps to the same `onClickThis`
 * as the building's. The cargo checks its clock every second, while the sign-in tent looks at the
 * player's state once, when it is placed.
 */
#include "game/legacy/specials/RewardPosts.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/signin/NewPlayerQianDaoView.h"
#include "game/events/TimeRwdShowView.h"
#include "game/models/quests/QuestInfo.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/legacy/OldStreets.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

bool isCargoExpected() { return port().cargoTime > 0; }

int64_t secondsToCargo() { return port().cargoTime - unixTime(); }

}  // namespace

RewardPost::RewardPost(SpeBuild& building, std::string_view icon, NewsName taken) : SpeBuildRole(building) {
    // Loading binds `m_icon` through `bindLayout`, so it has to come before the icon's frame is
    // set.
    m_button = CCBLoadFile("SpeBuildReward", building.stateNode(), this);
    m_icon->setFrame(CCLoadSprite::getSF(icon));
    playShakeState(m_button, 2);
    showReward(false);
    observe(taken, [this] { showReward(false); });
}

void RewardPost::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_icon));
    layout.handler("onClickRecBtn", this, &RewardPost::onClickThis);
}

CargoPost::CargoPost(SpeBuild& building) : RewardPost(building, "icon_cargoOk.png", News::cargoClaimed) {
    auto* layout = CCBLoadFile("SpeBuildCountdown", building.bubbleNode());
    CCCommonUtils::findPart(layout, "strip", m_strip);
    CCCommonUtils::findPart(layout, "time", m_time);
    everySecond(&CargoPost::checkLeftTime);
}

void CargoPost::onPlaced() {
    m_building.addParticles("DailyLogGlow", 1, 2, {60, 30});
    port().addPush();
}

void CargoPost::onClickThis() {
    // With no cargo expected, a tap only brings the display up to date. Before the arrival it
    // warns, and from second 0 on it opens the popup.
    if (!isCargoExpected()) return checkLeftTime();
    if (secondsToCargo() > 0) return CCCommonUtils::flyWarning(textFor(Text::cargoNotArrivedYet));
    openPopup(TimeRwdShowView::create());
}

void CargoPost::checkLeftTime() {
    // Countdown and button exclude each other. With 90 seconds left the strip shows and the button
    // is hidden; at 0 the strip goes, and the button appears if `isCanRwd` agrees. A `cargoTime`
    // of 0 hides both.
    bool isOnItsWay = isCargoExpected() && secondsToCargo() > 0;
    m_building.bubbleNode()->setVisible(isOnItsWay);
    showReward(isCargoExpected() && !isOnItsWay && port().isCanRwd());
    if (!isOnItsWay) return;
    m_time->setString(CC_SECTOA(secondsToCargo()));
    // The text is measured after it is set, because the strip follows its size: a text of 80 x 20
    // gets a strip of 130 x 30.
    Size text = m_time->getBoundingBox().size;
    m_strip->setContentSize({text.width + 50, text.height + 10});
}

void SignInPost::onPlaced() { showReward(port().newPlayerSigned == 0); }

void SignInPost::onClickThis() {
    auto& current = quests().currentQuests;
    auto questBefore = current.find("2102501");
    // Only an open quest blocks the way. One that is absent from the current quests, or in another
    // state, lets the player on.
    if (questBefore != current.end() && questBefore->second->state == QuestState::Open) {
        return CCCommonUtils::flyHint("icon_kuang_gantan.png", "", textFor(Text::questsBeforeSignIn));
    }
    if (port().newPlayerRewards.empty()) return;
    openFullView(NewPlayerQianDaoView::create());
    tellGuideOfTap();
}
