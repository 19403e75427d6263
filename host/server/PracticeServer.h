#pragma once

#include "host/server/Records.h"
#include "host/server/Refusal.h"
#include "host/server/ServerTime.h"

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace java {
class Class;
}
class DataClasses;
class Players;
class WebServer;

/// What the server says to one command. It starts as `assets/server/` has it.
class Reply {
public:
    explicit Reply(engine::Dictionary* params) : params(params) {}

    template <class T>
    void set(const engine::DictionaryKey& key, const T& value) {
        params->set(key, value);
    }
    /// Turns the command down. The player reads the text of this key, see `Refusal`.
    void refuse(std::string_view errorCode);
    /// For a step that returns something: `return reply.refuse<bool>(…)` is false, and others are null or nothing.
    template <class Result>
    Result refuse(std::string_view errorCode) {
        refuse(errorCode);
        return {};
    }
    bool isRefusal() const { return params->has("errorCode"); }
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
    using Step = std::function<void(PracticeServer& server)>;
    using DueTime = std::function<int64_t(PracticeServer& server)>;
    using LogInStep = std::function<void(PracticeServer& server, engine::Dictionary& data)>;

    PracticeServer();
    ~PracticeServer() override;

    /// Answers a command by code. The latest handler of a command holds.
    void on(std::string_view command, Handler handler);
    /// Answers a command by code that looks things up on the server.
    void on(std::string_view command, void (*handle)(PracticeServer& server, const engine::Dictionary& request, Reply& reply));
    /// Sends news, behind the answer that is being given; without parameters, those that `assets/server/` has.
    void push(std::string_view name, engine::Dictionary* params = nullptr);
    /// What `assets/server/` has for a command or a push: a copy to change at will, empty when there is nothing.
    engine::Dictionary* answerTo(std::string_view name) const;

    /// All that is known of the player who plays, in the form in which "init" sends it. Answers read it and change it in place;
    /// the next log-in sends it as it is then.
    engine::Dictionary* player();
    /// The "uid" of the player who plays.
    std::string uid() { return player()->dictionary("user")->text("uid"); }
    /// The numbers of the game's rules that the log-in sends: "dataConfig".
    const engine::Dictionary& settings() { return *player()->dictionary("dataConfig"); }
    /// What is known of the player on a subject besides: it is saved, but the log-in does not send it.
    engine::Dictionary& kept(std::string_view subject);
    /// What is saved on a subject for all players together.
    engine::Dictionary& world(std::string_view subject);
    /// An id that nothing has had before, such as "march_1017".
    std::string newId(std::string_view kind);
    /// Lets another player play from now on. False when nobody has this "uid".
    bool changePlayer(std::string_view uid);
    /// All players and their world, for those who save them or add one.
    Players& players() { return *m_players; }
    int answersGiven() const { return m_answersGiven; }
    /// The server's one object of a class, for what is not saved: rules, indexes, what follows from a seed.
    template <class T>
    T& part() {
        auto& held = m_parts[typeid(T)];
        if (!held) held = std::make_shared<T>();
        return *static_cast<T*>(held.get());
    }

    /// Adds a step for what happens at a stored time, whether or not the player is there. It runs at the moment that `dueTime`
    /// returns: that is `ServerTime::now()` then, also when he comes back after weeks, and what else was due before it has been
    /// done. It must leave a later time, or `ServerTime::never`.
    void onDue(DueTime dueTime, Step step) { m_datedSteps.push_back({std::move(dueTime), std::move(step)}); }
    /// Adds a step for the present: it runs each second while somebody plays, before each answer and before the log-in, after all
    /// that was due.
    void onTime(Step step) { m_timeSteps.push_back(std::move(step)); }
    /// Adds a step for the player's first moment, and for the first of each later day on which he plays.
    void onNewDay(Step step) { m_daySteps.push_back(std::move(step)); }
    /// Adds a step that completes what a log-in is about to send. Keys that it sets in `data` are not saved.
    void onLogIn(LogInStep step) { m_logInSteps.push_back(std::move(step)); }
    /// Runs the steps of time and day.
    void catchUp();
    /// The player's data as they are now, with the server's clock. He plays from here on.
    engine::Dictionary* logInData();

    /// Sets what the web page says that lists the game servers; at first what `assets/server/` has for "getserverlist.php".
    void showServerList(const std::string& body, const std::string& status = "200 OK");
    /// Has the way into the game lead to the character of this account. False when there is none.
    bool offerServerOf(std::string_view account);

    // The line between game and server
    float delay = 0;         // seconds until a command is answered, and until a connection stands
    bool hasNetwork = true;  // whether the device has one
    bool isOpen = true;      // whether connections are accepted
    /// Hears each command as it leaves the game.
    std::function<void(const std::string& command, engine::Dictionary* request)> wiretap;
    /// Sees each command before its answer does. When it says no, the reply goes out as it has left it.
    std::function<bool(const std::string& command, Reply& reply)> doorkeeper;
    /// Takes over each reply and push that leaves the server, to `deliver` it later or never.
    std::function<void(const std::string& name, engine::Dictionary* params, bool isReply)> carrier;
    void loseConnection();
    /// Throws the player out: his account logs in elsewhere.
    void kick();
    bool isConnected() const { return m_isConnected; }

private:
    struct DatedStep {
        DueTime dueTime;
        Step run;
    };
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
    void send(const std::string& name, engine::Dictionary* params, bool isReply);
    void sendNews();
    void settleUntil(int64_t end);
    void beginDay();
    void tick();
    void after(float seconds, std::function<void()> event);
    /// Lets something happen after some seconds, unless the connection is gone by then.
    void afterOnLine(float seconds, std::function<void()> event);
    void runDueEvents();

    std::unique_ptr<DataClasses> m_dataClasses;
    std::unique_ptr<java::Class> m_client;
    std::map<std::string, Handler, std::less<>> m_handlers;
    engine::Ref<engine::Dictionary> m_answers = engine::Dictionary::create();  // by command or push
    std::unique_ptr<Players> m_players;
    std::map<std::type_index, std::shared_ptr<void>> m_parts;
    std::vector<DatedStep> m_datedSteps;
    std::vector<Step> m_timeSteps, m_daySteps;
    std::vector<LogInStep> m_logInSteps;
    bool m_isPlaying = false;  // from the log-in's data to the end of the connection
    int64_t m_lastSecond = 0;
    int m_answersGiven = 0;
    std::vector<std::pair<std::string, engine::Ref<engine::Dictionary>>> m_news;  // about to be sent
    std::multimap<double, std::function<void()>> m_events;                        // by their time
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
