/*
 * Picks what the tavern's bubble offers and opens the matching view on a tap. Once a second it
 * looks for an offer that waits for the player; while there is one the bubble stays up, else the
 * timer lets a mere suggestion come and go. takesTouch has to run before onClickThis, since it
 * notes which offer was hit.
 */
#include "game/legacy/specials/TavernBoard.h"

#include "game/events/ActivityController.h"
#include "game/events/LotteryController.h"
#include "game/events/News.h"
#include "game/events/SocialController.h"
#include "game/events/views/BaoZangView.h"
#include "game/legacy/specials/Roulette.h"
#include "game/legacy/trial/Training1View.h"
#include "game/models/State.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

TavernBoard::TavernBoard(SpeBuild& building) : SpeBuildRole(building) {
    addTreasureGlow(building.stateNode(), {40, 15});
    building.bubbleNode()->addChild(m_bubble);
    dailyQuestCallBack();
    everySecond(&TavernBoard::onShowTextAni2);
    observe(News::firstDrawMade, &TavernBoard::dailyQuestCallBack);
}

bool TavernBoard::takesTouch(const Touch* touch) {
    m_tapped = m_bubble->isHitBy(touch) ? m_offer : Offer::None;
    return m_tapped != Offer::None;
}

void TavernBoard::onClickThis() {
    switch (m_tapped) {
        case Offer::None: return showRing(50);
        case Offer::Roulette: return openLotteryWhereAllowed();
        case Offer::DailyActive: return openFullView(DailyActiveView::create());
        case Offer::Treasure: return openFullView(BaoZangView::create());
        case Offer::Training: return openFullView(Training1View::create());
    }
}

// The first case that holds wins: a free draw goes before a daily reward, and that before a manned
// mine.
TavernBoard::Offer TavernBoard::changeShowIcon() {
    if (hasRoulette() && lottery().getLotteryCost1() == 0) return Offer::Roulette;
    if (dailyTasks().isOpen() && dailyTasks().canGetReward()) return Offer::DailyActive;
    bool isManned = treasureMine().miner != 0 && treasureMine().miner == treasureMine().xml_miner;
    return isManned && !state().isXiaoMiPlatForm() ? Offer::Treasure : Offer::None;
}

TavernBoard::Offer TavernBoard::randomShowIcon() {
    if (hasRoulette() && state().resourceInfo.chip > 999) return Offer::Roulette;
    return events().trialOpen ? Offer::Training : Offer::None;
}

void TavernBoard::dailyQuestCallBack() {
    Offer offer = changeShowIcon();
    if (offer == Offer::None) offer = randomShowIcon();
    // With an unchanged offer the figure and the timer stay as they are. Without this return, news
    // of a draw would cut the rest short even when it changes nothing.
    if (std::exchange(m_offer, offer) == offer) return;
    m_timer.endRest();
    switch (offer) {
        case Offer::None: return m_bubble->setVisible(false);
        case Offer::Roulette: return m_bubble->showFigure("zhuanpan_1");
        case Offer::DailyActive: return m_bubble->showFigure("dailyReward");
        case Offer::Treasure: return m_bubble->showFigure("baoxiang");
        case Offer::Training: return m_bubble->showIcon("training_enter.png", 0.8f);
    }
}

void TavernBoard::onShowTextAni2() {
    bool isPassing = changeShowIcon() == Offer::None;
    // Only a passing offer ticks the timer; a waiting one goes on to the lines below every second.
    if (isPassing && !m_timer.tick(m_bubble)) return;
    dailyQuestCallBack();
    m_bubble->setVisible(m_offer != Offer::None);
    // Has to follow dailyQuestCallBack, where a changed offer sets the count to 30, while a
    // visible bubble is hidden only at exactly 5. From 1, the fifth tick after this one sees 5 and
    // hides it.
    m_timer.restart(isPassing ? 1 : 0);  // for a passing one this second counts
}
