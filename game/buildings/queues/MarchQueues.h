#pragma once

#include <string>

/// The player's marches have queues, too, which tell what each is doing and until when.
class MarchQueues {
public:
    static void addMarchQueueInfo(const std::string& uuid);
    static void updateMarchQueueInfo(const std::string& uuid) { addMarchQueueInfo(uuid); }
    static int getMarchQueueQid(const std::string& uuid);
    /// Whether one of the player's marches is out.
    static bool checkMarchStatus();
};
