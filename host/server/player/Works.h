#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <initializer_list>

class PracticeServer;
class Reply;

/// What the work in a kind of queue comes to. Finishing, speeding up and cancelling are answered for all kinds alike.
struct WorkKind {
    /// `work` was the queue's "itemObj", and the queue is idle again. What is set in `reply` goes along with the answer.
    using Step = std::function<void(PracticeServer& server, const engine::Dictionary& work, Reply& reply)>;

    Step finish = nullptr;
    Step cancel = nullptr;
    /// Whether the work is finished when its time is up, with a reply that nobody reads; else it waits until the game asks.
    bool endsByItself = false;
    /// Whether the work is finished when its time is up while the player is away. The log-in tells him the "itemId" of the reply.
    bool endsWhileAway = false;
    /// The gold that its last seconds cost, where that is not the usual price.
    std::function<int64_t(PracticeServer& server, int64_t seconds)> goldForRest = nullptr;
};

/// Says what happens in the queues of these `QueueType`s.
void defineWork(PracticeServer& server, std::initializer_list<int> queueTypes, const WorkKind& kind);

void finishWork(PracticeServer& server, engine::Dictionary& queue, Reply& reply);
void cancelWork(PracticeServer& server, engine::Dictionary& queue, Reply& reply);
/// Finishes the work on an item when the game says that its time is up, and refuses where that is not so.
void finishOnRequest(PracticeServer& server, const std::string& queueUuid, int itemId, Reply& reply);
/// When the next work is over that ends without the player.
int64_t nextEndOfWork(PracticeServer& server);
/// Finishes the work that is over and ends without the player.
void finishDueWork(PracticeServer& server);
/// The log-in data of a player who comes back, with the work that has ended without him in "finishedQueue".
engine::Dictionary* logInDataAfterAbsence(PracticeServer& server);
/// What it costs to end a queue's work now.
int64_t goldForRest(PracticeServer& server, const engine::Dictionary& queue);
/// The price of work whose last minutes are free: building and research.
int64_t goldBeyondFreeTime(PracticeServer& server, int64_t seconds);
