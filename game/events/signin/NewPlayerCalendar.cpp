/*
 * Shows how many of a new player's seven gifts are claimed and offers the next. The constructor
 * loads the layout, numbers the days and hooks refreshData to both the filling and the news of a
 * claimed gift. A click on the button goes to the owner's callback; claim starts the request, and
 * the news redraws days, title and button from the state in port().
 */
#include "game/events/signin/NewPlayerCalendar.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/signin/FramedTitle.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/net/Waiting.h"
#include "game/texts/events/SignIn.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

void listRewardsOf(int day) {
    playSoundEffect("currency");
    // A day without rewards in port() still plays the sound but opens nothing.
    if (auto* rewards = findObjectIn(port().newPlayerRewards, day))
        RewardShowInfoView::openForDay(day, Reward::allPromised(rewards));
}

}  // namespace

NewPlayerCalendar::NewPlayerCalendar(Look look, std::function<void()> onClaimClick)
    : m_look(look), m_onClaimClick(std::move(onClaimClick)) {
    setLayout("NewPlayerCalendar");
    for (int number = 1; auto& day : m_days) day.label->setString(textFor(Text::welcomeGiftDay, CC_ITOA(number++)));
    fillBy(&NewPlayerCalendar::refreshData);
    observe(News::newcomerRewardClaimed, &NewPlayerCalendar::refreshData);
}

void NewPlayerCalendar::bindLayout(LayoutBinder& layout) {
    for (int number = 1; auto& day : m_days) {
        layout.member(fmt::format("m_rd{}Node", number), day.node);
        layout.member(fmt::format("m_del{}Spr", number), day.mark);
        layout.member(fmt::format("baoxiang_{}", number), day.chest);
        // The number rises only in this last call, so the four names of a day share it.
        layout.member(fmt::format("m_rd{}Label", number++), day.label);
    }
    layout.members(BY_NAME(m_leftSpr, m_rightSpr, m_particleNode, m_titleLabel, m_rwdBtn));
    layout.handler("onClickRwdBtn", this, &NewPlayerCalendar::onClickRwdBtn);
}

void NewPlayerCalendar::claim(const std::string& guideStep) {
    Waiting waiting(m_rwdBtn);
    port().startGetNewPlayerRD(guideStep);
}

void NewPlayerCalendar::explainDays() {
    // Each handler copies its number before the increment, so the taps list days 1 to 7 while
    // m_days counts from 0.
    for (int number = 1; auto& day : m_days) onTap(day.node, [number = number++] { listRewardsOf(number); });
}

void NewPlayerCalendar::refreshData() {
    // Clamped to 0 to 7 to keep the indexes below inside m_days. With newPlayerDay 3, indexes 0 to
    // 2 are marked and the particles go to index 3, the fourth day.
    auto claimed = size_t(std::clamp(port().newPlayerDay, 0, int(m_days.size())));
    m_titleLabel->setString(textFor(Text::welcomeGiftsClaimed, CC_ITOA(port().newPlayerDay)));
    // Measures the label, so it must follow setString.
    frameTitle(m_titleLabel, m_leftSpr, m_rightSpr);
    m_rwdBtn->setEnabled(!port().newPlayerSigned);
    CCCommonUtils::setButtonTitle(m_rwdBtn, textFor(port().newPlayerSigned ? Text::rewardTaken : Text::claimDailyGift));
    for (size_t index = 0; index < claimed; ++index) markClaimed(index);

    m_particleNode->removeAllChildren();
    // With seven days claimed, m_days[claimed] would lie past the end.
    if (port().newPlayerSigned || claimed == m_days.size()) return;
    m_particleNode->setPosition(m_days[claimed].node->getPosition() + Vec2{65, 70});
    addParticles(m_particleNode, "LandingChest", 3);
}

// openChests has a frame for each entry of m_days, in the same order, so both must grow together.
void NewPlayerCalendar::markClaimed(size_t index) {
    constexpr const char* openChests[] = {"item916_on.png", "item917_on.png", "item917_on.png", "item917_on.png",
                                          "item918_on.png", "item918_on.png", "item919_on.png"};
    auto& day = m_days[index];
    if (m_look == OpenChests) return day.chest->setFrame(CCLoadSprite::getSF(openChests[index]));
    day.chest->setGrey(true);
    day.mark->setVisible(true);
}
