/*
 * Plays the game's server inside the process. The methods of the Java client lead to connect() and
 * receive(), which put their work into `m_events`; tick() runs what is due there. answer() first
 * brings the player's time up to date and sends waiting news, then starts a Reply from the stored
 * answer, lets the doorkeeper or a handler change it, and sends it before the news that it caused.
 * Time moves in catchUp(), which runs dated steps in the order of their moments, then the steps of
 * the present. Web requests are answered on other threads, so the page text they share has a lock.
 */
#include "host/server/PracticeServer.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/app/NativeExports.h"
#include "game/base/Settings.h"
#include "game/net/JavaExports.h"
#include "host/java/Machine.h"
#include "host/server/Characters.h"
#include "host/server/DataObjects.h"
#include "host/server/Delivery.h"
#include "host/server/Downloads.h"
#include "host/server/FacebookLists.h"
#include "host/server/GateVisits.h"
#include "host/server/player/User.h"
#include "host/server/Players.h"
#include "host/server/WebServer.h"

#include <filesystem>

using namespace engine;

namespace {

std::vector<void (*)(PracticeServer&)>& allAnswers() {
    // Answers objects in other source files register themselves during static initialization,
    // whose order across files is not fixed. A static inside the function exists as soon as the
    // first of them asks.
    static std::vector<void (*)(PracticeServer&)> answers;
    return answers;
}

void post(const char* news) { java::callNative(Java_org_vantor_ext_Native_nativePostNotification, news); }

/// What a request is about. Of several under way, the game knows by this which one is turned down.
Dictionary* subjectOf(const Dictionary& request) {
    auto* subject = copyOf(request, {"uuid", "timeStamp", "x", "y"});
    // The tile goes out under both names whichever the request used: a "villageId" of 42 becomes
    // "point" 42 and "pointId" 42.
    if (auto* tile = request.as<Value>(request.has("villageId") ? "villageId" : "point"))
        for (auto* key : {"point", "pointId"}) subject->set(key, tile->clone());
    return subject;
}

}  // namespace

Answers::Answers(void (*add)(PracticeServer&)) { allAnswers().push_back(add); }

// The parameters are replaced, not extended: nothing that the answer held until then goes out with
// a refusal.
void Reply::refuse(std::string_view errorCode) { params = recordOf({{"errorCode", errorCode}}); }

PracticeServer::PracticeServer()
    : m_dataClasses(std::make_unique<DataClasses>()),
      m_client(std::make_unique<java::Class>("org/jor/Qo/Net")),
      m_players(std::make_unique<Players>()) {
    defineClient();
    // Must come before the server list is shown, which is one of the stored answers.
    readAnswers();
    for (auto* add : allAnswers()) add(*this);
    Scheduler::shared().scheduleUpdate(this, 0, [this](float) { tick(); });

    showServerList(writeJson(answerTo("getserverlist.php")));
    // The parts are looked up here, not in the function: part() may add to `m_parts`, which has no
    // lock, while the function runs on the web server's threads. The references last because the
    // map holds the parts by pointer.
    m_web = std::make_unique<WebServer>([this, &downloads = part<Downloads>(), &bound = part<FacebookLists>(),
                                         &visits = part<GateVisits>()](const std::string& request) {
        if (auto download = downloads.answer(request)) return *download;
        if (request.find("getserverlist.php") != request.npos) visits.isSinceNewLord = true;
        if (auto list = bound.listFor(request)) return WebServer::page("200 OK", *list);
        // The text is copied out while the lock is held, since showServerList() may replace it at
        // the same time.
        std::lock_guard lock(m_serverList.mutex);
        return m_serverList.text;
    });
    auto& settings = Settings::shared();
    // The port and address are taken from the web server, so it has to exist before the settings
    // are made.
    settings.serverListPort = settings.resourcePackPort = m_web->port;
    settings.resourcePackHost = "127.0.0.1";
    settings.packageAddress = m_web->url + "/lz/";
    settings.gatewayAddress = m_web->url + "/";
    settings.pictureAddress = m_web->url + "/pictures/";
}

