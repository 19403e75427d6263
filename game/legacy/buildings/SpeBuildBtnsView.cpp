/*
 * Fills the ring of a special building with the entrances that are open when it is shown. onShow
 * asks entrancesOf for the list, keeps the actions of the open ones in m_actions and gives their
 * buttons icons and captions. A later click finds its action by the button's number, so buttons
 * and m_actions must stay in step.
 */
#include "game/legacy/buildings/SpeBuildBtnsView.h"

#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Switches.h"
#include "game/equipment/forge/LongJingStoreView.h"
#include "game/events/ActivityController.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActView.h"
#include "game/events/views/BaoZangView.h"
#include "game/legacy/specials/Roulette.h"
#include "game/legacy/specials/SpeBuild.h"
#include "game/legacy/trial/Training1View.h"
#include "game/models/State.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/store/gold/MonthCardView.h"
#include "game/texts/castle/City.h"
#include "game/texts/events/EventScreens.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

struct Entrance {
    const char *icon, *caption;
    bool isOpen;
    void (*enter)();
};

bool hasCrystalStore() { return CCCommonUtils::isSwitchOn(state().generalConfigText) && city().getMainCityLv() > 14; }

// The conditions are read at each call, so an event that opens later appears when the ring is next
// shown. An id that is neither the ship nor the tavern gets no entrances.
std::vector<Entrance> entrancesOf(int id) {
    if (id == SpeBuild::Ship)
        return {{"monthcard_icon.png", Text::ringMonthCard, true, [] { openFullView(MonthCardView::create()); }},
                {"qiandao_icon.png", Text::signInDaily, true, [] { openFullView(PortActView::create()); }}};
    if (id != SpeBuild::Tavern) return {};
    return {
        {"training_enter.png", Text::trialTitle, events().trialOpen, [] { openFullView(Training1View::create()); }},
        {"dailyActive_icon.png", Text::ringDailyTasks, dailyTasks().isOpen(), [] { openFullView(DailyActiveView::create()); }},
        {"icon_binding_FB.png", Text::treasureMine, !state().isXiaoMiPlatForm(), [] { openFullView(BaoZangView::create()); }},
        {"icon_roulette_s.png", Text::ringLottery, hasRoulette(), openLotteryWhereAllowed},
        {"icon_longJingShop.png", Text::ringCrystalStore, hasCrystalStore(), [] { openFullView(LongJingStoreView::create()); }},
    };
}

}  // namespace

void SpeBuildBtnsView::onShow(int speBuildId) {
    m_buildKey = speBuildId;
    m_nameLabel->setString(speBuildId == SpeBuild::Tavern ? textFor(Text::eventHall)
                           : speBuildId == SpeBuild::Ship ? textFor(Text::harbourName)
                                                          : "");
    m_nameNode->setPositionY(speBuildId == SpeBuild::Ship ? 280 : 300);

    m_actions.clear();
    std::vector<int> order;
    for (auto& entrance : entrancesOf(speBuildId)) {
        if (!entrance.isOpen) continue;
        m_actions.push_back(entrance.enter);
        // Buttons are numbered from 1 without gaps: with the trial and the daily tasks closed, the
        // treasure mine becomes button 1 and m_actions[0].
        order.push_back(int(m_actions.size()));
        bool isFifth = order.size() == 5;
        // The caption of the fifth button goes into m_msg5, so fill() gets an empty one.
        fill(order.back(), entrance.icon, isFifth ? "" : textFor(entrance.caption));
        if (isFifth) m_msg5->setString(textFor(entrance.caption));
    }
    // Five buttons have an arrangement of their own; fewer keep the order of the list.
    arrange(order.size() == 5 ? std::vector{5, 3, 2, 1, 4} : order);
    markDailyReward();
    fadeIn();
}

void SpeBuildBtnsView::markDailyReward() {
    constexpr int glowTag = 110;
    // Comes before the conditions, so that the glow of an earlier show goes even when no reward
    // waits now.
    button(1).holder->removeChildByTag(glowTag);
    if (m_buildKey != SpeBuild::Tavern || !dailyTasks().isOpen() || !dailyTasks().canGetReward()) return;
    auto* glow = Node::create();
    addParticles(glow, "QueueGlow", 2);
    button(1).holder->addChild(glow, 50, glowTag);
}

void SpeBuildBtnsView::onClickFunc(size_t index) {
    onHideShadow(true);
    // A button number of 0 would arrive here as a huge index and be refused, like one beyond the
    // last entrance.
    if (index < m_actions.size()) m_actions[index]();
}
