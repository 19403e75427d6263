/*
 * Shows one event's name, picture and description, with a time text that is renewed each second,
 * and a button that closes the popup and leads on to the event's own screen. The event is looked
 * up by its id once, in init. Without one the popup keeps a general title and a flag, and the
 * button leads to the view of events instead.
 */
#include "game/events/views/ActivityPopupView.h"

#include "game/base/LocalController.h"
#include "game/events/ActivityCommands.h"
#include "game/events/ActivityController.h"
#include "game/events/views/ActivityListView.h"
#include "game/events/views/EventTexts.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

bool ActivityPopupView::init(const std::string& id) {
    if (!setLayout("ActivityPopupView")) return false;
    closeOnTapOutside(m_viewBg);
    m_event = events().getActObj(id);
    m_titleTxt->setString(m_event ? m_event->name : textFor(Text::eventsTitle));
    showIcon(m_iconNode, m_event && !m_event->advertisePic.empty() ? m_event->advertisePic + ".png" : "events_flag.png", 160);
    // Without an event the timer is never started, which is why showTime can use m_event
    // unchecked.
    if (!m_event) return true;
    m_descTxt->setString(m_event->desc);
    everySecond(&ActivityPopupView::showTime);
    return true;
}

void ActivityPopupView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_titleTxt, m_iconNode, m_descTxt, m_timeTxt));
    layout.handler("closeSelf", this, &ActivityPopupView::closeSelf);
    layout.handler("onDetailsClick", this, &ActivityPopupView::onDetailsClick);
}

void ActivityPopupView::onEnter() { (new ActPopTimesCommand)->sendAndRelease(); }

void ActivityPopupView::showTime() { m_timeTxt->setString(eventTimeText(m_event->startTime, m_event->endTime)); }

void ActivityPopupView::onDetailsClick() {
    closeSelf();
    if (m_event) ActivityListView::openEvent(*m_event);
    else events().openActivityView();
}
