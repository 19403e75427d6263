/*
 * Lists the events and sends a tap to the view that fits. showEvents sorts the events and gives
 * each to an ActivityListCell, which refreshes its time and red mark every second. A tapped cell
 * calls openEvent, which tests for scoring, kind and trading before it turns to the type. Cells
 * call openEvent and hasReward without an ActivityListView at hand, so both work from the event
 * and global state alone.
 */
#include "game/events/views/ActivityListView.h"

#include "game/alliance/events/AllianceActBossView.h"
#include "game/alliance/events/AllianceActivityView.h"
#include "game/base/LocalController.h"
#include "game/events/ActivityController.h"
#include "game/events/area/AllianceMonsterAreaActivity.h"
#include "game/events/exchange/ActivityExcNewView.h"
#include "game/events/kingdoms/CrossServiceActivityView.h"
#include "game/events/score/ActivityBeginView.h"
#include "game/events/views/EmperorRoadView.h"
#include "game/events/views/EventTexts.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestController.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/throne/ZodiacAllInfoPopUpView.h"

using namespace engine;
using enum ActivityEventObj::Type;

namespace {

/// An event, and when it begins or ends.
class ActivityListCell : public ListRow {
public:
    ActivityListCell() {
        setLayout("ActivityListCell");
        // Starts before setData has given an event, hence the null test in showState.
        everySecond(&ActivityListCell::showState);
    }

    void setData(ActivityEventObj* event) {
        m_event = event;
        // An event without a picture of its own gets the flag; otherwise advertisePic is a name
        // without .png.
        showIcon(m_iconNode, event->advertisePic.empty() ? "icon_flag.png" : event->advertisePic + ".png", 116);
        m_nameTxt->setString(event->name);
        m_descTxt->setString(event->desc);
        showState();
    }

    void onTapped() override { ActivityListView::openEvent(*m_event); }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_nameTxt, m_descTxt, m_timeTxt, m_redSpr));
    }

    void showState() {
        if (!m_event) return;
        m_timeTxt->setString(eventTimeText(m_event->startTime, m_event->endTime));
        m_redSpr->setVisible(ActivityListView::hasReward(*m_event));
    }

    Sheets m_sheets{Sheet::common(4)};
    CCSafeObject<ActivityEventObj> m_event;
    CCSafeObject<Node> m_iconNode, m_redSpr;
    CCSafeObject<Label> m_nameTxt, m_descTxt, m_timeTxt;
};

/// Whether an event counts points now. Of several such events, the server tells of one at a time.
bool isScoredNow(const ActivityEventObj& event) {
    // The first test finds the event that currentEvent names. The second admits other Scored
    // events only while isHasAct denies the current id, so beside a current event A that it
    // confirms, a Scored event B isn't scored now.
    return event.id == events().currentEvent.id || (event.type == Scored && !events().isHasAct(events().currentEvent.id));
}

}  // namespace

bool ActivityListView::init() {
    if (!setLayout("ActivityListView")) return false;
    setTitleName(textFor(Text::eventsTitle));
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tipTxt);
    fillBy(&ActivityListView::showEvents);
    return true;
}

void ActivityListView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList, m_tipTxt)); }

void ActivityListView::openEvent(ActivityEventObj& event) {
    // The order decides for an event that passes several tests: a Boss event whose id is the
    // current one opens ActivityBeginView, not AllianceActBossView.
    if (isScoredNow(event)) return openPopup(ActivityBeginView::create());
    if (event.activityEnum == EventKind::Horde) return openFullView(AllianceMonsterAreaActivity::create());
    if (isTrading(event.id)) return openPopup(ActivityExcNewView::create(&event));
    switch (event.type) {
        case Siege: return openPopup(AllianceActivityView::create());
        case CrossKingdomFight: return openPopup(CrossServiceActivityView::create(&event));
        case Boss: return openPopup(AllianceActBossView::create(&event));
        case PalaceWar:
        case ThroneWar: return openPopup(ZodiacAllInfoPopUpView::create(true, event.type == ThroneWar));
        case FirstRoad: return openFullView(EmperorRoadView::create(QuestType::FirstRoad));
        case SecondRoad: return openFullView(EmperorRoadView::create(QuestType::SecondRoad));
        default:
            // Scored events that aren't scored now can end here too. descInfo is a text key, so it
            // goes through textFor; desc is shown as it is.
            return openPopup(TipsTextView::create(event.name, event.descInfo.empty() ? event.desc : textFor(event.descInfo)));
    }
}

// Only the two roads can carry the mark; the quest controller decides for them, and other types
// give false.
bool ActivityListView::hasReward(const ActivityEventObj& event) {
    if (event.type == FirstRoad) return quests().getShowEmperorRedType(QuestType::FirstRoad);
    return event.type == SecondRoad && quests().getShowEmperorRedType(QuestType::SecondRoad);
}

void ActivityListView::showEvents() {
    // The rows follow the order of activityList, so sorting comes first.
    events().sortActivityArr();
    m_list->show<ActivityListCell>(events().activityList);
}
