#pragma once

#include <string>

/// The player's marches have queues, too, which tell what each is doing and until when.
class MarchQueues {
public:
    static void addMarchQueueInfo(const std::string& uuid);
    static void updateMarchQueueInfo(const std::string& uuid) { addMarchQueueInfo(uuid); }
    static int getMarchQueueQid(const std::string& uuid);
    /// Whether an attack or a scout of the player's is under way, other than at monsters. He can't raise a shield meanwhile.
    static bool checkMarchStatus();
};
