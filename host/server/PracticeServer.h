#pragma once

#include "host/server/DataObjects.h"
#include "host/server/Players.h"

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

class WebServer;

/// What the server says to one command. It starts as `assets/server/` has it.
class Reply {
public:
    explicit Reply(engine::Dictionary* params) : params(params) {}

    template <class T>
    void set(const engine::DictionaryKey& key, const T& value) {
        params->set(key, value);
    }
    /// Turns the command down. The player reads the text of this key.
    void refuse(std::string_view errorCode);
    /// Leaves the command without an answer.
    void withhold() { isWithheld = true; }
    /// Sends news behind the answer; without parameters, those that `assets/server/` has.
    void push(std::string_view name, engine::Dictionary* news = nullptr) { pushes.emplace_back(name, news); }

    engine::Ref<engine::Dictionary> params;
    bool isWithheld = false;
    std::vector<std::pair<std::string, engine::Ref<engine::Dictionary>>> pushes;
};

/// The game server of tests and of play at home: inside the process, behind the Java socket client that the game knows.
/// The game connects to it for as long as it lives.
class PracticeServer : public engine::Object {
public:
    using Handler = std::function<void(const engine::Dictionary& request, Reply& reply)>;

    PracticeServer();
    ~PracticeServer() override;

    /// Answers a command by code. The latest handler of a command holds.
    void on(std::string_view command, Handler handler) { m_handlers[std::string(command)] = std::move(handler); }
    /// The same with a function that looks things up on the server.
    void on(std::string_view command, void (*handle)(PracticeServer& server, const engine::Dictionary& request, Reply& reply)) {
        on(command, [this, handle](const engine::Dictionary& request, Reply& reply) { handle(*this, request, reply); });
    }
    /// Sends news that nobody asked for; without parameters, those that `assets/server/` has.
    void push(std::string_view name, engine::Dictionary* params = nullptr);
    /// What `assets/server/` has for a command or a push: a copy to change at will, empty when there is nothing.
    engine::Dictionary* answerTo(std::string_view name) const;

    /// All that is known of the player who plays, in the form in which "init" sends it. Answers read it and change it in place;
    /// the next log-in sends it as it is then.
    engine::Dictionary* player() { return m_players.current(); }
    /// Another player plays from now on. False when nobody has this "uid".
    bool changePlayer(std::string_view uid) { return m_players.change(uid); }

    /// What the web page says that lists the game servers; at first what `assets/server/` has for "getserverlist.php".
    void showServerList(const std::string& body, const std::string& status = "200 OK");
    /// Has the game offer the server first where a character of this account lives. False when there is none.
    bool offerServerOf(std::string_view account);

    // The line between game and server
    float delay = 0;         // seconds until a command is answered, and until a connection stands
    bool hasNetwork = true;  // whether the device has one
    bool isOpen = true;      // whether connections are accepted
    /// Hears each command as it leaves the game.
    std::function<void(const std::string& command, engine::Dictionary* request)> wiretap;
    void loseConnection();
    /// The same account logs in elsewhere.
    void kick();
    bool isConnected() const { return m_isConnected; }

private:
    /// What the web server says, which asks on threads of its own.
    struct Page {
        std::mutex mutex;
        std::string text;
    };

    void defineClient();
    void readAnswers();

    void connect();
    void receive(std::string command, engine::Dictionary* request);
    void answer(const std::string& command, const engine::Dictionary& request);
    void after(float seconds, std::function<void()> event);
    /// As `after`, unless the connection is gone by then.
    void afterOnLine(float seconds, std::function<void()> event);
    void runDueEvents();

    DataClasses m_dataClasses;
    java::Class m_client;
    std::map<std::string, Handler, std::less<>> m_handlers;
    engine::Ref<engine::Dictionary> m_answers = engine::Dictionary::create();  // by command or push
    Players m_players;
    std::multimap<double, std::function<void()>> m_events;  // by their time
    bool m_isConnected = false;
    bool m_isConnecting = false;
    int m_connections = 0;  // until now
    Page m_serverList;
    std::unique_ptr<WebServer> m_web;
};

/// Answers that every practice server gives. Each feature has its own in `host/answers/`:
///
///     const Answers city([](PracticeServer& server) {
///         server.on("build.move", [](const engine::Dictionary& request, Reply& reply) { … });
///     });
struct Answers {
    explicit Answers(void (*add)(PracticeServer&));
};
