/*
 * Keeps the events that the log-in data list and the activities that count points, and opens their
 * screens. paraseEventObj rebuilds the event lists through listEvent and then sorts them; lookups,
 * rumours, popups and requests for offers all read activityList. Activities that count points live
 * apart in scoreActivities: addActivity puts them in, and a check each second takes them out when
 * their time is over. Changes to them are announced through News.
 */
#include "game/events/ActivityController.h"

#include "engine/draw/Sprite.h"
#include "game/app/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Joined.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/PushSettings.h"
#include "game/common/Switches.h"
#include "game/events/ActivityCommands.h"
#include "game/events/exchange/ActivityExcNewView.h"
#include "game/events/kingdoms/CrossServiceActivityView.h"
#include "game/events/News.h"
#include "game/events/views/ActivityListView.h"
#include "game/items/ToolController.h"
#include "game/login/ServerChangeCommand.h"
#include "game/models/alliance/SiegeNews.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/events/Events.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using enum ActivityEventObj::Type;

namespace {

// The kinds of exchange events
constexpr std::string_view plainExchange = "0", hiddenExchange = "1", changingOffers = "2";

// The order matters: sortActivityArr sorts by these values, so running events come first.
enum class Phase { Running, ToCome, Over };

// With a start of 100 and an end of 200, 99 is ToCome, 100 and 200 are Running and 201 is Over.
// Only when both times are 0 is the event endless; one with a start but an end of 0 is Over as
// soon as it has begun.
Phase phaseOf(const ActivityEventObj& event) {
    auto now = gameTime();
    if (now < event.startTime) return Phase::ToCome;
    bool isEndless = event.startTime == 0 && event.endTime == 0;
    return isEndless || now <= event.endTime ? Phase::Running : Phase::Over;
}

/// Lets the device tell the player when an event begins.
void planNotice(const ActivityEventObj& event) {
    auto wait = event.startTime - gameTime();
    // An event that has begun, or that has no start, gets no notice, since its wait is not above
    // 0.
    if (wait > 0) CCCommonUtils::planNotice(NoticeKind::Work, intOf(event.id), wait, textFor(Text::eventNewsBegun, event.name));
}

bool isOn(int flag, const std::string& fromVersion) { return flag != 0 && CCCommonUtils::checkVersion(fromVersion); }

}  // namespace

ActivityController* ActivityController::getInstance() { return PlayerObjects::get<ActivityController>(); }

ActivityController::ActivityController() : ckfMemberReward(Array::create()), ckfKingdomReward(Array::create()) {
    initCatalog();
    everySecond(this, &ActivityController::doWhenTimeOver);
    observe(this, News::dayChanged, [this] {
        beginTrialDay();
        beginExchangeDay();
    });
}

void ActivityController::parseActConfig(const Dictionary* settings) {
    readTrialConfig(settings);
    readPresent(settings, {{"k9", maxActivityPops}});
}

// Null leaves everything empty. The exchange maps are cleared together with the lists because
// listEvent makes new entries in exchangeRefresh; the activities that count points are not
// touched.
void ActivityController::paraseEventObj(const Array* events) {
    activityList.clear();
    specialActivityList.clear();
    exchangeRefresh.clear();
    exchangeEntries.clear();
    if (!events) return;
    for (auto* event : recordsOf(events)) listEvent(event);
    sortSpeActivityArr();
    sortActivityArr();
}

