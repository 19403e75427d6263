#include "game/common/prices/AdvancePayment.h"

#include "engine/base/Events.h"
#include "game/base/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

struct Store {
    const char* key;
    int64_t ResourceInfo::*amount;
};

void tellOfItems(int itemId) { Events::shared().dispatch("msg.tool.change", boxed(itemId)); }

// By `Resource`
constexpr Store stores[] = {{"wood", &ResourceInfo::wood},
                            {"stone", &ResourceInfo::stone},
                            {"iron", &ResourceInfo::iron},
                            {"food", &ResourceInfo::food},
                            {"silver", &ResourceInfo::silver}};

bool isStored(int resource) { return resource == Resource::Militia || (resource >= 0 && resource < int(std::size(stores))); }

int64_t owned(int resource) {
    return resource == Resource::Militia ? world().militiaMan : state().resourceInfo.*stores[resource].amount;
}

void add(int resource, int64_t amount) {
    if (resource == Resource::Militia) world().militiaMan += int(amount);
    else state().resourceInfo.*stores[resource].amount += amount;
}

/// Returns how much was there.
int64_t takeFromStore(int resource, int64_t price) {
    auto taken = std::max<int64_t>(std::min(owned(resource), price), 0);
    add(resource, -taken);
    return taken;
}

std::vector<AdvancePayment*>& unanswered() {
    static auto& payments = *new std::vector<AdvancePayment*>;  // outlives whatever dies at the program's end
    return payments;
}

}  // namespace

AdvancePayment* AdvancePayment::ofItems(int itemId, int64_t count) {
    auto* payment = create();
    payment->takeItems(itemId, count);
    return payment;
}

AdvancePayment* AdvancePayment::ofTakenItems(int itemId, int count) {
    auto* payment = create();
    payment->addItems(itemId, count);
    return payment;
}

AdvancePayment* AdvancePayment::ofResources(const std::vector<std::pair<int, int64_t>>& price) {
    auto* payment = create();
    for (auto [resource, amount] : price)
        if (isStored(resource)) payment->take(resource, amount);
    post("city_resources_update");
    return payment;
}

AdvancePayment::AdvancePayment() : m_followsOthers(transport().countUnderWay() > 0) { unanswered().push_back(this); }

AdvancePayment::~AdvancePayment() { std::erase(unanswered(), this); }

void AdvancePayment::take(int resource, int64_t price) {
    if (!expect(isStored(resource), "only what lies in the store is paid ahead")) return;
    if (price > 0) m_resources[resource] += takeFromStore(resource, price);
}

void AdvancePayment::takeGold(int64_t price) {
    m_gold = std::max<int64_t>(std::min(price, player().gold), 0);
    m_goldLeft = player().gold -= m_gold;
    post("city_resources_update");
}

void AdvancePayment::takeItems(int itemId, int64_t count) {
    auto* item = tools().findTool(itemId);
    int taken = item ? int(std::clamp<int64_t>(count, 0, item->getCNT())) : 0;
    if (taken == 0) return;
    item->setCNT(item->getCNT() - taken);
    addItems(itemId, taken);
    tellOfItems(itemId);
}

void AdvancePayment::addItems(int itemId, int count) {
    if (count > 0) m_items[itemId] += count;
}

void AdvancePayment::settle() {
    close();
    for (auto& tell : std::exchange(m_news, {})) tell();
}

void AdvancePayment::close() {
    std::erase(unanswered(), this);
    // An amount that came in between may have held the payment after all: only the server can tell.
    bool isGoldToldAnew = m_gold > 0 && player().gold != m_goldLeft;
    if (std::exchange(m_isCrossed, false) || isGoldToldAnew) transport().doubtState();
    m_resources.clear();
    m_items.clear();
    m_gold = 0;
}

void AdvancePayment::refund() {
    // What else was done ahead can't be undone for certain when other commands have been at work on it, too.
    m_isCrossed |= m_followsOthers || transport().countUnderWay() > 1;
    giveBack();
}

void AdvancePayment::undo() {
    m_isCrossed = false;
    giveBack();
}

void AdvancePayment::giveBack() {
    auto resources = std::move(m_resources);
    auto items = std::move(m_items);
    auto gold = m_gold;  // stays in its member until `close` has seen whether the server has told the player's gold anew
    m_news.clear();
    close();
    for (auto [resource, amount] : resources) add(resource, amount);
    if (player().gold == m_goldLeft) player().gold += gold;
    for (auto [id, count] : items) {
        auto& item = tools().getToolInfoById(id);
        item.CNT += count;  // what comes back is no new item
        post("update_head_tips");
        tellOfItems(id);
    }
    if (!resources.empty() || gold > 0) post("city_resources_update");
}

void AdvancePayment::takeAgain(const Dictionary* amounts) {
    for (int resource = 0; resource < std::ssize(stores); ++resource)
        if (amounts && !amounts->text(stores[resource].key).empty()) takeAgain(resource);
}

bool AdvancePayment::isShortFor(const CommandBase& order) {
    return std::ranges::any_of(unanswered(), [&](auto* payment) { return payment->m_order == &order && payment->m_isShort; });
}

void AdvancePayment::takeAgain(int resource) {
    for (auto* payment : unanswered()) {
        auto taken = payment->m_resources.find(resource);
        if (taken == payment->m_resources.end()) continue;
        int64_t before = std::exchange(taken->second, takeFromStore(resource, taken->second));
        payment->m_isShort |= taken->second < before;
        payment->m_isCrossed = true;
    }
}

int AdvancePayment::itemsLeft(int itemId, int count) {
    for (auto* payment : unanswered()) {
        auto items = payment->m_items.find(itemId);
        if (items == payment->m_items.end()) continue;
        payment->m_isShort |= count < items->second;
        items->second = std::clamp(count, 0, items->second);
        count -= items->second;
        payment->m_isCrossed = true;
    }
    return count;
}
