/*
 * Fills a popup from an event and sends the player into the fight or out of it. The texts and the
 * choice between the enter and leave buttons are settled once in init(), while the time and the
 * enter button's state follow the clock each second. Both ways ask first, and their command is
 * sent only from the dialog's answer.
 */
#include "game/events/kingdoms/CrossServiceActivityView.h"

#include "game/base/LocalController.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/events/kingdoms/KingdomFightFigures.h"
#include "game/events/views/ActivityHistoryView.h"
#include "game/events/views/EventTexts.h"
#include "game/items/ToolController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool CrossServiceActivityView::init(const ActivityEventObj* event) {
    if (!event || !setLayout("CrossServiceActivityView")) return false;
    closeOnTapOutside(m_viewBg);
    m_startTime = event->startTime;
    m_endTime = event->endTime;
    m_titleTxt->setString(event->name);
    m_descTxt->setString(event->desc + "\n" + textFor(event->descInfo));
    m_figuresNode->addChild(make<KingdomFightFigures>());
    // Both look at the same flag, so exactly one of the two buttons is visible.
    m_enterBtn->setVisible(!state().isCrossFight);
    m_leaveBtn->setVisible(state().isCrossFight);
    everySecond(&CrossServiceActivityView::showTime);
    return true;
}

void CrossServiceActivityView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_titleTxt, m_timeTxt, m_descTxt, m_figuresNode, m_enterBtn, m_leaveBtn));
    layout.handler("onCloseClick", this, &CrossServiceActivityView::closeSelf);
    layout.handler("onPlayersClick", this, &CrossServiceActivityView::onPlayersClick);
    layout.handler("onKingdomsClick", this, &CrossServiceActivityView::onKingdomsClick);
    layout.handler("onEnterClick", this, &CrossServiceActivityView::onEnterClick);
    layout.handler("onLeaveClick", this, &CrossServiceActivityView::onLeaveClick);
}

void CrossServiceActivityView::showTime() {
    int64_t now = gameTime();
    m_timeTxt->setString(eventTimeText(m_startTime, m_endTime));
    // The button works from the start up to, but not including, the end. It is tested each second,
    // so an open popup follows the event's beginning and end.
    m_enterBtn->setEnabled(m_startTime <= now && now < m_endTime);
}

void CrossServiceActivityView::onPlayersClick() { openPopup(ActivityHistoryView::create(ActivityHistoryView::FightPlayers)); }
void CrossServiceActivityView::onKingdomsClick() { openPopup(ActivityHistoryView::create(ActivityHistoryView::FightKingdoms)); }

void CrossServiceActivityView::onEnterClick() {
    // The inner function copies the uuid, because the reference may no longer be valid when the
    // player answers.
    auto ask = [](const std::string& question, const std::string& passUuid) {
        YesNoDialog::show(question, [passUuid] { sendAndWait(new CrossServiceActivityCommand(passUuid)); });
    };
    // Comes before the pass is looked up, so a first entry needs none. Later entries need at least
    // one pass, whose uuid goes with the command; without one, a warning appears and nothing is
    // sent.
    if (state().isCrossFirstEnter) return ask(textFor(Text::askToEnterWar), "");
    auto& pass = toolOf(events().kingdomFight.entryItem());
    if (pass.getCNT() > 0) ask(textFor(Text::askToReenterWar, pass.getName()), pass.uuid);
    else CCCommonUtils::flyWarning(textFor(Text::reenteringWarNeedsPass, pass.getName()));
}

void CrossServiceActivityView::onLeaveClick() {
    // The question names the same item that onEnterClick() demands for coming back.
    auto pass = toolOf(events().kingdomFight.entryItem()).getName();
    YesNoDialog::show(textFor(Text::askToLeaveWar, pass), [] { sendAndWait(new CSALeaveCommand); });
}