/// Lists an event, if this app knows it: a newer server may tell of others.
void ActivityController::listEvent(const Dictionary* data) {
    if (rowFor(data->text("id"))->empty()) return;
    auto* event = make<ActivityEventObj>();
    event->parse(data);
    planNotice(*event);
    // Some kinds of events bring values that are kept outside the event itself, in the alliance's
    // siege data or in the state.
    if (event->type == Siege) takeSiegeTimes(allianceActivity, data);
    if (event->activityEnum == EventKind::PalaceWar) readAll(data, {{"needOccupyTime", state().needOccupyTime}});
    if (event->type == CrossKingdomFight) readPresent(data, {{"firstEnter", state().isCrossFirstEnter}});
    // An exchange with changing offers gets an empty entry in exchangeRefresh and is listed, a
    // plain one is just listed, and one of any other kind is dropped here.
    if (event->type == Exchange) {
        if (event->exchange == changingOffers) exchangeRefresh[event->id] = {};
        else if (event->exchange != plainExchange) return;
    }
    (event->type == Special ? specialActivityList : activityList).emplace_back(event);
}

void ActivityController::sortActivityArr() {
    // A stable sort keeps the given order within each phase. The phase is worked out during the
    // sort, so the list has to be sorted again once events have begun or ended.
    std::ranges::stable_sort(activityList, {}, [](auto& event) { return phaseOf(*event); });
}

void ActivityController::sortSpeActivityArr() {
    // The highest `sort` comes first and equals keep their order: 5, 9, 5 becomes 9, 5, 5.
    std::ranges::stable_sort(specialActivityList, std::greater(), [](auto& event) { return event->sort; });
}

ActivityEventObj* ActivityController::getActObj(const std::string& id) const {
    return findEvent([&](auto& event) { return event.id == id; });
}

ActivityEventObj* ActivityController::findEventOfType(int type) const {
    return findEvent([&](auto& event) { return event.type == type; });
}

// Looks through activityList only, so a special event is not found. The list owns the result, and
// the next paraseEventObj empties it: hold the event in a CCSafeObject if it is to be kept.
ActivityEventObj* ActivityController::findEvent(const std::function<bool(const ActivityEventObj&)>& test) const {
    auto found = std::ranges::find_if(activityList, [&](auto& event) { return test(*event); });
    return found == activityList.end() ? nullptr : found->get();
}

std::string ActivityController::getActivityInfo() const {
    if (activityList.empty()) return {};
    // Used as an index, so this relies on getRand staying below its upper bound.
    auto& event = *activityList[size_t(state().getRand(0, int(activityList.size())))];
    if (event.type == FixedText) return textFor(Text::eventRumour);
    auto now = gameTime();
    if (now < event.startTime) return textFor(Text::eventBeginsIn, event.name, CC_SECTOA(event.startTime - now));
    if (now < event.endTime) return textFor(Text::eventEndsIn, event.name, CC_SECTOA(event.endTime - now));
    // Reached by events that are over and by endless ones, whose times are both 0; callers must be
    // ready for an empty text.
    return {};
}

std::vector<std::string> ActivityController::eventsWithOffers() const {
    std::vector<std::string> ids;
    for (auto& event : activityList) {
        bool hasOffers = event->exchange == changingOffers || event->exchange == hiddenExchange;
        if (event->type == Exchange && hasOffers) ids.push_back(event->id);
    }
    return ids;
}

void ActivityController::startGetAct6Data() {
    // All ids go out in one request, as in "12|15"; without such events nothing is sent.
    if (auto ids = eventsWithOffers(); !ids.empty()) (new GetAct6ExcDataCommand(joined(ids, "|")))->sendAndRelease();
}

void ActivityController::loginEventData() {
    rewardRecordHandle();
    auto& rewards = currentEvent.rankReward;
    // Rewards that are missing or empty count as not known.
    if (!rewards || rewards->empty()) (new ActivityEventCommand)->sendAndRelease();
}

void ActivityController::addActivity(const Dictionary* data) {
    auto* activity = make<ActivityInfo>();
    activity->parse(data);
    // An activity that ends at this very second passes here, but doWhenTimeOver below removes it
    // at once, as it counts the last moment as over.
    if (activity->endTime < gameTime()) return;
    // An activity with the same id is replaced, so a repeated push brings an existing one up to
    // date.
    scoreActivities[intOf(activity->id)] = activity;
    doWhenTimeOver();
    post(News::eventsCounted);
}