// Defined here because the header only declares the classes that the unique pointers hold, and
// deleting them needs the full types.
PracticeServer::~PracticeServer() = default;

void PracticeServer::on(std::string_view command, Handler handler) { m_handlers[std::string(command)] = std::move(handler); }

void PracticeServer::on(std::string_view command, void (*handle)(PracticeServer&, const Dictionary&, Reply&)) {
    on(command, [this, handle](const Dictionary& request, Reply& reply) { handle(*this, request, reply); });
}

Dictionary* PracticeServer::player() { return &m_players->current(); }
Dictionary& PracticeServer::kept(std::string_view subject) { return m_players->kept(subject); }
Dictionary& PracticeServer::world(std::string_view subject) { return m_players->world(subject); }
bool PracticeServer::changePlayer(std::string_view uid) { return m_players->change(uid); }

std::string PracticeServer::newId(std::string_view kind) {
    constexpr int inFiles = 1000;  // lower numbers are left to what the players begin with
    // Each kind has its own count: the seventeenth "march" is "march_1017".
    return fmt::format("{}_{}", kind, inFiles + addTo(world("ids"), kind, 1));
}

void PracticeServer::catchUp() {
    // When the day has run out, what was due before today is settled first, then the day begins,
    // then the rest follows. After an absence of several days the day steps run once, not once for
    // each day missed. A new player has no "ends", which reads as 0, so his first day begins at
    // once.
    if (kept("day").integer64("ends") <= ServerTime::now()) {
        settleUntil(beginningOf(Span::Today));
        beginDay();
    }
    settleUntil(ServerTime::now());
    for (auto& step : m_timeSteps) step(*this);
}

/// Does what has been due until then, one after the other, each at its own moment. What is due at 0 comes first, in the present.
void PracticeServer::settleUntil(int64_t end) {
    for (int64_t moment = 0;;) {
        const Step* next = nullptr;
        int64_t earliest = ServerTime::never;
        // Due times are asked again after each step, because a step may have changed its own or
        // another's. Of equal times, the step added first wins. A step that left its time
        // unchanged would be chosen again without end.
        for (auto& step : m_datedSteps)
            if (int64_t due = step.dueTime(*this); due <= end && due < earliest) {
                earliest = due;
                next = &step.run;
            }
        if (!next) return;
        // Keeps the clock from running backwards: if the step due at 300 leaves something due at
        // 250, that runs at 300 too.
        moment = std::max(moment, earliest);  // what has just happened may have been due before it
        ServerTime::PastMoment past(moment > 0 ? moment : ServerTime::now());
        (*next)(*this);
    }
}

void PracticeServer::beginDay() {
    int64_t tomorrow = beginningOf(Span::Today) + ServerTime::day;
    // Set before the day's steps run, so that the day already counts as begun for them. "ends" is
    // in milliseconds, "tomorrow" in seconds.
    kept("day").set("ends", tomorrow);
    player()->set("tomorrow", tomorrow / ServerTime::second);
    for (auto& step : m_daySteps) step(*this);
}

Dictionary* PracticeServer::logInData() {
    // News waiting from before the log-in stays; what catchUp() and the log-in steps push is cut
    // off again below.
    size_t earlierNews = m_news.size();
    catchUp();
    auto* data = Dictionary::create();
    update(*data, *player());
    // update() has handed over the player's own values, not copies. Only "user" is replaced by a
    // copy, so a step that changes the inside of another value changes the player.
    data->set("user", copyOf(userOf(*this)));  // what the steps tell of him is not his
    // Whatever its name says, this carries the server's present time in seconds.
    data->set("db_timezone_offset", ServerTime::now() / ServerTime::second);
    for (auto& step : m_logInSteps) step(*this, *data);
    m_news.resize(earlierNews);  // the data tell it all
    m_isPlaying = true;
    return data;
}

void PracticeServer::showServerList(const std::string& body, const std::string& status) {
    std::lock_guard lock(m_serverList.mutex);
    m_serverList.text = WebServer::page(status, body);
}

bool PracticeServer::offerServerOf(std::string_view account) {
    Characters characters(*this);
    auto* character = characters.find("uuid", std::string(account));
    if (character) characters.offer(*character);
    return character != nullptr;
}

