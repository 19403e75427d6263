#pragma once

#include <string>

/// The player's marches have queues, too, which tell what each is doing and until when.
class MarchQueues {
public:
    static void addMarchQueueInfo(const std::string& uuid);
    static void updateMarchQueueInfo(const std::string& uuid) { addMarchQueueInfo(uuid); }
    static int getMarchQueueQid(const std::string& uuid);
    /// Whether the player attacks or scouts anything but monsters and resources. He can't raise a shield meanwhile.
    static bool checkMarchStatus();
};
