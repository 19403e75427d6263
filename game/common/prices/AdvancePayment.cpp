#include "game/common/prices/AdvancePayment.h"

#include "engine/base/Events.h"
#include "game/base/News.h"
#include "game/equipment/News.h"
#include "game/items/ToolController.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

struct Store {
    const char* key;
    int64_t ResourceInfo::*amount;
};

void postItemChange(int itemId) { Events::shared().dispatch("msg.tool.change", boxed(itemId)); }

// In the order of `Resource`
constexpr Store stores[] = {{"wood", &ResourceInfo::wood},
                            {"stone", &ResourceInfo::stone},
                            {"iron", &ResourceInfo::iron},
                            {"food", &ResourceInfo::food},
                            {"silver", &ResourceInfo::silver}};

bool isStored(int resource) { return resource == Resource::Militia || (resource >= 0 && resource < int(std::size(stores))); }

int64_t amountIn(const ResourceInfo& store, int resource) { return store.*stores[resource].amount; }

int64_t owned(int resource) {
    return resource == Resource::Militia ? world().militiaMan : amountIn(state().resourceInfo, resource);
}

void add(int resource, int64_t amount) {
    if (resource == Resource::Militia) world().militiaMan += int(amount);
    else state().resourceInfo.*stores[resource].amount += amount;
}

/// Takes what is there of a price, and returns how much that was.
int64_t takeFromStore(int resource, int64_t price) {
    auto taken = std::max<int64_t>(std::min(owned(resource), price), 0);
    add(resource, -taken);
    return taken;
}

int64_t takeFromBag(int itemId, int64_t count) {
    auto* item = tools().findTool(itemId);
    int taken = item ? int(std::clamp<int64_t>(count, 0, item->getCNT())) : 0;
    if (taken == 0) return 0;
    item->setCNT(item->getCNT() - taken);
    postItemChange(itemId);
    return taken;
}

/// In the order in which they were given.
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
    post(News::resourcesChanged);
    return payment;
}

AdvancePayment::AdvancePayment() : m_followsOthers(transport().countUnderWay() > 0) { unanswered().push_back(this); }

AdvancePayment::~AdvancePayment() { std::erase(unanswered(), this); }

void AdvancePayment::take(int resource, int64_t price) {
    if (!expect(isStored(resource), "only what lies in the store is paid ahead")) return;
    if (price <= 0) return;
    auto& share = m_resources[resource];
    int64_t taken = takeFromStore(resource, price);
    share.price += taken;
    share.taken += taken;
}

void AdvancePayment::takeGold(int64_t price) {
    m_gold = std::max<int64_t>(std::min(price, player().gold), 0);
    m_goldLeft = player().gold -= m_gold;
    post(News::resourcesChanged);
}

void AdvancePayment::takeItems(int itemId, int64_t count) { addItems(itemId, takeFromBag(itemId, count)); }

void AdvancePayment::addItems(int itemId, int64_t count) {
    if (count <= 0) return;
    auto& share = m_items[itemId];
    share.price += count;
    share.taken += count;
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
    m_isCrossed |= m_isCounted || m_followsOthers || transport().countUnderWay() > 1;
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
    for (auto& [resource, share] : resources) add(resource, share.taken);
    if (player().gold == m_goldLeft) player().gold += gold;
    for (auto& [id, share] : items) {
        auto& item = tools().getToolInfoById(id);
        item.CNT += int(share.taken);  // what comes back is no new item
        post(News::belongingsChanged);
        postItemChange(id);
    }
    if (!resources.empty() || gold > 0) post(News::resourcesChanged);
}

void AdvancePayment::noteDeparture(const CommandBase& order) {
    for (auto* payment : unanswered()) payment->m_hasGoneOut |= payment->m_order == &order;
}

// When the server tells amounts

void AdvancePayment::takeAgain(const Dictionary* amounts, const ResourceInfo& known) {
    for (int resource = 0; resource < std::ssize(stores); ++resource)
        if (amounts && !amounts->text(stores[resource].key).empty()) takeAgain(resource, amountIn(known, resource));
}

void AdvancePayment::takeAgain(int resource, int64_t known) {
    if (!isStored(resource)) return;
    int64_t told = owned(resource);
    add(resource, leftOf(told, known, resource, &AdvancePayment::m_resources) - told);
}

int AdvancePayment::itemsLeft(int itemId, int count) {
    auto* item = tools().findTool(itemId);
    return int(leftOf(count, item ? item->getCNT() : 0, itemId, &AdvancePayment::m_items));
}

/// Works out what is left of an amount that news have told, once the open orders are paid. The news may be ahead of the answers,
/// and know of the first orders already, as the server takes them in their turn: that is so when the amount is what the game has
/// known, with what was taken for the later ones. Else all of them are still to be paid.
int64_t AdvancePayment::leftOf(int64_t told, int64_t known, int id, Shares AdvancePayment::*shares) {
    std::vector<std::pair<AdvancePayment*, Share*>> open;
    int64_t expected = known;  // at first as if the server had taken nothing yet
    for (auto* payment : unanswered()) {
        auto share = (payment->*shares).find(id);
        if (share == (payment->*shares).end()) continue;
        if (payment->m_isCounted) share->second.taken = 0;
        else open.emplace_back(payment, &share->second);
        expected += share->second.taken;
    }

    auto unpaid = open.begin();
    for (; told != expected && unpaid != open.end() && unpaid->first->m_hasGoneOut; ++unpaid) expected -= unpaid->second->taken;
    if (told != expected) unpaid = open.begin();
    for (auto& [payment, share] : std::ranges::subrange(open.begin(), unpaid)) {
        payment->m_isCounted = true;
        share->taken = 0;
    }
    for (auto& [payment, share] : std::ranges::subrange(unpaid, open.end())) {
        payment->m_isCrossed = true;
        share->taken = std::clamp<int64_t>(told, 0, share->price);
        told -= share->taken;
    }
    return told;
}

// When an order that has waited is about to go out

bool AdvancePayment::canStillPay(const CommandBase& order) {
    return std::ranges::all_of(unanswered(), [&](auto* payment) { return payment->m_order != &order || payment->complete(); });
}

bool AdvancePayment::complete() {
    bool isWhole = true;
    auto fill = [&](Share& share, int64_t found) {
        share.taken += found;
        isWhole &= share.taken == share.price;
        if (found > 0) post(News::resourcesChanged);
    };
    for (auto& [resource, share] : m_resources) fill(share, takeFromStore(resource, share.price - share.taken));
    for (auto& [itemId, share] : m_items) fill(share, takeFromBag(itemId, share.price - share.taken));
    return isWhole;
}