void PracticeServer::defineClient() {
    const std::string object = "Lcom/smartfoxserver/v2/entities/data/ISFSObject;";
    const std::string array = "Lcom/smartfoxserver/v2/entities/data/ISFSArray;";
    m_client->method("getSFSObject", "()" + object, [] { return std::make_shared<DataObject>(); })
        .method("getSFSArray", "()" + array, [] { return std::make_shared<DataArray>(); })
        .method("getIntArray", "()Ljava/util/Collection;", [] { return std::make_shared<IntCollection>(); })
        .method("addToIntArray", "(Ljava/util/Collection;I)V",
                [](std::shared_ptr<IntCollection> numbers, int number) { numbers->values->add(number); })
        .method("isNetWorkOK", [this] { return hasNetwork; })
        .method("isConnected", [this] { return m_isConnected; })
        .method("connect", [this](std::string, int, std::string) { connect(); })
        .method("disconnect",
                [this] {
                    // loseConnection() posts the loss only if this flag is still set, so it has to
                    // be cleared first.
                    m_isConnected = false;  // as the game knows: nobody tells it
                    loseConnection();
                })
        .method("login", "(" + object + "Ljava/lang/String;Ljava/lang/String;)V",
                [this](std::shared_ptr<DataObject> params, std::string user, std::string) {
                    // The user name comes as an argument of its own; handlers find it among the
                    // parameters like the rest of the request.
                    params->values->set("user", user);
                    receive("login", params->values);
                })
        .method("logout", [this] { receive("logout", Dictionary::create()); })
        .method("send", "(Ljava/lang/String;" + object + ")V",
                [this](std::string command, std::shared_ptr<DataObject> params) { receive(std::move(command), params->values); });
}

void PracticeServer::readAnswers() {
    for (auto& directory : Files::shared().getSearchPaths()) {
        std::error_code none;
        for (auto& file : std::filesystem::directory_iterator(directory + "server", none)) {
            // The folders beside these files, "players" and "world", are read by Players.
            if (file.is_directory()) continue;
            auto* answers = dynamic_cast<Dictionary*>(parseJson(readFile(file.path()).value_or("")));
            if (!expect(answers, "server answers are a JSON object: " + file.path().string())) continue;
            for (auto& [name, params] : *answers) {
                expect(!m_answers->has(name), "one file answers \"" + name + "\", not also " + file.path().string());
                // The file read later wins when two name the same answer, after the complaint
                // above.
                m_answers->set(name, params.get());
            }
        }
    }
}

Dictionary* PracticeServer::answerTo(std::string_view name) const {
    // A copy, so that handlers can write into their reply without changing what the next one
    // starts from.
    return static_cast<Dictionary*>(m_answers->dictionary(name)->clone());
}

void PracticeServer::connect() {
    // `m_isConnecting` is only touched when no connection stands. An attempt while one stands or
    // is under way is reported and dropped.
    bool isMissing = !m_isConnected && !std::exchange(m_isConnecting, true);
    if (!expect(isMissing, "the game makes one line at a time")) return;
    after(delay, [this, line = ++m_connections] {
        // If the game hangs up and connects again before the first attempt is due, that attempt
        // bears 1 while `m_connections` is 2. It ends there without clearing `m_isConnecting`,
        // which belongs to the second. If the game only hung up, the number still fits, but the
        // flag is already down.
        bool isHungUp = line != m_connections || !std::exchange(m_isConnecting, false);
        if (isHungUp) return;
        if (!hasNetwork || !isOpen) return post("NConnectionLost");
        m_isConnected = true;
        java::callNative(Java_org_jor_Qo_Net_nativeConnectMode, "practice");
        post("NConnected");
    });
}

void PracticeServer::loseConnection() {
    m_isConnecting = false;
    m_isPlaying = false;
    m_news.clear();
    // Posted from the event queue, not from within the caller. It goes through after(), since
    // afterOnLine() would drop it now that the line is down.
    if (std::exchange(m_isConnected, false)) after(0, [] { post("NConnectionLost"); });
}

