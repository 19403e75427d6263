#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string>

struct MarchInfo;

/// Asks the server about the player's marches when their time has run out without news.
class TimeUpMarchProcesser : public engine::Object {
public:
    static TimeUpMarchProcesser* getInstance();

    /// Notes a march that is overdue at its target, and forgets one that has got there.
    void check(const MarchInfo& march);
    /// Notes a march whose time is up.
    void addTimeUpMarch(const std::string& uuid);
    void removeTimeUpMarch(const std::string& uuid);
    void clear();

    /// Asks when all have waited long enough, three times at the most while no answer comes.
    void refresh();
    bool isNeedSendRequest() const;
    void sendRequest();
    void resetRetryTime() { retryTime = 0; }
    /// Puts the server's list in the place of the player's marches; null when it has refused.
    void requestDataBack(const engine::Dictionary* params);

private:
    std::map<std::string, double> timeUpMarches;  // by uuid: when it was noted or last asked for
    int retryTime = 0;                            // requests without an answer
};
