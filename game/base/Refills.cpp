/*
 * Gathers changes of the game's state and fills the views that read them. News and events become
 * bits in m_changed through note(), which also schedules refill(). That waits for fingers and
 * pauses to end, then calls the readers whose kinds share a bit with the changes. A reader added
 * without a method relies on the one that setFill() stored for its node, so that one has to be
 * there before the refill.
 */
#include "game/base/Refills.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/EntrySteps.h"
#include "engine/scene/Scheduler.h"
#include "game/alliance/News.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/News.h"
#include "game/equipment/News.h"
#include "game/lord/News.h"
#include "game/models/News.h"
#include "game/research/News.h"
#include "game/troops/News.h"
#include "game/world/News.h"

using namespace engine;
using enum StateKind;

namespace {

constexpr std::pair<NewsName, StateKind> newsOfChanges[] = {
    {News::resourcesChanged, Resources},
    {News::militiaChanged, Resources},
    {News::staminaChanged, Resources},
    {News::armyCounted, Army},
    {News::trainingChanged, Army},
    {News::soldiersChanged, Army},
    {News::troopsCameHome, Army},
    {News::buildingsChanged, Buildings},
    {News::castleLevelChanged, Buildings},
    {News::workBegan, Queues},
    {News::workEnded, Queues},
    {News::workTimeChanged, Queues},
    {News::researchEnded, Research},
    {News::levelRose, Lord},
    {News::vipChanged, Lord},
    {News::allianceGroundChanged, Alliance},
    {News::allianceResearchChanged, Alliance},
    {News::donatedPointsChanged, Alliance},
    {News::allianceShopChanged, Alliance},
    {News::belongingsChanged, Equipment},
    {News::newMaterialCame, Equipment},
};

}  // namespace

Refills* Refills::getInstance() { return PlayerObjects::get<Refills>(); }

Refills::Refills() : m_touches(TouchListener::create()) {
    for (auto [news, kind] : newsOfChanges) observe(this, news, [this, kind = kind] { note(kind); });
    observeEvent(this, "msg.tool.change", [this] { note(Goods); });
    // All bits set, so every reader that names a kind is filled.
    observe(this, News::freshState, [this] { note(StateKind(~0u)); });  // whatever news the game has missed

    m_touches->takesQuickTaps = true;
    m_touches->onBegan = [this](Touch*) { return ++m_fingers > 0; };
    // A finger that was counted must be counted off whether its touch ends or is cancelled: a
    // count left above 0 would hold up refill() for good.
    m_touches->onEnded = m_touches->onCancelled = [this](Touch*) { --m_fingers; };
    EventDispatcher::shared().addListener(m_touches, INT_MIN);
}

// The listener's functions hold a bare pointer to this object, so it may not stay with the
// dispatcher any longer.
Refills::~Refills() { EventDispatcher::shared().removeListener(m_touches); }

void Refills::setFill(Node* node, std::function<void()> fill) {
    // Watched so that onDeath takes the entry out: the keys are bare pointers, and a later node
    // could be given a dead one's address.
    watch(node);
    m_fills[node] = std::move(fill);
}

void Refills::add(Node* node, StateKind kinds, MethodId id, std::function<void()> fill) {
    // Readers do not keep their nodes alive and are not told of their death, so those left over
    // are cleared out whenever another comes.
    std::erase_if(m_readers, [](const Reader& reader) { return !reader.node; });
    m_readers.push_back({node, kinds, id, std::move(fill)});
}

/// Notes a change, unless it comes from filling: that changes nothing, whatever a row may tell when it is filled.
void Refills::note(StateKind kind) {
    if (m_isFilling) return;
    // Changes add up until the refill: Goods (1) and Army (4) make 5, which calls the readers of
    // either, and a reader of both just once.
    m_changed = m_changed | kind;
    if (!Scheduler::shared().isScheduled(this, &Refills::refill)) Scheduler::shared().schedule(this, &Refills::refill);
}

void Refills::refill(float) {
    // Leaves without unscheduling, so it is tried again later with all that was noted still in
    // m_changed.
    if (m_fingers > 0 || RefillPause::isOn()) return;
    Scheduler::shared().unschedule(this, &Refills::refill);
    // Emptied before anything is filled, so that the next change starts from nothing.
    auto changed = std::exchange(m_changed, {});
    m_isFilling = true;
    for (auto& reader : std::vector(m_readers))  // screens may come and go meanwhile
        if (reader.kinds & changed) fill(reader);
    m_isFilling = false;
}

/// Fills a view. One that lies behind another is filled on its return: `fillBy` sees to that, but not for other methods.
void Refills::fill(const Reader& reader) const {
    // Keeps the view alive while its method runs, even if that closes it. Null means that it has
    // died, perhaps through a reader called just before.
    auto kept = reader.node.keep();
    if (!kept) return;
    if (!reader.node->isRunning()) {
        if (reader.fill) EntrySteps::shared().addOnce(reader.node, reader.id, reader.fill);
    } else if (reader.fill) {
        reader.fill();
    } else if (auto named = m_fills.find(kept); expect(named != m_fills.end(), "a method that fills the screen")) {
        // Calls a copy: the method may lead to setFill() or to a node's death, which would replace
        // or erase the stored function while it runs.
        std::function(named->second)();
    }
}
