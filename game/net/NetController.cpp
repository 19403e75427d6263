#include "game/net/NetController.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "game/base/DeviceTime.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/initdata/News.h"
#include "game/login/InitCommand.h"
#include "game/login/LoginCommand.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/OneWayCommand.h"
#include "game/net/PatientCommand.h"
#include "game/net/RepeatedCommand.h"
#include "game/net/SocketClient.h"
#include "game/push/PushBase.h"
#include "game/texts/Prices.h"
#include "game/ui/hints/Hints.h"

#include <span>

using namespace engine;

namespace {

bool isLogout(const CommandBase& command) { return command.getCommand() == "logout"; }

constexpr int secondsForReply = 60;

/// How many seconds the game waits for the next answer, and twice as long as for the last one, when something seems wrong.
constexpr int usualPatience = 15;

/// How many seconds a player may wait until he is let in, and then for his data.
constexpr int usualLogIn = 90, longestLogIn = 2 * usualLogIn;

/// A small question that changes nothing. Whatever comes back, the line is alive.
struct LineTestCommand : OneWayCommand {
    LineTestCommand() : OneWayCommand("get.power.info") {}
};

CCSafeObject<NetController>& instance() {
    static auto& controller = *new CCSafeObject<NetController>;  // outlives whatever dies at the program's end
    return controller;
}

bool isRepeated(const CommandBase* command) { return dynamic_cast<const RepeatedCommand*>(command) != nullptr; }

void cancelCallbacks(CommandBase& command, const Object* target) {
    auto leadsToTarget = [=](const Callback* callback) { return callback && callback->target() == target; };
    if (leadsToTarget(command.getSuccessCallback())) command.setSuccessCallback(nullptr);
    if (leadsToTarget(command.getFailCallback())) command.setFailCallback(nullptr);
}

template <class Kind>
bool areBoth(const Object* left, const Object* right) {
    auto* first = dynamic_cast<const Kind*>(left);
    auto* second = dynamic_cast<const Kind*>(right);
    return first && second && first->text() == second->text() && first->number() == second->number();
}

/// Large numbers and containers never count as equal.
bool haveSameValue(const Object* left, const Object* right) {
    return areBoth<IntValue>(left, right) || areBoth<BoolValue>(left, right) || areBoth<TextValue>(left, right) ||
           areBoth<DoubleValue>(left, right);
}

auto isNamed(const std::string& name) {
    return [&name](const auto& command) { return command->getCommand() == name; };
}

/// Lets the next request with the same name count as just as old as the one that was answered. Most replies name no request. Of
/// several requests with one name the oldest takes a reply, though that may be meant for the next one, and its own be lost: that
/// would otherwise never be noticed while the game goes on asking.
void handDownAge(const CommandBase& answered, std::span<const CCSafeObject<CommandBase>> younger) {
    if (dynamic_cast<const SelectiveCommand*>(&answered)) return;
    auto next = std::ranges::find_if(younger, isNamed(answered.getCommand()));
    if (next != younger.end()) (*next)->setTimeSended(answered.getTimeSended());
}

/// Whether a new command asks for what one under way already does.
bool repeats(const CommandBase& command, const CommandBase& queued) {
    if (command.getCommand() != queued.getCommand() || command.getCheckType() == CheckType::AlwaysSend) return false;
    if (command.getCheckType() == CheckType::SameName) return true;
    if (!command.getCheckDict()) return false;
    for (auto& [key, value] : *command.getCheckDict()) {
        if (key != "cmdBaseTime" && !haveSameValue(value, queued.getData()->object(key))) return false;
    }
    return true;
}

}  // namespace

NetController* NetController::shared() {
    if (!instance()) instance() = make<NetController>();
    return instance();
}

void NetController::purgeShared() {
    if (instance()) instance()->clearAllRequest();  // the callbacks of its commands may lead back here
    instance() = nullptr;
}

NetController::NetController() { observe(this, News::loginDataCame, &NetController::onLoginFinish); }

void NetController::send(CommandBase* command) {
    m_isSending = true;
    dispatch(command);
    m_isSending = false;
}

