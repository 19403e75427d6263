#include "game/base/Refills.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/EntrySteps.h"
#include "engine/scene/Scheduler.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"

using namespace engine;
using enum StateKind;

namespace {

constexpr std::pair<NewsName, StateKind> newsOfChanges[] = {
    {"city_resources_update", Resources},
    {"msg_currentMilitiaMan", Resources},
    {"msg_currentStamine", Resources},
    {"armyNumChange", Army},
    {"msg_update_army_data", Army},
    {"msg_troops_change", Army},
    {"msg_troops_back", Army},
    {"msg_refreash_build_upgrade", Buildings},
    {"msg_update_castle_level", Buildings},
    {"msg_queue_add", Queues},
    {"msg_queue_remove", Queues},
    {"msg_queue_time_update", Queues},
    {"_science_research_finish", Research},
    {"PlayerLevelup", Lord},
    {"vip.refresh", Lord},
    {"msg_mark_line_al", Alliance},
    {"msg_al_science_push", Alliance},
    {"msg_al_science_point", Alliance},
    {"al.shop.show", Alliance},
    {"update_head_tips", Equipment},
    {"showEquipTips", Equipment},
};

}  // namespace

Refills* Refills::getInstance() { return PlayerObjects::get<Refills>(); }

Refills::Refills() : m_touches(TouchListener::create()) {
    for (auto [news, kind] : newsOfChanges) observe(this, news, [this, kind = kind] { note(kind); });
    observeEvent(this, "msg.tool.change", [this] { note(Goods); });
    observe(this, freshState, [this] { note(StateKind(~0u)); });  // whatever news the game has missed

    m_touches->takesQuickTaps = true;
    m_touches->onBegan = [this](Touch*) { return ++m_fingers > 0; };
    m_touches->onEnded = m_touches->onCancelled = [this](Touch*) { --m_fingers; };
    EventDispatcher::shared().addListener(m_touches, INT_MIN);
}

Refills::~Refills() { EventDispatcher::shared().removeListener(m_touches); }

void Refills::setFill(Node* node, std::function<void()> fill) {
    watch(node);
    m_fills[node] = std::move(fill);
}

void Refills::add(Node* node, StateKind kinds, MethodId id, std::function<void()> fill) {
    std::erase_if(m_readers, [](const Reader& reader) { return !reader.node; });
    m_readers.push_back({node, kinds, id, std::move(fill)});
}

/// Notes a change, unless it comes from filling: that changes nothing, whatever a row may tell when it is filled.
void Refills::note(StateKind kind) {
    if (m_isFilling) return;
    m_changed = m_changed | kind;
    if (!Scheduler::shared().isScheduled(this, &Refills::refill)) Scheduler::shared().schedule(this, &Refills::refill);
}

void Refills::refill(float) {
    if (m_fingers > 0 || RefillPause::isOn()) return;
    Scheduler::shared().unschedule(this, &Refills::refill);
    auto changed = std::exchange(m_changed, {});
    m_isFilling = true;
    for (auto& reader : std::vector(m_readers))  // screens may come and go meanwhile
        if (reader.kinds & changed) fill(reader);
    m_isFilling = false;
}

/// Fills a view, or has it filled on its return if it lies behind another one: `fillBy` sees to that, but not for other methods.
void Refills::fill(const Reader& reader) const {
    auto kept = reader.node.keep();
    if (!kept) return;
    if (!reader.node->isRunning()) {
        if (reader.fill) EntrySteps::shared().addOnce(reader.node, reader.id, reader.fill);
    } else if (reader.fill) {
        reader.fill();
    } else if (auto named = m_fills.find(kept); expect(named != m_fills.end(), "a method that fills the screen")) {
        std::function(named->second)();
    }
}
