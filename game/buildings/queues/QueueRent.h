#pragma once

#include <string>

class BuildingStep;
class FunBuildInfo;
namespace engine {
class Dictionary;
}

/// How many times a queue is rented to have it for some seconds more; 0 where the server has not named the length of a rent.
int rentsFor(int seconds, int secondsOfRent);

/// Asks whether to rent a queue for as long as the work on a building takes, unless the rent would leave the player without the
/// gold for goods that he lacks. Where no rent would help, or the work costs nothing at once, he is told so, and the answer is
/// false.
bool offerRent(const BuildingStep& work, const FunBuildInfo& building);

/// Rents queues, and takes over what has been rented or opened.
class QueueRent {
public:
    /// Rents a queue for at least so many seconds. With the check, only one such request is under way at a time.
    void rentQueue(int qid, int seconds, bool checkDuplicate);
    void endRentQueue(const engine::Dictionary* params);
    /// Takes over a queue that was rented or opened.
    void openQueue(const engine::Dictionary* data);
    void endOpenQueue(const engine::Dictionary* params) { openQueue(params); }

    // Nothing in the game calls these.
    void startOpenQueue(const std::string& uuid);
};