void NetController::dispatch(CommandBase* command) {
    auto& name = command->getCommand();
    if (checkIsAlreadyInQueue(*command) || m_orders.hasLike(*command)) return dropRepetition(command);
    m_orders.open(command);
    logInfo("sending request {} {}", name, fmt::ptr(command));
    if (!isConnected()) {
        wait(command);
        if (isLogin(command) || !getIsLogout()) connect();
        return;
    }
    if (!canGoOut(*command)) return wait(command);
    if (getIsLogout() && !isLogin(command)) {
        m_orders.close(command);
        return command->endWaiting();
    }

    if (dynamic_cast<OneWayCommand*>(command)) {
        SocketClient::send(name, command->getData());
        return command->callSuccess(NetResult::createWithSuccess(nullptr));
    }

    command->setTimeSended(deviceTime());
    AdvancePayment::noteDeparture(*command);
    m_heardAt = std::min(m_heardAt, deviceTime());  // the clock may have been set back since
    if (isOpen(name)) m_crowded.insert(name);
    m_sent.push_back(command);
    if (m_orders.isOpen(command)) watchOrders();
    if (opensTheWay(command)) noteQuestion(command);
    auto* params = command->getData();
    if (auto* login = dynamic_cast<LoginCommand*>(command))
        SocketClient::login(params, login->getUsername(), login->getPassword());
    else if (name == "logout") SocketClient::logout();
    else SocketClient::send(name, params);
}

/// The server must know who speaks, and the game how things stand. A command that would change the game waits for fresh
/// data, which it would make outdated, and is not sent into a line that may be dead.
bool NetController::canGoOut(const CommandBase& command) const {
    if (isLogin(&command) || isLogout(command)) return true;
    if (!isInUse() && isOpen("login")) return false;
    if (asksForState(&command)) return true;
    bool awaitsTruth = isLineInDoubt() || !m_orders.doubtful().empty();
    return state().isInitFinish && !(awaitsTruth && command.changesGame());
}

/// Drops a request that is under way already. Whoever has ordered something reads that he has done so. His second tap has changed
/// nothing, which its sender hears as a failure.
void NetController::dropRepetition(CommandBase* command) {
    logInfo("skip request {} {}", command->getCommand(), fmt::ptr(command));
    if (command->isOrder()) {
        m_orders.tellThatItIsUnderWay(*command);
        failLater(command);
    }
    command->undoAdvance();
    command->endWaiting();
}

void NetController::wait(CommandBase* command) {
    logInfo("requestPending command = {}", command->getCommand());
    m_pending.push_back(command);
    if (m_orders.isOpen(command)) watchOrders();
    if (state().isInitRunning || state().isInitFinish) sendWaiting();  // `News::loginDataCame` is past already
}

void NetController::sendLater(CommandBase* command) {
    CCAsyncTask::sharedTaskManager()->push(Callback::create(command, &CommandBase::send));
}

void NetController::failLater(CommandBase* command) {
    m_failing.push_back(command);
    CCAsyncTask::sharedTaskManager()->push(Callback::create(command, [command](Object*) {
        if (std::erase(shared()->m_failing, command) == 0) return;  // the player has left
        shared()->m_orders.close(command);
        command->callFail(NetResult::create(NetResult::ConnectionLost));
        bool hasGoneOut = command->getTimeSended() > 0;
        if (hasGoneOut && !isRepeated(command)) shared()->doubtState();
    }));
}

void NetController::giveUp(CommandBase* command) {
    m_orders.tellThatItIsNotSent(command);
    failLater(command);
}

void NetController::watchOrders() {
    if (!Scheduler::shared().isScheduled(this, &NetController::giveUpForgotten))
        Scheduler::shared().schedule(this, &NetController::giveUpForgotten, 1);
}

void NetController::giveUpForgotten(float) {
    Commands forgotten;
    std::ranges::copy_if(m_pending, std::back_inserter(forgotten),
                         [this](auto& command) { return m_orders.isForgotten(command); });
    for (auto& command : forgotten) {
        std::erase(m_pending, command);
        giveUp(command);
    }
    m_orders.freeScreen();
    if (m_orders.isEmpty()) Scheduler::shared().unschedule(this, &NetController::giveUpForgotten);
}

/// Whether only fresh data can tell what has become of an order. A player who has left, or is still on his way in, gets none.
bool NetController::awaitTruth(const CommandBase* command) {
    if (!state().isInitFinish || getIsLogout() || !m_orders.doubt(command)) return false;
    watchOrders();
    return true;
}

bool NetController::isOpen(const std::string& name) const { return std::ranges::any_of(m_sent, isNamed(name)); }

