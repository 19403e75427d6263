#pragma once

#include <string>

class QueueInfo;

/// Has the device tell the player when the work of a queue is done.
class QueueNotices {
public:
    /// Plans the notice of a queue's end.
    static void announceEnd(const QueueInfo& queue);
    /// Plans all as the log-in data tell, once these are read.
    static void announceAllWork();
    /// Plans all of them anew after a change of the settings.
    static void ResetNoticeParam(int on, int audio);
    /// Cancels the device's notices of ends that the player is about to see himself.
    static void cancelLateNotices();
    static void pushQueueNotify(int qid, int seconds, const std::string& body);
};
