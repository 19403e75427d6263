#pragma once

#include "engine/base/Values.h"
#include "engine/base/Weak.h"
#include "game/base/CCSafeObject.h"
#include "game/net/Connection.h"
#include "game/net/OpenOrders.h"

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class CommandBase;

/// Carries commands to the game server through the app's Java socket client, and brings each reply to the command it answers.
///
/// A command waits here for a connection, then for the log-in data; once sent, it is kept until its reply comes, its time is up
/// or the connection is lost. Failures reach their senders through the task queue, one a frame.
///
/// No answer is no refusal: the server may have acted. After a time-out or a lost connection the log-in data are fetched again,
/// and an order of the player's ends only with these. As long as it is in doubt, whatever changes the game waits here, too. One
/// that finds no line is given up when he waits no longer.
class NetController : public Connection {
public:
    static NetController* shared();
    static void purgeShared();
    NetController();

    void send(CommandBase* command);
    /// Offers a reply to the commands under way, the oldest first; what none of them claims is news from the server.
    void handleRecieve(engine::Dictionary* reply);
    /// Whether commands wait to be sent: a good moment to leave out what is not needed.
    bool isProcessing() const { return m_isSending || !m_pending.empty(); }

    /// Keeps the line at work while the game stands still in the background, but its player is still talking over it.
    void liveOn();
    /// Makes the line anew unless something comes over it soon: the device may have slept through its end.
    void doubtLine();

    /// Forgets at once what the player has asked for, too: an answer that is about to come would log him in or out once more.
    void leave() override;
    /// Keeps the outcome of all commands so far from the target.
    void cancelForTarget(const engine::Object* target);
    /// Fails all commands that wait to be sent, but for a `PatientCommand`.
    void clearRequestQueue();
    /// Forgets all commands, without a word to their senders, and every doubt: the player leaves.
    void clearAllRequest();
    /// Whether a request of this name has been sent and not answered yet.
    bool isOpen(const std::string& name) const;
    /// The commands that wait to be sent or answered.
    int countUnderWay() const { return int(m_pending.size() + m_sent.size()); }
    /// How long ago the last command was answered.
    int64_t secondsSinceAnswer() const;

    /// Notes that a push has told how much the player has of something by now: of a power, by its key, or of an item, by its id.
    void noteTotal(const std::string& total);
    /// Whether what the reply at hand grants is in a total already, and must not be added to it: a push has told the total since
    /// the order went out. It may overtake the reply that it belongs to.
    bool isCounted(const std::string& total) const;

    // How game and server get to agree again (NetControllerFreshState.cpp)
    /// Fetches the game state again, which may differ from the server's, as soon as no command is under way, or after a while.
    void doubtState();
    /// Takes log-in data that have come to a running game, as reply or as push. Returns whether they count: only if they were
    /// asked for, and nothing has outdated them meanwhile.
    bool takeFreshState(engine::Dictionary* data);
    /// Has log-in data tell the right time to the clock, which they will set. Returns whether they answer what the game has asked
    /// for last, and not something earlier.
    bool checkTime(engine::Dictionary* data);
    bool isInDoubt() const { return m_doubtedAt.has_value(); }
    /// Whether the line stands, with nothing under way and nothing in doubt.
    bool isAtRest() const;

private:
    using Commands = std::vector<CCSafeObject<CommandBase>>;  // the oldest first

    bool onLineMade() override;
    void onLineLost() override;
    std::string lastWaiting() const override;

    void dispatch(CommandBase* command);
    bool canGoOut(const CommandBase& command) const;
    void wait(CommandBase* command);
    static void sendLater(CommandBase* command);
    void failLater(CommandBase* command);
    void giveUp(CommandBase* command);
    void watchOrders();
    void giveUpForgotten(float);
    bool awaitTruth(const CommandBase* command);
    bool checkIsAlreadyInQueue(const CommandBase& command) const;
    void dropRepetition(CommandBase* command);
    void testSilentLine();
    bool isLineInDoubt() const;
    void trustLine();
    void onSilence(float);
    void checkSendTimeout(float);
    bool isOverdue(const CommandBase& command) const;
    bool isLetInTooLate(const CommandBase& command) const;
    bool areFirstDataOld() const;
    /// Goes on with a player who is let in.
    void onLoginFinish();
    void sendWaiting();
    /// Sends the next command that waits.
    void onSendPendRequest(float);

    void doubtIfMistaken(const std::string& name, const engine::Dictionary* reply);
    void catchUpLater();
    void catchUp();
    void lengthenPause();
    void endDoubts();
    void noteQuestion(const CommandBase* command);
    bool isClockAhead(int64_t sentAt, int64_t longestWay);

    OpenOrders m_orders;
    Commands m_pending;
    Commands m_sent;
    Commands m_failing;                       // the senders of these are about to hear that they failed
    const CommandBase* m_answered = nullptr;  // the command whose reply is being handled
    /// What was under way when a push last told a total.
    std::map<std::string, std::vector<engine::Weak<CommandBase>>> m_counted;
    bool m_isSending = false;
    // By the device's clock
    int64_t m_heardAt = 0;               // when the server's last message came
    int64_t m_answeredAt = 0;            // when the server last answered a command
    int64_t m_secondsToAnswer = 0;       // how long that answer had taken
    std::optional<int64_t> m_doubtedAt;  // since when fresh data are wanted
    int64_t m_caughtUpAt = 0;            // when the game last asked for fresh data

    std::set<std::string> m_crowded;  // names of which several requests have been open at once, while any of them is
    std::set<std::string> m_overdue;  // names of requests that were given up, and may still be answered
    int m_pause = 0;                  // seconds from one fetching of fresh data to the next
    int64_t m_askedAt = 0;            // when log-in data were last asked for, in milliseconds by the clock that never jumps

    /// Log-in data that seem to have been sent before they were asked for. If they were not, the server's clock is ahead of the
    /// one that never jumps by so many seconds.
    struct LateData {
        int64_t sentAt, leastLead, mostLead;
    };
    std::optional<LateData> m_lateData;  // until others are in time
};

inline NetController& transport() { return *NetController::shared(); }