bool NetController::checkIsAlreadyInQueue(const CommandBase& command) const {
    auto isLike = [&](const auto& queued) { return repeats(command, *queued); };
    return std::ranges::any_of(m_pending, isLike) || std::ranges::any_of(m_sent, isLike);
}

void NetController::handleRecieve(Dictionary* reply) {
    m_heardAt = deviceTime();
    trustLine();
    bool hasClock = state().isInitFinish;
    Commands open = m_sent;  // handlers send and clear commands
    std::ranges::copy(m_orders.late(), std::back_inserter(open));
    auto answered = std::ranges::find_if(open, [=, this](auto& command) {
        m_answered = command;
        return command->handleRecieve(reply);
    });
    m_answered = nullptr;
    if (answered == open.end()) {
        doubtIfMistaken(reply->text("cmd"), reply);  // the reply may answer a request that was given up
        return PushBase::handleResponse(reply);
    }
    if (asksForState(*answered)) useLine();
    m_answeredAt = m_heardAt;
    m_secondsToAnswer = secondsSince((*answered)->getTimeSended());
    if (!hasClock && asksForState(*answered) && areFirstDataOld()) doubtState();
    (*answered)->endWaiting();
    std::erase(m_sent, *answered);
    m_orders.close(*answered);
    handDownAge(**answered, {std::next(answered), open.end()});
    doubtIfMistaken((*answered)->getCommand(), reply);
    catchUpLater();
}

int64_t NetController::secondsSinceAnswer() const { return secondsSince(m_answeredAt); }

void NetController::noteTotal(const std::string& total) {
    m_counted[total] = std::vector<Weak<CommandBase>>(m_sent.begin(), m_sent.end());
}

bool NetController::isCounted(const std::string& total) const {
    auto told = m_counted.find(total);
    return m_answered && told != m_counted.end() && std::ranges::count(told->second, m_answered, &Weak<CommandBase>::get) > 0;
}

void NetController::liveOn() {
    Scheduler::shared().resumeTarget(this);
    CCAsyncTask::sharedTaskManager()->goOn();
}

void NetController::doubtLine() {
    if (!isLineInDoubt())
        Scheduler::shared().scheduleOnce(this, &NetController::onSilence, float(usualPatience + 2 * m_secondsToAnswer));
}

/// Tests a line that may be dead: the player's wheel has ended, and nothing at all has been heard since he has asked for
/// something.
void NetController::testSilentLine() {
    auto isUnheard = [this](auto& command) {
        return !opensTheWay(command) && m_heardAt <= command->getTimeSended() &&
               secondsSince(command->getTimeSended()) >= OpenOrders::longestWait;
    };
    if (isLineInDoubt() || !isConnected() || std::ranges::none_of(m_sent, isUnheard)) return;
    (new LineTestCommand)->sendAndRelease();
    doubtLine();
}

bool NetController::isLineInDoubt() const { return Scheduler::shared().isScheduled(this, &NetController::onSilence); }

void NetController::trustLine() {
    if (!isLineInDoubt()) return;
    Scheduler::shared().unschedule(this, &NetController::onSilence);
    if (state().isInitFinish) sendWaiting();
}

void NetController::onSilence(float) {
    if (isConnected()) renewLine();
}

void NetController::leave() {
    clearAllRequest();
    Connection::leave();
}

void NetController::cancelForTarget(const Object* target) {
    Commands doubtful = m_orders.doubtful();
    for (auto* commands : {&m_pending, &m_sent, &m_failing, &doubtful})
        for (auto& command : *commands) cancelCallbacks(*command, target);
}

void NetController::clearRequestQueue() {
    for (auto& command : std::exchange(m_pending, {})) {
        if (dynamic_cast<PatientCommand*>(command.get())) m_pending.push_back(command);
        else giveUp(command);
    }
}

void NetController::clearAllRequest() {
    Commands pending = std::exchange(m_pending, {}), sent = std::exchange(m_sent, {});  // die last, when all lists are in order
    Commands failing = std::exchange(m_failing, {});
    m_doubtedAt.reset();
    m_lateData.reset();  // the next server has a clock of its own
    m_orders.closeAll();
    for (auto* commands : {&pending, &sent, &failing})
        for (auto& command : *commands) command->endWaiting();
}

