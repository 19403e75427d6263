#include "tests/game/storm/BadLine.h"

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/models/State.h"
#include "game/texts/Scenes.h"
#include "host/server/Delivery.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Diary.h"

using namespace engine;

namespace {

constexpr float tooLate = 70;
constexpr float delayOfNews = 5;
constexpr float longestOutage = 25;

double now() { return Scheduler::shared().now(); }

/// Log-in and log-out come to the server and back unspoilt.
bool isLetIn(const std::string& name) { return name == "login" || name == "logout"; }
/// Whether the game logs in by itself. What the player asks for is not refused: the gate would close before he has begun.
bool isOwnLogin(const std::string& name) { return name == "login" && !state().isManualLogin; }
/// The first log-in data set the clock and let the game begin: they come whole and in time, or not at all.
bool isLoading() { return scenes().currentSceneId == SceneController::Loading; }

}  // namespace

BadLine::BadLine(PracticeServer& server, unsigned seed)
    : m_server(server), m_dice(seed), m_manners(server, seed), m_vandal(seed) {
    Diary::writeHead(m_manners.description());
    server.doorkeeper = [this](const std::string& command, Reply& reply) { return admit(command, reply); };
    server.carrier = [this](const std::string& name, Dictionary* params, bool isReply) { carry(name, params, isReply); };
    Scheduler::shared().scheduleUpdate(this, 1, [this](float) { update(); });
}

BadLine::~BadLine() {
    m_server.doorkeeper = nullptr;
    m_server.carrier = nullptr;
}

void BadLine::setWeather(const Weather& weather) {
    Diary::write(fmt::format("THE LINE IS {}", weather.name));
    m_weather = weather;
    m_endOfOutage = 0;
    if (std::exchange(m_isLineDead, false)) m_server.loseConnection();  // the phone has noticed
}

bool BadLine::admit(const std::string& command, Reply& reply) {
    m_isLineDead = command != "login" && (m_isLineDead || (!isLoading() && m_dice.percent(m_weather.silences)));
    if (m_isLineDead) {
        Diary::write("    > " + command + " goes into a dead line");
        reply.withhold();
        return false;
    }
    if (isLetIn(command) && !isOwnLogin(command)) return true;
    if (!isOwnLogin(command) && m_dice.percent(m_weather.lostRequests)) {
        Diary::write("    > " + command + " is lost");
        reply.withhold();
        return false;
    }
    bool isRefused = m_dice.percent(m_weather.refusals);
    Diary::write("    > " + command);
    if (isRefused) reply.refuse(m_manners.errorCode());
    return !isRefused;
}

void BadLine::carry(const std::string& name, Dictionary* params, bool isReply) {
    if (m_isLineDead) return;
    if (isReply && m_dice.percent(m_weather.lostReplies)) return Diary::write("    < " + name + " is lost");
    if (m_dice.percent(m_weather.drops)) return drop();
    auto* message = m_manners.worded(name, *params);
    if (!isLetIn(name) && !isLoading() && m_dice.percent(m_weather.damage))
        m_vandal.spoil(message, 1 + m_dice.below(int(message->size()) + 1));
    float delay = !isLoading() && m_dice.percent(m_weather.lateReplies) ? tooLate : m_dice.between(0, m_weather.longestDelay);
    if (!isReply && !isLoading() && m_manners.has(Manners::NewsLate)) delay += delayOfNews;
    queue({name, message, now() + delay, isReply, now()});
}

/// News that a request has caused may come before its reply. Not of a log-in: nobody is told anything who is not in.
void BadLine::queue(Message message) {
    auto place = m_underWay.end();
    if (m_manners.has(Manners::NewsAhead) && !message.isReply && !m_underWay.empty()) {
        auto& last = m_underWay.back();
        if (last.isReply && last.sent == message.sent && !isLetIn(last.name)) --place;
    }
    m_underWay.insert(place, std::move(message));
}

void BadLine::drop() {
    Diary::write("    the line drops");
    m_server.loseConnection();
    m_server.isOpen = false;
    m_server.hasNetwork = m_dice.percent(70);
    m_endOfOutage = now() + m_dice.between(0, longestOutage);
}

void BadLine::update() {
    if (now() >= m_endOfOutage) m_server.isOpen = m_server.hasNetwork = true;
    while (!m_underWay.empty() && m_server.isConnected() && m_underWay.front().arrival <= now()) {
        auto message = std::move(m_underWay.front());
        m_underWay.pop_front();
        Diary::write(fmt::format("    < {} {}", message.name, message.params->text("errorCode")));
        deliver(message.name, message.params);
    }
    if (!m_server.isConnected()) m_underWay.clear();
}
