/*
 * Switches between a countdown and a set of buttons by comparing the event's start with the game's
 * clock once a second. After the start, members get the ways to the boss and to the alliance's
 * attacks, while others get the way to an alliance. Membership is read anew at each tick, so the
 * buttons follow when the player joins or leaves with the view open.
 */
#include "game/alliance/events/AllianceActBossView.h"

#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityCommands.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/world/WorldNews.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool AllianceActBossView::init(const ActivityEventObj* event) {
    if (!event || !setLayout("AllianceActBossView")) return false;
    // The two times are copied, so nothing here reads the event again once the view is set up.
    m_startTime = event->startTime;
    m_endTime = event->endTime;
    setModelLayerOpacity(160);
    closeOnTapOutside(m_clickArea);
    everySecond(&AllianceActBossView::scheduleHandle);
    return true;
}

void AllianceActBossView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_readyNode, m_readyTime, m_startNode, m_btnBattle, m_btnLook, m_btnAddAlliance));
    layout.handler("onCloseClick", this, &AllianceActBossView::onCloseClick);
    layout.handler("onJijie", this, &AllianceActBossView::onJijie);
    layout.handler("onLookTroops", this, &AllianceActBossView::onLookTroops);
    layout.handler("onAddAlliance", this, &AllianceActBossView::onAddAlliance);
}

void AllianceActBossView::scheduleHandle() {
    int64_t wait = m_startTime - gameTime();
    m_readyNode->setVisible(wait > 0);
    m_startNode->setVisible(wait <= 0);
    // A wait of exactly 0 already counts as begun. Until then the buttons keep their state, as
    // they are first set once the start has come.
    if (wait > 0) return m_readyTime->setString(textFor(Text::bossAppearsIn, textFor(Text::worldBoss), CC_SECTOA(wait)));
    bool isMember = player().isInAlliance();
    m_btnBattle->setVisible(isMember);
    m_btnLook->setVisible(isMember);
    m_btnAddAlliance->setVisible(!isMember);
}

void AllianceActBossView::onJijie() {
    // The end is checked on the tap, since the tick looks at the start alone and leaves the button
    // in place after the end. In the last second itself the command still goes out.
    if (m_endTime < gameTime()) return CCCommonUtils::flyWarning(textFor(Text::fightIsOver, textFor(Text::worldBoss)));
    sendAndWait(new GetACTBossCommand, m_btnBattle);
}

void AllianceActBossView::onLookTroops() {
    closeSelf();
    openFullView(AllianceWarView::create(AllianceWarView::Attacks));
}

void AllianceActBossView::onAddAlliance() {
    closeSelf();
    openFullView(JoinAllianceView::create());
}