bool NetController::onLineMade() {
    Scheduler::shared().schedule(this, &NetController::checkSendTimeout, 5);
    Scheduler::shared().unschedule(this, &NetController::onSilence);
    m_crowded.clear();
    m_overdue.clear();
    m_pause = 0;
    std::erase_if(m_sent, isLogin);  // nobody answers a log-in over an earlier line any more

    Commands logins;
    std::ranges::copy_if(m_pending, std::back_inserter(logins), isLogin);
    std::erase_if(m_pending, isLogin);
    if (logins.empty()) return false;
    logins.front()->send();  // ahead of all else that waits: the server knows nobody before his log-in
    return true;
}

void NetController::onLineLost() {
    Scheduler::shared().unschedule(this, &NetController::checkSendTimeout);
    Scheduler::shared().unschedule(this, &NetController::onSilence);
    for (auto& command : std::exchange(m_sent, {}))
        if (!awaitTruth(command)) failLater(command);
    m_orders.expectNoAnswers();
    doubtState();
}

std::string NetController::lastWaiting() const { return m_pending.empty() ? "" : m_pending.back()->getCommand(); }

void NetController::checkSendTimeout(float) {
    if (getIsLogout()) return;
    if (!isConnected()) return renewLine();  // the client has noticed a loss, and keeps it to itself
    if (std::ranges::any_of(m_sent, [this](auto& command) { return isLetInTooLate(*command); })) return renewLine(usualLogIn);
    for (auto& command : Commands(m_sent)) {
        if (!isOverdue(*command)) continue;
        std::erase(m_sent, command);
        if (asksForState(command)) {
            sendLater(command);
        } else {
            if (awaitTruth(command)) doubtState();
            else failLater(command);
            if (!isRepeated(command)) m_overdue.insert(command->getCommand());
        }
    }
    m_orders.giveUpHope();
    testSilentLine();
    catchUpLater();
}

/// Log-in data are awaited for as long as the line is silent, and not for long when late ones have come instead.
bool NetController::isOverdue(const CommandBase& command) const {
    int64_t age = secondsSince(command.getTimeSended());
    if (isLogin(&command)) return false;
    if (asksForState(&command) && m_lateData)
        return age > std::min<int64_t>(usualPatience + 2 * m_secondsToAnswer, secondsForReply);
    return age > secondsForReply && !(asksForState(&command) && m_heardAt <= command.getTimeSended());
}

/// A server that is back after an outage has all players at its gate, and each log-in takes its time: to hang up and begin anew
/// would only make the queue longer. So after each log-in that was given up the next one gets more time.
bool NetController::isLetInTooLate(const CommandBase& command) const {
    bool isSilent = isLogin(&command) || m_heardAt <= command.getTimeSended();
    int patience = std::clamp(usualLogIn * countFailures(), usualLogIn, longestLogIn);
    return opensTheWay(&command) && isSilent && secondsSince(command.getTimeSended()) > patience;
}

/// Whether the first log-in data may have been on their way for long, or have waited for a player who looked away. The clock is
/// late by that until the next ones come.
bool NetController::areFirstDataOld() const { return Clock::shared().steadyTime() - m_askedAt > usualPatience * 1000; }

void NetController::onLoginFinish() {
    useLine();
    if (std::ranges::any_of(m_sent, isLogin)) {  // the player is in, though the reply to his log-in is missing
        setIsLogout(false);
        setIsGetServerList(false);
    }
    if (!state().isInitFinish) {
        if (areFirstDataOld()) m_doubtedAt = deviceTime();
        std::erase_if(m_sent, asksForState);  // the log-in data have answered these
    }
    sendWaiting();
    catchUpLater();
}

void NetController::sendWaiting() {
    if (!m_pending.empty() && !Scheduler::shared().isScheduled(this, &NetController::onSendPendRequest))
        Scheduler::shared().schedule(this, &NetController::onSendPendRequest, 0.5f);
}

void NetController::onSendPendRequest(float) {
    if (!isConnected() || m_pending.empty()) return Scheduler::shared().unschedule(this, &NetController::onSendPendRequest);
    auto next = std::ranges::find_if(m_pending, [this](auto& command) { return canGoOut(*command); });
    if (next == m_pending.end()) return;
    auto command = *next;
    m_pending.erase(next);
    if (AdvancePayment::canStillPay(*command)) return command->send();
    // The player has been robbed meanwhile, say: gold that he has not agreed to would pay for what is missing.
    CCCommonUtils::flyWarning(textFor(Text::priceHasRisen));
    failLater(command);
}