void ActivityController::addActivity(const Array* activities) {
    for (auto* activity : recordsOf(activities)) addActivity(activity);
}

void ActivityController::removeActivity(const ActivityInfo* activity) {
    if (!activity) return;
    // The overload for ids erases without a word; this one also posts the news. The erasing may
    // free the activity, so it must not be used afterwards.
    removeActivity(intOf(activity->id));
    post(News::eventsCounted);
}

// Null counts as over, and so does the end moment itself, whereas phaseOf still calls an event
// running then.
bool ActivityController::isActivityTimeOver(const ActivityInfo* activity) { return !activity || gameTime() >= activity->endTime; }

void ActivityController::doWhenTimeOver() {
    // Walks over a copy because removeActivity erases from the map itself. The copy also keeps
    // each activity alive while it is being removed.
    for (auto [id, activity] : std::map(scoreActivities))
        if (isActivityTimeOver(activity)) removeActivity(activity.get());
}

bool ActivityController::checkLianShengOpen() const { return isOn(kingdomFight.lianShengOn, kingdomFight.lianShengVersion); }

bool ActivityController::checkShengDianOpen() const { return isOn(kingdomFight.shengDianOn, kingdomFight.shengDianVersion); }

void ActivityController::leaveCKFServer(const Dictionary* data) {
    if (data) ServerChangeCommand::follow(data);
}

void ActivityController::openActivityView() { openFullView(ActivityListView::create()); }

void ActivityController::createRwdViewByActId(const std::string& id) {
    if (isTrading(id)) openPopup(ActivityExcNewView::create(getActObj(id)));
}

void ActivityController::openCrossServerActivity() {
    // Looks only at the popup that is current, so that this screen does not open on top of itself.
    if (dynamic_cast<CrossServiceActivityView*>(popups().getCurrentPopupView())) return;
    if (auto* event = findEventOfType(CrossKingdomFight)) openPopup(CrossServiceActivityView::create(event));
}

std::string ActivityController::getRunningPopEvent() const {
    std::string ids;
    for (auto& event : activityList)
        if (event->popup != 0 && phaseOf(*event) == Phase::Running) ids += event->id + ";";
    return ids;
}

void ActivityController::createGoodsIcon(Node* holder, const std::string& itemId, float size) {
    CCCommonUtils::createGoodsIcon(intOf(itemId), holder, {size, size});
}

void ActivityController::createGoodsIconWithGray(Node* holder, const std::string& itemId, float size, int needed) {
    auto* item = tools().findTool(intOf(itemId));
    // For an unknown item the holder stays as it is, without an icon.
    if (!item) return;
    createGoodsIcon(holder, itemId, size);
    // Takes the holder's last child to be the icon just added. With 3 needed, an item of which the
    // player has 2 turns grey; with 3 it keeps its colours.
    if (auto* icon = dynamic_cast<Sprite*>(holder->getChildren().back().get()))
        CCCommonUtils::setSpriteGray(icon, item->getCNT() < needed);
}

// Nothing in the game calls these.

bool ActivityController::hasActivity(int id) const {
    // Also asks for the time, as an activity may have ended since the last check. The test for the
    // id must come first: at() throws for an unknown one.
    return scoreActivities.contains(id) && !isActivityTimeOver(scoreActivities.at(id));
}

void ActivityController::updateCurrentScore(int id, int64_t score) {
    // Without this test the brackets below would add an empty entry for an unknown id.
    if (!scoreActivities.contains(id)) return;
    scoreActivities[id]->score = score;
    post(News::eventScoreChanged);
}

bool ActivityController::checkOpenDragonBattle() const { return isOn(kingdomFight.dragonOn, kingdomFight.dragonVersion); }

bool ActivityController::checkIsToday(int64_t time) { return isToday(time); }