void PracticeServer::kick() {
    afterOnLine(0, [] { post("LoginKick"); });
}

void PracticeServer::push(std::string_view name, Dictionary* params) {
    // Without a connection news is dropped, not saved up: the next log-in sends the player's data
    // whole.
    if (m_isConnected) m_news.emplace_back(name, params ? params : answerTo(name));
}

void PracticeServer::send(const std::string& name, Dictionary* params, bool isReply) {
    if (carrier) carrier(name, params, isReply);
    else deliver(name, params);
}

/// Sends the news: the player hears first that his troops have arrived, and then reads how they have fared.
void PracticeServer::sendNews() {
    // The list is emptied before anything is sent, so that news pushed meanwhile lands in a new
    // list and does not disturb the loop.
    auto all = std::exchange(m_news, {});
    // The order within both groups stays: mail, A, mail, B goes out as A, B, mail, mail.
    std::ranges::stable_partition(all, [](auto& entry) { return entry.first != "push.mail"; });
    // Asked for each entry, because the connection may be lost while an earlier one is delivered.
    for (auto& [name, news] : all)
        if (m_isConnected) send(name, news, false);
}

void PracticeServer::receive(std::string command, Dictionary* request) {
    if (wiretap) wiretap(command, request);
    // The Ref keeps the request alive until the event runs.
    afterOnLine(delay, [this, command = std::move(command), request = Ref<Dictionary>(request)] { answer(command, *request); });
}

void PracticeServer::answer(const std::string& command, const Dictionary& request) {
    // Neither command should move time on for the player who has been playing; logInData() sets
    // the flag again.
    if (command == "login" || command == "logout") m_isPlaying = false;
    if (m_isPlaying) catchUp();
    sendNews();  // what is older than the answer must not overtake it
    ++m_answersGiven;
    Reply reply(answerTo(command));
    // A command turned away here reaches no handler, but its reply is still sent unless withheld.
    if (doorkeeper && !doorkeeper(command, reply)) {
        logInfo("the practice server keeps {} out", command);
    } else if (auto handler = m_handlers.find(command); handler != m_handlers.end()) {
        handler->second(request, reply);
    } else if (!m_answers->has(command)) {
        logWarning("the practice server has no answer to {}", command);
        reply.refuse(Refusal::UnknownCommand);
    }
    // Comes after the handler, as only then is it known whether the command was refused.
    if (reply.isRefusal()) update(*reply.params, *subjectOf(request));
    if (!reply.isWithheld) send(command, reply.params, true);
    // News that the handler pushed on the server itself is already waiting, so it stands before
    // these; both follow the answer.
    for (auto& [name, params] : reply.pushes) push(name, params);
    sendNews();
}

void PracticeServer::tick() {
    int64_t second = ServerTime::now() / ServerTime::second;
    // The second is stored even while nobody plays. With many frames a second, time is caught up
    // in the first of them.
    if (std::exchange(m_lastSecond, second) != second && m_isPlaying) catchUp();
    sendNews();
    runDueEvents();
}

void PracticeServer::after(float seconds, std::function<void()> event) {
    // A multimap keeps entries of equal time in the order in which they came, so commands sent in
    // one frame with the same delay are answered in that order.
    m_events.emplace(Scheduler::shared().now() + double(seconds), std::move(event));
}

void PracticeServer::afterOnLine(float seconds, std::function<void()> event) {
    // The number tells lines apart: after a hang-up and a new connection the flag is set again,
    // but an event of the old line must not reach the new one.
    after(seconds, [this, connection = m_connections, event = std::move(event)] {
        if (m_isConnected && connection == m_connections) event();
    });
}

void PracticeServer::runDueEvents() {
    std::vector<std::function<void()>> due;  // what these cause comes with the next frame
    auto end = m_events.upper_bound(Scheduler::shared().now());
    // Events are moved out and erased before the first one runs, because running them may add to
    // `m_events`. One added with no delay would otherwise be due in the same pass.
    for (auto event = m_events.begin(); event != end; ++event) due.push_back(std::move(event->second));
    m_events.erase(m_events.begin(), end);
    for (auto& run : due) run();
}
