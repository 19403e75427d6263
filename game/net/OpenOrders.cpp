#include "game/net/OpenOrders.h"

#include "game/base/DeviceTime.h"
#include "game/base/LocalController.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/CommandBase.h"
#include "game/net/NetResult.h"
#include "game/texts/Network.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/SecondTapGuard.h"

#include <set>

using namespace engine;

namespace {

/// Parameters that say how much, at which price, when and how surely, as lists do, too. Orders that differ in nothing else are
/// alike, unless such a parameter stands in the check dictionary of one.
const std::set<std::string_view> amounts{"cmdBaseTime", "confirm", "count",         "gift_count", "gold",
                                         "guideStep",   "isGold",  "itemCount",     "mark",       "marchKey",
                                         "num",         "price",   "sendLocalTime", "useDiamond", "useGold"};

bool tellsApart(const std::string& key, const CommandBase& order) {
    return !amounts.contains(key) || (order.getCheckDict() && order.getCheckDict()->has(key));
}

bool areAlike(const CommandBase& left, const CommandBase& right) {
    if (left.getCommand() != right.getCommand()) return false;
    if (left.getCheckType() == CheckType::SameName) return true;
    for (auto* order : {&left, &right})
        for (auto& [key, value] : *order->getData())
            if (tellsApart(key, *order) && left.getData()->text(key) != right.getData()->text(key)) return false;
    return true;
}

/// Tells the player of an order, by its title if it has one.
void tellOf(const std::string& title, const char* textWithTitle, const char* text) {
    CCCommonUtils::flyWarning(title.empty() ? textFor(text) : textFor(textWithTitle, title));
}

}  // namespace

OpenOrders::Order* OpenOrders::find(const CommandBase* command) {
    auto order = std::ranges::find(m_orders, command, [](auto& order) { return order.command.get(); });
    return order == m_orders.end() ? nullptr : &*order;
}

void OpenOrders::open(CommandBase* command) {
    if (command->isOrder() && !isOpen(command))
        m_orders.push_back({command, SecondTapGuard::shared().titleTapped(), deviceTime()});
}

void OpenOrders::close(const CommandBase* command) {
    std::erase_if(m_orders, [=](auto& order) { return order.command == command; });
}

void OpenOrders::closeAll() {
    for (auto& order : std::exchange(m_orders, {})) order.command->endWaiting();
}

bool OpenOrders::isOpen(const CommandBase* command) const { return find(command) != nullptr; }

bool OpenOrders::hasLike(const CommandBase& command) const {
    auto isLike = [&](auto& order) { return order.command != &command && areAlike(command, *order.command); };
    return command.isOrder() && std::ranges::any_of(m_orders, isLike);
}

bool OpenOrders::isForgotten(const CommandBase* command) const {
    auto* order = find(command);
    return order && secondsSince(order->givenAt) >= longestWait;
}

bool OpenOrders::doubt(const CommandBase* command) {
    auto* order = find(command);
    if (order) order->isInDoubt = true;
    return order;
}

std::vector<CCSafeObject<CommandBase>> OpenOrders::doubtful() const {
    std::vector<CCSafeObject<CommandBase>> commands;
    for (auto& order : m_orders)
        if (order.isInDoubt) commands.push_back(order.command);
    return commands;
}

std::vector<CCSafeObject<CommandBase>> OpenOrders::late() const {
    auto commands = doubtful();
    std::erase_if(commands, [this](auto& command) { return !find(command)->mayBeAnswered; });
    return commands;
}

void OpenOrders::freeScreen() {
    for (auto& order : m_orders)
        if (order.isInDoubt && isForgotten(order.command)) order.command->endWaiting();
}

void OpenOrders::expectNoAnswers() {
    for (auto& order : m_orders)
        if (order.isInDoubt) order.mayBeAnswered = false;
}

/// Goes through a list of its own: callbacks may give new orders.
void OpenOrders::endDoubts() {
    std::vector<Order> doubtful;
    std::ranges::copy_if(m_orders, std::back_inserter(doubtful), &Order::isInDoubt);
    for (auto& order : doubtful) end(order);
}

void OpenOrders::giveUpHope() {
    constexpr int mostDisappointments = 36;  // one each time that the transport looks after its commands, every 5 seconds
    std::vector<Order> hopeless;
    for (auto& order : m_orders)
        if (order.isInDoubt && ++order.disappointments > mostDisappointments) hopeless.push_back(order);
    for (auto& order : hopeless) end(order);
}

/// Ends an order that nobody has answered. The player reads of it by the next task: fresh data that have just come are read
/// before that runs.
void OpenOrders::end(const Order& order) {
    order.command->callFail(NetResult::create(NetResult::ConnectionLost));
    close(order.command);
    CCAsyncTask::sharedTaskManager()->push(Callback::create(
        nullptr, [title = order.title](Object*) { tellOf(title, Text::namedOrderNotAnswered, Text::orderNotAnswered); }));
}

void OpenOrders::tellThatItIsUnderWay(const CommandBase& command) const {
    auto like = std::ranges::find_if(m_orders, [&](auto& order) { return areAlike(command, *order.command); });
    if (like != m_orders.end()) tellOf(like->title, Text::namedOrderUnderWay, Text::orderUnderWay);
}

void OpenOrders::tellThatItIsNotSent(const CommandBase* command) const {
    if (auto* order = find(command)) tellOf(order->title, Text::namedOrderNotSent, Text::orderNotSent);
}
