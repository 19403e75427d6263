/*
 * Runs the popup in which items shorten a wait, and holds the two kinds of wait for troops on the
 * march. Once a second the time left is read again, shown, and checked for the end, which closes
 * the view. Which items are listed depends on the stock and the time left, so the rows are built
 * anew when either makes them outdated. A tap on a row uses the item at once or offers to buy it
 * first; both ways end in onUseTool(), which each kind of wait defines.
 */
#include "game/items/use/UseCDToolView.h"

#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/Percent.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/City.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/marches/MarchWay.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

class MarchSpeedUpView : public UseCDToolView {
public:
    bool init(const std::string& uuid) {
        m_uuid = uuid;
        // The id and the way must be there before the base init, which already asks for the total
        // time and the time left.
        m_way.emplace(uuid);
        return UseCDToolView::init();
    }

protected:
    int64_t getTotalTime() const override {
        auto* march = world().findMarch(m_uuid);
        // The march's times are in milliseconds: 90000 between start and end gives 90 seconds. A
        // march that the map doesn't know gives 0, which init() raises to 1.
        return march ? int64_t(march->endTime - march->startTime) / 1000 : 0;
    }
    int64_t getTimeLeft() const override { return int64_t(m_way->secondsLeft()); }
    std::vector<int> speedUps() const override { return speedUpsAtHand(SpeedUp::Marches); }
    bool onUseTool(int itemId) override {
        // When the wait no longer needs an item, no request is sent and the caller learns that
        // nothing was used.
        if (SpeedUp::tellIfNotNeeded(double(getTimeLeft()))) return false;
        MarchRequests::afterMarchSpeedUp(m_uuid, itemId);
        return true;
    }

    std::string m_uuid;
    std::optional<MarchWay> m_way;
};

/// An ally's troops on their way to a rally: the map need not know them.
class ArrivalSpeedUpView : public MarchSpeedUpView {
public:
    bool init(const std::string& uuid, Times times) {
        m_times = times;
        observe(News::rallyHastened, &ArrivalSpeedUpView::onArrivalChanged);
        return MarchSpeedUpView::init(uuid);
    }

private:
    int64_t getTotalTime() const override { return int64_t(m_times.end - m_times.start); }
    // This can fall below zero once the arrival has passed; onEnterFrame() shows that as 0.
    int64_t getTimeLeft() const override { return m_way->isOver() ? 0 : int64_t(m_times.end) - gameTime(); }

    /// Takes over the new arrival, if the news are about this march: they may be about any of a rally.
    void onArrivalChanged(const Dictionary& news) {
        if (news.text("uuid") != m_uuid) return;
        int64_t arrival = news.integer64("et") / 1000;
        // An arrival of 0 sets the end to 0, far behind the game clock, so the next tick finds the
        // wait over and closes the view.
        m_times.end = arrival != 0 ? double(state().changeTime(arrival)) : 0;
    }

    Times m_times{};
};

/// The most seconds that one of some items saves without ending a wait; 0 when each would end it.
int64_t longestBelow(int64_t wait, const std::vector<int>& items) {
    int64_t longest = 0;
    for (int id : items)
        if (int64_t saved = toolOf(id).getSpeedUpSeconds(); saved < wait) longest = std::max(longest, saved);
    return longest;
}

}  // namespace

UseCDToolView* UseCDToolView::create(const std::string& key, int kind, std::optional<Times> givenTimes) {
    if (kind != March) return createOtherKind(key, kind);
    if (givenTimes) return makeInitialised<ArrivalSpeedUpView>(key, *givenTimes);
    return makeInitialised<MarchSpeedUpView>(key);
}

bool UseCDToolView::init() {
    if (!setLayout("UseCDToolView")) return false;
    setTitleName(textFor(Text::speedUp));
    // The total is taken once, and is at least 1 so that the bar is never measured against zero.
    m_totalTime = std::max<int64_t>(getTotalTime(), 1);
    everySecond(&UseCDToolView::onEnterFrame);
    listItems();
    return true;
}

void UseCDToolView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_bar, m_timeLabel));
    layout.handler("Btnjiasu_tiaozhuan", this, &UseCDToolView::showAdvice);
}

Node* UseCDToolView::getGuideNode(std::string_view) {
    // While the list has no rows, the guide points at the list itself.
    auto* first = m_list->rowAt<UseToolCell>(0);
    return first ? first->getGuideNode() : m_list.get();
}

void UseCDToolView::showAdvice() { openPopup(PromoteInfoView::create(PromoteInfoView::SpeedUps)); }

// The wait

void UseCDToolView::onEnterFrame() {
    int64_t left = std::max<int64_t>(getTimeLeft(), 0);
    m_bar->setPercent(percentDone(left, m_totalTime));
    m_timeLabel->setString(CC_SECTOA(left));
    if (left <= 0) onWaitOver();
    else if (left <= m_longestShort) post(News::speedUpCoversRest);
}

void UseCDToolView::onWaitOver() {
    runAction(actions::call([this] { leaveView(this); }));  // not while the view opens
}

// The items

void UseCDToolView::listItems() {
    m_list = ListView::create(m_infoList);
    refreashData();
    observe(News::speedUpCoversRest, &UseCDToolView::refreashData);
    observeEvent("msg_refreash_tool_data", &UseCDToolView::refreashData);
    refillAfter(this, StateKind::Goods, &UseCDToolView::refreashData);
}

void UseCDToolView::refreashData() {
    auto items = speedUps();
    // This limit belongs to the rows about to be shown, so both are renewed together from the same
    // items.
    m_longestShort = longestBelow(getTimeLeft(), items);
    showRows(items);
}

void UseCDToolView::onClickUseBtn(int itemId) {
    playSoundEffect("determine");
    tellGuide("UCT_go");
    if (toolOf(itemId).getCNT() > 0) onUseTool(itemId);
    else buyAndUse(itemId, purposeOf(itemId), Text::askToBuyMissing);
}

void UseCDToolView::onClickBuyBtn(int itemId) { buyAndUse(itemId, purposeOf(itemId), Text::askToBuyItem); }

/// The player may have left the view when the item is there, and the wait may be over before he has agreed to the price.
ItemPurpose UseCDToolView::purposeOf(int itemId) {
    // Each of these functions holds its own reference to the view, so `this` stays valid until the
    // purchase has been settled, even if the view was closed meanwhile. The time left is read when
    // they run, not when the purchase was offered.
    auto use = [this, kept = Ref(this), itemId] {
        bool isUsed = onUseTool(itemId);
        refreashData();
        return isUsed;
    };
    return {.use = use,
            .tellIfHindered = [this, kept = Ref(this)] { return SpeedUp::tellIfNotNeeded(double(getTimeLeft())); },
            .isWanted = [this, kept = Ref(this)] { return getTimeLeft() > 0; }};
}
